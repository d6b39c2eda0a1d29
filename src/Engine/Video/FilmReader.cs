using System.Collections.Concurrent;
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Solvira.Engine;

/// <summary>Reads what a program writes, a few pieces ahead, on a thread of its own.</summary>
internal abstract class FilmReader<T> : IDisposable where T : class
{
    private readonly BlockingCollection<T> _ready;
    private readonly CancellationTokenSource _end = new();

    protected FilmReader(Func<Process> start, int ahead)
    {
        _ready = new(ahead);
        new Thread(() => ReadAll(start)) { IsBackground = true, Name = "Film" }.Start();
    }

    /// <summary>Nothing is left, and nothing more will come.</summary>
    public bool HasEnded => _ready.IsCompleted;

    public bool IsDisposed => _end.IsCancellationRequested;

    /// <summary>Takes the next piece if it has arrived.</summary>
    public bool TryTake([NotNullWhen(true)] out T? piece) => _ready.TryTake(out piece);

    public void Dispose() => _end.Cancel();

    /// <summary>The next piece, or null when the program wrote less than that.</summary>
    protected abstract T? Read(Stream output);

    private void ReadAll(Func<Process> start)
    {
        try
        {
            using Process program = start();
            using CancellationTokenRegistration end = _end.Token.Register(program.Kill);
            Stream output = program.StandardOutput.BaseStream;
            while (Read(output) is { } piece)
                _ready.Add(piece, _end.Token);
        }
        catch (Exception error)
        {
            if (!IsDisposed)
                Log.Error("[Video] The film ended early", error);
        }

        _ready.CompleteAdding();
        while (IsDisposed && TryTake(out T? left))
            (left as IDisposable)?.Dispose();
    }
}

/// <summary>The pictures of a film.</summary>
internal sealed class FilmPictures(Film film, double from) : FilmReader<SKImage>(() => film.ReadPictures(from), 6)
{
    private readonly SKImageInfo _format = new(film.Size.Width, film.Size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque);

    protected override SKImage? Read(Stream output)
    {
        using SKData pixels = SKData.Create(_format.BytesSize64);
        return output.ReadAtLeast(pixels.Span, pixels.Span.Length, throwOnEndOfStream: false) == pixels.Span.Length
            ? SKImage.FromPixels(_format, pixels)
            : null;
    }
}

/// <summary>The sound of a film, for the mixer.</summary>
internal sealed class FilmSound(Film film, double from) : FilmReader<float[]>(() => film.ReadSound(from), 16), ISamples
{
    /// <summary>So much later than the pictures the sound may be, in seconds, before it leaves something out.</summary>
    private const double Patience = .12;

    private float[] _piece = [];
    private int _next;
    private long _passed;

    public int Rate => Mixer.Rate;

    /// <summary>On: silence, until the pictures go on.</summary>
    public bool IsHeld { get; set; } = true;

    /// <summary>How many seconds of the pictures have passed since this began.</summary>
    public double Time { get; set; }

    /// <summary>Never waits: the mixer has other sounds to play.</summary>
    public int Read(Span<float> pairs)
    {
        while (!IsHeld && HasPiece())
        {
            int count = Math.Min(pairs.Length, _piece.Length - _next);
            bool isLate = Time - _passed / (2d * Rate) > Patience;
            _piece.AsSpan(_next, count).CopyTo(pairs);
            _next += count;
            _passed += count;
            if (!isLate)
                return count;
        }

        pairs.Clear();
        return HasEnded ? 0 : pairs.Length;
    }

    public void Seek(double seconds) => throw new NotSupportedException("A film's sound begins anew at another place.");

    private bool HasPiece()
    {
        if (_next == _piece.Length && TryTake(out float[]? piece))
            (_piece, _next) = (piece, 0);
        return _next < _piece.Length;
    }

    protected override float[]? Read(Stream output)
    {
        float[] pairs = new float[4096];
        int bytes = output.ReadAtLeast(MemoryMarshal.AsBytes(pairs.AsSpan()), pairs.Length * sizeof(float), throwOnEndOfStream: false);
        return bytes == 0 ? null : pairs[..(bytes / (2 * sizeof(float)) * 2)];
    }
}
