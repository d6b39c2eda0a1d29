using Solvira.Core;
using Solvira.Core.Story;

namespace Solvira.Game.Tests.Merge;

/// <summary>What stands below the board about the selected item, and what can be done with it.</summary>
public sealed class InfoPanelTests : BoardTest
{
    [Fact]
    public void Sold_things_can_be_had_back_and_a_new_player_cannot_sell_what_the_first_quests_need()
    {
        Put("Food_Generator_Lv1_DeliveryPouch", 6, 3);
        Tap(4, 2);
        Assert.Throws<InvalidOperationException>(() => Rig.Find("SellButton"));

        Rig.InFrame(() => DiContainer.Get<UserStoryModel>()!.SetUserQuestState("tutorial_01", StoryState.Completed));
        Tap(6, 3);
        Assert.Throws<InvalidOperationException>(() => Rig.Find("SellButton"));
        Tap(4, 2);
        Rig.Picture("board-selected");
        int coins = Player.Coin.Value;
        Rig.Tap("SellButton");
        Rig.Advance(.5);
        Assert.Null(NameAt(4, 2));
        Assert.True(Player.Coin.Value > coins);
        Rig.Picture("board-sold");
        Rig.Tap("UndoSellButton");
        Rig.Advance(.5);
        Assert.Equal(("Beverage_Item1_Lv2_PaperCup", coins), (NameAt(4, 2), Player.Coin.Value));
    }

    [Fact]
    public void Locked_things_are_freed_when_the_player_agrees_to_the_price()
    {
        Put("Beverage_Item1_Lv2_PaperCup", 6, 3, blocked: true);
        Tap(6, 3);
        Rig.Picture("board-locked");
        Rig.Tap("UnlockButton");
        Rig.Advance(.6);
        Assert.True(Board.FieldElements[new(6, 3)].InfoParameters.IsBlocked);
        Rig.Tap("ConfirmButton");
        Rig.Until(() => !Board.FieldElements[new(6, 3)].InfoParameters.IsBlocked);
    }
}
