using System.Globalization;

namespace Tavrel.Game.UI.Components;

/// <summary>Keeps a label at the time that is left.</summary>
/// <param name="label">Where it is written.</param>
/// <param name="format">How seconds are written: "04:59", and "100:00" for more than an hour, if nothing else is wished.</param>
internal sealed class TimeLeft(Label label, Func<int, string>? format = null)
{
    private readonly Func<int, string> _format = format ?? Minutes;
    private int _shown = -1;

    /// <summary>Writes once a second, however often it is called. Answers whether it has written.</summary>
    public bool Show(float seconds)
    {
        int whole = float.IsFinite(seconds) ? Math.Max(0, (int)seconds) : 0;
        if (whole == _shown)
            return false;
        _shown = whole;
        label.Text = _format(whole);
        return true;
    }

    private static string Minutes(int seconds) => string.Create(CultureInfo.InvariantCulture, $"{seconds / 60:D2}:{seconds % 60:D2}");
}
