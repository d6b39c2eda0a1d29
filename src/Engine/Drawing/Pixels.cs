namespace Solvira.Engine;

/// <summary>Keeps the memory of decoded content in bounds: what was not seen for a while goes.</summary>
internal sealed class Pixels
{
    private const double Patience = 20;

    private readonly List<Sprite> _decoded = [];
    private double _now;
    private double _before;
    private double _swept;

    /// <summary>A new picture of the stage begins. A stage on which nothing moves can show its last one for minutes.</summary>
    public void Begin(double time)
    {
        (_before, _now) = (_now, time);
        if (_now - _swept > Patience)
            Sweep();
    }

    /// <summary>The pixels for a sprite that is shown at a share of its own size.</summary>
    public SKImage Of(Sprite sprite, float scale)
    {
        if (!sprite.IsContent)
            return sprite.Image;
        Expect(sprite);
        return sprite.ImageFor(scale);
    }

    /// <summary>Counts a sprite as seen: it is, or will be in a moment.</summary>
    public void Expect(Sprite sprite)
    {
        sprite.LastDrawn = _now;
        if (sprite.Keeper == this)
            return;
        Sweep();
        _decoded.Add(sprite);
        sprite.Keeper = this;
    }

    private void Sweep()
    {
        _swept = _now;
        for (int i = _decoded.Count - 1; i >= 0; i--)
        {
            if (_decoded[i].LastDrawn >= _before - Patience)
                continue;
            _decoded[i].Forget();
            _decoded[i].Keeper = null;
            _decoded.RemoveAt(i);
        }
    }
}
