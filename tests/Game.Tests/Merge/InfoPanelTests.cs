/*
 * Works the panel through its buttons: selling and undoing, unlocking, opening and the booster.
 * The tests keep the starting board and put their own thing at (6, 3), then tap a cell to choose
 * what the panel shows. Rig.Find throws when a button isn't there, which is how a test sees that
 * something is not offered. Quests are completed directly in UserStoryModel.
 */
using Solvira.Core;
using Solvira.Core.Story;
using Solvira.Core.UserData;
using Tavrel.Core.FieldElements;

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

        // This quest makes the cup at (4, 2) sellable but not the pouch at (6, 3). Both are tapped
        // again so that the panel shows each one anew.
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
        // Undoing costs just what the sale brought, so the coins are back where they began.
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
        // UnlockButton only asks; the thing stays blocked until ConfirmButton is pressed.
        Assert.True(Board.FieldElements[new(6, 3)].InfoParameters.IsBlocked);
        Rig.Tap("ConfirmButton");
        Rig.Until(() => !Board.FieldElements[new(6, 3)].InfoParameters.IsBlocked);
    }

    [Fact]
    public void Closed_generators_open_in_time_or_at_once()
    {
        IFieldElement chest = Put("Chest", 6, 3);
        Tap(6, 3);
        Rig.Tap("OpenButton");
        Rig.Advance(10);
        Assert.Equal(90, chest.GeneratorOpenParameters!.RemainingTime.Value, 1);
        int diamonds = Player.Diamond.Value;
        Rig.Tap("SkipOpeningButton");
        Rig.Advance(.6);
        Rig.Tap("ConfirmButton");
        Rig.Advance(.6);
        Assert.Null(chest.GeneratorOpenParameters);
        // The ten seconds already waited don't lower the price: it is 7, as for a chest that has
        // not begun to open.
        Assert.Equal(diamonds - 7, Player.Diamond.Value);
    }

    [Fact]
    public void The_booster_comes_with_the_last_quest_of_chapter_2()
    {
        Put("Mill1", 6, 3);
        Tap(6, 3);
        // Before the quest is done the button leaves the setting off. Afterwards the same press
        // turns it on, and the next one off again.
        Assert.False(Toggle());
        Rig.InFrame(() => DiContainer.Get<UserStoryModel>()!.SetUserQuestState("main_02_20_01_03", StoryState.Completed));
        Assert.True(Toggle());
        Assert.False(Toggle());

        // Presses the booster button, closes the window that comes up so that the next press can
        // reach the panel, and returns the setting as it is then.
        bool Toggle()
        {
            Rig.Tap("BoosterModeButton");
            Rig.Advance(.6);
            Rig.Tap("CloseButton");
            Rig.Advance(.6);
            return DiContainer.Get<UserSettingsData>()!.MergeBoosterEnabled;
        }
    }
}
