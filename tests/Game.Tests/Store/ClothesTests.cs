/*
 * Tests when event clothes are on sale and how their store scene behaves. The first two tests work
 * on SkinReturnPopupModel alone, with dates passed in. The last one opens the store scene in the
 * rig and checks that its labels follow the list of purchased skins while it stays open.
 */
using Solvira.Core.Messages.Store;
using Solvira.Core.Utils;
using Solvira.Game.Tests.Home;
using Solvira.Home.Windows;
using Solvira.Net;
using Solvira.Store;

namespace Solvira.Game.Tests.Store;

public sealed class ClothesTests : HomeTest
{
    /// <summary>
    /// The sale runs for 28 days, from 6 November up to midnight before 4 December. Each set has
    /// seven days, the first second included: c2601 begins on the 6th at 00:00:00 and gives way to
    /// f2604 on the 13th.
    /// </summary>
    [Theory]
    [InlineData("2026-11-05 23:59:59", null)]
    [InlineData("2026-11-06 00:00:00", "c2601")]
    [InlineData("2026-11-12 23:59:59", "c2601")]
    [InlineData("2026-11-13 00:00:00", "f2604")]
    [InlineData("2026-12-03 23:59:59", "v2602")]
    [InlineData("2026-12-04 00:00:00", null)]
    public void Clothes_are_back_for_whole_weeks(string now, string? initial) => Assert.Equal(initial, SkinReturnPopupModel.FindOnSaleInitial(DateTime.Parse(now)));

    [Fact]
    public void The_announced_week_counts_whatever_the_clock_says()
    {
        var model = new SkinReturnPopupModel();
        // The date lies far outside the sale, so only the announced initial can make week three
        // the current one. An initial that belongs to none of the weeks leaves no current week.
        model.SetWeeks(new(2030, 1, 1), "t2603");
        Assert.Equal(
            [SkinReturnSaleState.Ended, SkinReturnSaleState.Ended, SkinReturnSaleState.OnSale, SkinReturnSaleState.Upcoming],
            model.Weeks.Select(static week => week.State));
        Assert.Equal(3, model.CurrentWeek!.Number);
        model.SetWeeks(new(2030, 1, 1), "x-mas-2025");
        Assert.Null(model.CurrentWeek);
    }

    [Fact]
    public void A_skin_store_always_shows_its_clothes_and_follows_what_the_player_gets()
    {
        Rig.InFrame(() => SceneLoader.LoadScene(SceneType.SkinStore));
        Rig.Until(() => SceneLoader.IsSceneLoadedAsAdditive(SceneType.Xmas2025SkinStore));
        Rig.Advance(1);
        Node clothes = Rig.Find("Xmas2025SkinStore");
        Assert.Equal((1, 5, 1), (clothes.GetAll<SkinStoreBanner>().Count, clothes.GetAll<SkinStoreThumbnail>().Count, clothes.GetAll<SkinStorePlaceholder>().Count));

        // Ena has no clothes for Christmas.
        Assert.Single(Read(), "Ethan + Zeki + Momo + Diego + Master");

        // It is 5 January, and Christmas is still on.
        Assert.DoesNotContain("In the wardrobe", Read());
        Do(() => Get<IApiRepository>().ClaimLoginRewards(new(2026, 1, 5)));
        // Listening starts after the claim, so the single message counted below is that of the
        // refresh.
        List<PurchasedSkinListUpdated> updated = Hear<PurchasedSkinListUpdated>();
        Do(() => Get<IPurchaseCharacterSkinService>().RefreshPurchasedSkinList());
        Assert.Single(updated);
        Assert.Single(Read(), "In the wardrobe");
        Rig.Press(Key.Escape);
        Rig.Until(() => !SceneLoader.IsSceneLoadedAsAdditive(SceneType.Xmas2025SkinStore));

        // Reads the labels anew at each call from the same node, so the text can only change if
        // the open scene updates itself.
        string[] Read() => [.. clothes.GetAll<Label>().Select(static label => label.Text)];
    }
}
