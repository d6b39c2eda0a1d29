using System.Text.Json.Serialization;
using Solvira.Protocol;

namespace Solvira.ApiTypes.Gift;

public class GiftListResponse
{
    public List<GiftItemDetail>? gifts;
}

/// <summary>What a gift costs and what it gives.</summary>
public class GiftItemDetail
{
    public string? gift_id;
    public int affection;
    public int thirst;
    public int hunger;
    public int exp;
    public int coin;
    public int diamond;
    public int cooltime;

    /// <summary>"batch" when the server makes several pictures at its leisure.</summary>
    public string? gen_mode;
}

/// <summary>A gift of content/store/gifts.json: its terms, and when the game offers it.</summary>
public sealed class GiftListing : GiftItemDetail
{
    /// <summary>The scene after which it can be given.</summary>
    public string? story;

    /// <summary>The first day or moment of the offer, by the player's clock.</summary>
    public string? from;

    /// <summary>The last day or moment.</summary>
    public string? until;

    /// <summary>All gifts, in the order in which they are offered.</summary>
    public static List<GiftListing> LoadAll() => ListingFile.Load<List<GiftListing>>("gifts.json");
}

public class DailyGiftCountResponse
{
    public int count;
}

public class GiftCountSinceStoryResponse
{
    public int count;
}

public class MyGiftCountResponse
{
    public string? gift_id;
    public int count;
}

public class SendGiftRequest
{
    public string? gift_id;
    public string? character_id;
}

public class SendGiftVideoLetterRequest
{
    public string? gift_id;
    public string? chat_id;
    public string? character_id;
    public string? language;
}

public class SendGiftVideoRequest
{
    public string? gift_id;
    public string? character_id;
    public string? image_url;

    /// <summary>The price in digits.</summary>
    public string? diamond_cost;
}

/// <summary>A null status means that the gift is being made.</summary>
public class SendGiftResponse
{
    public string? status;
    public string? job_id;
    public string? progress_server_url;
}

/// <inheritdoc cref="SendGiftResponse"/>
public class SendGiftVideoLetterResponse
{
    public string? status;
    public string? job_id;
    public string? progress_server_url;
}

/// <inheritdoc cref="SendGiftResponse"/>
public class SendGiftVideoResponse
{
    public string? status;
    public string? job_id;
    public string? progress_server_url;
}

/// <summary>The gift that is being made now; without a job there is none.</summary>
public class PendingJobResponse
{
    public string? job_id;
    public string? progress_server_url;
}

public class BatchPendingResponse
{
    public List<BatchPendingEntry>? jobs;
}

public class BatchPendingEntry
{
    public string? job_id;
    public string? character_id;
    public string? gift_id;
    public string? submitted_at;
}

/// <summary>Each message of a job's progress socket.</summary>
public class JobProgressMessageBody
{
    public int progress;
    public string? message;
}

public class GiftHistoryResponse
{
    public List<GiftHistoryEntry>? history;
}

/// <summary>A finished gift and the files that came of it.</summary>
public class GiftHistoryEntry
{
    private const string ImageEnding = ".png";
    private const string VideoEnding = ".mp4";

    public string? job_id;
    public string? gift_id;
    public string? timestamp;
    public string? url_prefix;
    public bool favorite;
    public List<string>? file_list;

    [JsonIgnore]
    public bool ContainsImage => GetFirstImageFile() != null;

    [JsonIgnore]
    public bool ContainsVideo => GetFirstVideoFile() != null;

    public string? GetFirstImageFile() => FirstFile(ImageEnding);

    public string? GetFirstVideoFile() => FirstFile(VideoEnding);

    private string? FirstFile(string ending) => file_list?.Find(name => name.EndsWith(ending, StringComparison.Ordinal));
}
