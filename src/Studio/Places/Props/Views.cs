/*
 * Paints the sky and far landscape behind a scene, in a plane where y = 0 is the horizon and
 * negative y is up. Draw picks a view by name and puts it on layer 60; the other methods paint
 * straight onto the stage they are given. Paint goes on from far to near: Air or a plain gradient
 * covers the ground first, then clouds, then ridges that fill downwards and hide the feet of what
 * is behind them. Colours are taken from the hour's Sky or mixed towards it, so one view serves
 * day and night.
 */
using Solvira.Studio.Painting;
using static Solvira.Studio.Painting.Shapes;

namespace Solvira.Studio.Places.Props;

/// <summary>The sky, and the country seen through a window. Drawn in pixels from the middle of the horizon.</summary>
internal static class Views
{
    /// <summary>What lies behind a window.</summary>
    public static void Draw(Stage stage, string view)
    {
        // A name that matches no case falls through to plain air with one cloud, so a misspelt
        // view gives a sky and not an error.
        switch (view)
        {
            case "abbey":
                stage.Layer(60, () => DrawAbbeyCountry(stage));
                break;
            case "country":
                stage.Layer(60, () => DrawCountry(stage));
                break;
            case "haze":
                stage.Layer(60, () => DrawHaze(stage));
                break;
            default:
                stage.Layer(60, () =>
                {
                    Air(stage, -620, 200, 1);
                    Cloud(stage, 60, -330, 420, 3);
                });
                break;
        }
    }

    /// <summary>The colours of the air, with stars where it is dark enough.</summary>
    public static void Air(Stage stage, float top, float horizon, float wide)
    {
        Sky sky = stage.Hour.Sky;
        // The box overshoots the gradient on both sides: with top at -620 it runs from -2020 to
        // 1580, so no bare canvas shows above or below the blend.
        float left = -1000 * wide, width = 2000 * wide;
        stage.Fill(Box(left, top - 1400, width, 3600), Ink.Down(top, horizon, sky.Air));
        // Stars scales the count: 0 paints none, .5 paints 85, 1 paints 170.
        for (int i = 0; i < 170 * sky.Stars; i++)
        {
            // The fourth power keeps most stars tiny: a hash of .5 gives a size of 1.14, and the
            // largest come close to 3.2.
            float size = 1 + 2.2f * MathF.Pow(Noise.Hash(i, 3, 1), 4);
            stage.Over(Oval(left + width * Noise.Hash(i, 1, 1), top + (horizon - top) * .75f * Noise.Hash(i, 2, 1), size, size),
                Colors.Of("#fff6e0").Faded(.35f + .6f * Noise.Hash(i, 4, 1)));
        }
    }

