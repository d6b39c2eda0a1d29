/*
 * Paints an abbey out of flat shapes, in the colours of a Masonry and in the state its level of
 * rebuilding calls for. Draw is the way in: it makes an Abbey to hold stage, stone, level and glow
 * for one drawing, then paints nave, transept and tower from back to front, with ivy and scaffold
 * last where they apply. Ground is y = 0 and heights are negative. Near, the parts are also moved
 * forward in depth and get stones, tiles and coloured panes; far away, the order of painting alone
 * decides what covers what.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>The colours of a building in its light.</summary>
internal readonly record struct Masonry(SKColor Lit, SKColor Shaded, SKColor Roof, SKColor Window)
{
    /// <summary>A wall that turns away from the light by this share.</summary>
    public SKColor Wall(float away) => Colors.Mixed(Lit, Shaded, away);

    /// <summary>
    /// Lit is the middle stop, and the right edge turns further away (.25) than the left (.12), so
    /// a flat wall looks slightly rounded with its darker side on the right.
    /// </summary>
    public Ink Front(float left, float right) => Ink.Across(left, right, Wall(.12f), Lit, Wall(.25f));
}

/// <summary>The abbey from the south; 100 units are the height of the tower, whose foot is 0,0.</summary>
internal sealed class Abbey
{
    private static readonly SKColor Candle = Colors.Of("#ffe3a8"), Ember = Colors.Of("#f0a052");
    /// <summary>
    /// The pale yellow is listed twice, so two of the six indices lead to it.
    /// </summary>
    private static readonly SKColor[] Glass = [Colors.Of("#e8875a"), Colors.Of("#ffe0a0"), Colors.Of("#7fb0a8"), Colors.Of("#f3b45c"), Colors.Of("#d8607a"),
        Colors.Of("#ffe0a0")];

    private readonly Stage _stage;
    private readonly Masonry _stone;
    private readonly int _level;
    private readonly bool _isNear;
    /// <summary>
    /// Above zero, it lights the windows and the door; at zero they stay in plain stone and window
    /// colours.
    /// </summary>
    private readonly float _glow;

    private Abbey(Stage stage, Masonry stone, int level, bool isNear)
    {
        _stage = stage;
        _stone = stone;
        _level = level;
        _isNear = isNear;
        _glow = stage.Hour.Sky.Glow;
    }

    /// <param name="isNear">Near, one sees stones, tiles and stained glass.</param>
    public static void Draw(Stage stage, Masonry stone, int level, bool isNear)
    {
        // The distances grow from 3 to 6.5 with the order of the calls. Keep both in step, because
        // the far view has no depth and relies on the order alone.
        var abbey = new Abbey(stage, stone, level, isNear);
        abbey.DrawNave();
        abbey.Forward(3, abbey.DrawTransept);
        abbey.Forward(5, abbey.DrawTower);
        if (isNear)
            abbey.Forward(6, abbey.DrawIvy);
        if (level == 2)
            abbey.Forward(6.5f, abbey.DrawScaffold);
    }

    /// <summary>
    /// Far away the part is painted at once in the plane of the nave, and the metres are ignored.
    /// </summary>
    private void Forward(float metres, Action draw)
    {
        if (_isNear)
            _stage.Forward(metres, draw);
        else
            draw();
    }

    private void DrawNave()
    {
        SKColor roof = _stone.Roof;
        _stage.Fill(Polygon(12, -38, 96, -38, 90, -58, 14, -58), Ink.Down(-58, -38, roof.Tone(.1f), roof.Tone(-.12f)));
        // The seams step by 5 at the ridge and by 5.3 at the eaves, so they fan out with the
        // slanting right end of the roof: the last runs from 89 down to about 93.
        for (int i = 0; i < 16; i++)
            _stage.Over(Polygon(14 + i * 5, -58, 14.5f + i * 5, -58, 13.6f + i * 5.3f, -38, 12.9f + i * 5.3f, -38), roof.Tone(-.35f).Faded(.35f));
        DrawTiles();
        // The hole is painted over roof and tiles, and the two lines over the hole, as bare
        // rafters. From level 3 on the roof is whole.
        if (_level < 3)
        {
            // Here the rain comes in.
            _stage.Fill(Polygon(62, -58.5f, 71, -58.5f, 77, -47, 70, -43, 64, -49), _stone.Shaded.Tone(-.3f));
            _stage.Line(66, -58, 68, -45, roof.Tone(-.2f), .7f);
            _stage.Line(71, -58, 73, -46, roof.Tone(-.2f), .7f);
        }

        _stage.Fill(Box(12, -38, 84, 38), _stone.Front(12, 96));
        DrawStones(12, -37, 84, 37, 1);
        _stage.Fill(Box(12, -39, 84, 2), _stone.Wall(.5f));
        _stage.Fill(Box(12, -40, 84, 1.2f), _stone.Lit.Tone(.2f));
        // Six bays, 13.6 apart: windows start at 18, 31.6 and so on up to 86, each with a buttress
        // 8 to its right.
        for (int i = 0; i < 6; i++)
        {
            // Declared inside the loop, so each buttress action keeps the x of its own bay.
            float x = 18 + i * 13.6f;
            DrawLancet(x, -11, 5, 20);
            Forward(1.4f, () =>
            {
                _stage.Fill(Polygon(x + 8, 0, x + 8, -33, x + 9.6f, -36, x + 9.6f, 0), _stone.Lit.Tone(.12f));
                _stage.Fill(Polygon(x + 9.6f, 0, x + 9.6f, -36, x + 11.6f, -31, x + 12, 0), _stone.Shaded);
            });
        }
    }

    private void DrawTiles()
    {
        // Far away the condition fails at once and no tile is drawn. Near, nine rows of 2.1 run
        // from -57.4 to just above the eaves at -38, odd rows shifted by 1.
        for (int row = 0; _isNear && row < 9; row++)
        {
            for (int tile = 0; tile < 34; tile++)
            {
                if (Noise.Hash(tile, row, 6) > .5f)
                    _stage.Over(Box(14 + tile * 2.35f + row % 2, -57.4f + row * 2.1f, 2.1f, 1.8f, .7f),
                        _stone.Roof.Tone((Noise.Hash(tile, row, 7) - .5f) * .5f).Faded(.5f));
            }
        }
    }

    /// <summary>Here and there a few stones show: two or three courses, never a full wall.</summary>
    private void DrawStones(float x, float y, float width, float height, int seed)
    {
        // The number of patches follows the area: the nave's 84 by 37 gives 23.9, so 24 patches,
        // and the tower's 24 by 84 gives 16. Far away there are none.
        for (int patch = 0; _isNear && patch < width * height / 130; patch++)
        {
            // The 9 and 7 taken off are about the size of a patch, which holds its corner back
            // from the right and lower edges.
            float left = x + (width - 9) * Noise.Hash(patch, seed, 1), top = y + (height - 7) * Noise.Hash(patch, seed, 2);
            for (int stone = 0; stone < 9; stone++)
            {
                // Nine stones make three courses of three: stone 7 is row 2, column 1. The middle
                // course is shifted by 1.5, as in a mason's bond.
                int row = stone / 3, column = stone % 3;
                if (Noise.Hash(patch * 3 + column, row, seed) > .38f)
                    _stage.Over(Box(left + column * 3.1f + row % 2 * 1.5f, top + row * 1.9f, 2.8f, 1.6f, .4f),
                        ((column + row + patch) % 3 == 0 ? _stone.Shaded : _stone.Lit.Tone(.28f)).Faded(.34f));
            }
        }
    }

    /// <summary>
    /// The left edge is x and the sill is y; the height goes up from there. Frame, window, light
    /// and mullion are painted in this order, each over the last, so the mullion still shows
    /// against the lit glass.
    /// </summary>
    private void DrawLancet(float x, float y, float width, float height)
    {
        // The lit part is inset by .12 of the width on both sides, so a window 5 wide and 20 high
        // glows over 3.8 by 19.25.
        SKPath light = Arch(x + width * .12f, width * .76f, height - width * .15f, y, 1.5f);
        _stage.Fill(Arch(x - width * .18f, width * 1.36f, height + width * .3f, y, 1.5f), _stone.Wall(.35f));
        _stage.Fill(Arch(x, width, height, y, 1.5f), _stone.Window);
        if (_glow > 0)
            _stage.Glowing(_glow, () => _stage.Fill(light, Ink.Down(y - height, y, Candle, Ember)));
        // The coloured panes are plain boxes that know nothing of the arch, so they are drawn
        // inside its shape.
        if (_glow > 0 && _isNear)
            _stage.Inside(light, () => DrawStainedGlass(x, y, width, height));
        _stage.Fill(Box(x + width * .46f, y - height + width * .2f, width * .08f, height - width * .2f), _stone.Wall(.75f));
    }

    private void DrawStainedGlass(float x, float y, float width, float height)
    {
        // Rows count upwards from the sill, 2.2 apart; a window 20 high gets ten.
        for (int row = 0; row < height / 2.2f; row++)
        {
            for (int column = 0; column < 2; column++)
            {
                // Some panes are left out, and the warm light shows there. In the colour index, 60
                // keeps the sum from going negative for the tower's windows left of 0: x = -8
                // gives 52, thus index 4, where -8 alone would give -2. As a multiple of six it
                // changes no colour; keep it so if Glass grows.
                if (Noise.Hash(row, column, (int)(x * 7)) > .45f)
                    _stage.Over(Box(x + width * (.12f + column * .4f), y - row * 2.2f - 2, width * .36f, 1.9f),
                        Glass[(row * 5 + column * 3 + 60 + (int)x) % Glass.Length].Faded(.62f));
            }
        }
    }

    private void DrawTransept()
    {
        _stage.Fill(Polygon(40, 0, 40, -44, 53, -66, 66, -44, 66, 0), _stone.Front(38, 70));
        _stage.Fill(Polygon(66, 0, 66, -44, 70, -40, 70, 0), _stone.Shaded);
        DrawStones(41, -43, 25, 43, 2);
        _stage.Fill(Polygon(38.5f, -43, 53, -68.5f, 67.5f, -43, 66, -42, 53, -65, 40, -42), _stone.Lit.Tone(.25f));

        // The rose window.
        _stage.Fill(Oval(53, -41, 8, 8), _stone.Wall(.45f));
        _stage.Fill(Oval(53, -41, 6.8f, 6.8f), _stone.Window);
        if (_glow > 0)
            _stage.Glowing(_glow, () => _stage.Fill(Oval(53, -41, 6.2f, 6.2f), Ink.Around(53, -41, 7, Colors.Of("#ffeec4"), Ember)));
        // Eight spokes, .785 (an eighth of a turn) apart. They come after the glow to stand dark
        // against it, and at length 7 they end just inside the stone ring, past the glass at 6.8.
        for (int i = 0; i < 8; i++)
            _stage.Line(53, -41, 53 + 7 * MathF.Cos(i * .785f), -41 + 7 * MathF.Sin(i * .785f), _stone.Wall(.35f), .7f);
        _stage.Fill(Oval(53, -41, 2, 2), _stone.Wall(.2f));

        // The sills lie at -12, just above the door, whose arch is 11 high.
        for (int i = 0; i < 3; i++)
            DrawLancet(44.5f + i * 6.2f, -12, 4, 14);
        _stage.Fill(Arch(49, 8, 11, 0, 1.4f), _stone.Shaded.Tone(-.35f));
        if (_glow > 0)
            _stage.Glowing(_glow, () => _stage.Fill(Arch(50.2f, 5.6f, 9, 0, 1.4f), "#ffc06a"));
    }

    /// <summary>
    /// The front spans -13 to 11 and its shaded side 11 to 17. Ledges, windows and corner
    /// buttresses go on top of the wall, and the level then decides between spire and broken crown.
    /// </summary>
    private void DrawTower()
    {
        _stage.Fill(Box(-13, -84, 24, 84), _stone.Front(-13, 14));
        _stage.Fill(Polygon(11, 0, 11, -84, 17, -80, 17, 0), _stone.Shaded);
        DrawStones(-13, -84, 24, 84, 3);
        foreach (float y in new[] { -28f, -56f })
        {
            _stage.Fill(Box(-14, y - 1.6f, 26, 2), _stone.Lit.Tone(.2f));
            _stage.Fill(Polygon(12, y - 1.6f, 18, y - 1, 18, y + 1, 12, y + .4f), _stone.Shaded.Tone(-.15f));
        }

        DrawLancet(-8, -61, 5, 17);
        DrawLancet(1, -61, 5, 17);
        DrawLancet(-4, -34, 6, 16);
        DrawLancet(-3, -8, 4, 12);
        foreach (float x in new[] { -14f, 8f })
            _stage.Fill(Polygon(x, 0, x, -80, x + 2, -86, x + 4, -80, x + 4, 0), Ink.Across(x, x + 4, _stone.Lit.Tone(.15f), _stone.Wall(.4f)));
        if (_level >= 3)
            DrawSpire();
        else
            DrawBrokenCrown();
    }

    private void DrawSpire()
    {
        SKColor roof = _stone.Roof;
        // Five battlements 5.2 apart, the last ending at 11, flush with the wall. They reach one
        // unit below the wall's top at -84, so no gap opens, and the spire is painted over their
        // upper part.
        for (int i = 0; i < 5; i++)
            _stage.Fill(Box(-13 + i * 5.2f, -88, 3.2f, 5), _stone.Lit);
        _stage.Fill(Polygon(-10, -86, 1, -112, 12, -86), Ink.Across(-10, 12, roof.Tone(.16f), roof.Tone(-.3f)));
        _stage.Fill(Polygon(1, -112, 12, -86, 15, -83.5f), roof.Tone(-.4f));
        _stage.Line(1, -112, 1, -120, _stone.Shaded, .8f);
    }

    private void DrawBrokenCrown()
    {
        // The foot at -83 overlaps the wall's top by one unit and shares its gradient from -13 to
        // 14, so the ruin grows out of the wall without a seam.
        _stage.Fill(Polygon(-13, -83, -13, -96, -9, -98, -7, -92, -3, -94, -1, -88, 4, -89, 7, -84, 11, -86, 11, -83), _stone.Front(-13, 14));
        _stage.Fill(Polygon(-13, -96, -9, -98, -7, -92, -8, -88), _stone.Lit.Tone(.2f));
    }

    /// <summary>
    /// Two tufts climb the tower's left edge and two the far end of the nave, the larger ones at
    /// the foot.
    /// </summary>
    private void DrawIvy()
    {
        _stage.Foliage(-11, -9, 4.5f, 10, Colors.Of("#6f8f52"), 5, .3f);
        _stage.Foliage(-12, -24, 3, 9, Colors.Of("#7c9a56"), 6, .34f);
        _stage.Foliage(90, -8, 7, 10, Colors.Of("#6f8f52"), 7, .28f);
        _stage.Foliage(94, -22, 3.4f, 9, Colors.Of("#8a9a50"), 8, .34f);
    }

    /// <summary>People are at work.</summary>
    private void DrawScaffold()
    {
        SKColor wood = Colors.Mixed(Colors.Of("#a87a4a"), _stone.Shaded, .35f);
        for (int i = 0; i < 4; i++)
            _stage.Line(-1 + i * 7, -46, -1 + i * 7, -101, wood, .6f);
        // Five walks, 12 apart, from -50 up to -98. Each of the lower four also gets a brace to
        // the walk above, starting by turns at -1 and 13, so the braces zigzag.
        for (int i = 0; i < 5; i++)
        {
            _stage.Line(-3, -50 - i * 12, 23, -50 - i * 12, wood.Tone(.2f), .8f);
            if (i < 4)
                _stage.Line(-1 + i % 2 * 14, -50 - i * 12, 6 + i % 2 * 14, -62 - i * 12, wood, .4f);
        }

        // The cloth hangs between the poles at 13 and 20 and covers one storey, from the walk at
        // -86 down to the one at -74.
        _stage.Fill(Svg("M13.4 -74.6 L20.4 -74.6 C20 -79 20.8 -82 20.2 -86 L13.2 -86 C13.8 -82 13 -79 13.4 -74.6 Z"),
            Ink.Across(13, 21, Colors.Of("#e9d9b4"), Colors.Of("#c9b390")));
        _stage.Line(9, -101, 24, -104, wood, 1);
    }
}
