/*
 * Draws a short film frame by frame and has ffmpeg encode it, with the tune from Tune.Write as its
 * sound. Shoot starts ffmpeg and gives its input pipe to Expose, which calls Paint for each frame
 * and writes the raw pixels. The result stays in the temp folder, and later calls return it
 * without drawing again.
 */
using System.Diagnostics;

namespace Solvira.Gallery;

/// <summary>A balloon that drifts over the hills to a music box, filmed on the spot.</summary>
internal static class SampleFilm
{
    private const int Rate = 20;
    private const int Seconds = 8;
    /// <summary>
    /// Raw video has no header, so ffmpeg learns the frame size from this value. It equals the size
    /// of Samples.Landscape, which is drawn unscaled and covers the previous frame.
    /// </summary>
    private static readonly SKSizeI Size = new(480, 320);

    /// <summary>Writes the film and says where it lies. Machines without ffmpeg can neither make nor show it.</summary>
    public static string Shoot()
    {
        string folder = Path.Combine(Path.GetTempPath(), "solvira-gallery");
        string film = Path.Combine(folder, "balloon.mp4");
        if (File.Exists(film))
            return film;
        Directory.CreateDirectory(folder);
        string sound = Path.Combine(folder, "balloon.wav");
        // ffmpeg writes under a name with the process id, and the film gets its final name only
        // after ffmpeg has exited. Otherwise the File.Exists check could find a film that is still
        // being written.
        string unfinished = Path.Combine(folder, $"{Environment.ProcessId}.mp4");
        File.WriteAllBytes(sound, Tune.Write());
        string[] pictures = ["-f", "rawvideo", "-pix_fmt", "rgba", "-s", $"{Size.Width}x{Size.Height}", "-r", $"{Rate}", "-i", "pipe:0"];
        var start = new ProcessStartInfo("ffmpeg", ["-v", "error", "-y", .. pictures, "-i", sound, "-c:v", "mpeg4", "-q:v", "3", "-shortest", unfinished])
        {
            RedirectStandardInput = true,
        };
        using Process camera = Process.Start(start)!;
        // The pipe must be closed before WaitForExit: ffmpeg reads until its input ends, and both
        // sides would wait for each other.
        using (Stream roll = camera.StandardInput.BaseStream)
            Expose(roll);
        camera.WaitForExit();
        File.Move(unfinished, film, true);
        return film;
    }

    private static void Expose(Stream roll)
    {
        using var picture = new SKBitmap(new SKImageInfo(Size.Width, Size.Height, SKColorType.Rgba8888));
        using var canvas = new SKCanvas(picture);
        for (int i = 0; i < Rate * Seconds; i++)
        {
            Paint(canvas, (float)i / (Rate * Seconds));
            roll.Write(picture.GetPixelSpan());
        }
    }

    private static void Paint(SKCanvas canvas, float time)
    {
        using var paint = new SKPaint { IsAntialias = true };
        canvas.DrawImage(Samples.Landscape.Image, 0, 0, Painter.Smooth);
        // The balloon has a radius of 36 and enters from outside the picture: x runs from -60 to
        // 536 in the last of the 160 frames, where its left edge is at 500, past the width of 480.
        float x = -60 + 600 * time;
        float y = 120 - 50 * MathF.Sin(time * MathF.PI) + 5 * MathF.Sin(time * 40);
        paint.Color = Theme.Shade;
        canvas.DrawLine(x - 22, y + 26, x - 8, y + 60, paint);
        canvas.DrawLine(x + 22, y + 26, x + 8, y + 60, paint);
        canvas.DrawRoundRect(x - 9, y + 58, 18, 14, 3, 3, paint);
        paint.Color = Theme.Main;
        canvas.DrawCircle(x, y, 36, paint);
        paint.Color = Theme.Gold;
        canvas.DrawOval(x, y, 13, 36, paint);
    }
}
