/*
 * Composes keepsake pictures for every person in the book and checks where face and gift lie, then
 * checks that twenty gifts in a row differ. Neither needs a finished picture: Compose gives a
 * Scene with rectangles, and Imagine gives a Keepsake with its choices. The last test runs
 * KeepsakeProgram from a bundle to the picture files. The books and the painter are static, so
 * they are loaded once for all cases.
 */
using Solvira.Studio.Items;
using Solvira.Studio.Keepsakes;
using Solvira.Studio.People;
using Solvira.Studio.Places;

namespace Solvira.Studio.Tests;

/// <summary>Composes what players get for their gifts. Only one picture is really painted.</summary>
public sealed class KeepsakeTests
{
    private static readonly string Sources = Path.Combine(Workshop.FindProject(AppContext.BaseDirectory)!, "content");
    private static readonly PeopleBook People = new(Path.Combine(Sources, "people"));
    private static readonly ItemBook Items = new(Sources);
    private static readonly KeepsakeBook Book = KeepsakeBook.Instance;

    /// <summary>
    /// Every place is an empty bitmap of 108 by 192, as the tests look at positions and not at the
    /// background.
    /// </summary>
    private static readonly KeepsakePainter Painter = new(People, Items, _ => new SKBitmap(108, 192));

    /// <summary>
    /// Lazy, because listing the places is work that just one of the tests needs.
    /// </summary>
    private static readonly Lazy<HashSet<string>> Places = new(() => [.. PlacesCraft.Products(Path.Combine(Sources, "places"), Items).Select(product => product.Key)]);

    public static TheoryData<string> Everybody => [.. Book.People.Keys];

    [Theory]
    [MemberData(nameof(Everybody))]
    public void Face_and_gift_lie_inside_every_picture(string who)
    {
        foreach (var (name, gift) in Book.Gifts)
        {
            foreach (Framing framing in gift.Framings)
            {
                for (int seed = 0; seed < 2; seed++)
                {
                    Scene scene = Painter.Compose(new Keepsake(who, name, "bluff", "night", seed) { Framing = framing });
                    string where = $"{who}, {name}, {framing}, {seed}";
                    // More than four fifths of the gift has to be in the picture, except in the
                    // Camera framing.
                    Assert.True(framing == Framing.Camera || Share(scene.Gift) > .8f, $"{where}: the gift lies at {scene.Gift}");
                    // For these three framings the face isn't checked, so the code below may rely
                    // on Face having a value in the others.
                    if (framing is Framing.Hands or Framing.Smile or Framing.Shoulder)
                        continue;
                    Assert.True(Share(scene.Face!.Value) > .97f, $"{where}: the face lies at {scene.Face}");
                    // The gift must begin lower than 55 percent of the way down the face. With a
                    // face from 400 to 600, its top has to be below 510.
                    Assert.True(scene.Face.Value.Top + scene.Face.Value.Height * .55f < scene.Gift.Top || framing is Framing.Parasol or Framing.Camera, $"{where}: the gift hides the eyes");
                }
            }
        }

        static float Share(SKRect part)
        {
            // Gives the share of the part's area that is inside the picture: a gift 100 wide with
            // 30 beyond the edge gives .7 and fails. A part wholly outside gives 0, as Intersect
            // is then empty.
            SKRect seen = SKRect.Intersect(part, new(0, 0, Scene.Width, Scene.Height));
            return seen.Width * seen.Height / (part.Width * part.Height);
        }
    }

    [Theory]
    [MemberData(nameof(Everybody))]
    public void No_two_of_twenty_gifts_look_alike(string who)
    {
        foreach (string gift in Book.Gifts.Where(gift => gift.Value.Place == "" && gift.Key is not ("recorder" or "video_camera")).Select(gift => gift.Key))
        {
            // As 7 and 24 have no common divisor, number * 7 % 24 gives twenty different values:
            // 0, 7, 14, 21, 4 and so on. The level rises by one every three gifts, from 0 to 6.
            Keepsake[] all = [.. Enumerable.Range(0, 20).Select(number => Book.Imagine(new(who, gift, number * 7 % 24, number) { Player = 5, Level = number / 3 }))];
            Assert.All(all, keepsake => Assert.Contains(keepsake.PlaceKey, Places.Value));
            // Two gifts count as alike only if all five choices agree, so it is enough that one of
            // them differs.
            Assert.Equal(20, all.Select(keepsake => (keepsake.Framing, keepsake.Place, keepsake.Light, keepsake.Mood, keepsake.LooksUp)).Distinct().Count());
        }
    }

    [Fact]
    public async Task A_program_of_its_own_paints_less_than_two_megabytes_with_a_small_copy()
    {
        string folder = Directory.CreateTempSubdirectory("solvira-keepsake-").FullName, file = Path.Combine(folder, "place"), bundle = Path.Combine(folder, "bundle");
        using (var place = new SKBitmap(1080, 1920))
            await File.WriteAllBytesAsync(file, place.Encode(SKEncodedImageFormat.Webp, 50).ToArray());
        var wish = new Keepsake("momo", "lantern", "bluff", "night", 3) { Framing = Framing.Near, Line = "그대로 있어 줘. ここにいて。" };
        // The program takes the place from a bundle, under the same key that the wish asks for.
        Archive.Write(bundle, [(wish.PlaceKey, file)]);
        List<double> progress = [];
        await KeepsakeProgram.Make(new(Sources, new Dictionary<string, string> { [wish.PlaceKey] = bundle }, folder, wish), progress.Add, default);
        // The same wish without a bundle for its place has to fail and not paint on nothing.
        await Assert.ThrowsAsync<InvalidDataException>(() =>
            KeepsakeProgram.Make(new(Sources, new Dictionary<string, string>(), folder, wish), progress.Add, default));
        // The inputs must go first, because the sizes of all files left in the folder are added up
        // below.
        File.Delete(file);
        File.Delete(bundle);
        using SKBitmap picture = SKBitmap.Decode(Path.Combine(folder, "picture.png")), small = SKBitmap.Decode(Path.Combine(folder, "picture.png" + Keepsake.SmallEnding));
        Assert.Equal((1080, 1920, 480), (picture.Width, picture.Height, small.Width));
        Assert.InRange(Directory.GetFiles(folder).Sum(file => new FileInfo(file).Length), 100_000, 2_000_000);
        // A sorted copy equals the list only if progress never went back. Steps of equal height
        // are allowed.
        Assert.Equal(progress.Order(), progress);
        Directory.Delete(folder, true);
    }
}
