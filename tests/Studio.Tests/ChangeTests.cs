/*
 * Edits one recipe in a temporary copy of the content and compares the versions of the products
 * before and after. Versions reads them from Crafts.All by key, and nothing is made here. Each
 * case names keys whose version must differ and keys whose version must stay, so both a forgotten
 * dependency and a needless one are noticed.
 */
namespace Solvira.Studio.Tests;

/// <summary>Changes a recipe and looks at what has to be made anew.</summary>
public sealed class ChangeTests : IDisposable
{
    private readonly string _sources = Directory.CreateTempSubdirectory("solvira-change-").FullName;

    public void Dispose() => Directory.Delete(_sources, true);

    /// <summary>
    /// Keys are separated by spaces. In the fourth case a new colour that no recipe uses may change
    /// nothing; in the fifth, cream gets a new value and its old one goes to the name unused.
    /// </summary>
    [Theory]
    [InlineData("people/skins/u2607.json", "\"ethan\": {", "\"ethan\": { \"parts\": [ \"patches\" ],",
        "ethan_happy_u2607 ethan_u2607_high u2607_ethan u2607_f4", "ethan_happy_default zeki_happy_u2607 u2607_zeki")]
    // Code asks for these drawings by itself: no recipe says their whole names.
    [InlineData("people/clothes.txt", "\ncup-in-hand\n", "\ncup-in-hand\n    fill cup: 0,0,9,9\n", "zeki_default_default", "ethan_default_default")]
    [InlineData("people/animals.txt", "\nhamster-helmet\n", "\nhamster-helmet\n    fill #123456: 0,0,9,9\n", "hamster_happy_default", "hen_happy_default")]
    [InlineData("palette.txt", "cream #", "unused #123456\ncream #", "", "Field/Ch2 Backgrounds/main")]
    [InlineData("palette.txt", "cream #", "cream #123456\nunused #", "Field/Ch2", "ethan_happy_default")]
    public void Only_what_a_changed_recipe_concerns_is_made_anew(string file, string text, string changed, string anew, string asBefore)
    {
        PaintingProgramTests.Copy(Path.Combine(Workshop.FindProject(AppContext.BaseDirectory)!, "content"), _sources);
        Dictionary<string, string> before = Versions();
        string path = Path.Combine(_sources, file), recipe = File.ReadAllText(path);
        // Replace does nothing when the text is absent, so a reworded recipe has to fail here and
        // not further down.
        Assert.Contains(text, recipe);
        File.WriteAllText(path, recipe.Replace(text, changed));
        Dictionary<string, string> after = Versions();
        // The case with no key to make anew has an empty list. Without RemoveEmptyEntries, Split
        // would give one empty key and the lookup would throw.
        Assert.All(anew.Split(' ', StringSplitOptions.RemoveEmptyEntries), key => Assert.NotEqual(before[key], after[key]));
        Assert.All(asBefore.Split(' '), key => Assert.Equal(before[key], after[key]));
    }

    private Dictionary<string, string> Versions() => Crafts.All(_sources).ToDictionary(product => product.Key, product => product.Version);
}
