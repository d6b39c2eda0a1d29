namespace Solvira.Core.Gift;

/// <summary>The gifts that are not simply handed over: two are made from a line of the chat, and one waits on the web.</summary>
public static class GiftStruct
{
    public const string Recorder = "recorder";
    public const string VideoCamera = "video_camera";
    public const string FreeStyle = "free-style";

    public enum DialogueGiftType
    {
        Recorder = 0,
        VideoCamera = 1,
    }

    /// <summary>Where players write freely with the characters. Without an address a build does not offer it.</summary>
    public static string ChatWebServiceUrl { get; set; } = "";

    public static string GetGiftId(DialogueGiftType giftType) => giftType switch
    {
        DialogueGiftType.Recorder => Recorder,
        DialogueGiftType.VideoCamera => VideoCamera,
        _ => throw new ArgumentException("Invalid gift type"),
    };

    public static bool IsWebGift(string giftId) => giftId == FreeStyle;
}
