/*
 * Draws a character from two JSON recipes: the cast, and the acting that all characters share.
 * Load reads both, and Draw opens a transparent sheet, takes the path for an animal or for a
 * person, and passes the sheet to Gouache.Finish with the light that the view names. For a person,
 * Paint lays the character's own values over the shared mood, resolves the skin, and then paints
 * from back to front: arms behind, parts in list order, arms in front. Names looked up through
 * Find fail with a KeyNotFoundException that lists what is known in that place.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Solvira.Studio.People;

/// <summary>How a figure is to be seen: everything but who it is and what it feels.</summary>
internal record View(string Skin = "default", string? Stance = null, bool Right = false, string Light = "day");

/// <summary>Reads the recipes and turns "character, emotion, view" into a picture with a transparent background.</summary>
internal sealed class Portrait(JsonObject cast, JsonObject acting)
{
    public const int Width = 1024, Height = 1536;
    private static readonly JsonSerializerOptions web = new(JsonSerializerDefaults.Web);
    /// <summary>
    /// Read once per instance and handed to each Figure that Paint makes.
    /// </summary>
    private readonly Dictionary<string, Gesture> gestures = acting["gestures"].Deserialize<Dictionary<string, Gesture>>(web)!;

    public static Portrait Load(string folder)
    {
        JsonObject Read(string name) => JsonNode.Parse(File.ReadAllText(Path.Combine(folder, name)), null, new()
        {
            CommentHandling = JsonCommentHandling.Skip,
            AllowTrailingCommas = true
        })!.AsObject();
        // Without this a system with decimal commas would write 1.5 as "1,5" and garble the
        // points. It outlives this call: it holds for this thread and for threads that set no
        // culture of their own.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;      // the parts write their points as text
        return new(Read("characters.json"), Read("acting.json"));
    }

    public IEnumerable<string> Characters => cast.Select(c => c.Key);
    public IEnumerable<string> Emotions => acting["emotions"]!.AsObject().Select(e => e.Key);
    /// <summary>
    /// An animal need not be in the cast, so its name must be tested before Find would throw.
    /// </summary>
    public IEnumerable<string> Skins(string character) => Animal.All.ContainsKey(character) ? ["default"]
        : Find(cast, character)["skins"]!.AsObject().Select(s => s.Key);
    public Lighting Light(string name) => Find(acting["lights"]!, name).Deserialize<Lighting>(web)!;

    public SKBitmap Draw(string character, string emotion, View view)
    {
        using var paper = Sheet();
        using var canvas = new SKCanvas(paper);
        if (Animal.All.TryGetValue(character, out var animal))
        {
            // Mirrors about the middle, so x = 100 lands on 924. It has to come before the
            // painting, because a canvas transform acts only on what is drawn after it.
            if (view.Right)
                canvas.Scale(-1, 1, Width / 2, 0);
            animal(new Animal(new Gouache(canvas), Find(acting["emotions"]!, emotion).Deserialize<Mood>(web)!));
        }
        else
            Paint(new Gouache(canvas), character, emotion, view);
        return Gouache.Finish(paper, Light(view.Light));
    }

    public static SKBitmap Sheet() => new(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));

    /// <summary>Paints without the finish. "piece" hears the name of each movable piece before it is painted, "adjust" may change the mood.</summary>
    public Figure Paint(Gouache g, string character, string emotion, View view, Action<string>? piece = null, Func<Mood,
        Mood>? adjust = null, bool upright = false)
    {
        var who = Find(cast, character);
        var (colors, parts) = Skin(who, view.Skin);
        // Values under the character's own "emotions" win over the shared ones, key by key; those
        // it doesn't name stay as they are.
        var mood = Merge(Find(acting["emotions"]!, emotion), who["emotions"]?[emotion]).Deserialize<Mood>(web)!;
        // Runs before the stance is chosen, so an adjusted Mood.Stance counts too, unless the view
        // names a stance itself.
        mood = adjust?.Invoke(mood) ?? mood;
        string name = view.Stance ?? mood.Stance;
        // A character's own stance replaces the shared one entirely, unlike the mood, where single
        // values are merged. Values it leaves out fall back to the defaults of the Stance record.
        var stance = Merge(who["stances"]?[name] ?? Find(acting["stances"]!, name), null).Deserialize<Stance>(web)!;
        // The pivot lies at the bottom edge, so the figure tips from its foot. Looking right turns
        // the sign round.
        if (!upright)
            g.Canvas.RotateDegrees(view.Right ? -stance.Lean : stance.Lean, 510, Height);
        // The seed adds up the character codes, so "ab" gives 97 + 98 = 195, the same in each run,
        // which string hash codes would not be.
        var figure = new Figure(g, colors, who["face"].Deserialize<Face>(web)!, mood, who["build"].Deserialize<Build>(web)!, stance,
            gestures, view.Right)
        { Piece = piece, Seed = character.Sum(c => c) };
        figure.Arms("behind");
        foreach (var part in parts)
        {
            if (!Figure.Parts.TryGetValue(part, out var known))
                throw new KeyNotFoundException($"{character}/{view.Skin}: there is no part \"{part}\".");
            piece?.Invoke(known.Piece);
            known.Paint(figure);
        }

        figure.Arms("front");
        return figure;
    }

    /// <summary>A skin may start from another one ("like"), change colours, swap parts for others ("" takes one away) and add new ones behind a part.</summary>
    private static (Dictionary<string, SKColor> Colors, List<string> Parts) Skin(JsonObject who, string name)
    {
        var skin = Find(who["skins"]!, name);
        // The skin under "like" is resolved completely first, and each call builds its own
        // collections, so changes here don't reach the basis. The chain has to end at a skin
        // without "like".
        var (colors, parts) = skin["like"] is { } like ? Skin(who, (string)like!) : ([], []);
        foreach (var c in skin["colors"]?.AsObject() ?? [])
            if (c.Value == null)
                colors.Remove(c.Key);
            else
                colors[c.Key] = SKColor.Parse((string)c.Value!);
        // A full list drops the inherited parts. The swaps below then work on this list.
        if (skin["parts"] is JsonArray all)
            parts = [.. all.Select(p => (string)p!)];
        // The new parts take the old one's place, which keeps the painting order: with "coat"
        // swapped for "vest scarf", [shirt, coat, hat] becomes [shirt, vest, scarf, hat]. Swaps
        // run in turn, so a later one may name a part that an earlier one brought in.
        foreach (var s in skin["swap"]?.AsObject() ?? [])
        {
            int at = parts.IndexOf(s.Key);
            if (at < 0)
                throw new KeyNotFoundException($"Skin \"{name}\" swaps \"{s.Key}\", which is not worn.");
            parts.RemoveAt(at);
            parts.InsertRange(at, ((string)s.Value!).Split(' ', StringSplitOptions.RemoveEmptyEntries));
        }

        return (colors, parts);
    }

    /// <summary>
    /// Lays the keys of "own" over a copy of "basis", one level deep. Both sides are cloned because
    /// the recipes are reused, and because a JsonNode can have only one parent.
    /// </summary>
    private static JsonObject Merge(JsonNode basis, JsonNode? own)
    {
        var all = basis.DeepClone().AsObject();
        foreach (var x in own?.AsObject() ?? [])
            all[x.Key] = x.Value?.DeepClone();
        return all;
    }

    /// <summary>
    /// A key whose value is null counts as unknown, just like a missing one.
    /// </summary>
    private static JsonObject Find(JsonNode group, string name) =>
        group[name]?.AsObject() ?? throw new KeyNotFoundException($"\"{name}\" is unknown here. Known: {string.Join(", ", group.AsObject().Select(x => x.Key))}.");
}
