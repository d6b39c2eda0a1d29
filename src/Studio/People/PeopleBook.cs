/*
 * Loads the recipes from a folder once and answers questions about people and animals from them.
 * The constructor merges the skin files into the people, then reads acting and drawings, and
 * builds the glossary last because it needs the drawings. Face, Build, Mood and their like turn
 * stored JSON into new objects at each call. Outfit resolves a skin through the skins it starts
 * from. The RecipeOf methods boil the same data down to a text that can be compared, to see
 * whether a picture is out of date. Unknown names end in Find, which throws and lists the known
 * ones.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Solvira.Studio.Painting;

namespace Solvira.Studio.People;

/// <summary>The recipes of all people: who they are, what they can wear, feel and do.</summary>
internal sealed class PeopleBook
{
    /// <summary>
    /// JsonNode.Parse refuses comments and trailing commas by default; the recipes may have both.
    /// </summary>
    private static readonly JsonDocumentOptions Relaxed = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private static readonly string[] Sides = ["left", "right"];

    private static readonly string[] SkinWords = ["like", "parts", "swap", "colors"];

    private readonly JsonObject _people, _emotions, _stances, _gestures, _lights;
    private readonly Glossary _glossary;

    public PeopleBook(string folder)
    {
        _people = Read("characters.json");
        // A file holds one skin for several people, and its name is the skin's name. The fixed
        // order keeps Skins the same on different file systems. The person must already be in
        // characters.json and have "skins" there, or Find throws.
        foreach (string file in Directory.EnumerateFiles(Path.Combine(folder, "skins"), "*.json").Order(StringComparer.Ordinal))
        {
            // The copy is needed because a JSON node can have just one parent, and this one still
            // belongs to the file's object.
            foreach (var (person, skin) in Read(file))
                Find(Find(_people, person), "skins")[Path.GetFileNameWithoutExtension(file)] = skin!.DeepClone();
        }

        JsonObject acting = Read("acting.json");
        _emotions = Find(acting, "emotions");
        _stances = Find(acting, "stances");
        _lights = Find(acting, "lights");
        _gestures = Find(acting, "gestures");
        // Clothes and hair share one dictionary, so a name used twice across both files throws
        // here.
        Drawings = SketchBook.Read(Path.Combine(folder, "clothes.txt")).Concat(SketchBook.Read(Path.Combine(folder, "hair.txt")))
            .ToDictionary(drawing => drawing.Name);
        Animals = SketchBook.Read(Path.Combine(folder, "animals.txt")).ToDictionary(drawing => drawing.Name);
        _glossary = new(Drawings.Values.Concat(Animals.Values).Select(drawing => (drawing.Name, drawing.Text.ToString())));

        JsonObject Read(string file)
        {
            try
            {
                // The skin files come with the folder in their path already; when that is
                // absolute, Path.Combine returns them unchanged.
                return JsonNode.Parse(File.ReadAllText(Path.Combine(folder, file)), null, Relaxed)!.AsObject();
            }
            catch (JsonException mistake)
            {
                // LineNumber counts from 0 and editors from 1, so 11 is shown as 12.
                throw new FormatException($"{Path.GetFileName(file)}({mistake.LineNumber + 1}): a comma, a quotation mark or a bracket is wrong near here.");
            }
        }
    }

    /// <summary>Clothes, hair and all that people carry.</summary>
    public IReadOnlyDictionary<string, Sketch> Drawings { get; }

    /// <summary>Animals, and what they are made of.</summary>
    public IReadOnlyDictionary<string, Sketch> Animals { get; }

    public IEnumerable<string> AnimalNames => ["momo-animal", "boss-cat", "kitten", "hamster", "hen"];

    public IEnumerable<string> People => _people.Select(person => person.Key);

    public IEnumerable<string> Emotions => _emotions.Select(emotion => emotion.Key);

    /// <summary>The people whom players visit at home.</summary>
    public IEnumerable<string> AtHome => ["ethan", "zeki", "momo", "diego", "master", "ena", "vive8zo"];

    /// <summary>Everything that decides how somebody looks.</summary>
    public string RecipeOf(string who, string skin, string emotion, string? stance = null) => RecipeOfClothes(who, skin) + RecipeOfActing(who, emotion, stance);

    /// <summary>Changes when anything does that somebody wears.</summary>
    public string RecipeOfClothes(string who, string skin)
    {
        if (IsAnimal(who))
            return _glossary.Digest(who);
        Outfit outfit = Outfit(who, skin);
        // The colours follow the digest in plain text, so a new colour changes the recipe even
        // when the parts stay the same.
        return _glossary.Digest(string.Join(' ', outfit.Parts)) + string.Join(' ', outfit.Colors);
    }

    /// <summary>Changes when a body does, or the way in which it shows a feeling.</summary>
    public string RecipeOfActing(string who, string emotion, string? stance = null)
    {
        JsonObject mood = MoodOf(emotion, who);
        // All lights go in, so a change to one of them changes the acting recipe of everybody.
        List<JsonNode?> all = [mood, _lights];
        if (_people[who] is { } person)
        {
            // The stance asked for wins, then the one the mood names, then "ease". The mood
            // already has the person's accents, so these can choose the stance too.
            JsonObject body = StanceOf(stance ?? (string?)mood["stance"] ?? "ease", who);
            // The body holds just the names of its gestures. Their contents are added so that a
            // redrawn gesture changes the recipe as well; a side without one counts as "hang".
            all.AddRange([person["face"], person["build"], body, .. Sides.Select(side => Find(_gestures, (string?)body[side] ?? "hang"))]);
        }

        return _glossary.Digest(string.Concat(all.Select(part => part?.ToJsonString())));
    }

    public bool IsAnimal(string who) => AnimalNames.Contains(who);

    public IEnumerable<string> Skins(string who) => IsAnimal(who) ? ["default"] : Find(Find(_people, who), "skins").Select(skin => skin.Key);

    public Face Face(string person) => Find(Find(_people, person), "face").Deserialize<Face>(JsonSerializerOptions.Web)!;

    public Build Build(string person) => Find(Find(_people, person), "build").Deserialize<Build>(JsonSerializerOptions.Web)!;

    public Lighting Light(string name) => Find(_lights, name).Deserialize<Lighting>(JsonSerializerOptions.Web)!;

    /// <summary>A feeling, with the person's own accents. Animals have none.</summary>
    public Mood Mood(string emotion, string who) => MoodOf(emotion, who).Deserialize<Mood>(JsonSerializerOptions.Web)!;

    /// <summary>What the body does; a person may have a way of their own.</summary>
    public Stance Stance(string name, string person) => StanceOf(name, person).Deserialize<Stance>(JsonSerializerOptions.Web)!;

    public Gesture Gesture(string name) => Find(_gestures, name).Deserialize<Gesture>(JsonSerializerOptions.Web)!;

    private JsonObject MoodOf(string emotion, string who)
    {
        // Accents are written into this copy. Without it, one person's accents would stay in the
        // feeling for everybody.
        JsonObject mood = Find(_emotions, emotion).DeepClone().AsObject();
        // An accent replaces the whole value of the same name. Animals, and people without accents
        // for this feeling, get the shared one unchanged.
        foreach (var (name, value) in _people[who]?["emotions"]?[emotion]?.AsObject() ?? [])
            mood[name] = value?.DeepClone();
        return mood;
    }

    /// <summary>
    /// A person's own stance replaces the shared one entirely, unlike a mood, which is merged. This
    /// is the stored node and no copy, so callers must not write to it.
    /// </summary>
    private JsonObject StanceOf(string name, string person) => Find(_people, person)["stances"]?[name]?.AsObject() ?? Find(_stances, name);

    /// <summary>
    /// What a person wears, in painting order, and its colours. A skin may start from another one ("like"), change
    /// colours and swap parts for others; "" takes a part away.
    /// </summary>
    public Outfit Outfit(string person, string skin) => Outfit(Find(Find(_people, person), "skins"), skin);

    private static Outfit Outfit(JsonObject skins, string name)
    {
        JsonObject skin = Find(skins, name);
        // Stops a misspelt word, which would otherwise be passed over in silence.
        if (skin.Select(entry => entry.Key).Except(SkinWords).FirstOrDefault() is { } unknown)
            throw new KeyNotFoundException($"Skin \"{name}\" says \"{unknown}\". It can say {string.Join(", ", SkinWords)}.");
        // The chain of "like" must end in a skin without it. That one starts a new, empty outfit,
        // so the changes below never reach a stored skin.
        Outfit outfit = skin["like"] is { } like ? Outfit(skins, (string)like!) : new([], []);
        foreach (var (color, value) in skin["colors"]?.AsObject() ?? [])
        {
            // Null takes away a colour that came from the other skin.
            if (value == null)
                outfit.Colors.Remove(color);
            else
                outfit.Colors[color] = Colors.Of((string)value!);
        }

        // New parts go after the inherited ones, and so are painted over them. Swaps come later
        // and can therefore replace both kinds.
        if (skin["parts"] is JsonArray parts)
            outfit.Parts.AddRange(parts.Select(part => (string)part!));
        foreach (var (part, others) in skin["swap"]?.AsObject() ?? [])
        {
            int place = outfit.Parts.IndexOf(part);
            if (place < 0)
                throw new KeyNotFoundException($"Skin \"{name}\" swaps \"{part}\", which is not worn.");
            // The new parts take the old one's place to keep the painting order. With trousers,
            // shirt, arms, swapping "shirt" for "tunic sash" gives trousers, tunic, sash, arms,
            // and swapping it for "" leaves trousers, arms. A later swap can name a part that an
            // earlier one brought in.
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
