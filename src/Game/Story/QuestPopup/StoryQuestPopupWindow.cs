using Solvira.Core.Rewards.Common;
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.Core.UserData;
using Solvira.UI;

namespace Solvira.Home.Windows.StoryQuestPopup;

/// <summary>The quests of the story: what is still to be done, or what it brings now that all of it is.</summary>
public sealed class StoryQuestPopupWindow : WindowBase, ITemplate
{
    private readonly MainQuestPageGroup _mainQuestPageGroup = new();
    private readonly Label _dialogueTickets = new();
    private Node _dialogueTicketsObject = null!;

    public event Action<StoryQuestMainGroupStruct.ItemStruct>? OnClickMainQuestShortcut;

    public event Action<StoryQuestMainGroupStruct.ItemStruct>? OnClickMainQuestComplete;

    private static UserResourceModel Resources => DiContainer.Get<UserResourceModel>()!;

    public static Node Build()
    {
        var window = new StoryQuestPopupWindow { CloseButton = new Button() };
        MainQuestPageGroup group = window._mainQuestPageGroup;
        group.OnClickShortcut += mainGroup => window.OnClickMainQuestShortcut?.Invoke(mainGroup);
        group.OnClickMainQuestComplete += mainGroup => window.OnClickMainQuestComplete?.Invoke(mainGroup);
        Node sheet = Kit.Sheet(group.Title, window.CloseButton, group.Build());
        sheet.Add(group);
        // It lies on the balance of the screen below, which is in the dark.
        window._dialogueTicketsObject = Kit.Amount(Sign.Ticket, window._dialogueTickets, Theme.Label with { Size = 36 }, Theme.OnDark).On(Surfaces.Glass(38), new Padding(28, 0)).At(Place.TopRight(164, 36, 0, 76));
        window._dialogueTicketsObject.Add(new ContentFitter { Width = true, Height = false });
        window._dialogueTicketsObject.Active = false;
        Node popup = Kit.Popup(window, sheet);
        popup.Add(window._dialogueTicketsObject);
        return popup;
    }

    public void SetPageToMainQuest() => _mainQuestPageGroup.SetPage(DiContainer.Get<IStoryQuestManager>()!.GetAvailableQuestMainGroup());

    public List<RewardItemConfig> GetMainQuestRewardConfigs() => _mainQuestPageGroup.GetRewardConfigs();

    public int GetMainQuestRewardExp() => _mainQuestPageGroup.GetRewardExp();

    /// <summary>Shows how many tickets the player has, while more of them come.</summary>
    public void SetActiveDialogueTickets(bool value) => _dialogueTicketsObject.Active = value;

    public Task ActivateMainQuestCompleteEffects() => _mainQuestPageGroup.ActivateCompleteEffects();

    protected override void Started()
    {
        base.Started();
        Resources.DialogueTicket.Subscribe(ShowDialogueTickets, true);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        Resources.DialogueTicket.Unsubscribe(ShowDialogueTickets);
    }

    private void ShowDialogueTickets(int count) => _dialogueTickets.Text = $"{count}";
}
