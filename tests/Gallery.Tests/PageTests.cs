/*
 * Opens each gallery page by its name from the list, takes its picture and goes back; the last tap
 * on the name needs the list to be there again.
 */
using Solvira.Testing;

namespace Solvira.Gallery.Tests;

public class PageTests
{
    public static TheoryData<string> Names => [.. Gallery.Pages.Select(page => page.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_page_opens_from_the_list_and_goes_back(string name)
    {
        using var rig = new Rig();
        rig.Stage.Scenes.Open(Gallery.Build());
        rig.Advance(.1);
        if (name == Gallery.Pages.First().Name)
            rig.Picture("gallery").Dispose();
        rig.Tap(name);
        rig.Advance(.5);
        using SKBitmap picture = rig.Picture("gallery-" + name);
        rig.Tap("Back");
        rig.Tap(name);
    }
}
