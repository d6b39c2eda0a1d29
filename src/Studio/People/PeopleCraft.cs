using System.Text.Json;
using Solvira.Studio.Painting;

namespace Solvira.Studio.People;

/// <summary>The pictures of people and animals that stories, lists and the home screen show.</summary>
internal sealed class PeopleCraft
{
    private static readonly string[] Craft = ["People", "Painting"];

    /// <summary>How fine a figure is, by the names of the game's setting.</summary>
    private static readonly (string Name, float Scale)[] Qualities = [("low", .5f), ("medium", .75f), ("high", 1)];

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
        return craft._book.People.Concat(craft._book.AnimalNames).SelectMany(who => craft.PicturesOf(who, craft._book.RecipeOf(who)))
            .Concat(craft._book.Skins("ethan").Where(skin => skin != "default").SelectMany(craft.Season))
            .Append(new("Title/jackdaw", craft._book.RecipeOf("momo-animal"), Craft, () => Pictures.CutOut(craft._painter.PaintJackdaw(), 90)));
    }

    private IEnumerable<Product> PicturesOf(string who, string recipe)
    {
        foreach (string skin in _book.IsAnimal(who) ? ["default"] : _book.Skins(who))
        {
            foreach (string emotion in _book.Emotions)
            {
                yield return Picture($"{who}_{emotion}_{skin}", () => _painter.Paint(who, emotion, new(skin)));
                yield return Picture($"{who}_{emotion}_{skin}-right", () => _painter.Paint(who, emotion, new(skin, LooksRight: true)));
            }

            if (!_book.AtHome.Contains(who))
                continue;
            yield return Picture($"skin-thumbnail/{who}_{skin}", () => _painter.PaintTile(who, skin));
            foreach (Product part in ModelsOf(who, skin, recipe))
                yield return part;
        }

        yield return Picture($"{who}_thumbnail", () => _painter.PaintThumbnail(who));
        if (_book.IsAnimal(who))
            yield break;
        yield return Picture($"{who}_sd_thumbnail", () => _painter.PaintLittleHead(who));
        yield return Picture($"{who}_sd_dialogue", () => _painter.PaintLittle(who));

        Product Picture(string key, Func<SKBitmap> paint) => new(key, recipe, Craft, () => Pictures.CutOut(paint(), 88));
    }

    /// <summary>What the store shows of a season's clothes: everybody alone, four friends, and all of them.</summary>
    private IEnumerable<Product> Season(string skin)
    {
        string code = skin.Replace("x-mas-", "xmas_").Replace('-', '_');
        string[] all = [.. new[] { "ethan", "zeki", "momo", "diego", "ena", "master" }.Where(who => _book.Skins(who).Contains(skin))];
        string recipe = string.Concat(all.Select(_book.RecipeOf));
        foreach (string who in all)
            yield return new($"{code}_{who}", _book.RecipeOf(who), Craft, () => Pictures.CutOut(_painter.PaintTile(who, skin), 88));
        yield return new($"{code}_f4", recipe, Craft, () => Pictures.CutOut(_painter.PaintGroup(all[..4], skin), 88));
        yield return new($"{code}_all", recipe, Craft, () => Pictures.CutOut(_painter.PaintGroup(all, skin), 88));
    }

    /// <summary>The figure that lives on the home screen: its pieces, and the sheet that they lie on. It is painted once for all qualities.</summary>
    private IEnumerable<Product> ModelsOf(string who, string skin, string recipe)
    {
        var home = new Lazy<(byte[] Model, byte[] Sheet)[]>(() =>
        [
            .. new HomeModelPainter(_book, who, new(skin)).Paint(Qualities.Select(quality => quality.Scale))
                .Select(made => (JsonSerializer.SerializeToUtf8Bytes(made.Model, JsonSerializerOptions.Web), Pictures.CutOut(made.Sheet, 88))),
        ]);
        foreach (var (index, quality) in Qualities.Index())
        {
            yield return new($"{who}_{skin}_{quality.Name}", recipe, Craft, () => home.Value[index].Model) { Together = home };
            yield return new($"{who}_{skin}_{quality.Name}.picture", recipe, Craft, () => home.Value[index].Sheet) { Together = home };
        }
    }
}
