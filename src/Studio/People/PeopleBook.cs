using System.Text.Json;
using System.Text.Json.Nodes;
using Solvira.Studio.Painting;

namespace Solvira.Studio.People;

/// <summary>The recipes of all people: who they are, what they can wear, feel and do.</summary>
internal sealed class PeopleBook
{
    private static readonly JsonDocumentOptions Relaxed = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly JsonObject _people, _acting, _emotions, _stances, _lights;

    public PeopleBook(string folder)
    {
        _people = Read("characters.json");
        foreach (string file in Directory.EnumerateFiles(Path.Combine(folder, "skins"), "*.json").Order(StringComparer.Ordinal))
        {
            foreach (var (person, skin) in Read(file))
                Find(Find(_people, person), "skins")[Path.GetFileNameWithoutExtension(file)] = skin!.DeepClone();
        }

        JsonObject acting = _acting = Read("acting.json");
        _emotions = Find(acting, "emotions");
        _stances = Find(acting, "stances");
        _lights = Find(acting, "lights");
        Gestures = Find(acting, "gestures").Deserialize<Dictionary<string, Gesture>>(JsonSerializerOptions.Web)!;
        Drawings = SketchBook.Read(Path.Combine(folder, "clothes.txt")).Concat(SketchBook.Read(Path.Combine(folder, "hair.txt")))
            .ToDictionary(drawing => drawing.Name);
        Animals = SketchBook.Read(Path.Combine(folder, "animals.txt")).ToDictionary(drawing => drawing.Name);

        JsonObject Read(string file) => JsonNode.Parse(File.ReadAllText(Path.Combine(folder, file)), null, Relaxed)!.AsObject();
    }

    public IReadOnlyDictionary<string, Gesture> Gestures { get; }

    /// <summary>Clothes, hair and all that people carry.</summary>
    public IReadOnlyDictionary<string, Sketch> Drawings { get; }

    /// <summary>Animals, and what they are made of.</summary>
    public IReadOnlyDictionary<string, Sketch> Animals { get; }

    public IEnumerable<string> AnimalNames => ["momo-animal", "boss-cat", "kitten", "hamster", "hen"];

    public IEnumerable<string> People => _people.Select(person => person.Key);

    public IEnumerable<string> Emotions => _emotions.Select(emotion => emotion.Key);

    /// <summary>The people whom players visit at home.</summary>
    public IEnumerable<string> AtHome => ["ethan", "zeki", "momo", "diego", "master", "ena", "vive8zo"];

    /// <summary>Everything written about somebody, with the clothes, things and feelings that it names.</summary>
    public string RecipeOf(string who) => IsAnimal(who)
        ? SketchBook.WithDrawings(who + _emotions.ToJsonString(), Animals)
        : SketchBook.WithDrawings(_people[who]!.ToJsonString() + _acting.ToJsonString(), Drawings);

    public bool IsAnimal(string who) => AnimalNames.Contains(who);

    public IEnumerable<string> Skins(string person) => Find(Find(_people, person), "skins").Select(skin => skin.Key);

    public Face Face(string person) => Find(Find(_people, person), "face").Deserialize<Face>(JsonSerializerOptions.Web)!;

    public Build Build(string person) => Find(Find(_people, person), "build").Deserialize<Build>(JsonSerializerOptions.Web)!;

    public Lighting Light(string name) => Find(_lights, name).Deserialize<Lighting>(JsonSerializerOptions.Web)!;

    /// <summary>A feeling, with the person's own accents. Animals have none.</summary>
    public Mood Mood(string emotion, string? person = null)
    {
        JsonObject mood = Find(_emotions, emotion).DeepClone().AsObject();
        JsonNode? own = person == null ? null : Find(_people, person)["emotions"]?[emotion];
        foreach (var (name, value) in own?.AsObject() ?? [])
            mood[name] = value?.DeepClone();
        return mood.Deserialize<Mood>(JsonSerializerOptions.Web)!;
    }

    /// <summary>What the body does; a person may have a way of their own.</summary>
    public Stance Stance(string name, string person) =>
        (Find(_people, person)["stances"]?[name] ?? Find(_stances, name)).Deserialize<Stance>(JsonSerializerOptions.Web)!;

    /// <summary>
    /// What a person wears, in painting order, and its colours. A skin may start from another one ("like"), change
    /// colours and swap parts for others; "" takes a part away.
    /// </summary>
    public Outfit Outfit(string person, string skin) => Outfit(Find(Find(_people, person), "skins"), skin);

    private static Outfit Outfit(JsonObject skins, string name)
    {
        JsonObject skin = Find(skins, name);
        Outfit outfit = skin["like"] is { } like ? Outfit(skins, (string)like!) : new([], []);
        foreach (var (color, value) in skin["colors"]?.AsObject() ?? [])
        {
            if (value == null)
                outfit.Colors.Remove(color);
            else
                outfit.Colors[color] = Colors.Of((string)value!);
        }

        if (skin["parts"] is JsonArray parts)
            outfit.Parts.AddRange(parts.Select(part => (string)part!));
        foreach (var (part, others) in skin["swap"]?.AsObject() ?? [])
        {
            int place = outfit.Parts.IndexOf(part);
            if (place < 0)
                throw new KeyNotFoundException($"Skin \"{name}\" swaps \"{part}\", which is not worn.");
            outfit.Parts.RemoveAt(place);
            outfit.Parts.InsertRange(place, ((string)others!).Split(' ', StringSplitOptions.RemoveEmptyEntries));
        }

        return outfit;
    }

    private static JsonObject Find(JsonNode group, string name) => group[name]?.AsObject()
        ?? throw new KeyNotFoundException($"\"{name}\" is unknown here. Known: {string.Join(", ", group.AsObject().Select(entry => entry.Key))}.");
}

/// <summary>What somebody wears, in painting order, and its colours.</summary>
internal sealed record Outfit(Dictionary<string, SKColor> Colors, List<string> Parts);
