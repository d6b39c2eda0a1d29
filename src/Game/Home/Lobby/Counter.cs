using Solvira.UI;

namespace Solvira.Home;

/// <summary>The café's counter: what players do every day stands on it, and its drawers say where that leads.</summary>
public static class Counter
{
    /// <summary>How high the counter is.</summary>
    public const float Height = 298;

    private const int Drawers = 5;

    public static Node Build() => new("Counter", Place.BottomRow(0, Height))
    {
        new Node("Wood") { new Wood() },
        Kit.Evenly(0,
            Drawer("Store", "store", HomeUIKeys.HomeStore),
            Drawer("Memories", "memories", HomeUIKeys.HomeMemories),
            Drawer("Merge", "merge", HomeUIKeys.HomeMerge),
            Drawer("Gifts", "gifts", HomeUIKeys.HomeGifts),
            Drawer("Chat", "chat", HomeUIKeys.HomeChat)),
    };

    private static Node Drawer(string name, string thing, string words)
    {
        bool isMain = name == "Merge";
        var picture = new Picture { Fit = PictureFit.Inside, TakesTouches = false };
        AddressablesUtil.LoadAsset<Sprite>("Home/Counter/" + thing, sprite => picture.Sprite = sprite);
        float size = isMain ? 230 : 150;
        return new Node(name)
        {
            new Node("Thing", Place.Top(64 - size, size, size)) { picture },
            isMain
                ? Kit.Button(name + "Button", new Button(), (LOCALIZATION_DATA_TABLE.HomeUI, words), height: 116).At(Place.Top(140, 216, 116))
                : Label(name, words).At(Place.Top(162, 176, 74)),
        };
    }

    private static Node Label(string name, string words) => new(name + "Button")
    {
        new Button(),
        new Panel { Color = SKColor.Parse("#fbf0d8"), Radius = 12, StrokeColor = SKColor.Parse("#a87a45"), StrokeWidth = 5, Texture = Theme.FinePaper },
        Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, words), Theme.Label, align: TextAlign.Center).At(Place.Fill(12, 4, 12, 4)),
    };

    /// <summary>The board on top and the drawers below it.</summary>
    private sealed class Wood : Artwork
    {
        private const float Board = 102;

        private static readonly SKColor Bright = SKColor.Parse("#c58a55");

        protected override void Paint(SKCanvas canvas, Vector2 size)
        {
            using var paint = new SKPaint { IsAntialias = true };
            Shade(0, Board, Bright.Mix(SKColors.White, .14f), Bright);
            var random = new Random(7);
            for (int i = 0; i < 30; i++)
            {
                paint.Color = (i % 2 == 0 ? SKColor.Parse("#8a5636") : SKColor.Parse("#f0c48e")).Strong(.28f);
                canvas.DrawRect(size.X * random.NextSingle() - 140, 4 + (Board - 18) * random.NextSingle(), 380, 2, paint);
            }

            Shade(Board - 14, Board, Bright.Mix(SKColors.White, .3f), Bright.Mix(SKColors.White, .2f));
            Shade(Board, size.Y, SKColor.Parse("#7d4f3a"), SKColor.Parse("#5b3733"));
            paint.Color = SKColor.Parse("#46292b");
            for (int i = 0; i <= Drawers; i++)
                canvas.DrawRect(i * size.X / Drawers - 3, Board, 5, size.Y, paint);
            paint.Color = Theme.Shade.Strong(.3f);
            canvas.DrawRect(0, Board, size.X, 12, paint);

            void Shade(float top, float bottom, SKColor above, SKColor below)
            {
                paint.Color = SKColors.White;
                paint.Shader = SKShader.CreateLinearGradient(new(0, top), new(0, bottom), [above, below], SKShaderTileMode.Clamp);
                canvas.DrawRect(0, top, size.X, bottom - top, paint);
                paint.Shader.Dispose();
                paint.Shader = null;
            }
        }
    }
}
