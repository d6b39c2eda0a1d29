namespace Solvira.Core.Gift;

/// <summary>How far the server is with the picture or film that it makes of a gift.</summary>
public sealed class GiftProgressModel
{
    public bool IsInProgress { get; set; }

    /// <summary>Percent.</summary>
    public Bindable<int> Progress { get; } = new();
}

/// <summary>How many gifts the server makes without telling how far it is.</summary>
public sealed class GiftBatchProgressModel
{
    public Bindable<int> PendingCount { get; } = new();
}

/// <summary>Follows what the server makes of a single gift.</summary>
public interface IGiftProgressService
{
    bool IsInProgress { get; }
}

/// <summary>Asks now and then which gifts are finished.</summary>
public interface IGiftBatchProgressService
{
    /// <param name="force">Asks even if it did so a moment ago.</param>
    Task Refresh(bool force);
}
