/*
 * Draws a card for the story mode and opens the popup in which the mode is chosen. The state is
 * read anew from the story service at each Refresh, which sets visibility, icon, badge and label
 * from it. Started only draws; the two loading messages also go through RefreshAndAsk, which may
 * open the popup unasked. What was already asked is kept in the user settings.
 */
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.UI;
using Tavrel.Game.UI.Orders;

namespace Tavrel.Game.UI.Quests;

/// <summary>
/// Says how the main story is read by players who know its end: once more, or its new chapters. Whenever there is a new
/// choice it asks by itself, once.
/// </summary>
public sealed class StoryModeButtonComponent : Component, IWish
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly Icon _book = new(Sign.Book) { Color = Theme.Main };
    private readonly Node _newBadge = Kit.Badge();
    private readonly Label _label = new();
    private StoryModeState _state;

    WishRank IWish.Rank => WishRank.QuestList;

    private static IStoryService StoryService => DiContainer.Get<IStoryService>()!;

    private static UserSettingsData Settings => DiContainer.Get<UserSettingsData>()!;

    public static Node Build()
    {
        var mode = new StoryModeButtonComponent();
        Node card = WishCard.Way("StoryModeButton", mode, new Button(mode.OpenPopup), new("Book", Place.Middle(56, 56)) { mode._book }, mode._label);
        card.Add(mode._newBadge);
        return card;
    }

    public void Refresh()
    {
        _state = StoryService.GetStoryModeState();
        Node.Active = _state != StoryModeState.Hidden;
        // A hidden card keeps its old icon, badge and label, which are set again when it is next
        // shown.
        if (!Node.Active)
            return;
        // Both rerun states count as having a bookmark without a further look. An epilogue in
        // progress has one only if the service still finds a save point of a rerun.
        bool hasBookmark = _state is StoryModeState.ContinueRerun or StoryModeState.ReturnToRerun
            || (_state == StoryModeState.EpilogueInProgress && StoryService.TryGetRerunSavePoint(out _, out _, out _));
        _book.Sign = hasBookmark ? Sign.Mark : Sign.Book;
        _newBadge.Active = _state == StoryModeState.EpilogueAvailable;
        _label.Text = MergeText.Of(LabelKey(_state));
    }

    /// <summary>
    /// Refresh goes along as the callback, so that the card can follow what was chosen in the
    /// popup.
    /// </summary>
    public void OpenPopup() => DiContainer.Get<IStoryWindowUtils>()!.TryOpenStoryModePopup(Refresh);

    protected override void Started()
    {
        _heard.Add<LoadedGameMessage>(_ => RefreshAndAsk());
        _heard.Add<UserStoryProgressLoadedMessage>(_ => RefreshAndAsk());
        Refresh();
    }

    protected override void Destroyed() => _heard.Clear();

    /// <summary>
    /// The last case serves StartRerun. Hidden would fall there too, but Refresh returns before it
    /// asks for a label.
    /// </summary>
    private static string LabelKey(StoryModeState state) => state switch
    {
        StoryModeState.ContinueRerun => MergeGameUIKeys.StoryRerunButtonContinue,
        StoryModeState.EpilogueAvailable => MergeGameUIKeys.StoryEpilogueButtonView,
        StoryModeState.EpilogueInProgress => MergeGameUIKeys.StoryEpilogueButtonProgress,
        StoryModeState.ReturnToRerun => MergeGameUIKeys.StoryRerunButtonReturn,
        _ => MergeGameUIKeys.StoryRerunButtonStart,
    };

    private void RefreshAndAsk()
    {
        Refresh();
        if (_state == StoryModeState.StartRerun && !Settings.RerunPromptShown)
        {
            // The mark is set before the popup opens. Two messages lead here, and the second one
            // must not ask again.
            Settings.SetRerunPromptShown(true);
            OpenPopup();
        }

        string newStory = DiContainer.Get<IStoryManager>()!.GetIncompleteMainStory()?.StoryId ?? "";
        // The story's id is remembered instead of a yes or no, so the same chapter asks once and a
        // later one with another id asks again.
        if (_state == StoryModeState.EpilogueAvailable && Settings.EpiloguePromptShownFor != newStory)
        {
            Settings.SetEpiloguePromptShownFor(newStory);
            OpenPopup();
        }
    }
}
