/*
 * Holds the highlight rows in code and finds an id by its key, a key by its id, and a row by its
 * id. All three lookups work on Rows, and a key's number is the place of its row there. A new row
 * and its key therefore have to go to the same position in Rows and ItemKey.
 */
using Solvira.Story.Tables;

namespace Solvira.Core.Story.StoryStructs;

/// <summary>Controls that the story points at until the player presses them.</summary>
public static class StoryHighlightStruct
{
    private static readonly OrderedDictionary<string, ItemStruct> Rows = new()
    {
        ["none"] = new() { HighlightId = "none" },
        ["game_play_button"] = new()
        {
            HighlightId = "game_play_button",
            RadiusMultiplier = 1.5,
            ArrowPosition = "Left",
            DescriptionKr = "게임 버튼을 눌러주세요.",
            DescriptionJp = "ゲームボタンを押してください。",
            DescriptionEn = "Please press the game button.",
        },
    };

    /// <summary>
    /// Static fields are initialized from top to bottom, so Rows has to stay above the fields that
    /// read it.
    /// </summary>
    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    /// <summary>
    /// None is 0 and finds "none"; GamePlayButton is 1 and finds "game_play_button".
    /// </summary>
    public enum ItemKey
    {
        None,
        GamePlayButton,
    }

    public sealed class ItemStruct
    {
        public string HighlightId { get; init; } = "";

        /// <summary>The radius of the light spot, in halves of the control's larger side.</summary>
        public double RadiusMultiplier { get; init; }

        public string ArrowPosition { get; init; } = "";

        public string DescriptionKr { get; init; } = "";

        public string DescriptionJp { get; init; } = "";

        public string DescriptionEn { get; init; } = "";
    }
}
