using Solvira.UI;

namespace Solvira.Home.Windows;

/// <summary>A few things of which one is chosen, below a line that says what they are.</summary>
/// <param name="heading">That line, from the table of the home screen.</param>
internal sealed class Choices<T>(string heading, Action<T> choose) where T : notnull
{
    private readonly Dictionary<T, Toggle> _toggles = [];

    public Node Build(int columns, T chosen, params ReadOnlySpan<(T Value, Words Name)> offered)
    {
        var group = new ToggleGroup();
        Node grid = Kit.Grid(columns, Gap.S);
        grid.Add(group);
        foreach (var (value, name) in offered)
        {
            _toggles[value] = new Toggle { Group = group, IsOn = value.Equals(chosen) };
            _toggles[value].Changed = isOn =>
            {
                if (isOn)
                    choose(value);
            };
            grid.Add(Kit.Choice(value.ToString()!, _toggles[value], name));
        }

        Node section = Kit.Section((LOCALIZATION_DATA_TABLE.HomeUI, heading), grid);
        section.Name = heading;
        return section;
    }

    /// <summary>Shows another one as chosen, without choosing it.</summary>
    public void Show(T value) => _toggles[value].SetWithoutNotify(true);
}
