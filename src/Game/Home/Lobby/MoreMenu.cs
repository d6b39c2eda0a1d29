using Solvira.UI;
using Solvira.UI.Widgets;

namespace Solvira.Home;

/// <summary>Three dots, behind which everything is that players seldom need.</summary>
internal static class MoreMenu
{
    private const float Width = 500;

    public static Node Build(params ReadOnlySpan<(Sign Sign, string Words, Action Open)> entries)
    {
        var toggle = new Button();
        Node items = Kit.Column(0).At(Place.TopRow(0, 0));
        items.Get<VerticalGroup>()!.Padding = new Padding(Gap.M, Gap.S);
        items.Add(new ContentFitter());
        Node list = new("List", Place.TopRight(0, 116, Width, 0)) { Surfaces.Card(44), new Mask { Radius = 44 }, items };
        var menu = new DropdownButton(toggle, list, items) { AnimationTime = .24f };
        foreach (var (sign, words, open) in entries)
            items.Add(Entry(sign, words, open + (() => menu.SetIsOn(false))));

        return new("MoreMenu", Place.TopRight(Gap.L, 26, Width, 96)) { menu, Kit.Disc("MoreButton", toggle, Sign.More).At(Place.Right(0, 96, 96)), list };
    }

    private static Node Entry(Sign sign, string words, Action open)
    {
        Node entry = Kit.Row(Gap.M, Kit.Symbol(sign, 50), Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, words), Theme.Body));
        entry.Name = words;
        entry.Place = Place.TopRow(0, 104);
        entry.Get<HorizontalGroup>()!.Padding = new Padding(Gap.S, 0);
        entry.Add(new Panel { Color = SKColors.Transparent });
        entry.Add(new Button(open));
        return entry;
    }
}
