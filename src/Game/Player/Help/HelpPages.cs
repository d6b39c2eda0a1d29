/*
 * Registers the help topics as prefabs under keys that begin with "Home/HelpPopupPages/", the
 * prefix with which HelpPopupWindow looks a topic up. Register has to run before a topic is
 * opened, or the window finds no pages for it. Each definition is a factory that builds a "Pages"
 * node from the game's own widgets with sample values, and each child of that node becomes one
 * page. The order of the children decides which explanation stands below which page.
 */
using Solvira.Home.Windows.UserInfo;
using Solvira.UI;

namespace Solvira.Home.Windows.HelpPopup;

/// <summary>The pages of the help: the real things of which it speaks, a node for each page.</summary>
internal static class HelpPages
{
    private const string Gifts = "Assets/AddressableAssets/UI/Images/Icons/GiftUI/";

    public static void Register()
    {
        PrefabUtils.Define("Home/HelpPopupPages/character-status", static () => new("Pages")
        {
            Show(Kit.Card(Status(Sign.Thirst, 35), Status(Sign.Hunger, 70))),
            Show(Kit.Card(Status(Sign.Heart, 64, 3))),
            Show(Kit.Card(Kit.Column(
                Gap.S,
                Kit.Row(Gap.M, Kit.Amount(Sign.Experience, "12", Theme.Name), Kit.Progress(new Gauge { Value = 1 }).Wide().At(Place.MiddleRow(22))),
                Kit.Button("LevelUp", new Button(), (LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.LevelUp))))),
        });
        // Four children, so the texts gift-list-01 to gift-list-04 belong to them. Whoever adds,
        // removes or moves a page has to change the table HelpDescription to match.
        PrefabUtils.Define("Home/HelpPopupPages/gift-list", static () => new("Pages")
        {
            Show(Kit.Entry(Thing(Gifts + "coffee.png"), Kit.Row(Gap.M, Kit.Amount(Sign.Heart, "+4"), Kit.Amount(Sign.Thirst, "+20")))),
            Show(Kit.Entry(Thing(Gifts + "bread.png"), Kit.Space(), Kit.Price("Price", new Button(), Sign.Coin, "500", Look.Calm, 104))),
            Show(Kit.Entry(Thing(Gifts + "scarf.png"), Kit.Column(Gap.S, Kit.Timer("2:30"), Kit.Progress(new Gauge { Value = .6f })))),
            Show(Thing("Home/Counter/memories", 300)),
        });
        PrefabUtils.Define("Home/HelpPopupPages/character-profile", static () => new("Pages")
        {
            Show(Thing("ethan_sd_dialogue", 320)),
            Show(Thing("Home/Counter/chat", 260)),
            Show(Keyword(Sign.Lock, Standing.Normal)),
            Show(Together(Keyword(Sign.Heart, Standing.Claimable), Kit.Amount(Sign.Diamond, "+1", Theme.Title))),
            Show(Together(Keyword(Sign.Heart, Standing.Chosen), Keyword(Sign.Close, Standing.Normal), Keyword(Sign.Hunger, Standing.Normal))),
            Show(Together(Thing(Gifts + "flowers.png"), Thing(Gifts + "lantern.png"), Thing(Gifts + "postcard.png"))),
            Show(Keyword(Sign.Book, Standing.Normal)),
        });
    }

    /// <summary>In the middle of its page, where it does nothing.</summary>
    private static Node Show(Node thing)
    {
        Node page = Kit.Column(0, thing);
        // Relies on Kit.Column bringing a VerticalGroup; without one this would fail as soon as a
        // topic is built.
        page.Get<VerticalGroup>()!.Padding = new Padding(64, 0);
        (page.LetsTouchesThrough, page.Interactable) = (true, true);
        return page;
    }

    private static Node Together(params ReadOnlySpan<Node> things)
    {
        Node row = Kit.Row(Gap.L, things);
        row.Get<HorizontalGroup>()!.Align = Align.Middle;
        return row;
    }

    private static Node Status(Sign sign, float value, int level = 0)
    {
        var status = new UserInfoStatus(sign);
        status.Init(value, 100);
        status.SetStatsLevel(level);
        return status.Build().High(72);
    }

    private static Node Thing(string key, float size = 200)
    {
        var picture = new Picture { Fit = PictureFit.Inside };
        // The sprite arrives through a callback, so the node takes its size from the parameter and
        // not from the picture.
        AddressablesUtil.LoadAsset<Sprite>(key, sprite => picture.Sprite = sprite);
        return new("Thing", Place.Middle(size, size)) { new LayoutElement { MinWidth = size, MinHeight = size }, new Node("Picture", Place.Middle(size, size)) { picture } };
    }

    /// <summary>
    /// Place and layout element both say 170, so the card has the same size alone on a page and in
    /// a row made by Together.
    /// </summary>
    private static Node Keyword(Sign sign, Standing standing) => new("Keyword", Place.Middle(170, 170))
    {
        new LayoutElement { MinWidth = 170, MinHeight = 170 }, Surfaces.Card(), Kit.Symbol(sign, 84, Theme.Quiet), new StandingMark { Standing = standing },
    };
}
