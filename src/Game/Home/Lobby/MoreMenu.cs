/*
 * Builds the button with the dots, the list that drops down from it and a shade over the rest of
 * the screen. DropdownButton holds the open state; its Changed event switches the sign on the
 * button and sends the shade through Cover. Entries, the shade and the button all go through that
 * one state, so sign and shade follow however the menu is closed.
 */
using Solvira.UI;
using Solvira.UI.Widgets;

namespace Solvira.Home;

/// <summary>Three dots, behind which everything is that players seldom need.</summary>
internal static class MoreMenu
{
    private const float Width = 500;
    private const float FadeTime = .2f;

    /// <param name="help">Explains the screen. The menu stays open, so that its entries are explained too.</param>
    /// <param name="entries">What else is behind the dots.</param>
    public static Node Build(Action help, params ReadOnlySpan<(Sign Sign, string Words, Action Open)> entries)
    {
        var toggle = new Button();
        Node items = Kit.Column(0);
        items.Get<VerticalGroup>()!.Padding = new Padding(Gap.M, Gap.S);
        Node list = new("List", Place.TopRight(Gap.L, 142, Width, 0)) { Surfaces.Card(44), new Mask { Radius = 44 }, items };
        var menu = new DropdownButton(toggle, list, items) { AnimationTime = .24f };
        foreach (var (sign, words, open) in entries)
        {
            // The delegates run in order: first the entry's own action, then the closing of the
            // menu.
            items.Add(Entry(sign, words, open + (() => menu.SetIsOn(false))));
            items.Add(new Node("Line", Place.TopRow(0, 2)) { new Panel { Color = Theme.Line.Strong(.5f), TakesTouches = false } });
        }

        items.Add(Entry(Sign.Info, HomeUIKeys.HomeHelp, help));

        Node dots = Kit.Disc("MoreButton", toggle, Sign.More).At(Place.TopRight(Gap.L, 26, 96, 96));
        Node beside = new("Beside") { new Panel { Color = Theme.Shade.Strong(.5f) }, new Button(() => menu.SetIsOn(false)) };
        // Matches the closed menu at the start; Cover reads this flag to tell whether there is a
        // shade to fade out.
        beside.Active = false;
        menu.Changed += isOn =>
        {
            dots.GetBelow<Icon>()!.Sign = isOn ? Sign.Close : Sign.More;
            Cover(beside, isOn);
        };
        // Later children lie on top, so the dots and the list stay bright and can be tapped above
        // the shade.
        return new("MoreMenu") { menu, beside, dots, list };
    }

    /// <summary>Darkens everything else. Whoever taps there wants to get back to it.</summary>
    private static void Cover(Node beside, bool isOn)
    {
        // Without this, closing a menu whose shade is already gone would switch the shade on again
        // for the length of a fade.
        if (!isOn && !beside.Active)
            return;
        // Opening starts from clear, closing from the present strength: a shade closed at .4 fades
        // from .4 instead of jumping to full.
        beside.Alpha = isOn ? 0 : beside.Alpha;
        beside.Active = true;
        // The node stays active while it fades out, and is switched off only at the end.
        beside.FadeTo(isOn ? 1 : 0, FadeTime).OnComplete(() => beside.Active = isOn);
    }

    private static Node Entry(Sign sign, string words, Action open)
    {
        Node entry = Kit.Row(Gap.M, Kit.Symbol(sign, 50), Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, words), Theme.Body));
        entry.Name = words;
        entry.Place = Place.TopRow(0, 104);
        entry.Get<HorizontalGroup>()!.Padding = new Padding(Gap.S, 0);
        entry.Add(new Panel { Color = Theme.Card, Texture = Theme.FinePaper });
        entry.Add(new Button(open));
        return entry;
    }
}
