/*
 * Drives the popup that offers to refill an empty generator, for diamonds or for an advert. Both
 * tests begin with AskEmptyMill, which brings the popup up by tapping a fresh mill, and go on by
 * pressing buttons by name. They judge by the mill's charges, the player's diamonds and whether
 * the popup is still open.
 */
using Solvira.Core;
using Solvira.Store;
using Solvira.UI.Windows;
using Tavrel.Core.FieldElements;
using Tavrel.Game.Windows;

namespace Solvira.Game.Tests.Merge;

public sealed class ChargePopupTests : BoardTest
{
    private static IWindowSystem Windows => DiContainer.Get<IWindowSystem>()!;

    private static bool IsOpen => Windows.IsWindowOpened<GeneratorChargePopupPresenter>();

    [Fact]
    public void Diamonds_fill_an_empty_generator()
    {
        IFieldElement mill = AskEmptyMill();
        Assert.True(IsOpen);
        Rig.Picture("generator-charge").Dispose();
        // There are no adverts yet, and the button says so.
        Rig.Tap("WatchAdButton");
        Rig.Advance(.5);
        Rig.Tap("CloseButton");
        Rig.Advance(.5);
        int diamonds = Player.Diamond.Value;
        Rig.Tap("BuyWithDiamondsButton");
        Rig.Advance(.5);
        Rig.Tap("ConfirmButton");
        Rig.Advance(.5);
        Assert.Equal((4, diamonds - 4, false), (mill.GeneratorParameters!.AvailableToDrop.Value, Player.Diamond.Value, IsOpen));
    }

    [Fact]
    public void An_advert_that_is_left_early_can_be_watched_again()
    {
        Adverts.Arrive();
        IFieldElement mill = AskEmptyMill();
        // The same taps run twice and must end differently. Pass 0 expects no charge and an open
        // popup, (0, true); pass 1 expects some charge and a closed one, (1, false). The charges
        // are folded to 0 or 1, so their exact number is left open.
        for (int time = 0; time < 2; time++)
        {
            Rig.Tap("WatchAdButton");
            Rig.Until(Windows.IsWindowOpened<AdSkipConfirmPopupPresenter>);
            Rig.Advance(.5);
            Rig.Picture("advert").Dispose();
            Rig.Tap("WatchAdButton");
            Rig.Advance(.5);
            Assert.Equal((time, time == 0), (mill.GeneratorParameters!.AvailableToDrop.Value > 0 ? 1 : 0, IsOpen));
        }
    }

    private IFieldElement AskEmptyMill()
    {
        Clear();
        IFieldElement mill = Put("Mill1", 5, 3);
        // The first tap only selects the mill; the second asks it for something, which it can't
        // give as a new mill has no charge.
        Tap(5, 3);
        Tap(5, 3);
        return mill;
    }
}
