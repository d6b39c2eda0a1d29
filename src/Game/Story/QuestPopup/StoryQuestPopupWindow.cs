/*
 * Builds the window with its story and event tabs and passes the clicks of the main quest pages on
 * to the presenter. The constructor makes the tabs, and Build then makes the nodes that their
 * callbacks switch. Turning a tab on runs ShowPages, which shows the matching half and fills it.
 * The ticket balance is a node of its own beside the sheet; it follows the resource model from
 * Started to Destroyed but stays hidden until the presenter asks for it.
 */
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
    private readonly ToggleGroup _tabs = new();
    private readonly Toggle _storyTab, _eventTab;
    /// <summary>
    /// Null until Build has run. ShowPages uses both, so no tab may be turned on before that.
    /// </summary>
    private Node _mainQuests = null!, _eventQuests = null!;
    private readonly Label _dialogueTickets = new();
    private Node _dialogueTicketsObject = null!;

    public StoryQuestPopupWindow()
    {
        // Both halves get the same label, since the sheet has one heading for the two tabs.
        EventQuestPageGroup = new(_mainQuestPageGroup.Title);
        // A tab that goes off calls ShowPages without a fill, which just brings the visibility up
        // to date. Going from story to events therefore fills the event half and leaves the main
        // quests unfilled.
        _storyTab = new(isOn => ShowPages(isOn ? ShowMainQuests : null)) { Group = _tabs };
        _eventTab = new(isOn => ShowPages(isOn ? EventQuestPageGroup.SetPageToEventQuestSelectPage : null)) { Group = _tabs };
    }

    public event Action<StoryQuestMainGroupStruct.ItemStruct>? OnClickMainQuestShortcut;

    public event Action<StoryQuestMainGroupStruct.ItemStruct>? OnClickMainQuestComplete;

    internal EventQuestPageGroup EventQuestPageGroup { get; }

    private static UserResourceModel Resources => DiContainer.Get<UserResourceModel>()!;

    public static Node Build()
    {
        var window = new StoryQuestPopupWindow { CloseButton = new Button() };
        MainQuestPageGroup group = window._mainQuestPageGroup;
        // The window's event is read when the click comes, so handlers that the presenter adds
        // after Build are reached too.
        group.OnClickShortcut += mainGroup => window.OnClickMainQuestShortcut?.Invoke(mainGroup);
        group.OnClickMainQuestComplete += mainGroup => window.OnClickMainQuestComplete?.Invoke(mainGroup);
        (window._mainQuests, window._eventQuests) = (group.Build(), window.EventQuestPageGroup.Build());
        Node sheet = Kit.Sheet(group.Title, window.CloseButton, window._mainQuests, window._eventQuests);
        // The group's own Build returned just the column of its pages, so the component itself has
        // to be attached here, or it would not be part of the tree.
        sheet.Add(group);
        sheet.Add(window._tabs);
        Node storyTab = Kit.Tab("StoryTab", window._storyTab, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuestTabStory));
        Node eventTab = Kit.Tab("EventTab", window._eventTab, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.QuestTabEvents));
        storyTab.Add(Kit.Badge().With(new MainQuestNotifySimbol()).Node);
        // Without a type this badge answers for all events together, as the tab does.
        eventTab.Add(Kit.Badge().With(new EventQuestNotifySimbol()).Node);
        // It lies on the balance of the screen below, which is in the dark.
        window._dialogueTicketsObject = Kit.Amount(Sign.Ticket, window._dialogueTickets, Theme.Label with { Size = 36 }, Theme.OnDark).On(Surfaces.Glass(38), new Padding(28, 0)).At(Place.TopRight(164, 36, 0, 76));
        // The width follows the number, so a longer balance does not have to fit a fixed box.
        window._dialogueTicketsObject.Add(new ContentFitter { Width = true, Height = false });
        window._dialogueTicketsObject.Active = false;
        Node popup = Kit.Popup(window, Kit.Tabbed(sheet, storyTab, eventTab));
        popup.Add(window._dialogueTicketsObject);
        return popup;
    }

    /// <summary>
    /// Showing and filling happen in the toggle's callback, not here.
    /// </summary>
    public void SetPageToMainQuest() => _storyTab.IsOn = true;

    public void SetPageToEventQuest() => _eventTab.IsOn = true;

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
        // Takes away the same method that Started added, so that the resource model does not go on
        // calling a destroyed window.
        Resources.DialogueTicket.Unsubscribe(ShowDialogueTickets);
    }

    /// <summary>
    /// The group is looked up anew whenever the tab is turned on, so a claimed group makes way for
    /// the next. Null is allowed and leads to the empty page.
    /// </summary>
    private void ShowMainQuests() => _mainQuestPageGroup.SetPage(DiContainer.Get<IStoryQuestManager>()!.GetAvailableQuestMainGroup());

    private void ShowPages(Action? fill)
    {
        (_mainQuests.Active, _eventQuests.Active) = (_storyTab.IsOn, _eventTab.IsOn);
        // The fill runs after the halves have been switched, so its page is already active by
        // then.
        fill?.Invoke();
    }

    private void ShowDialogueTickets(int count) => _dialogueTickets.Text = $"{count}";
}
