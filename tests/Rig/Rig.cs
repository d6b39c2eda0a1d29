using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Solvira.Testing;

/// <summary>
/// Plays a stage without a window: a clock turned by hand, simulated touches and keys, pictures on request. Errors
/// that reach the log meanwhile fail the test when the rig is disposed, unless it expects them.
/// </summary>
public sealed class Rig : IDisposable
{
    private const double FrameTime = 1 / 60d;

    private static readonly string Pictures = Path.Combine(FindRoot(), "artifacts", "pictures");

    private readonly List<string> _errors = [];
    private readonly int _thread = Environment.CurrentManagedThreadId;

    public Rig(DateTimeOffset? start = null)
    {
        Log.Written += Listen;
        Clock = Clock.Manual(start ?? new DateTimeOffset(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
        Stage = new Stage(Clock);
    }

    public Clock Clock { get; }

    public Stage Stage { get; }

    /// <summary>The errors in the log so far. Clear them when they were expected.</summary>
    public IReadOnlyList<string> Errors => _errors;

    public void Dispose()
    {
        Log.Written -= Listen;
        Stage.Scenes.CloseAll();
        if (_errors.Count > 0)
            throw new InvalidOperationException("Errors in the log:\n" + string.Join('\n', _errors));
    }

    /// <summary>Says that the errors so far belong to the test.</summary>
    public void ExpectErrors(params string[] parts)
    {
        foreach (string part in parts)
        {
            int index = _errors.FindIndex(error => error.Contains(part));
            if (index < 0)
                throw new InvalidOperationException($"No error in the log says '{part}'.\n" + string.Join('\n', _errors));
            _errors.RemoveAt(index);
        }
    }

    /// <summary>Plays frames for the given seconds.</summary>
    public void Advance(double seconds)
    {
        for (double left = seconds; left > 1e-9; left -= FrameTime)
        {
            Clock.Advance(Math.Min(left, FrameTime));
            Stage.Frame();
        }
    }

    /// <summary>Does something at the beginning of a frame, as input and services do, and plays that frame.</summary>
    public void InFrame(Action action)
    {
        Stage.Scheduler.Post(action);
        Advance(FrameTime);
    }

    /// <summary>Plays frames until a condition holds, while real work of other threads comes back. A busy machine gets the time that it needs.</summary>
    public void Until(Func<bool> condition, double seconds = 30, [CallerArgumentExpression(nameof(condition))] string? what = null)
    {
        var patience = Stopwatch.StartNew();
        while (!condition())
        {
            if (patience.Elapsed.TotalSeconds > seconds)
                throw new TimeoutException($"Waited {seconds} s for: {what}\n" + string.Join('\n', _errors));
            Advance(FrameTime);
            if (!Stage.Scheduler.HasPosted)
                Thread.Sleep(1);
        }
    }

    /// <summary>Plays frames until a task ends, and throws what it threw.</summary>
    public void Await(Task task, double seconds = 30)
    {
        Until(() => task.IsCompleted, seconds, "a task");
        task.GetAwaiter().GetResult();
    }

    /// <summary>Does something within a frame, as everything in the game is done.</summary>
    public void Do(Action action) => Await(() =>
    {
        action();
        return Task.FromResult(true);
    });

    /// <summary>Starts work in a frame, as the game does, and plays on until it ends.</summary>
    public T Await<T>(Func<Task<T>> work, double seconds = 30)
    {
        Task<T>? task = null;
        Stage.Scheduler.Post(() => task = work());
        Until(() => task?.IsCompleted == true, seconds, "a task");
        return task!.GetAwaiter().GetResult();
    }

    /// <summary>The foremost active node of this name or path. Those that can be tapped come before others.</summary>
    public Node Find(string path)
    {
        List<Node> found = [];
        Stage.Root.Walk(node =>
        {
            if (node.ActiveInTree && node.ToString().EndsWith("/" + path))
                found.Insert(0, node);
        });
        return found.OrderByDescending(node => node.Get<IPointerClick>() != null).ThenByDescending(IsReachable).FirstOrDefault()
            ?? throw new InvalidOperationException($"There is no '{path}'. These can be tapped: {string.Join(", ", Tappable())}");
    }

    /// <summary>Whether a button of this name is in sight.</summary>
    public bool CanTap(string name) => Stage.Root.GetAll<Button>().Exists(button => button.Node.Name == name && button.IsActive && IsReachable(button.Node));

    /// <summary>Taps a node, scrolling to it first where a player would.</summary>
    public void Tap(string path)
    {
        // What was just built lies in its place only after a frame.
        Stage.Frame();
        Node node = Find(path);
        if (!IsReachable(node))
            ScrollTo(node);
        // While the game loads something, a player waits.
        if (IsLoading())
            Until(() => !IsLoading());
        if (!IsReachable(node))
            throw new InvalidOperationException($"{node} is covered by {Stage.Pointers.NodeAt(node.WorldCenter)?.ToString() ?? "nothing, and takes no touches"}.");
        Tap(node.WorldCenter);
    }

    public void Tap(Vector2 point)
    {
        Stage.Pointers.Press(0, point);
        Advance(FrameTime);
        Stage.Pointers.Release(0, point);
        Advance(FrameTime);
    }

    public void Drag(string from, string to) => Drag(Find(from).WorldCenter, Find(to).WorldCenter);

    /// <summary>Drags within a number of frames, and rests there for two more so that nothing is thrown.</summary>
    public void Drag(Vector2 from, Vector2 to, int frames = 10, int rest = 2)
    {
        Stage.Pointers.Press(0, from);
        for (int i = 0; i <= frames + rest; i++)
        {
            Stage.Pointers.Move(0, Vector2.Lerp(from, to, Math.Min(1, (float)i / frames)));
            Advance(FrameTime);
        }

        Stage.Pointers.Release(0, to);
        Advance(FrameTime);
    }

    public void Press(Key key, bool shift = false, bool command = false) =>
        InFrame(() => Stage.Keyboard.Press(new KeyPress(key, shift, command)));

    /// <summary>Types into whatever has the focus.</summary>
    public void Type(string text)
    {
        IKeyTarget focus = Stage.Keyboard.Focus ?? throw new InvalidOperationException("Nothing has the focus.");
        InFrame(() => focus.TextInput(text));
    }

    /// <summary>Draws the stage as a window of this width would show it, and keeps the picture below artifacts/pictures.</summary>
    public SKBitmap Picture(string name, int width = 540)
    {
        float scale = width / Stage.Size.X;
        var bitmap = new SKBitmap(new SKImageInfo(width, (int)(Stage.Size.Y * scale), SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(Window.Backdrop);
        canvas.Scale(scale);
        Stage.Draw(canvas);
        Directory.CreateDirectory(Pictures);
        using FileStream file = File.Create(Path.Combine(Pictures, name + ".png"));
        bitmap.Encode(file, SKEncodedImageFormat.Png, 90);
        return bitmap;
    }

    private static string FindRoot()
    {
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Solvira.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The tests don't run inside the project.");
        return folder;
    }

    private bool IsLoading() => Stage.Root.Find("SubLoadingScreen") is { ActiveInTree: true };

    private void ScrollTo(Node node)
    {
        for (ScrollView? view = node.GetAbove<ScrollView>(); view != null; view = view.Node.Parent?.GetAbove<ScrollView>())
            view.ScrollTo(node, jump: true);
        Stage.Frame();
    }

    private bool IsReachable(Node node) => Stage.Pointers.NodeAt(node.WorldCenter)?.IsBelow(node) == true;

    private IEnumerable<string> Tappable() => Stage.Root.GetAll<IPointerClick>().OfType<Component>()
        .Where(component => component.IsActive && IsReachable(component.Node))
        .Select(component => component.Node.Name)
        .Distinct();

    private void Listen(LogLevel level, string message)
    {
        // Tests of other classes run on other threads and have rigs of their own.
        if (level == LogLevel.Error && Environment.CurrentManagedThreadId == _thread)
            _errors.Add(message);
    }
}
