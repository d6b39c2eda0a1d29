namespace Solvira.Home;

/// <summary>Draws a person in pieces as their limbs stand at the moment.</summary>
public sealed class HomeFigure : Graphic
{
    private static readonly Limb Nothing = new(null, Vector2.Zero, Vector3.Zero);
    private static readonly SKPaint Cut = new() { BlendMode = SKBlendMode.DstIn };

    private readonly HomeModel _model;
    private readonly Sprite _sheet;
    private readonly OrderedDictionary<string, Limb> _limbs = [];
    private readonly Part[] _parts;
    private SKColor? _light;
    private Sprite _lit;

    public HomeFigure(HomeModel model, Sprite sheet)
    {
        (_model, _sheet, _lit) = (model, sheet, sheet);
        foreach (HomeModel.Piece piece in model.Pieces)
            FindLimb(piece.Instead ?? piece.Name);
        _parts = [.. model.Pieces.Select(piece => new Part(piece, _limbs[piece.Instead ?? piece.Name], model.Scale))];
        foreach (Part part in _parts)
            part.Frame = Array.Find(_parts, other => other.Name == part.Inside);
    }

    /// <summary>Units that the whole person stands higher than at rest.</summary>
    public float Rise { get; set; }

    /// <summary>A limb by the name of its piece. Not everybody has a braid: moving one that isn't there changes nothing.</summary>
    public Limb this[string name] => _limbs.GetValueOrDefault(name, Nothing);

    /// <summary>Lets other pieces take the place of a limb's own. Their shares go from 0 to 1 while they change.</summary>
    public void Replace(string limb, (string Look, float Share) one, (string Look, float Share) other)
    {
        foreach (Part part in _parts)
        {
            // The new one appears before the old one goes, or the place would shine through both.
            if (part.Name == limb)
                part.Alpha = Math.Clamp(2 - 2 * MathF.Max(one.Share, other.Share), 0, 1);
            else if (part.Instead == limb)
                part.Alpha = Math.Clamp(2 * (part.Look == one.Look ? one.Share : other.Share), 0, 1);
        }
    }

    /// <summary>Lets a limb go as soon as what covers it is there.</summary>
    public void Hide(string limb, float share) => Replace(limb, ("", share), ("", 0));

    /// <summary>Shows the person where the light has this colour.</summary>
    public async Task Light(SKColor color)
    {
        if (color == _light)
            return;
        _light = color;
        Sprite lit = _sheet.InLight(color);
        await lit.Prepare();
        // The next place may be there already.
        if (color != _light)
            return;
        _lit = lit;
        Invalidate();
    }

    /// <summary>Shows what was changed.</summary>
    public void Show()
    {
        for (int i = 0; i < _limbs.Count; i++)
            _limbs.GetAt(i).Value.Arrange();
        Invalidate();
    }

    /// <summary>The person, not the air around them.</summary>
    public override bool Covers(Vector2 local)
    {
        Vector2 point = (local + Node.Pivot * Node.Size) / Node.Size;
        point = new Vector2(point.X, 1 - point.Y) * new Vector2(_model.Width, _model.Height);
        return TakesTouches && Array.Exists(_parts, part => part.Instead == null && part.Area.Contains(point.X, point.Y));
    }

    protected override void Draw(Painter painter)
    {
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        canvas.Translate(0, -Rise);
        canvas.Scale(painter.Size.X / _model.Width, painter.Size.Y / _model.Height);
        foreach (Part part in _parts)
        {
            if (part.Alpha == 0)
                continue;
            if (part.Frame is { } frame)
                DrawInside(painter, part, frame);
            else
                Draw(painter, part, painter.Fade(painter.Opacity * part.Alpha));
        }

        canvas.RestoreToCount(state);
    }

    /// <summary>Pupils roll behind the lids.</summary>
    private void DrawInside(Painter painter, Part part, Part frame)
    {
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        SKMatrix upright = canvas.TotalMatrix;
        canvas.Concat(ToCanvas(frame.Limb.Transform));
        canvas.ClipRect(SKRect.Inflate(frame.Area, -1, -1));
        canvas.SetMatrix(upright);
        canvas.SaveLayer();
        Draw(painter, part, painter.Fade(painter.Opacity * part.Alpha));
        Draw(painter, frame, Cut);
        canvas.RestoreToCount(state);
    }

    private void Draw(Painter painter, Part part, SKPaint paint)
    {
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        canvas.Concat(ToCanvas(part.Limb.Transform));
        painter.DrawSprite(_lit, part.Area, paint, part.Sheet);
        canvas.RestoreToCount(state);
    }

    private static SKMatrix ToCanvas(Matrix3x2 matrix) => new(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1);

    private Limb? FindLimb(string? name)
    {
        if (name == null || _limbs.TryGetValue(name, out Limb? known))
            return name == null ? null : _limbs[name];
        HomeModel.Piece piece = _model.Pieces.First(piece => piece.Name == name);
        // Enters its parent first: limbs are moved in this order.
        Limb? parent = FindLimb(piece.Parent);
        return _limbs[name] = new Limb(parent, new(piece.Pivot[0], piece.Pivot[1]), new(piece.Reach[0], piece.Reach[1], piece.Reach[2]));
    }

    /// <summary>A piece, and how strongly it shows.</summary>
    private sealed class Part(HomeModel.Piece piece, Limb limb, float scale)
    {
        public string Name => piece.Name;

        public string? Instead => piece.Instead;

        public string? Inside => piece.Inside;

        /// <summary>The part without whose paint it doesn't show.</summary>
        public Part? Frame { get; set; }

        /// <summary>What the piece's name adds to that of the one it replaces.</summary>
        public string Look { get; } = piece.Instead == null ? "" : piece.Name[(piece.Instead.Length + 1)..];

        public Limb Limb => limb;

        public SKRect Sheet { get; } = SKRect.Create(piece.Sheet[0], piece.Sheet[1], piece.Sheet[2], piece.Sheet[3]);

        public SKRect Area { get; } = SKRect.Create(piece.At[0], piece.At[1], piece.Sheet[2] / scale, piece.Sheet[3] / scale);

        public float Alpha { get; set; } = piece.Instead == null ? 1 : 0;
    }
}
