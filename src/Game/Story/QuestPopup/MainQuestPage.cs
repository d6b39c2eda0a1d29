using Solvira.Core.Story.StoryStructs;
using Solvira.Core.Tutorial;
using Solvira.Core.UserData;
using Solvira.UI;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>One view of a group of quests. All views share the title of their sheet.</summary>
public abstract class MainQuestPage(Label title) : Component
{
    private const float TutorialDelay = .5f;

    private readonly Label _description = new() { Balanced = true };

    public StoryQuestMainGroupStruct.ItemStruct? MainGroup { get; private set; }

    public void SetPage(StoryQuestMainGroupStruct.ItemStruct? mainGroup)
    {
        MainGroup = mainGroup;
        SetPageContents(mainGroup);
    }

    internal abstract Node Build();

    /// <summary>The group of quests with which the page is explained to the player. Later it would explain what is done.</summary>
    protected virtual StoryQuestMainGroupStruct.ItemKey TaughtWith => StoryQuestMainGroupStruct.ItemKey.None;

    protected override void OnEnabled()
    {
        if (MainGroup?.QuestMainGroupId == StoryQuestMainGroupStruct.EnumToStringId[TaughtWith])
            Run(Teach);
    }

    protected abstract void SetPageContents(StoryQuestMainGroupStruct.ItemStruct? mainGroup);

    protected void SetTexts(string titleText, string descriptionText) => (title.Text, _description.Text) = (titleText, descriptionText);

    protected Node Page(params ReadOnlySpan<Node> parts)
    {
        Node page = Kit.Column(Gap.M, [Kit.Text(_description, color: Theme.Quiet), .. parts]);
        page.Add(this);
        // The first group of quests brings it up.
        page.Active = false;
        return page;
    }

    private async Task Teach(CancellationToken hidden)
    {
        await Wait.Seconds(TutorialDelay, hidden);
        await DiContainer.Get<ITutorialManager>()!.StartQuestTutorial(MainGroup);
    }

    protected static string Text(string key) => LanguageSettingHelper.CheckAndReplaceFirstPerson(
        LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.QuestDescription, key),
        DiContainer.Get<IUserProfileService>()!.UserAsFemale);
}

/// <summary>Nothing to do: the story goes on by itself, or is yet to be written.</summary>
public sealed class MainQuestEmptyPage(Label title) : MainQuestPage(title)
{
    internal override Node Build() => Page();

    protected override void SetPageContents(StoryQuestMainGroupStruct.ItemStruct? mainGroup) => SetTexts(
        LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuestNoneTitle),
        LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuestNoneBody));
}
