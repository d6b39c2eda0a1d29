using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Solvira.Home;

/// <summary>The light of a place on those who stand in it. They are painted by day.</summary>
/// <param name="Color">Multiplies all colours of a person.</param>
/// <param name="Rim">What lamps, the moon or a low sun draw along the edges on the right. The less it covers, the weaker they shine.</param>
public sealed record PlaceLight(SKColor Color, SKColor Rim)
{
    public static readonly PlaceLight Day = new(SKColors.White, SKColors.Empty);

    private const string Key = "Places/light";

    /// <summary>How far the rim reaches into a figure, as a share of its picture's height.</summary>
    private const float RimWidth = .0055f;

    /// <summary>Where the rim becomes weaker, in shares of its width, and by how much.</summary>
    private static readonly (float Way, byte Share)[] Steps = [(.4f, 80), (.7f, 100), (1, 130), (1.35f, 255)];

    /// <summary>Scenes fetch a picture ahead and show it later: both mean the same one.</summary>
    private static readonly ConditionalWeakTable<Sprite, Lit> Known = [];

    private static Dictionary<string, string>? _lights;

    /// <param name="background">The key of the place's picture.</param>
    public static async Task<PlaceLight> At(string background)
    {
        if (_lights == null && AddressablesUtil.IsKeyExist(Key) && await AddressablesUtil.LoadAsset<string>(Key) is { } lights)
            _lights = JsonSerializer.Deserialize<Dictionary<string, string>>(lights);
        if (_lights?.TryGetValue(background, out string? light) != true)
            return Day;
        string[] colors = light!.Split(' ');
        return new(SKColor.Parse(colors[0]), colors.Length > 1 ? SKColor.Parse(colors[1]) : SKColors.Empty);
    }

    /// <summary>A whole person in this light.</summary>
    public Sprite On(Sprite person)
    {
        if (this == Day)
            return person;
        if (Known.TryGetValue(person, out Lit? lit) && lit.Light == this)
            return lit.Picture;
        Sprite picture = person.PaintedOver(figure => Paint(figure, canvas =>
        {
            using SKImage rim = RimOf(figure);
            DrawRim(canvas, rim, 0, 0);
        }));
        Known.AddOrUpdate(person, new(this, picture));
        return picture;
    }

    /// <summary>Lays the colour of the light over a picture.</summary>
    /// <param name="further">What is painted upon it.</param>
    internal SKImage Paint(SKImage picture, Action<SKCanvas> further)
    {
        using SKSurface surface = SKSurface.Create(Format(picture.Width, picture.Height));
        using var tint = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Color, SKBlendMode.Modulate), BlendMode = SKBlendMode.Src };
        surface.Canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, tint);
        further(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>
    /// The rim of a figure alone, at half its size: what is left of it when the same figure, a little further to the left each
    /// time, is taken away in steps. Blurring would look the same and take ten times as long.
    /// </summary>
    internal SKImage RimOf(SKImage figure)
    {
        float width = figure.Height * RimWidth / 2;
        using SKSurface surface = SKSurface.Create(Format(figure.Width / 2, figure.Height / 2));
        using var ink = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Rim, SKBlendMode.SrcIn), BlendMode = SKBlendMode.Src };
        using var rest = new SKPaint { BlendMode = SKBlendMode.DstOut };
        surface.Canvas.DrawImage(figure, surface.Canvas.DeviceClipBounds, SKSamplingOptions.Default);
        using SKImage small = surface.Snapshot();
        surface.Canvas.DrawImage(small, 0, 0, SKSamplingOptions.Default, ink);
        foreach (var (way, share) in Steps)
        {
            rest.Color = SKColors.Black.WithAlpha(share);
            surface.Canvas.DrawImage(small, MathF.Round(-width * way), MathF.Round(width * way * .35f), SKSamplingOptions.Default, rest);
        }

        return surface.Snapshot();
    }

    /// <summary>Lets a rim shine where there is paint.</summary>
    /// <param name="x">Where the left edge of the whole figure lies.</param>
    /// <param name="y">Where its upper edge lies.</param>
    internal static void DrawRim(SKCanvas canvas, SKImage rim, float x, float y)
    {
        using var light = new SKPaint { BlendMode = SKBlendMode.SrcATop };
        canvas.DrawImage(rim, SKRect.Create(x, y, 2 * rim.Width, 2 * rim.Height), new SKSamplingOptions(SKFilterMode.Linear), light);
    }

    internal static SKImageInfo Format(int width, int height) => new(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);

    private sealed record Lit(PlaceLight Light, Sprite Picture);
}
