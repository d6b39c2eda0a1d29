/*
 * Turns the compact list in Scenes into one row for each prayer, whose id is made of chapter,
 * scene and character. Ids() expands the text, Rows stores the results in that order, and the
 * lookups translate between keys, ids and rows. The order matters, because a key's number is the
 * place of its row: a line added in the middle moves all later rows.
 */
using Solvira.Story.Tables;

namespace Solvira.Core.Story.StoryStructs;

/// <summary>The prayers that are read out in the main story.</summary>
public static partial class StoryPrayerStruct
{
    /// <summary>Chapter and scene, and who prays there, one after the other.</summary>
    private const string Scenes = """
        01_001 ethan
        01_009 ethan
        02_002 zeki ethan
        02_014 ethan zeki
        02_025 ethan
        03_002 ethan
        03_009 ethan zeki
        03_012 momo
        03_026 zeki ethan
        04_014 ethan
        05_002 zeki ethan momo diego
        05_010 diego
        05_015 ethan zeki momo diego
        05_018 zeki ethan
        06_006 zeki diego ethan
        06_011 zeki diego
        06_018 ethan
        06_024 ethan
        06_026 momo
        07_006 ethan zeki diego
        07_011 diego
        08_004 ethan diego
        08_027 momo
        09_006 zeki ethan diego momo
        10_022 momo
        12_011 ethan diego zeki momo
        12_023 ethan diego zeki momo
        13_029 ethan
        14_021 ethan diego
        15_016 ethan momo
        16_005 momo zeki
        16_021 ethan diego
        17_018 ethan
        17_030 ena diego ethan
        18_021 ethan momo
        19_019 ethan zeki diego momo
        19_027 ena zeki
        20_007 ena zeki
        20_022 diego
        20_025 ethan momo
        21_007 ethan
        21_016 momo
        22_004 ethan
        23_005 ethan momo
        23_013 zeki diego
        23_025 zeki
        24_020 ethan zeki momo
        24_025 diego
        25_011 ena
        25_028 ethan momo
        25_029 momo
        26_011 ethan
        26_023 diego
        27_007 ethan
        27_028 momo
        28_012 ena ena-02
        28_025 zeki ena
        29_014 diego
        29_018 zeki
        29_023 momo
        29_029 ethan
        30_003 zeki
        30_012 diego
        30_018 momo
        """;

    /// <summary>
    /// This has to stay above the lookups, which read Rows while the class is initialized. Scenes
    /// is a constant and may stand anywhere.
    /// </summary>
    private static readonly OrderedDictionary<string, ItemStruct> Rows = IdRows.Of(id => new ItemStruct { PrayerId = id }, Ids());

    public static readonly StoryIds<ItemKey> EnumToStringId = new(Rows.Keys);
    public static readonly StoryKeys<ItemKey> StringToEnumId = new(Rows.IndexOf);
    public static readonly IReadOnlyDictionary<string, ItemStruct> Map = Rows;

    private static string[] Ids()
    {
        // "none" takes place 0, so the first prayer, "prayer_01_001_ethan", has place 1.
        List<string> ids = ["none"];
        // The raw string has no line break after its last line, so no empty scene comes out. Its
        // line breaks are those of the source, which needs plain '\n': a '\r' would end up in the
        // last id of a line.
        foreach (string scene in Scenes.Split('\n'))
        {
            string[] words = scene.Split(' ');
            // The first word is the scene, the others are characters: "02_002 zeki ethan" gives
            // "prayer_02_002_zeki" and then "prayer_02_002_ethan".
            foreach (string character in words[1..])
                ids.Add($"prayer_{words[0]}_{character}");
        }

        return [.. ids];
    }

    public sealed class ItemStruct
    {
        public string PrayerId { get; init; } = "";
    }
}
