namespace Solvira.Engine;

/// <summary>The scenes on a stage: one that replaced all others, and those loaded on top of it.</summary>
public sealed class Scenes
{
    private readonly Stage _stage;
    private readonly List<Node> _loaded = [];
    private readonly Node _kept = new("Kept");

    internal Scenes(Stage stage)
    {
        _stage = stage;
        stage.Root.Add(_kept);
    }

    /// <summary>The loaded scenes, the oldest first.</summary>
    public IReadOnlyList<Node> Loaded => _loaded;

    /// <summary>The scene to which new objects belong.</summary>
    public Node? Active { get; private set; }

    /// <summary>Replaces all scenes by a new one. Nodes that were kept stay.</summary>
    public void Open(Node scene)
    {
        CloseScenes();
        Active = scene;
        OpenOnTop(scene);
    }

    /// <summary>Puts a scene on top of the others; the active scene stays the same.</summary>
    public void OpenOnTop(Node scene)
    {
        _loaded.Add(scene);
        _stage.Root.Add(scene);
        _kept.MoveToFront();
    }

    public void Close(Node scene)
    {
        if (!_loaded.Remove(scene))
            return;
        scene.DestroyNow();
        if (Active == scene)
            Active = _loaded.LastOrDefault();
    }

    /// <summary>Ends all scenes and what was kept, when the program ends.</summary>
    public void CloseAll()
    {
        CloseScenes();
        _kept.DestroyChildren();
    }

    /// <summary>Makes a node survive when scenes are replaced.</summary>
    public void Keep(Node node) => _kept.Add(node);

    private void CloseScenes()
    {
        foreach (Node scene in _loaded)
            scene.DestroyNow();
        _loaded.Clear();
        Active = null;
    }
}
