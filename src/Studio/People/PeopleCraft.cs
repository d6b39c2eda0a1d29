using System.Text.Json;
using Solvira.Studio.Painting;

namespace Solvira.Studio.People;

/// <summary>The pictures of people and animals that stories, lists and the home screen show.</summary>
internal sealed class PeopleCraft
{
    private const int Quality = 88;

    private static readonly string[] Craft = ["People", "Painting"];

    /// <summary>How fine a figure is, by the names of the game's setting.</summary>
    private static readonly (string Name, float Scale)[] Qualities = [("low", .5f), ("medium", .75f), ("high", 1)];

    /// <summary>Those for whom a season brings new clothes, as they stand side by side.</summary>
    private static readonly string[] Friends = ["ethan", "zeki", "momo", "diego", "ena", "master"];

    private readonly PeopleBook _book;
    private readonly PortraitPainter _painter;

    private PeopleCraft(string folder)
    {
        _book = new(folder);
        _painter = new(_book);
    }

    public static IEnumerable<Product> Products(string folder)
    {
        var craft = new PeopleCraft(folder);
        PeopleBook book = craft._book;
        return
        [
            .. book.People.Concat(book.AnimalNames).SelectMany(craft.PicturesOf),
            .. book.Skins("ethan").Where(skin => skin != "default").SelectMany(craft.Groups),
            new("Title/jackdaw", book.RecipeOf("momo-animal", "default", "default"), Craft, () => Pictures.CutOut(craft._painter.PaintJackdaw(), 90)),
        ];
    }

    private IEnumerable<Product> PicturesOf(string who)
    {
        Dictionary<string, string> acting = _book.Emotions.ToDictionary(emotion => emotion, emotion => _book.RecipeOfActing(who, emotion));
        string living = acting["default"] + _book.RecipeOfActing(who, "happy", "lively") + _book.RecipeOfActing(who, "worried", "hungry");
        List<Product> pictures = [];
        foreach (string skin in _book.Skins(who))
        {
            string clothes = _book.RecipeOfClothes(who, skin);
            pictures.AddRange(_book.Emotions.SelectMany(emotion => Portraits(who, skin, emotion, clothes + acting[emotion])));
            if (_book.AtHome.Contains(who))
                pictures.AddRange(HomeModel(who, skin, clothes + living));
        }

        if (!_book.IsAnimal(who))
            pictures.AddRange(Cut(_book.RecipeOf(who, "default", "happy", "ease"), () => _painter.PaintLittle(who), [($"{who}_sd_thumbnail", PortraitPainter.LittleHead), ($"{who}_sd_dialogue", null)]));
        return pictures;
    }

    /// <summary>Somebody looking to either side, and the smaller pictures that show a part of it.</summary>
    private IEnumerable<Product> Portraits(string who, string skin, string emotion, string recipe)
    {
        string key = $"{who}_{emotion}_{skin}";
        List<(string Key, Func<SKBitmap, SKBitmap>? Part)> cuts = [];
        if (emotion == "default" && skin == "default")
            cuts.Add(($"{who}_thumbnail", PortraitPainter.Thumbnail));
        if (emotion == "happy" && _book.AtHome.Contains(who))
            cuts.Add(($"skin-thumbnail/{who}_{skin}", PortraitPainter.Tile));
        if (emotion == "happy" && skin != "default")
            cuts.Add(($"{Season(skin)}_{who}", PortraitPainter.Tile));
        return Cut(recipe, () => _painter.Paint(who, emotion, new(skin)), [.. cuts, (key, null)])
            .Append(new(key + "-right", recipe, Craft, () => Pictures.CutOut(_painter.Paint(who, emotion, new(skin, LooksRight: true)), Quality)));
    }

    /// <summary>Parts of one painting, and the whole, which comes last because it is spent then.</summary>
    private static IEnumerable<Product> Cut(string recipe, Func<SKBitmap> paint, (string Key, Func<SKBitmap, SKBitmap>? Part)[] cuts) =>
        Product.Several([.. cuts.Select(cut => cut.Key)], recipe, Craft, () =>
        {
            SKBitmap painting = paint();
            return [.. cuts.Select(cut => Pictures.CutOut(cut.Part?.Invoke(painting) ?? painting, Quality))];
        });

    /// <summary>What the store shows of a season's clothes beside everybody alone: four friends, and all of them.</summary>
    private IEnumerable<Product> Groups(string skin)
    {
        string[] all = [.. Friends.Where(who => _book.Skins(who).Contains(skin))];
        return Product.Several([$"{Season(skin)}_f4", $"{Season(skin)}_all"], string.Concat(all.Select(who => _book.RecipeOf(who, skin, "happy", "ease"))), Craft, () =>
            [.. _painter.PaintGroups(skin, [.. all.Take(4)], all).Select(group => Pictures.CutOut(group, Quality))]);
    }

    private static string Season(string skin) => skin.Replace("x-mas-", "xmas_").Replace('-', '_');

    /// <summary>The figure that lives on the home screen: its pieces, and the sheet that they lie on. It is painted once for all qualities.</summary>
    private IEnumerable<Product> HomeModel(string who, string skin, string recipe) => Product.Several(
        [.. Qualities.SelectMany(quality => new[] { $"{who}_{skin}_{quality.Name}", $"{who}_{skin}_{quality.Name}.picture" })], recipe, Craft, () =>
        [
            .. new HomeModelPainter(_book, who, new(skin)).Paint([.. Qualities.Select(quality => quality.Scale)])
                .SelectAtOnce(made => new[] { JsonSerializer.SerializeToUtf8Bytes(made.Model, JsonSerializerOptions.Web), Pictures.CutOut(made.Sheet, Quality) })
                .SelectMany(files => files),
        ]).Select(file => file with { AtOnce = 2 });
}
