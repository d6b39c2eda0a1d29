namespace Solvira.Engine;

/// <summary>Brings touches and the mouse to the nodes under them.</summary>
public sealed class Pointers(Stage stage)
{
    private int _blocks;

    /// <summary>Whether somebody keeps all touches from the game.</summary>
    public bool IsBlocked => _blocks > 0;

    /// <summary>Keeps all touches from the game until the answer is disposed. Several callers may do so at once.</summary>
    public IDisposable Block() => new InputBlock(this);

    internal void Deliver() => _ = stage;

    private sealed class InputBlock : IDisposable
    {
        private Pointers? _pointers;

        public InputBlock(Pointers pointers)
        {
            _pointers = pointers;
            pointers._blocks++;
        }

        public void Dispose()
        {
            if (_pointers == null)
                return;
            _pointers._blocks--;
            _pointers = null;
        }
    }
}
