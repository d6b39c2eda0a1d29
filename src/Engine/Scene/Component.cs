using System.Collections.Concurrent;
using System.Reflection;

namespace Solvira.Engine;

/// <summary>
/// A piece of behaviour or a picture on a node. Override the hooks that are needed; the others cost nothing.
/// They come in this order: <see cref="Created"/> as soon as the node joins a stage, <see cref="OnEnabled"/>,
/// <see cref="Started"/> before the first frame, <see cref="Update"/> every frame, <see cref="OnDisabled"/>,
/// <see cref="Destroyed"/>.
/// </summary>
public abstract class Component
{
    private static readonly ConcurrentDictionary<Type, Hooks> HooksByType = new();

    private readonly Hooks _hooks;
    private Node? _node;
    private bool _created;
    private CancellationTokenSource? _lifetime;
    private CancellationTokenSource? _whileActive;

    protected Component() => _hooks = HooksByType.GetOrAdd(GetType(), FindHooks);

    [Flags]
    private enum Hooks
    {
        None = 0,
        Started = 1,
        Update = 2,
        Draw = 4,
    }

    public Node Node
    {
        get => _node ?? throw new InvalidOperationException($"{GetType().Name} has no node yet.");
        internal set => _node = value;
    }

    public Stage Stage => Node.Stage ?? throw new InvalidOperationException($"{Node} is not on a stage.");

    /// <summary>False for ever once the component or its node was destroyed.</summary>
    public bool IsAlive { get; private set; } = true;

    /// <summary>The component's own switch.</summary>
    public bool Enabled
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (!HasNode)
                return;
            Refresh();
            Node.MarkLayout();
        }
    } = true;

    /// <summary>Switched on, on an active node.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Ends with the component; waits that were given it end too.</summary>
    public CancellationToken Lifetime => Token(ref _lifetime, IsAlive);

    /// <summary>Ends when the component is disabled, by itself or with its node.</summary>
    public CancellationToken WhileActive => Token(ref _whileActive, IsActive);

    internal bool HasNode => _node != null;

    internal bool Draws => (_hooks & Hooks.Draw) != 0;

    internal bool HasStarted { get; private set; }

    /// <summary>Keeps children and touches inside the node's shape; see <see cref="ClipCanvas"/>.</summary>
    protected internal virtual bool ClipsChildren => false;

    /// <summary>Asks for a new picture. Every setter that changes how the component looks calls it.</summary>
    public void Invalidate() => _node?.Invalidate();

    /// <summary>Asks for a new picture of the only area in which it differs, as seen from the node's upper left corner.</summary>
    public void Invalidate(SKRect area) => _node?.Invalidate(area);

    /// <summary>Starts work that ends when the component is disabled. Errors reach the log.</summary>
    public void Run(Func<CancellationToken, Task> work) => work(WhileActive).Forget();

    /// <summary>Removes the component from its node, which stays.</summary>
    public void Remove()
    {
        if (!IsAlive)
            return;
        Enabled = false;
        _node?.Forget(this);
        End();
    }

    protected virtual void Created()
    {
    }

    protected virtual void OnEnabled()
    {
    }

    protected virtual void Started()
    {
    }

    protected virtual void Update()
    {
    }

    protected virtual void OnDisabled()
    {
    }

    protected virtual void Destroyed()
    {
    }

    /// <summary>The node's rectangle changed its size.</summary>
    protected virtual void Resized()
    {
    }

    /// <summary>Paints the component, below its node's children.</summary>
    protected internal virtual void Draw(Painter painter)
    {
    }

    /// <summary>Narrows the canvas for the children when <see cref="ClipsChildren"/> says so.</summary>
    protected internal virtual void ClipCanvas(Painter painter) => painter.Canvas.ClipRect(painter.Rectangle);

    /// <summary>Finishes, after the children were painted, what <see cref="ClipCanvas"/> began.</summary>
    protected internal virtual void EndClip(Painter painter)
    {
    }

    internal void Create()
    {
        if (_created)
            return;
        _created = true;
        Guard(Created);
    }

    internal void Refresh()
    {
        bool active = Enabled && IsAlive && _created && Node.ActiveInTree;
        if (active == IsActive)
            return;
        IsActive = active;
        Invalidate();
        if (active)
        {
            Stage.Join(this, !HasStarted && (_hooks & Hooks.Started) != 0, (_hooks & Hooks.Update) != 0);
            Guard(OnEnabled);
            return;
        }

        Cancel(ref _whileActive);
        Guard(OnDisabled);
    }

    internal void Start()
    {
        if (HasStarted || !IsActive)
            return;
        HasStarted = true;
        Guard(Started);
    }

    internal void NextFrame()
    {
        try
        {
            Update();
        }
        catch (Exception error)
        {
            Report(error);
        }
    }

    internal void Paint(Painter painter)
    {
        try
        {
            Draw(painter);
        }
        catch (Exception error)
        {
            Report(error);
        }
    }

    internal void RaiseResized() => Guard(Resized);

    internal void End()
    {
        if (!IsAlive)
            return;
        IsAlive = false;
        IsActive = false;
        Cancel(ref _whileActive);
        Cancel(ref _lifetime);
        if (_created)
            Guard(Destroyed);
    }

    private static CancellationToken Token(ref CancellationTokenSource? source, bool valid) =>
        valid ? (source ??= new CancellationTokenSource()).Token : new CancellationToken(true);

    private static void Cancel(ref CancellationTokenSource? source)
    {
        CancellationTokenSource? ended = source;
        source = null;
        ended?.Cancel();
    }

    private static Hooks FindHooks(Type type)
    {
        Hooks hooks = Hooks.None;
        foreach (Hooks hook in (ReadOnlySpan<Hooks>)[Hooks.Started, Hooks.Update, Hooks.Draw])
        {
            const BindingFlags anyInstance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
            Type[] parameters = hook == Hooks.Draw ? [typeof(Painter)] : [];
            if (type.GetMethod(hook.ToString(), anyInstance, parameters)?.DeclaringType != typeof(Component))
                hooks |= hook;
        }

        return hooks;
    }

    /// <summary>One failing component must not stop the frame for all others.</summary>
    internal void Guard(Action hook)
    {
        try
        {
            hook();
        }
        catch (Exception error)
        {
            Report(error);
        }
    }

    private void Report(Exception error) => Log.Error($"[{GetType().Name}] failed on {_node}", error);
}