    /// <summary>Heaped bumps in four tones, lit from the upper left, dissolving at their foot. A flat one is an evening's streak.</summary>
    public static void Cloud(Stage stage, float x, float y, float width, int seed, float flat = 1, float pale = 0)
    {
        Sky sky = stage.Hour.Sky;
        SKColor light = sky.CloudLight.Tone(pale), shade = sky.CloudShade.Tone(pale);
        SKCanvas canvas = stage.Canvas;
        // The layer and the fading rectangle below share these bounds, so the fade reaches
        // whatever the layer holds.
        var bounds = new SKRect(-width, -width, width, width * .3f);
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(1, flat);
        // The bumps need a layer of their own, because the DstIn fade at the end would otherwise
        // wipe out the sky already painted here.
        canvas.SaveLayer(bounds, null);
        for (int tone = 0; tone < 4; tone++)
        {
            // Tones run from shade to light. Later ones are smaller (tone 3 has 61% of the radius
            // factor) and slide up and left, which leaves the dark tones showing at the lower
            // right.
            SKColor color = Colors.Mixed(shade, light, new[] { 0, .45f, .8f, 1 }[tone]);
            for (int i = 0; i < 34; i++)
            {
                // This hash leaves out the tone, so bump i keeps its place in all four passes and
                // the light lands on its own shadow. Radius uses hash slots 2 to 5, clear of the 1
                // and 7 used for position.
                float along = Noise.Hash(i, seed, 1) * 2 - 1;
                float heap = MathF.Pow(1 - along * along, .7f) * (.55f + .45f * Noise.Value(new(along * 2.2f + seed, 1, 1)));
                float radius = width * (.035f + .06f * Noise.Hash(i, seed, tone + 2)) * (.5f + heap * .7f);
                float up = heap * width * .27f * MathF.Sqrt(Noise.Hash(i, seed, 7)) * (1 - tone * .03f);
                stage.Over(Oval(along * width * .5f - tone * radius * .22f, -up - tone * radius * .24f, radius * 1.2f * (1 - tone * .13f),
                    radius * (1 - tone * .13f)), color);
            }
        }

        using SKShader foot = SKShader.CreateLinearGradient(new(0, -width * .20f), new(0, width * .05f), [SKColors.White, SKColors.Transparent],
            SKShaderTileMode.Clamp);
        // DstIn multiplies the cloud by the gradient's alpha: whole above -.20 of the width, gone
        // below +.05.
        using var fade = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = foot };
        canvas.DrawRect(bounds, fade);
        // The first Restore merges the faded layer into the picture, the second undoes the shift
        // and the flattening.
        canvas.Restore();
        canvas.Restore();
    }

    /// <summary>A rolling line of hills, filled downwards.</summary>
    public static void Ridge(Stage stage, float y, float amplitude, float wave, Ink ink, int seed)
    {
        using var hills = new SKPathBuilder();
        hills.MoveTo(-1000, 1200);
        // Samples every 8 pixels give 251 points. Noise of .5 leaves the line at y, while 0 and 1
        // move it down or up by the full amplitude; a larger wave stretches the hills.
        for (float x = -1000; x <= 1000; x += 8)
            hills.LineTo(x, y - amplitude * (Noise.Rough(new((x + 1000) / wave, seed, 2)) - .5f) * 2);
        hills.LineTo(1000, 1200);
        hills.Close();
        stage.Fill(hills.Detach(), ink);
    }

    private static void DrawAbbeyCountry(Stage stage)
    {
        // The order matters: trees stand before the hills, the abbey before those trees, and the
        // foreground last, over the abbey's foot.
        DrawHills(stage);
        Sky sky = stage.Hour.Sky;
        for (int i = 0; i < 7; i++)
            stage.Foliage(-464 + i * 105, 62, 44, 30 + 14 * Noise.Hash(i, 2, 2), Land(sky, "#8fae84"), i + 40);
        stage.At(-282, 112, 4.5f, () => Abbey.Draw(stage, new(Land(sky, "#f0d8aa"), Land(sky, "#a69aa6"), Land(sky, "#bd846a"), Land(sky, "#66707e")),
            Math.Min(stage.Level, 3), false));
        DrawForeground(stage);
    }

    private static void DrawCountry(Stage stage)
    {
        DrawHills(stage);
        DrawForeground(stage);
    }

    private static void DrawHills(Stage stage)
    {
        Sky sky = stage.Hour.Sky;
        Air(stage, -570, 60, .6f);
        Cloud(stage, -34, -310, 330, 3);
        Cloud(stage, -384, -430, 210, 8);
        // The far ridge is mixed 30% into the horizon colour and the nearer one 12%, which sets
        // them apart in depth.
        Ridge(stage, -40, 40, 260, Ink.Down(-80, 60, Land(sky, "#94b4b8", .3f), Land(sky, "#bccfb4", .3f)), 4);
        Ridge(stage, 15, 26, 180, Ink.Down(-20, 90, Land(sky, "#a0bc98", .12f), Land(sky, "#c4cd9c", .12f)), 7);
    }

    private static void DrawForeground(Stage stage)
    {
        Sky sky = stage.Hour.Sky;
        Ridge(stage, 112, 10, 90, Ink.Down(100, 180, Land(sky, "#b7c07c"), Land(sky, "#8fa661")), 11);
        for (int i = 0; i < 9; i++)
            stage.Foliage(-454 + i * 78, 140, 40, 26 + 22 * Noise.Hash(i, 5, 2), Land(sky, "#7c9c58"), i + 60);
    }

    /// <summary>Outside the haze stands red against the glass.</summary>
    private static void DrawHaze(Stage stage)
    {
        Sky sky = stage.Hour.Sky;
        // This box replaces Air, so the haze has no stars and keeps its reds at any hour, with
        // about a third of the sky mixed in.
        stage.Fill(Box(-1000, -1200, 2000, 2400), Ink.Down(-600, 400, Colors.Mixed(Colors.Of("#b98a86"), sky.Air[0], .35f),
            Colors.Mixed(Colors.Of("#d8a08c"), sky.Horizon, .3f)));
        Ridge(stage, 60, 40, 240, Colors.Mixed(Colors.Of("#a9706e"), sky.Air[0], .3f), 5);
        Ridge(stage, 140, 30, 160, Colors.Mixed(Colors.Of("#8a5a5e"), sky.Air[0], .3f), 9);
    }

    /// <summary>Land sinks into the colour of the air as the hour grows dark, and with distance.</summary>
    private static SKColor Land(Sky sky, string color, float far = 0)
    {
        SKColor air = sky.Air[0];
        // A sky brightness of 165 or more leaves the colour alone, 82.5 mixes in half the air, and
        // below about 46 the clamp holds at .72, so some of the land's own colour survives the
        // night.
        float dark = 1 - (air.Red * .3f + air.Green * .59f + air.Blue * .11f) / 165f;
        return Colors.Mixed(Colors.Mixed(Colors.Of(color), air, Math.Clamp(dark, 0, .72f)), sky.Horizon, far);
    }
}
