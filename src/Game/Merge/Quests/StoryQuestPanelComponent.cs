/*
 * Shows the story quests that are open on the board, and next to them a button with the progress
 * that opens the whole list. Loading the game fills the panel, and each StoryQuestCompleteMessage
 * takes a quest out. After that the panel either redraws its state or, when the last board quest
 * is done, starts the way home. QuestListButton keeps no counts and shows what ShowState passes to
 * it.
 */
using Solvira.Core.Story;
using Solvira.Core.Story.StoryStructs;
using Solvira.UI;
using Tavrel.Game.Services;
using Tavrel.Game.UI.Orders;

namespace Tavrel.Game.UI.Quests;

/// <summary>The main story's open quests above the board, and the way to the list of all of them.</summary>
public sealed class StoryQuestPanelComponent(Node backButtonGlowEffect) : QuestPanelComponent
{
    private readonly QuestListButton _questList = new();

    private static IMergeQuestService MergeQuests => DiContainerGame.Get<IMergeQuestService>()!;

    private static IStoryQuestManager StoryQuestManager => DiContainer.Get<IStoryQuestManager>()!;

    protected override void Created() => Node.Add(_questList.Build());

    protected override void Started()
    {
        base.Started();
        Heard.Add<StoryQuestCompleteMessage>(OnStoryQuestCompleted);
        // The glow stays off until the game is loaded and ShowState can tell whether all is done.
        backButtonGlowEffect.Active = false;
    }

    protected override void OnLoadedGame()
    {
        base.OnLoadedGame();
        foreach (StoryQuestStruct.ItemStruct quest in MergeQuests.CurrentQuests ?? [])
        {
            // Quests finished in the present run are left out, since no completion message would
            // come to remove them.
            if (StoryQuestManager.GetQuestType(quest).IsMerge() && !StoryQuestManager.IsQuestCompletedInRun(quest))
                AddQuestItem(new StoryQuestItemComponent(quest, OpenQuests, OnChangedQuestStateToCanComplete), Sign.Book);
        }

        ShowState();
    }

    private void OnStoryQuestCompleted(StoryQuestCompleteMessage message)
    {
        // The item goes first, so that ShowState counts without it.
        RemoveQuestItem(message.Quest?.QuestId);
        if (StoryQuestManager.GetQuestType(message.Quest).IsMerge() && MergeQuests.IsCurrentQuestAllCompleted())
            DelayLoadHome().Forget();
        else
            ShowState();
    }

    private void ShowState()
    {
        // This also covers a game that is loaded with all its quests already done, for which no
        // completion message arrives.
        backButtonGlowEffect.Active = MergeQuests.IsCurrentQuestAllCompleted();
        _questList.Show(OpenQuests, MergeQuests.CurrentQuests?.Count ?? 0);
    }
}

/// <summary>Opens the list of all that the story wants from the board, and says how much of it is done.</summary>
internal sealed class QuestListButton : Component, IWish
{
    private readonly Label _progress = new();

    public WishRank Rank => WishRank.QuestList;

    public Node Build()
    {
        Node button = WishCard.Way("QuestIconButton", this, new Button(OnClickQuestIconButton), Kit.Symbol(Sign.Book, 56, Theme.Main), _progress);
        // Hidden until the first Show, as there are no counts before that.
        button.Active = false;
        return button;
    }

    public void OnClickQuestIconButton()
    {
        // Without a current group there is nothing to list, and the press does nothing.
        if (DiContainerGame.Get<IMergeQuestService>()!.CurrentMainGroup is { } mainGroup)
            DiContainer.Get<IWindowSystem>()!.Open(new StoryMergeQuestArgs(mainGroup)).Forget();
    }

    public void Show(int open, int all)
    {
        // With 2 open of 5 it reads "3/5". At 0 open the button disappears, so a full count is
        // never seen.
        _progress.Text = $"{all - open}/{all}";
        Node.Active = open > 0;
    }
}
