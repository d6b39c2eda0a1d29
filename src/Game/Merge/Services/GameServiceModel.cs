using Tavrel.Core.Saves;

namespace Tavrel.Game.Services;

/// <summary>The board of this visit.</summary>
public sealed class GameServiceModel
{
    /// <summary>The tag of the node in which the board is built.</summary>
    public const string MainCanvasTag = "MainCanvas";

    /// <summary>The saved board from which this one was made. Null until then, and nothing may be saved before.</summary>
    public FieldData? LoadedLevel { get; set; }

    public Node MainCanvas => field is { IsAlive: true } ? field : field = Stage.Current.FindTagged(MainCanvasTag)[0];
}
