namespace Solvira.Engine;

/// <summary>
/// Plays a video in its node, in the video's own proportions. The pictures follow the clock, and when they come too
/// slowly, time and sound wait for them.
/// </summary>
public sealed class VideoPlayer : Graphic
{
    /// <summary>How long a picture may be late before time and sound wait for it.</summary>
    private const double Patience = .25;

    private Film? _film;
    private FilmPictures? _pictures;
    private FilmSound? _sound;
    private Voice? _voice;
    private SKImage? _picture;
    private double _time;
    private double _nextPicture;
    private bool _begins;
    private CancellationTokenSource? _opening;

    /// <summary>The video can be played; size and length are known.</summary>
    public event Action? Prepared;

    /// <summary>The video reached its end, also when it begins again by itself.</summary>
    public event Action? Ended;

    /// <summary>The video cannot be played, and why.</summary>
    public event Action<string>? Failed;

    /// <summary>What stands in the video's place when the machine has no program to decode it.</summary>
    public static string MissingProgramText { get; set; } = "Videos need the program ffmpeg. Please install it.";

    public bool IsPrepared => _film != null;

    public bool IsPlaying { get; private set; }

    /// <summary>Width and height in pixels.</summary>
    public Vector2 PictureSize => _film == null ? Vector2.Zero : new(_film.Size.Width, _film.Size.Height);

    /// <summary>Seconds.</summary>
    public double Length => _film?.Length ?? 0;

    public bool Loop { get; set; }

    public bool Muted { get; set => SetVolume(ref field, value); }

    public float Volume { get; set => SetVolume(ref field, value); } = 1;

    /// <summary>Seconds into the video. Set it to go somewhere else.</summary>
    public double Time
    {
        get => _time;
        set
        {
            if (_film != null)
                GoTo(Math.Clamp(value, 0, Length));
        }
    }

    /// <summary>Prepares a video from a server. Only http and https lead to one.</summary>
    public void Open(string address) => Open(cancellation => Film.AtAddress(address, cancellation)).Forget();

    /// <summary>Prepares a video that the game itself stored.</summary>
    public void OpenFile(string path) => Open(cancellation => Film.InFile(path, cancellation)).Forget();

    public void Play()
    {
        if (_film == null || IsPlaying || !IsActive)
            return;
        IsPlaying = true;
        if (Length > 0 && _time >= Length)
            GoTo(0);
        KeepSound();
    }

    public void Pause()
    {
        IsPlaying = false;
        _sound?.IsHeld = true;
    }

    protected internal override void Draw(Painter painter)
    {
        if (_picture == null)
            return;
        float scale = MathF.Min(painter.Size.X / _picture.Width, painter.Size.Y / _picture.Height);
        Vector2 size = new Vector2(_picture.Width, _picture.Height) * scale;
        Vector2 corner = (painter.Size - size) / 2;
        painter.Canvas.DrawImage(_picture, SKRect.Create(corner.X, corner.Y, size.X, size.Y), Painter.Smooth, painter.Fade(painter.Opacity));
    }

    protected override void Update()
    {
        if (_film == null || _pictures == null)
            return;
        if (_sound is { IsDisposed: true })
            KeepSound();
        double time = IsPlaying ? _time + Stage.Clock.UnscaledDelta : _time;
        while (_nextPicture <= time && _pictures.TryTake(out SKImage? picture))
        {
            Show(picture);
            _begins = false;
            _nextPicture += 1 / _film.Rate;
        }

        if (_begins && _pictures.HasEnded)
        {
            Close();
            Failed?.Invoke("The video cannot be decoded.");
            return;
        }

        bool waits = time - _nextPicture >= (_begins ? 0 : Patience) && !_pictures.HasEnded;
        _sound?.IsHeld = waits || !IsPlaying;
        if (waits)
            return;
        _sound?.Time += time - _time;
        _time = time;
        if (IsPlaying && (_pictures.HasEnded || (Length > 0 && time >= Length)))
            Finish();
    }

    protected override void OnDisabled() => Pause();

    protected override void Destroyed()
    {
        Close();
        Show(null);
    }

    private async Task Open(Func<CancellationToken, Task<Film>> find)
    {
        Close();
        Node.Find("Missing program")?.Destroy();
        var opening = _opening = CancellationTokenSource.CreateLinkedTokenSource(Lifetime);
        try
        {
            Film film = await Task.Run(() => find(opening.Token), opening.Token);
            if (opening.IsCancellationRequested)
                return;
            _film = film;
            GoTo(0);
            Prepared?.Invoke();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            if (error is NoVideoProgramException)
                ShowMissingProgram();
            Failed?.Invoke(error.Message);
        }
    }

    private void ShowMissingProgram() => Node.Add(new Node("Missing program")
    {
        new Panel { Color = Window.Backdrop, Radius = 24 },
        new Node("Text", Place.Fill(40, 40, 40, 40)) { new Label(MissingProgramText) { Align = TextAlign.Center } },
    });

    private void Close()
    {
        _opening?.Cancel();
        IsPlaying = false;
        _film = null;
        _pictures?.Dispose();
        _pictures = null;
        StopSound();
    }

    private void GoTo(double time)
    {
        _pictures?.Dispose();
        _pictures = new FilmPictures(_film!, time);
        _time = _nextPicture = time;
        _begins = true;
        StopSound();
        KeepSound();
    }

    private void Finish()
    {
        if (Loop && _pictures!.HasEnded)
        {
            GoTo(0);
        }
        else if (Loop)
        {
            _time -= Length;
            _nextPicture -= Length;
        }
        else
        {
            Pause();
            _time = Length;
        }

        Ended?.Invoke();
    }

    /// <summary>Starts the sound where there is none, also after the output was restarted.</summary>
    private void KeepSound()
    {
        if (_sound is { IsDisposed: false } || !_film!.HasSound)
            return;
        _sound = null;
        _voice = Stage.Sounds.Play(() => _sound = new FilmSound(_film, _time), voice => voice.Volume = Muted ? 0 : Volume);
    }

    private void StopSound()
    {
        _voice?.IsStopped = true;
        _voice = null;
        _sound = null;
    }

    private void SetVolume<T>(ref T field, T value)
    {
        field = value;
        _voice?.Volume = Muted ? 0 : Volume;
    }

    private void Show(SKImage? picture)
    {
        _picture?.Dispose();
        _picture = picture;
        Invalidate();
    }
}
