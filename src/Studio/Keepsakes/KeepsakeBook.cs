using System.Text.Json;
using System.Text.Json.Serialization;

namespace Solvira.Studio.Keepsakes;

/// <summary>How hands hold a thing.</summary>
public enum Grip
{
    /// <summary>Both lie around it.</summary>
    Around,

    /// <summary>Both carry it on their palms.</summary>
    Palms,

    /// <summary>A fist closes about it.</summary>
    Stem,
}

/// <summary>A gift in somebody's hands. content/pictures/keepsakes.json explains it.</summary>
/// <param name="Drawing">Its drawing in content/pictures/keepsakes.txt.</param>
public sealed record HeldGift(string Drawing, Framing[] Framings)
{
    public Grip Grip { get; init; }

    public float Reach { get; init; }

    public float Height { get; init; }

    public float Turn { get; init; } = -14;

    /// <summary>How large it is beside the others.</summary>
    public float Size { get; init; } = 1;

    /// <summary>How much lower one holds it than others, so as not to hide behind it.</summary>
    public float Tall { get; init; }

    /// <summary>How much it shines by itself.</summary>
    public float Glow { get; init; }

    public bool IsHot { get; init; }

    /// <summary>Whether it is put on instead of held.</summary>
    public bool IsWorn { get; init; }

    /// <summary>Whether it is lit when it is dark.</summary>
    public bool IsForDark { get; init; }

    /// <summary>The only place where one gives it, if there is one, and the light there.</summary>
    public string Place { get; init; } = "";

    public string Light { get; init; } = "";

    public string Air { get; init; } = "";
}

/// <summary>Where somebody may be found, and who watches.</summary>
public sealed record Surroundings(string[] Places, string[] Witnesses);

/// <summary>What one sees because it was talked about: a place, a witness, or something in the air.</summary>
public sealed record Reminder(string Place = "", string Witness = "", string Air = "");

/// <summary>What is known when something is given.</summary>
/// <param name="Hour">Of the player's day.</param>
/// <param name="Number">How many gifts the person has had from the player before.</param>
public sealed record Occasion(string Who, string Gift, int Hour, int Number)
{
    public string Skin { get; init; } = "default";

    /// <summary>Levels of affection.</summary>
    public int Level { get; init; }

    /// <summary>What was lately talked about, by its name in the chat.</summary>
    public string Topic { get; init; } = "";

    /// <summary>Differs from player to player.</summary>
    public int Player { get; init; }
}

/// <summary>Decides what a keepsake shows: content/pictures/keepsakes.json.</summary>
public sealed record KeepsakeBook(
    IReadOnlyDictionary<string, Surroundings> People, IReadOnlyDictionary<string, string[]> Hours, IReadOnlyDictionary<string, string[]> Moods,
    IReadOnlyDictionary<string, HeldGift> Gifts, IReadOnlyDictionary<string, Reminder> Topics)
{
    /// <summary>From these levels of affection on people know the player, and love to see them.</summary>
    private const int Known = 2, Dear = 6;

    private static readonly Lazy<KeepsakeBook> Read = new(static () =>
    {
        using Stream file = typeof(KeepsakeBook).Assembly.GetManifestResourceStream("keepsakes.json")!;
        return JsonSerializer.Deserialize<KeepsakeBook>(file, new JsonSerializerOptions(JsonSerializerDefaults.Web)
        {
            ReadCommentHandling = JsonCommentHandling.Skip,
            UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
            Converters = { new JsonStringEnumConverter() },
        })!;
    });

    public static KeepsakeBook Instance => Read.Value;

    public Keepsake Imagine(Occasion occasion)
    {
        (string who, string given, int hour, int number) = occasion;
        HeldGift gift = Gifts[given];
        string light = hour switch { >= 5 and < 8 => "dawn", >= 8 and < 17 => "daytime", >= 17 and < 21 => "evening", >= 21 => "night", _ => "midnight" };
        if (gift.IsForDark && light is "dawn" or "daytime")
            light = "evening";
        Reminder talk = Topics.GetValueOrDefault(occasion.Topic, new());
        // The same talk must not lead to the same place for weeks.
        string place = gift.Place != "" ? gift.Place : talk.Place != "" && number % 3 == 0 ? talk.Place : Next(People[who].Places, number / Together(gift.Framings.Length, People[who].Places.Length));
        string[] known = Hours.GetValueOrDefault(place, ["default"]);
        string at = known.Contains(light) ? light : known[0] == "default" ? "default" : light is "daytime" or "dawn" ? "daytime" : known[1];
        return new(who, given, place, at, Seed: occasion.Player * 31 + number)
        {
            Skin = occasion.Skin,
            Framing = Next(gift.Framings, 0),
            Light = gift.Light != "" ? gift.Light : light,
            Mood = Next(Moods[occasion.Level < Known ? "new" : occasion.Level < Dear ? "known" : "dear"], number / 5),
            // Who is fond of somebody looks at them more often than at any gift.
            LooksUp = number % 4 < (occasion.Level < Known ? 1 : occasion.Level < Dear ? 2 : 3),
            Witness = talk.Witness != "" ? talk.Witness : Next(People[who].Witnesses, number / 3),
            Air = talk.Air != "" && gift.Air == "" ? talk.Air : gift.Air,
        };

        // Where two lists would begin again together, the second one goes a step further.
        static int Together(int one, int other) => Enumerable.Range(1, other).Select(times => times * one).First(both => both % other == 0);

        // Players begin at different ends.
        T Next<T>(T[] all, int shift) => all[(occasion.Player % 97 + number + shift) % all.Length];
    }
}
