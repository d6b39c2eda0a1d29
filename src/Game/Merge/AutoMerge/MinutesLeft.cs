using System.Globalization;

namespace Tavrel.Game.UI.Components;

/// <summary>Keeps a label at the time that is left: "04:59", and "100:00" for more than an hour.</summary>
internal sealed class MinutesLeft(Label label)
{
    private int _shown = -1;

    /// <summary>Writes only what has changed, so that it can be called in every frame.</summary>
    public void Show(float seconds)
    {
        int whole = float.IsFinite(seconds) ? Math.Max(0, (int)seconds) : 0;
        if (whole == _shown)
            return;
        _shown = whole;
        label.Text = string.Create(CultureInfo.InvariantCulture, $"{whole / 60:D2}:{whole % 60:D2}");
    }
}
