namespace Solvira.ApiTypes.Game;

/// <summary>Several documents that are stored together or not at all.</summary>
public class SaveMultipleDataRequest
{
    public Dictionary<string, object?>? data;
}

public class InventorySlotsResponse
{
    public int slots;
}

public class AutoMergeTimerRequest
{
    public int timezone_offset_minutes;
    public float elapsed_seconds;

    /// <summary>"start", "stop" or "sync".</summary>
    public string? progress;
}

public class AutoMergeTimerResponse
{
    public float remaining_seconds;
    public bool is_active;
}

public class AutoMergeChargeRequest
{
    /// <summary>"diamond" or "ad".</summary>
    public string? charge_type;
    public int timezone_offset_minutes;
}

public class AutoMergeChargeResponse
{
    public float remaining_seconds;

    /// <summary>Null when the time was charged.</summary>
    public string? status;
}
