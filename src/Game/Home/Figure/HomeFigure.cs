namespace Solvira.Home;

/// <summary>
/// Draws a person in pieces as their limbs stand at the moment. A piece is painted anew only when one could see that it
/// moved: slow breath takes a few pictures a second, and a blink touches nothing but the eyes.
/// </summary>
public sealed class HomeFigure : Graphic
{
    /// <summary>Pixels of the screen by which nobody sees something move.</summary>
    private const float Unseen = .5f;

    private static readonly Limb Nothing = new(null, Vector2.Zero, Vector3.Zero);
    private static readonly SKPaint Cut = new() { BlendMode = SKBlendMode.DstIn };

    private readonly HomeModel _model;
    private readonly Sprite _sheet;
    private readonly OrderedDictionary<string, Limb> _limbs = [];
    private readonly Part[] _parts;
    private PlaceLight _light = PlaceLight.Day;
    private Sprite _lit;

    public HomeFigure(HomeModel model, Sprite sheet)
    {
        (_model, _sheet, _lit) = (model, sheet, sheet);
        foreach (HomeModel.Piece piece in model.Pieces)
            FindLimb(piece.Instead ?? piece.Name);
        _parts = [.. model.Pieces.Select(piece => new Part(piece, _limbs[piece.Instead ?? piece.Name], model.Scale))];
        Limb head = this["head"];
        foreach (Part part in _parts)
            (part.Frame, part.IsOfHead) = (Array.Find(_parts, other => other.Name == part.Inside), part.Limb.BelongsTo(head));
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

    /// <summary>Shows the person in the light of a place.</summary>
    public async Task Light(PlaceLight light)
    {
        if (light == _light)
            return;
        _light = light;
        Sprite lit = light == PlaceLight.Day ? _sheet : _sheet.PaintedOver(sheet => Shine(sheet, light));
        await lit.Prepare();
        // The next place may be there already.
        if (light != _light)
            return;
        _lit = lit;
        Invalidate();
    }

    /// <summary>Shows what was changed.</summary>
    public void Show()
    {
        for (int i = 0; i < _limbs.Count; i++)
            _limbs.GetAt(i).Value.Arrange();
        Vector2 unit = Node.Size / new Vector2(_model.Width, _model.Height);
        Matrix3x2 risen = Matrix3x2.CreateTranslation(0, -Rise / unit.Y);
        float unseen = Unseen / (unit.Y * Stage.PixelScale);
        // One picture takes along all that moved a little, instead of one picture for each piece.
        bool bodyMoves = false, headMoves = false;
        foreach (Part part in _parts)
        {
            bool moves = part.IsBehind(risen, unseen);
            headMoves |= moves;
            bodyMoves |= moves && !part.IsOfHead;
        }

        foreach (Part part in _parts)
        {
            if (part.IsInSight && (part.IsOfHead ? headMoves : bodyMoves))
                Invalidate(SKMatrix.CreateScale(unit.X, unit.Y).MapRect(part.Follow(risen)));
        }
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
        canvas.Scale(painter.Size.X / _model.Width, painter.Size.Y / _model.Height);
        foreach (Part part in _parts)
        {
            if (part.ShownAlpha == 0)
                continue;
            if (part.Frame is { } frame)
                DrawInside(painter, part, frame);
            else
                Draw(painter, part, painter.Fade(painter.Opacity * part.ShownAlpha));
        }

        canvas.RestoreToCount(state);
    }

    /// <summary>Pupils roll behind the lids.</summary>
    private void DrawInside(Painter painter, Part part, Part frame)
    {
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        SKMatrix upright = canvas.TotalMatrix;
        canvas.Concat(ToCanvas(frame.Shown));
        canvas.ClipRect(SKRect.Inflate(frame.Area, -1, -1));
        canvas.SetMatrix(upright);
        canvas.SaveLayer();
        Draw(painter, part, painter.Fade(painter.Opacity * part.ShownAlpha));
        Draw(painter, frame, Cut);
        canvas.RestoreToCount(state);
    }

    /// <summary>
    /// Light from behind draws the edge of the whole person, not that of each piece. What one sees of it at rest is painted
    /// on the pieces and moves with them; pieces that take the place of others have an edge of their own.
    /// </summary>
    private SKImage Shine(SKImage sheet, PlaceLight light) => light.Paint(sheet, canvas =>
    {
        float pixels = sheet.Width / _sheet.PixelSize.X, scale = pixels * _model.Scale;
        using SKSurface ground = SKSurface.Create(PlaceLight.Format((int)(_model.Width * scale), (int)(_model.Height * scale)));
        foreach (string look in _parts.Select(part => part.Look).Distinct())
        {
            Part[] seen = [.. _parts.Where(part => part.Look == look || (part.Look == "" && !Array.Exists(_parts, other => other.Look == look && other.Instead == part.Name)))];
            ground.Canvas.Clear();
            foreach (Part part in seen)
                ground.Canvas.DrawImage(sheet, part.OnSheet(pixels), part.OnFigure(scale), SKSamplingOptions.Default);
            using SKImage figure = ground.Snapshot();
            using SKImage rim = light.RimOf(figure);
            foreach (Part part in seen.Where(part => part.Look == look))
            {
                SKRect from = part.OnFigure(scale), to = part.OnSheet(pixels);
                canvas.Save();
                canvas.ClipRect(to);
                PlaceLight.DrawRim(canvas, rim, to.Left - from.Left, to.Top - from.Top);
                canvas.Restore();
            }
        }
    });

    private void Draw(Painter painter, Part part, SKPaint paint)
    {
        SKCanvas canvas = painter.Canvas;
        int state = canvas.Save();
        canvas.Concat(ToCanvas(part.Shown));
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

        public Limb Limb => limb;

        public bool IsOfHead { get; set; }

        /// <summary>What the piece's name adds to that of the one it replaces.</summary>
        public string Look { get; } = piece.Instead == null ? "" : piece.Name[(piece.Instead.Length + 1)..];

        public SKRect Sheet { get; } = SKRect.Create(piece.Sheet[0], piece.Sheet[1], piece.Sheet[2], piece.Sheet[3]);

        public SKRect Area { get; } = SKRect.Create(piece.At[0], piece.At[1], piece.Sheet[2] / scale, piece.Sheet[3] / scale);

        public SKRect OnSheet(float pixels) => SKRect.Create(Sheet.Left * pixels, Sheet.Top * pixels, Sheet.Width * pixels, Sheet.Height * pixels);

        public SKRect OnFigure(float scale) => SKRect.Create(Area.Left * scale, Area.Top * scale, Area.Width * scale, Area.Height * scale);

        public float Alpha { get; set; } = piece.Instead == null ? 1 : 0;

        /// <summary>From where the piece was painted to where one sees it.</summary>
        public Matrix3x2 Shown { get; private set; } = Matrix3x2.Identity;

        public float ShownAlpha { get; private set; }

        /// <summary>Whether one sees it now or saw it last.</summary>
        public bool IsInSight => Alpha > 0 || ShownAlpha > 0;

        private SKRect Bounds => ToCanvas(Shown).MapRect(Area);

        /// <summary>Whether one sees that the limb has gone on.</summary>
        /// <param name="risen">How much higher everything is.</param>
        /// <param name="unseen">The way that nobody notices.</param>
        public bool IsBehind(Matrix3x2 risen, float unseen) => Alpha != ShownAlpha || (Alpha > 0 && HasMoved(limb.Transform * risen, unseen));

        /// <summary>Goes where the limb is, and answers the area in which that shows.</summary>
        public SKRect Follow(Matrix3x2 risen)
        {
            SKRect before = Bounds;
            (Shown, ShownAlpha) = (limb.Transform * risen, Alpha);
            return SKRect.Union(before, Bounds);
        }

        private bool HasMoved(Matrix3x2 now, float unseen)
        {
            // What moves nobody at three corners moves nobody at the fourth.
            return Distance(Area.Left, Area.Top) || Distance(Area.Right, Area.Top) || Distance(Area.Left, Area.Bottom);

            bool Distance(float x, float y) =>
                Vector2.DistanceSquared(Vector2.Transform(new(x, y), now), Vector2.Transform(new(x, y), Shown)) > unseen * unseen;
        }
    }
}
