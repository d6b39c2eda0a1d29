/*
 * Builds the bottom row of the home screen: a painted wooden counter with one tappable drawer for
 * each entry passed to Build. Build sends each entry through Drawer, which leaves "merge" to
 * MainDrawer and gives the others a paper label with the picture above it. Wood paints the
 * background and knows nothing of the entries.
 */
using Solvira.UI;

namespace Solvira.Home;

/// <summary>The café's counter: what players do every day stands on it, and its drawers say where that leads.</summary>
internal static class Counter
{
    private const float Board = 102;
    /// <summary>
    /// Steers only the painted dividers. Build takes any number of entries, so a change in what
    /// callers pass must be matched here.
    /// </summary>
    private const int Drawers = 5;

    /// <param name="open">What each thing leads to, by its name.</param>
    public static Node Build(params ReadOnlySpan<(string Thing, string Words, Action Open)> open)
    {
        Node things = Kit.Evenly(0);
        foreach (var (thing, words, action) in open)
            things.Add(Drawer(thing, words, action));
        // Has to follow the loop, since Find can only return the merge drawer once it stands in
        // the row.
        things.Add(new OneSize(Theme.Label, 80) { Except = things.Find("merge") });
        return new("Counter", Place.BottomRow(0, 298)) { new Node("Wood") { new Wood() }, things };
    }

    /// <summary>The whole drawer opens, with the thing above it.</summary>
    private static Node Drawer(string thing, string words, Action open)
    {
        var picture = new Picture { Fit = PictureFit.Inside };
        // The name is part of the asset key as well as of the node's name. The picture goes into
        // the tree without its sprite, which the callback sets once it is loaded.
        AddressablesUtil.LoadAsset<Sprite>("Home/Counter/" + thing, sprite => picture.Sprite = sprite);
        if (thing == "merge")
            return new(thing) { MainDrawer(words, open, picture) };
        Node face = new("Face") { PaperLabel(words), new Node("Thing", Place.Top(-82, 158, 158)) { picture } };
        return new($"{thing}-button") { new Button(open) { Face = face }, new Panel { Color = SKColors.Transparent }, face };
    }

    /// <summary>What players come for: a real button, on which its thing stands.</summary>
    private static Node MainDrawer(string words, Action open, Picture picture)
    {
        Node button = Kit.Button("merge-button", new Button(open), (LOCALIZATION_DATA_TABLE.HomeUI, words), height: 116).At(Place.Top(138, 216, 116));
        // Ignored keeps the button's own layout from moving the picture. It ends where the other
        // pictures do, at 76 on the 102 high board: 138 - 298 + 236 here, -82 + 158 there.
        button.Add(new Node("Thing", Place.Top(-298, 236, 236)) { new LayoutElement { Ignored = true }, picture });
        return button;
    }

    private static Node PaperLabel(string words) => new("Label", Place.Top(162, 180, 76))
    {
        new Panel { Color = SKColor.Parse("#fbf0d8"), Radius = 12, StrokeColor = SKColor.Parse("#a87a45"), StrokeWidth = 5, Texture = Theme.FinePaper },
        Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, words), Theme.Label, align: TextAlign.Center).At(Place.Fill(12, 4, 12, 4)),
    };

    /// <summary>The board on top and the drawers below it.</summary>
    private sealed class Wood : Artwork
    {
        private static readonly SKColor Bright = SKColor.Parse("#c58a55");

        protected override void Paint(SKCanvas canvas, Vector2 size)
        {
            using var paint = new SKPaint { IsAntialias = true };
            Shade(0, Board, Bright.Mix(SKColors.White, .14f), Bright);
            // The fixed seed gives the same grain at every repaint; otherwise the wood would
            // change whenever it is drawn.
            var random = new Random(7);
            for (int i = 0; i < 30; i++)
            {
                paint.Color = (i % 2 == 0 ? SKColor.Parse("#8a5636") : SKColor.Parse("#f0c48e")).Strong(.28f);
                // Starts up to 140 left of the edge, so that streaks also run in from outside.
                // They begin above Board - 14, and the front edge painted next covers what reaches
                // over it.
                canvas.DrawRect(size.X * random.NextSingle() - 140, 4 + (Board - 18) * random.NextSingle(), 380, 2, paint);
            }

            Shade(Board - 14, Board, Bright.Mix(SKColors.White, .3f), Bright.Mix(SKColors.White, .2f));
            Shade(Board, size.Y, SKColor.Parse("#7d4f3a"), SKColor.Parse("#5b3733"));
            paint.Color = SKColor.Parse("#46292b");
            // One more line than drawers, so that both outer edges get one: at a width of 1000
            // they start at -3, 197, 397 and so on up to 997.
            for (int i = 0; i <= Drawers; i++)
                canvas.DrawRect(i * size.X / Drawers - 3, Board, 5, size.Y, paint);
            paint.Color = Theme.Shade.Strong(.3f);
            canvas.DrawRect(0, Board, size.X, 12, paint);

            void Shade(float top, float bottom, SKColor above, SKColor below)
            {
                using SKShader shader = SKShader.CreateLinearGradient(new(0, top), new(0, bottom), [above, below], SKShaderTileMode.Clamp);
                (paint.Color, paint.Shader) = (SKColors.White, shader);
                canvas.DrawRect(0, top, size.X, bottom - top, paint);
                // The paint is shared with the plain rectangles, which would otherwise be filled
                // with this gradient instead of their colour.
                paint.Shader = null;
            }
        }
    }
}
