namespace Solvira.Engine;

/// <summary>The common changes in one line: <c>node.MoveTo(place, .3f, Ease.OutBack)</c>. Each starts from what it finds when it begins.</summary>
public static class NodeTweens
{
    /// <summary>Any other change; <paramref name="apply"/> gets the share of the way every frame.</summary>
    public static Tween Change(this Node node, float seconds, Action<float> apply, Ease? ease = null) =>
        new(node, seconds, apply, ease);

    public static Tween MoveTo(this Node node, Vector2 position, float seconds, Ease? ease = null) =>
        From(node, seconds, ease, () => node.Position, (start, share) => node.Position = Vector2.Lerp(start, position, share));

    /// <summary>Moves along an arc that rises <paramref name="height"/> above the straight way.</summary>
    public static Tween JumpTo(this Node node, Vector2 position, float height, float seconds, Ease? ease = null) =>
        From(node, seconds, ease, () => node.Position, (start, share) =>
            node.Position = Vector2.Lerp(start, position, share) + new Vector2(0, 4 * height * share * (1 - share)));

    public static Tween ScaleTo(this Node node, Vector2 scale, float seconds, Ease? ease = null) =>
        From(node, seconds, ease, () => node.Scale, (start, share) => node.Scale = Vector2.Lerp(start, scale, share));

    public static Tween ScaleTo(this Node node, float scale, float seconds, Ease? ease = null) =>
        node.ScaleTo(new Vector2(scale), seconds, ease);

    /// <summary>Turns to an angle in degrees, the long way round if the numbers say so.</summary>
    public static Tween RotateTo(this Node node, float degrees, float seconds, Ease? ease = null) =>
        From(node, seconds, ease, () => node.Rotation, (start, share) => node.Rotation = float.Lerp(start, degrees, share));

    /// <summary>Changes <see cref="Node.SizeDelta"/>: the size itself where the node is not stretched between anchors.</summary>
    public static Tween SizeTo(this Node node, Vector2 size, float seconds, Ease? ease = null) =>
        From(node, seconds, ease, () => node.SizeDelta, (start, share) => node.SizeDelta = Vector2.Lerp(start, size, share));

    public static Tween FadeTo(this Node node, float alpha, float seconds, Ease? ease = null) =>
        From(node, seconds, ease, () => node.Alpha, (start, share) => node.Alpha = Math.Clamp(float.Lerp(start, alpha, share), 0, 1));

    public static Tween ColorTo(this Graphic graphic, SKColor color, float seconds, Ease? ease = null) =>
        From(graphic.Node, seconds, ease, () => graphic.Color, (start, share) => graphic.Color = start.Mix(color, share));

    public static Tween FillTo(this Picture picture, float amount, float seconds, Ease? ease = null) =>
        From(picture.Node, seconds, ease, () => picture.FillAmount, (start, share) => picture.FillAmount = float.Lerp(start, amount, share));

    /// <summary>Sways sideways three times, less each time, and stands where it stood.</summary>
    public static Tween Shake(this Node node, float distance = 12, float seconds = .3f) =>
        Sway(nameof(Node.Position), node, seconds, () => node.Position, (rest, sway) => node.Position = rest + new Vector2(distance * sway, 0));

    /// <summary>Swells around its middle by a share of its size, swings out and is as large as before.</summary>
    public static Tween Punch(this Node node, float strength = .15f, float seconds = .3f) =>
        Sway(nameof(Node.Scale), node, seconds, () => (node.Scale, node.Center), (rest, sway) =>
            (node.Scale, node.Center) = (rest.Scale * (1 + strength * sway), sway == 0 ? rest.Center : new Vector2(.5f)));

    /// <summary>Ends everything that moves the node, where it is or where it was to arrive.</summary>
    public static void KillTweens(this Node node, bool complete = false) =>
        (node.Stage ?? Stage.Current).Tweens.Kill(node, complete);

    private static Tween From<T>(Node node, float seconds, Ease? ease, Func<T> read, Action<T, float> write)
    {
        T start = default!;
        return new(node, seconds, share => write(start, share), ease, () => start = read());
    }

    /// <summary>A change around a state that comes back however the tween ends, also when the next sway cuts it short.</summary>
    private static Tween Sway<T>(string property, Node node, float seconds, Func<T> read, Action<T, float> write)
    {
        (node.Stage ?? Stage.Current).Tweens.EndSways(node, property);
        T rest = default!;
        bool begun = false;
        var tween = new Tween(node, seconds, share => write(rest, Swing(share)), Ease.Linear, () =>
        {
            rest = read();
            begun = true;
        })
        { Sways = property };
        return tween.OnEnd(() =>
        {
            if (begun)
                write(rest, 0);
        });
    }

    /// <summary>Up and down three times: all of it, two thirds, one third.</summary>
    private static float Swing(float time) => (1 - MathF.Floor(time * 3) / 3) * MathF.Sin(time * 3 * MathF.PI);
}
