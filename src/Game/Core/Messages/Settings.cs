namespace Solvira.Core.Messages.Settings;

/// <summary>The player chose another graphic quality and its content is there.</summary>
public sealed class GraphicQualityLevelChangeMessage : IMessage
{
    public QualityLevel QualityLevel;
}
