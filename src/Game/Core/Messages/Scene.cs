using Solvira.Home;

namespace Solvira.Core.Messages.Scene;

/// <summary>A scene finished loading, whether or not it succeeded.</summary>
public sealed class SceneLoadedMessage : IMessage
{
    public SceneType SceneType;
    public object[] Args = [];
}

/// <summary>A scene that lay on top of another is gone.</summary>
public sealed class SceneUnloadedMessage : IMessage
{
    public SceneType SceneType;
}

/// <summary>The home screen went to the lobby, the chat or the choice of characters.</summary>
public sealed class HomeCanvasChangedMessage : IMessage
{
    public HomeCanvasType CanvasType;
}
