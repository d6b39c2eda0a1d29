/*
 * Builds a gallery page with two independent demonstrations. The first is three overlapping cards,
 * each with its own canvas, whose tap handler moves that canvas to the next sorting layer and
 * rewrites the card's label. The second is a small world seen through one camera that Build
 * creates and shares between the World node and the four button handlers. The buttons start timed
 * changes on the camera's node, while Orbit moves the ball by itself from the stage clock.
 */
namespace Solvira.Gallery;

/// <summary>Cards on sorting layers, and a small world whose camera moves.</summary>
internal static class SortingPage
{
    /// <summary>
    /// Both heights are targets for Camera.HalfHeight; the smaller one shows less of the world and
    /// so brings it closer.
    /// </summary>
    private const float NearHeight = 2.6f;
    private const float FarHeight = 5;

    public static Node Build()
    {
        var camera = new Camera { HalfHeight = FarHeight };
        return Samples.Page("Sorting",
            Kit.Text("Tap a card to lift it to the next layer. Higher layers cover lower ones, whoever their parents are.", color: Theme.Quiet),
            Cards().High(640),
            Samples.Heading("A world and its camera"),
            new Node("Window") { new Panel { Color = Theme.Well, Radius = 28 }, new Mask { Radius = 28 }, World(camera) }.High(560),
            Kit.Evenly(Gap.M,
                Button("Closer", () => Glide(camera, camera.Position, NearHeight)),
                Button("Further", () => Glide(camera, Vector2.Zero, FarHeight)),
                Button("Sideways", () => Glide(camera, new(camera.Position.X > 0 ? -1.5f : 1.5f, 0), camera.HalfHeight)),
                Button("Shake", () => Shake(camera))));
    }

    private static Node Cards()
    {
        Node cards = new("Cards");
        SKColor[] colors = [Theme.Main, Theme.Calm, Theme.Gold];
        for (int i = 0; i < colors.Length; i++)
        {
            // Orders start at 1 and rise with the index, so cards on the same layer still have a
            // fixed order among themselves.
            var canvas = new Canvas { Order = i + 1 };
            var label = new Label(Describe(canvas));
            // Each card is 440 by 320 but only 220 further right and 130 further down than the
            // last, so neighbours overlap and a change of layer can be seen.
            cards.Add(new Node("Card" + i, Place.TopLeft(60 + i * 220, 20 + i * 130, 440, 320))
            {
                canvas,
                new Panel { Color = colors[i], Radius = 28, Texture = Theme.FinePaper, Shadow = Surfaces.Shade(.3f, 8, 12) },
                Kit.Text(label, Theme.Label, Theme.OnDark).At(Place.TopRow(20, 50, 28, 28)),
                new Button(() => label.Text = Lift(canvas)),
            });
        }

        return cards;
    }

    private static string Lift(Canvas canvas)
    {
        List<string> layers = canvas.Stage.SortingLayers;
        // The remainder wraps from the last layer to the first: with three layers, index 2 gives
        // (2 + 1) % 3 = 0. An unknown layer has index -1 and also lands on 0.
        canvas.Layer = layers[(layers.IndexOf(canvas.Layer) + 1) % layers.Count];
        return Describe(canvas);
    }

    private static string Describe(Canvas canvas) => $"{canvas.Layer}, order {canvas.Order}";

    /// <summary>Places and sizes are in units of the world here.</summary>
    private static Node World(Camera camera)
    {
        Node world = new("World", Place.Middle(0, 0)) { camera };
        // Board centres come out at X -1.5, 0 and 1.5. The boards take sibling places 0 to 2 and
        // the ball, added after them, 3; Orbit relies on these numbers.
        for (int i = 0; i < 3; i++)
            world.Add(new Node("Board" + i, Place.Middle(.9f, 2.2f, i * 1.5f - 1.5f)) { new Panel { Color = Theme.Calm.Mix(Theme.Card, i * .2f), Radius = .12f } });
        world.Add(new Node("Ball", Place.Middle(.6f, .6f)) { new Panel { Color = Theme.Main, Radius = .3f }, new Orbit() });
        return world;
    }

    private static Node Button(string name, Action clicked) => Kit.Button(name, new Button(clicked), name, Look.Calm, 96);

    /// <summary>
    /// Reads the camera's state once at the start and blends from there, so a glide begins wherever
    /// the camera stands when the button is tapped.
    /// </summary>
    private static void Glide(Camera camera, Vector2 position, float halfHeight)
    {
        (Vector2 from, float height) = (camera.Position, camera.HalfHeight);
        camera.Node.Change(.6f, share =>
        {
            camera.Position = Vector2.Lerp(from, position, share);
            camera.HalfHeight = float.Lerp(height, halfHeight, share);
        }, Ease.InOutCubic);
    }

    /// <summary>
    /// The factor 1 - share shrinks the swing from .2 to nothing, so the camera ends at rest with
    /// no clean-up. Shake is a property apart from Position, so it can run during a glide.
    /// </summary>
    private static void Shake(Camera camera) => camera.Node.Change(.5f, share =>
        camera.Shake = new Vector2(MathF.Sin(share * 50), MathF.Cos(share * 37)) * .2f * (1 - share));

    /// <summary>Circles around the middle board: in front of it one way, behind it on the way back.</summary>
    private sealed class Orbit : Component
    {
        protected override void Update()
        {
            (float sin, float cos) = MathF.SinCos((float)Stage.Clock.Time * 1.2f);
            Node.Position = new(cos * 1.5f, sin * .3f);
            // Place 0 puts the ball before all boards in the order, so they cover it; place 3 puts
            // it after them, in front. Adding a board means raising the 3.
            int place = sin > 0 ? 0 : 3;
            if (Node.SiblingIndex != place)
                Node.SiblingIndex = place;
        }
    }
}
