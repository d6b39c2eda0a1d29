namespace Solvira.Gallery;

/// <summary>Canvases on layers, and a small world that is sorted among them.</summary>
internal static class SortingPage
{
    public static Node Build()
    {
        var page = new Node("Sorting")
        {
            Samples.Note("Tap a card to lift it to the next layer", Place.TopRow(20, 60, 40, 40)),
        };
        SKColor[] colors = [Theme.Main, Theme.Calm, Theme.Gold];
        for (int i = 0; i < colors.Length; i++)
        {
            var canvas = new Canvas { Order = i + 1 };
            var label = new Label { Style = Theme.Label, Color = Theme.Card, VerticalAlign = VerticalAlign.Top };
            page.Add(new Node("Card" + i, Place.TopLeft(100 + i * 220, 120 + i * 120, 420, 320))
            {
                canvas,
                new Panel { Color = colors[i], Radius = 28, Shadow = new(Theme.Ink.WithAlpha(80), 8, 12) },
                new Node("Name", Place.Fill(24, 20, 24, 20)) { label },
                new Button(() => Lift(canvas, label)),
            });
            Describe(canvas, label);
        }

        page.Add(Samples.Note("A world with a camera; the ball passes between the cards of the world", Place.TopRow(830, 100, 40, 40)));
        page.Add(new Node("Window", Place.TopRow(950, 620, 40, 40)) { new Panel { Color = Theme.Well, Radius = 28 }, new Mask(), World() });
        return page;
    }

    private static Node World()
    {
        var world = new Node("World", Place.Middle(0, 0)) { new Camera { HalfHeight = 5 } };
        for (int i = 0; i < 3; i++)
        {
            world.Add(new Node("Board" + i, Place.Middle(.8f, 2.2f, i * 1.4f - 1.4f)) { new Panel { Color = Theme.Calm.Mix(Theme.Card, i * .2f), Radius = .1f } });
        }

        var ball = new Node("Ball", Place.Middle(.7f, .7f)) { new Panel { Color = Theme.Main, Radius = .35f }, new Orbit() };
        world.Add(ball);
        ball.SiblingIndex = 1;
        return world;
    }

    private static void Lift(Canvas canvas, Label label)
    {
        List<string> layers = canvas.Stage.SortingLayers;
        canvas.Layer = layers[(layers.IndexOf(canvas.Layer) + 1) % layers.Count];
        Describe(canvas, label);
    }

    private static void Describe(Canvas canvas, Label label) => label.Text = $"{canvas.Layer}, order {canvas.Order}";

    private sealed class Orbit : Component
    {
        protected override void Update()
        {
            (float sin, float cos) = MathF.SinCos((float)Stage.Clock.Time * 1.2f);
            Node.Position = new(cos * 2, sin * .6f);
        }
    }
}
