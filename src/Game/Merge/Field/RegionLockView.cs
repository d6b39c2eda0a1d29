/*
 * Builds the node tree that covers a closed region of the board and draws the string over it.
 * Build makes the parts first, hands the finished view to the caller's make function, and puts the
 * RegionLockBase it gets back into the same node, where the button calls it on a tap. From then on
 * the lock drives the view through Show and Invite, and the view itself decides nothing about
 * opening.
 */
using Solvira.UI;

namespace Tavrel.Game.Field.RegionLocks;

/// <summary>A parcel around a closed part of the board: paper, string, and a tag that says what opens it.</summary>
public sealed class RegionLockView(Picture unlockedImage, Label words, Panel surface, Node tag) : Component
{
    /// <summary>
    /// The tag swings during the first second and rests until 2.6, then starts over. First and last
    /// angle are both 0, so the loop joins without a jump.
    /// </summary>
    private static readonly AnimatorTable Waiting = new AnimatorTable().State("Waiting", new Clip
    {
        Rotation = new(new(0, 0), new(.2f, 3), new(.5f, -3), new(.75f, 2), new(1, 0), new(2.6f, 0)),
        Loops = true,
    });

    public static Node Build(Func<RegionLockView, RegionLockBase> make)
    {
        var image = new Picture { Fit = PictureFit.Inside, TakesTouches = false };
        var surface = new Panel { Color = SKColor.Parse("#b98a58"), Radius = 18, Texture = Theme.Paper };
        var words = new Label();
        Node tag = Kit.Row(Gap.XS, new("UnlockedImage", Place.Middle(76, 76)) { image }, Kit.Text(words, Theme.Label)).On(Surfaces.Card(22), new Padding(Gap.S, Gap.XS, Gap.M, Gap.XS));
        tag.Place = Place.Middle(0, 92);
        tag.Add(new ContentFitter { Width = true, Height = false });
        var view = new RegionLockView(image, words, surface, tag);
        // The lock needs a finished view, and the button below needs the lock's click handler, so
        // this call has to stand between the two.
        RegionLockBase regionLock = make(view);
        return new Node("RegionLock")
        {
            new Canvas { Order = FieldRenderSortingOrders.RegionLock },
            surface,
            new Button(regionLock.OnRegionLockClicked),
            view,
            regionLock,
            new Node("String") { new ParcelString() },
            tag,
        };
    }

    /// <summary>Says what opens the part.</summary>
    /// <param name="padlock">The key of a picture.</param>
    /// <param name="text">A chapter or a level.</param>
    public void Show(string padlock, string text)
    {
        words.Text = text;
        // The text is there at once, while the picture is set by the callback when its asset has
        // been loaded.
        AddressablesUtil.LoadAsset<Sprite>(padlock, sprite => unlockedImage.Sprite = sprite);
    }

    /// <summary>The part can be opened now, and waits for a tap.</summary>
    public void Invite()
    {
        // The animator doubles as the mark that the invitation was already made, so a repeated
        // call neither adds a second one nor restarts the swing.
        if (tag.Get<Animator>() != null)
            return;
        (surface.StrokeColor, surface.StrokeWidth) = (Theme.Gold, 6);
        tag.Add(new Animator(Waiting));
    }

    /// <summary>String around a parcel, with a knot in each cell.</summary>
    private sealed class ParcelString : Artwork
    {
        protected override void Paint(SKCanvas canvas, Vector2 size)
        {
            float cell = MathF.Min(size.X, size.Y);
            // The shorter side counts as one cell. A surface of 400 by 200 gives 2 columns and 1
            // row, with knots at x 100 and 300, y 100.
            int columns = Math.Max(1, (int)MathF.Round(size.X / cell)), rows = Math.Max(1, (int)MathF.Round(size.Y / cell));
            using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse("#efdcb4"), StrokeWidth = 5 };
            for (int row = 0; row < rows; row++)
                canvas.DrawLine(8, (row + .5f) * size.Y / rows, size.X - 8, (row + .5f) * size.Y / rows, paint);
            for (int column = 0; column < columns; column++)
                canvas.DrawLine((column + .5f) * size.X / columns, 8, (column + .5f) * size.X / columns, size.Y - 8, paint);
            paint.Color = Theme.Main;
            // One counter walks the grid row by row: the remainder is the column and the quotient
            // the row, so with 2 columns i = 3 is the second knot of the second row.
            for (int i = 0; i < columns * rows; i++)
                canvas.DrawCircle((i % columns + .5f) * size.X / columns, (i / columns + .5f) * size.Y / rows, 8, paint);
        }
    }
}
