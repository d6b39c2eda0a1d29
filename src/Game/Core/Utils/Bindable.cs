namespace Solvira.Core.Utils;

/// <summary>A value that tells its subscribers when it changes.</summary>
public sealed class Bindable<T>
{
    private T? _value;
    private T? _holdValue;
    private bool _isHeld;

    public Bindable()
    {
    }

    public Bindable(T value) => _value = value;

    /// <summary>Hears the old and the new value.</summary>
    public event Action<T, T>? ChangedFromToEvent;

    /// <summary>Hears the new value.</summary>
    public event Action<T>? ChangedToEvent;

    public T Value
    {
        get => _value!;
        set
        {
            if (EqualityComparer<T>.Default.Equals(_value, value))
                return;
            T old = _value!;
            _value = value;
            if (!_isHeld)
                Tell(old);
        }
    }

    /// <param name="immediateCheck">Calls the handler at once, as if the value had just been set.</param>
    public void Subscribe(Action<T, T> handler, bool immediateCheck = false)
    {
        ChangedFromToEvent += handler;
        if (immediateCheck)
            handler(default!, _value!);
    }

    /// <inheritdoc cref="Subscribe(Action{T, T}, bool)"/>
    public void Subscribe(Action<T> handler, bool immediateCheck = false)
    {
        ChangedToEvent += handler;
        if (immediateCheck)
            handler(_value!);
    }

    public void Unsubscribe(Action<T, T> handler) => ChangedFromToEvent -= handler;

    public void Unsubscribe(Action<T> handler) => ChangedToEvent -= handler;

    public void SetValueSilently(T value) => _value = value;

    /// <summary>Makes changes silent until <see cref="Release"/>.</summary>
    public void Hold()
    {
        if (_isHeld)
            return;
        _isHeld = true;
        _holdValue = _value;
    }

    /// <summary>Reports the change since <see cref="Hold"/> as one, if anything is different.</summary>
    public void Release()
    {
        if (!_isHeld)
            return;
        T old = _holdValue!;
        _holdValue = default;
        _isHeld = false;
        if (!EqualityComparer<T>.Default.Equals(old, _value))
            Tell(old);
    }

    private void Tell(T old)
    {
        T value = _value!;
        ChangedFromToEvent?.Invoke(old, value);
        ChangedToEvent?.Invoke(value);
    }
}
