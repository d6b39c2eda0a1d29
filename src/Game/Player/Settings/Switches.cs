using Solvira.UI;

namespace Solvira.Home.Windows;

/// <summary>A card of switches, each with what it is called, whether it is on, and what stores its change.</summary>
internal static class Switches
{
    public static Node Build(params ReadOnlySpan<(string Name, bool IsOn, Action<bool> Changed)> switches)
    {
        Node card = Kit.Card();
        foreach (var (name, isOn, changed) in switches)
        {
            if (card.Children.Count > 0)
                card.Add(new Node("Line", Place.TopRow(0, 2)) { new Panel { Color = Theme.Line.Strong(.5f), TakesTouches = false } });
            card.Add(Kit.Switch(name, new Toggle(changed) { IsOn = isOn }, (LOCALIZATION_DATA_TABLE.HomeUI, name)));
        }

        return card;
    }
}
