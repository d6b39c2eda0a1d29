/*
 * Shows the title of the current quest group with a gauge and a count, or a line saying that the
 * story goes on. Build creates the labels and the gauge, lays them out and hands the same objects
 * to the component, which later writes into them. Story messages, a change of language and
 * enabling the card all lead to Show, which reads the whole state afresh, so the messages'
 * contents are not needed.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.UI;

namespace Solvira.Home;

/// <summary>Says where the player stands in the story, and how much is left until it goes on.</summary>
internal sealed class StoryCard(Label title, Node progress, Gauge gauge, Label count) : Component
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    public static Node Build(Action open, Node glow)
    {
        Label title = new(), count = new();
        var gauge = new Gauge();
        Node progress = Kit.Row(Gap.M, Kit.Progress(gauge, 18).Wide().At(Place.MiddleRow(18)), Kit.Text(count, Theme.Label, Theme.Quiet));
        progress.Get<HorizontalGroup>()!.Align = Align.Middle;
        Node words = Kit.Column(Gap.XS, Kit.Text(title, Theme.Name), progress);
        Node card = Kit.Row(Gap.M, words.Wide(), Kit.Symbol(Sign.Next, 40, Theme.Quiet)).On(Surfaces.Card(32), new Padding(32, Gap.S, Gap.M, Gap.S));
        card.Get<HorizontalGroup>()!.Align = Align.Middle;
        card.Name = "QuestButton";
        card.Place = Place.BottomLeft(Gap.L, 410, 560, 132);
        card.Add(new ContentFitter()); // Some titles take two lines.
        card.Add(new Button(open));
        card.Add(new StoryCard(title, progress, gauge, count));
        // Keeps the glow out of the card's row, where it would otherwise take up space beside the
        // words.
        glow.Add(new LayoutElement { Ignored = true });
        card.Add(glow);
        return card;
    }

    protected override void Created()
    {
        _heard.Add<UserStoryProgressLoadedMessage>(_ => Show(""));
        _heard.Add<StoryEndedEvent>(_ => Show(""));
        _heard.Add<StoryQuestCompleteMessage>(_ => Show(""));
        _heard.Add<StoryQuestMainGroupCompleteMessage>(_ => Show(""));
        // Show is attached by name so that Destroyed can detach the very same handler; the static
        // event would otherwise keep a destroyed card alive and call it.
        LanguageSettingHelper.OnLanguageChanged += Show;
    }

    protected override void OnEnabled() => Show("");

    protected override void Destroyed()
    {
        LanguageSettingHelper.OnLanguageChanged -= Show;
        _heard.Clear();
    }

    /// <summary>
    /// The parameter is there only to fit the language event and is not read, which is why other
    /// callers pass an empty text.
    /// </summary>
    private void Show(string language)
    {
        IStoryQuestManager quests = DiContainer.Get<IStoryQuestManager>()!;
        StoryQuestMainGroupStruct.ItemStruct? group = quests.GetAvailableQuestMainGroup();
        // A missing group counts as waiting too, so past the early return below the group is not
        // null.
        bool waitsForScene = DiContainer.Get<IStoryManager>()!.GetAvailableStory() != null || group == null;
        progress.Active = !waitsForScene;
        if (waitsForScene)
        {
            title.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.StoryGoesOn);
            return;
        }

        title.Text = LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.QuestDescription, group!.QuestMainGroupId + "_title");
        // Flattens the group's subgroups into one list of quests; a null from either call counts
        // as empty.
        StoryQuestStruct.ItemStruct[] all = [.. (quests.GetQuestSubGroups(group) ?? []).SelectMany(sub => quests.GetQuests(sub) ?? [])];
        int done = all.Count(quests.IsQuestCompletedInRun);
        // A group without quests shows a full gauge and avoids 0/0. The cast comes before the
        // division, so 3 of 8 gives .375 and not 0.
        gauge.Value = all.Length == 0 ? 1 : (float)done / all.Length;
        count.Text = $"{done}/{all.Length}";
    }
}
