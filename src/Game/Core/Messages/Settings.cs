using Solvira.UI.Audio;

namespace Solvira.Core.Messages.Settings;

/// <summary>The player moved a volume slider.</summary>
public sealed class AudioVolumeChangeEvent : IMessage
{
    public AudioType AudioType;
    public float Volume;
}

/// <summary>A music track ended.</summary>
public sealed class BgmEndedMessage : IMessage
{
    public BGMType BgmType;
}

/// <summary>The player chose another graphic quality and its content is there.</summary>
public sealed class GraphicQualityLevelChangeMessage : IMessage
{
    public QualityLevel QualityLevel;
}
