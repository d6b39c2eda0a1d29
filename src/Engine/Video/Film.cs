using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;

namespace Solvira.Engine;

/// <summary>The ffmpeg program, which decodes videos, is not installed.</summary>
public sealed class NoVideoProgramException(Exception cause) : Exception("Videos need the program ffmpeg. Please install it.", cause);

/// <summary>
/// What ffprobe tells about a video, and the way to ask ffmpeg for its content. Arguments go to the programs one by one,
/// never through a shell, and what an address leads to can reach neither files nor other kinds of servers.
/// </summary>
internal sealed record Film
{
    /// <summary>Larger pictures are made smaller: nobody sees the difference, and they cost much.</summary>
    private const int LongestSide = 1920;

    private static readonly string[] FromServer = ["-protocol_whitelist", "http,https,tcp,tls,crypto,httpproxy", "-rw_timeout", "20000000"];
    private static readonly string[] FromFile = ["-protocol_whitelist", "file"];

    private readonly string[] _source;

    private Film(string[] source) => _source = source;

    public SKSizeI Size { get; private init; }

    /// <summary>Seconds.</summary>
    public double Length { get; private init; }

    /// <summary>Pictures a second.</summary>
    public double Rate { get; private init; }

    public bool HasSound { get; private init; }

    public static Task<Film> AtAddress(string address, CancellationToken cancellation)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) || (uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps))
            throw new ArgumentException($"\"{address}\" is not the address of a video.");
        return new Film([.. FromServer, "-i", uri.AbsoluteUri]).Probe(cancellation);
    }

    public static Task<Film> InFile(string path, CancellationToken cancellation) =>
        new Film([.. FromFile, "-i", "file:" + Path.GetFullPath(path)]).Probe(cancellation);

    /// <summary>Starts a program that writes pictures from a moment on, one after the other, in the screen's own pixels.</summary>
    public Process ReadPictures(double from)
    {
        string pixels = SKImageInfo.PlatformColorType == SKColorType.Bgra8888 ? "bgra" : "rgba";
        string filter = string.Create(CultureInfo.InvariantCulture, $"fps={Rate},scale={Size.Width}:{Size.Height}");
        return Decode(from, ["-map", "0:v:0", "-vf", filter, "-f", "rawvideo", "-pix_fmt", pixels, "pipe:1"]);
    }

    /// <summary>Starts a program that writes the sound from a moment on, as the mixer takes it.</summary>
    public Process ReadSound(double from) =>
        Decode(from, ["-map", "0:a:0", "-f", "f32le", "-ac", "2", "-ar", $"{Mixer.Rate}", "pipe:1"]);

    private static Process Start(string program, IEnumerable<string> arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true };
        try
        {
            return Process.Start(start)!;
        }
        catch (Win32Exception error)
        {
            throw new NoVideoProgramException(error);
        }
    }

    private Process Decode(double from, string[] output)
    {
        // The program begins again at the end, so that a film in a loop has no gap. Whoever reads decides when to stop.
        string[] rounds = Length > 0 ? ["-stream_loop", "-1"] : [];
        Process program = Start("ffmpeg", ["-v", "fatal", "-nostdin", .. rounds, "-ss", from.ToString("F3", CultureInfo.InvariantCulture), .. _source, .. output]);
        program.ErrorDataReceived += static (_, line) =>
        {
            if (line.Data != null)
                Log.Info("[Video] " + line.Data);
        };
        program.BeginErrorReadLine();
        return program;
    }

    private async Task<Film> Probe(CancellationToken cancellation)
    {
        const string wanted = "stream=codec_type,width,height,avg_frame_rate:stream_side_data=rotation:format=duration";
        using Process program = Start("ffprobe", ["-v", "error", "-of", "json", "-show_entries", wanted, .. _source]);
        try
        {
            Task<string> errors = program.StandardError.ReadToEndAsync(cancellation);
            string answer = await program.StandardOutput.ReadToEndAsync(cancellation);
            await program.WaitForExitAsync(cancellation);
            if (program.ExitCode != 0)
                throw new InvalidDataException((await errors).Trim());
            using JsonDocument facts = JsonDocument.Parse(answer);
            return Understand(facts.RootElement);
        }
        finally
        {
            if (!program.HasExited)
                program.Kill();
        }
    }

    private Film Understand(JsonElement facts)
    {
        JsonElement[] streams = [.. facts.GetProperty("streams").EnumerateArray()];
        JsonElement pictures = streams.FirstOrDefault(stream => Text(stream, "codec_type") == "video");
        if (pictures.ValueKind == JsonValueKind.Undefined)
            throw new InvalidDataException("There are no pictures in this file.");
        return this with
        {
            Size = SizeOf(pictures),
            Length = Number(Text(facts.GetProperty("format"), "duration")),
            Rate = RateOf(Text(pictures, "avg_frame_rate")),
            HasSound = streams.Any(stream => Text(stream, "codec_type") == "audio"),
        };
    }

    private static SKSizeI SizeOf(JsonElement pictures)
    {
        float width = pictures.GetProperty("width").GetInt32();
        float height = pictures.GetProperty("height").GetInt32();
        // Phones store upright films lying on their side.
        if (pictures.TryGetProperty("side_data_list", out JsonElement more) && more.EnumerateArray().Any(IsTurned))
            (width, height) = (height, width);
        float scale = MathF.Min(1, LongestSide / MathF.Max(width, height));
        return new((int)MathF.Round(width * scale), (int)MathF.Round(height * scale));
    }

    private static bool IsTurned(JsonElement data) => data.TryGetProperty("rotation", out JsonElement angle) && angle.GetInt32() % 180 != 0;

    /// <summary>Reads "30000/1001".</summary>
    private static double RateOf(string text)
    {
        string[] parts = text.Split('/');
        double rate = Number(parts[0]) / (parts.Length > 1 ? Number(parts[1]) : 1);
        return rate is > 0 and <= 60 ? rate : 30;
    }

    private static string Text(JsonElement element, string name) => element.TryGetProperty(name, out JsonElement value) ? value.GetString() ?? "" : "";

    private static double Number(string text) => double.TryParse(text, CultureInfo.InvariantCulture, out double value) ? value : 0;
}
