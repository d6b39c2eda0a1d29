/*
 * Keeps the ids of the story's sounds in a fixed order and offers them through look-ups in both
 * directions and as a map of rows, all built from the one list in Rows.
 */
using Solvira.Story.Tables;

namespace Solvira.Core.Story.StoryStructs;

/// <summary>The sounds that lines of the story play.</summary>
public static partial class StorySfxStruct
{
    /// <summary>
    /// The order counts, since IndexOf below answers with an id's place in this list: a new id in
    /// the middle would move those behind it.
    /// </summary>
    private static readonly OrderedDictionary<string, ItemStruct> Rows = IdRows.Of(
        id => new ItemStruct { SfxId = id },
        "none", "effect_boom", "fading_footsteps", "door_open_in_prayer_room", "open_antique_box", "close_antique_box",
        "floor_impact_heavy", "dragging_feet_sandy_ground", "sand_or_snow_step", "revolver_spin", "footstep",
        "heavy_metal_door_and_unlock", "tool_collision", "wind", "metal_clang", "metal_clang_repeat", "metal_lid_knock",
        "large_dog_growl", "running_footstep", "revolver_reload", "gunshot_1", "gunshot_2", "metal_impact", "tool_impact",
        "footsteps_overlap", "carrier_wheel", "putting_down_heavy_object", "paper_flipping", "cage_scratching",
        "walking_and_door_slam", "thud_fall_of_heavy_object", "thud_tumble_effect", "alarm_clock", "door_open");

    /// <summary>
    /// Fields are set from top to bottom, so these must stay below Rows.
    /// </summary>
    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    public sealed class ItemStruct
    {
        public string SfxId { get; init; } = "";
    }
}
