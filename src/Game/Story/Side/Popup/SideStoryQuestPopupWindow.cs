/*
 * Swaps three pages of side story content within one sheet. Build leaves the rows empty, so one of
 * the SetPageTo methods has to be called before there is anything to see. Each of them first calls
 * SetPage, which sets the title, the back button and its target and clears the old rows, and then
 * adds its own. Clicks on rows are passed on as events; going back is handled here.
 */
using Solvira.Core.Story;
using Solvira.SideStoryStructs;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Home.Windows.SideStoryQuestPopup;

/// <summary>One sheet for three pages: the stories, the chapters of one of them, and what it waits for now.</summary>
public sealed class SideStoryQuestPopupWindow : WindowBase, ITemplate
{
    private readonly Label _title = new(), _backText = new();
    private readonly Node _rows = Kit.Column(Gap.S);
    private Node _back = null!;
    /// <summary>
    /// Opens the page one level up: from the quest list to the chapters, from there to the stories,
    /// where it is null.
    /// </summary>
    private Action? _goBack;

    public event Action<SideStorySelectItem>? OnSideStoryItemClicked;

    public event Action<SideStoryChapterSelectItem>? OnSideStoryChapterSelectItemClicked;

    /// <summary>Only for what can be ticked off.</summary>
    public event Action<SideStoryQuestListItem>? OnSideStoryQuestListItemClicked;

    private static string AllStories => LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.SideStories);

    public static Node Build()
    {
        var window = new SideStoryQuestPopupWindow { CloseButton = new Button() };
        window._back = Kit.Button("BackButton", new Button(window.GoBack), Look.Quiet, 104, Kit.Symbol(Sign.Back, 40), Kit.Text(window._backText, Theme.SmallButton));
        return Kit.Popup(window, Kit.Sheet(window._title, window.CloseButton, window._rows, window._back));
    }

    public void SetPageToSideStorySelectPage()
    {
        SetPage(AllStories, "", null);
        foreach (SideStoryType type in Enum.GetValues<SideStoryType>().Where(static type => type != SideStoryType.None))
            _rows.Add(new SideStorySelectItem(type, item => OnSideStoryItemClicked?.Invoke(item)).Build());
    }

    public void SetPageToSideStoryChapterSelectPage(SideStoryType type)
    {
        SetPage(SideStoryTexts.Title(type), AllStories, SetPageToSideStorySelectPage);
        // A story without an entry gives 0, so the loop adds no rows.
        int last = DiContainer.Get<ISideStoryManager>()!.MaxChapterMap.GetValueOrDefault(type);
        for (int chapter = 1; chapter <= last; chapter++)
            _rows.Add(new SideStoryChapterSelectItem(type, chapter, item => OnSideStoryChapterSelectItemClicked?.Invoke(item)).Build());
    }

    public void SetPageToSideStoryQuestListPage(SideStoryType type)
    {
        // The lambda keeps the type, so going back leads to the chapters of this same story.
        SetPage(SideStoryTexts.Title(type), LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.SideStoryChapters), () => SetPageToSideStoryChapterSelectPage(type));
        string current = DiContainer.Get<ISideStoryQuestService>()!.GetCurrentQuestMainGroupId(type);
        string initial = DiContainer.Get<ISideStoryQuestManager>()!.GetSideStoryQuestInitial(type) ?? "";
        // Any missing link, be it the story's table or the current group in its map, falls through
        // to the card below, which says that a scene comes first. Otherwise the page holds one
        // row, the current group.
        if (SideStoryQuestSelector.GetStoryQuestMainGroupStruct(initial)?.Map.GetValueOrDefault(current) is { } group)
        {
            _rows.Add(new SideStoryQuestListItem(type, group, item => OnSideStoryQuestListItemClicked?.Invoke(item)).Build());
            return;
        }

        var nothing = new Picture();
        // The picture arrives by callback, so the card may stand without it for a moment.
        AddressablesUtil.LoadAsset<Sprite>("Stories/images/Popup/coffee-card", picture => nothing.Sprite = picture);
        _rows.Add(Kit.Empty(nothing, (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.SideStorySceneFirst)));
    }

    /// <summary>
    /// Has to run before a page adds its rows, since it destroys those already there.
    /// </summary>
    private void SetPage(string title, string back, Action? goBack)
    {
        (_title.Text, _backText.Text, _goBack) = (title, back, goBack);
        // The list of stories is the top level and has nowhere to go back to.
        _back.Active = goBack != null;
        _rows.DestroyChildren();
    }

    private void GoBack()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        _goBack?.Invoke();
    }
}
