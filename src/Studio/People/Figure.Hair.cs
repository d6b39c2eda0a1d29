/*
 * Builds two hairstyles by computation and paints them in the "hair" color. PaintCurls joins ovals
 * into one silhouette and fills it with strokes from Comma; PaintBraid lays shrinking links down
 * one side of the head and closes them with a tie. Neither uses random numbers, so the same figure
 * gets the same hair each time.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Curves;

namespace Solvira.Studio.People;

// Hair that repeats itself too often to be drawn by hand.
internal sealed partial class Figure
{
    /// <summary>A cloud of curls: round locks melt into one silhouette, then each gets a turn of the brush.</summary>
    private void PaintCurls()
    {
        SKColor hair = Color("hair");
        SKPath cloud = Shape("-112,-70 -110,-140 -20,-190 70,-186 130,-130 156,-50 140,50 104,40 92,-30 60,-86 0,-100 -70,-70");
        int number = 0;
        // The space at the end of each string part keeps the last number of one lock apart from
        // the first of the next.
        foreach (MeasuredPoint lockOf in MeasuredPoint.Read("132,66,24 152,34,28 164,-8,32 166,-56,34 154,-104,38 124,-150,42 78,-186,44 22,-204,44 -34,-198,42 -82,-174,38 "
            + "-116,-136,34 -130,-94,28 -114,-62,20 -84,-70,22 -50,-78,24 -18,-92,24 18,-96,26 52,-84,26 78,-54,24 96,-20,22 106,20,20 112,56,18 110,-80,40 60,-130,44 "
            + "-10,-140,44 -66,-120,40 130,-10,30"))
            cloud = Joined(cloud, Oval(lockOf.X, lockOf.Y, lockOf.Radius, lockOf.Radius * .92f, number++ * 40));

        // The shadow on the face must come before the hair that covers part of it.
        ShadeFace(cloud);
        _gouache.Form(cloud, hair, new(40, 130) { Shade = .7f }, () =>
        {
            // Commas of the brush, laid on a sunflower spiral, light where the head turns to the light.
            const int commas = 92;
            for (int i = 6; i < commas; i++)
            {
                // Steps of 2.39996 radians, about 137.5 degrees, with a square root for the
                // distance spread the strokes evenly. Starting at 6 leaves out the crowded center,
                // as the first distance is about .26.
                float angle = i * 2.39996f + .9f, distance = MathF.Sqrt(i / (float)commas);
                float x = 10 + distance * 166 * MathF.Cos(angle), y = -80 + distance * 160 * MathF.Sin(angle);
                // Smaller sums lie toward the upper left. The limit varies between -90, -60 and
                // -30, so that light and dark mingle instead of meeting in a line.
                bool isLit = x * .7f + y < -90 + i % 3 * 30;
                SKColor tone = i % 5 < 3 ? hair.Shadowed(.7f) : hair.Lit(isLit ? 1.1f : .3f);
                // The remainder gives 0 to 4, so radii run from 17 to 27.4.
                _gouache.Brush(Tube(Comma(x, y, 17 + i * 7 % 5 * 2.6f, i * 1.9f)), tone, new(1.8f, .5f, 60, .15f));
            }
        });
    }

    private static MeasuredPoint[] Comma(float x, float y, float radius, float turn)
    {
        // Sweeps 3.8 radians while drawing inward to .55 of the radius, thin at both ends and
        // broad between.
        return [At(0, 1, .8f), At(.8f, .96f, 5), At(1.7f, .92f, 5.6f), At(2.7f, .8f, 3), At(3.8f, .55f, .8f)];

        MeasuredPoint At(float further, float distance, float width) =>
            (x + MathF.Cos(turn + further) * radius * distance, y + MathF.Sin(turn + further) * radius * distance, width);
    }

    /// <summary>Leaning links, left and right in turn, each over the one before.</summary>
    private void PaintBraid()
    {
        const int links = 12;
        SKColor hair = Color("hair");
        // Mirrors the braid to the side given by _way.
        SKPoint OnSide(float x, float y, float _) => new(x * _way + (Away ? 22 : 0), y);

        _gouache.Form(Shape("88,396! 112,396 110,440 92,484! 80,440", OnSide), hair, new(6, 85));
        // This dark strand lies under the links and fills the gaps between them.
        _gouache.Fill(Tube("124,80,20 136,160,22 130,260,20 100,390,12", OnSide), hair.Shadowed());
        for (int i = 0; i < links; i++)
        {
            // From first to last link, y goes from 84 to 353.5 and size from 31 to about 18; the
            // square term draws the lower links inward.
            float y = 84 + i * 24.5f, x = 126 + 12 * MathF.Sin(i * .3f) - i * i * .24f, size = 31 - i * 1.15f;
            int side = i % 2 * 2 - 1;
            SKPath link = Shape(
            [
                (x + side * size * .9f, y - size * .55f), (x + side * size * 1.02f, y + size * .1f), (x + side * size * .35f, y + size * .85f),
                MeasuredPoint.Corner(x - side * size * .62f, y + size * 1.02f), (x - side * size * .5f, y + size * .3f), (x + side * size * .1f, y - size * .45f),
            ], OnSide);
            _gouache.Form(link, side < 0 ? hair.Lit(.2f) : hair, new(7, 60) { Light = .9f });
        }

        // Painted last, the tie hides where the strand ends and the tuft begins.
        _gouache.Form(Shape("82,388 100,382 116,388 114,410 98,414 82,408", OnSide), Color("tie"), new(6, 0));
    }
}
