/*
 * Shows one particle effect at a time in a framed picture, with buttons to choose and control it.
 * Build makes the Playground and wires the buttons to it: the upper ones call Show with an index
 * into Effects, the lower ones act on the current Particles. Show throws away the old scene and
 * builds the new background and emitter. A tap on the picture moves the emitter, if it is one that
 * stands at a point.
 */
using Solvira.UI.Effects;

namespace Solvira.Gallery;

/// <summary>Particles to play with.</summary>
internal static class ParticlesPage
{
    private const string Cup = "M4 6 L40 6 L36 38 C35 42 32 44 28 44 L16 44 C12 44 9 42 8 38 Z M39 13 C52 11 52 31 37 30 L38 25 C45 25 45 17 39 18 Z";

    /// <summary>
    /// Holds functions and not finished nodes, because Show destroys what it showed before and
    /// needs new ones each time. The order matters to Created, which starts with index 1, and the
    /// names matter to EmitterPlace.
    /// </summary>
    private static readonly (string Name, Func<Particles> Make, Func<Node> Place)[] Effects =
    [
        ("Dust", ParticleEffects.Dust, () => new("Place") { new Panel { Color = SKColor.Parse("#6b4a44"), ColorBelow = SKColor.Parse("#8d5f47"), Radius = 28 } }),
        ("Merge pop", static () => ParticleEffects.MergePop(), Counter),
        ("Sparkles", ParticleEffects.Sparkles, Counter),
        ("Leaves", ParticleEffects.Leaves, Country),
        ("Rain", ParticleEffects.Rain, Country),
        ("Smoke", ParticleEffects.Smoke, Counter),
    ];

    public static Node Build()
    {
        var playground = new Playground();
        Node page = new("Particles")
        {
            Samples.Note("Tap the picture to move them", Place.TopRow(10, 60, 40, 40)),
            new Node("Picture", Place.TopRow(90, 1260, 40, 40)) { playground, new Mask { Radius = 28 } },
            new Node("Count", Place.TopRow(10, 60, 40, 40)) { playground.Count },
        };
        for (int i = 0; i < Effects.Length; i++)
        {
            // A for loop has one variable for all its rounds, so without this copy each button
            // would pass the final value, 6, which is past the end of Effects.
            int index = i;
            page.Add(Samples.Button(Effects[i].Name, Place.TopLeft(40 + i % 3 * 339, 1380 + i / 3 * 120, 322, 100), () => playground.Show(index)));
        }

        (string Name, Action Do)[] commands =
        [
            ("Play", () => playground.Particles.Play()),
            ("Pause", () => playground.Particles.Pause()),
            ("Stop", () => playground.Particles.Stop()),
            ("Clear", () => playground.Particles.Clear()),
        ];
        // The commands read playground.Particles when tapped, so they reach the effect shown at
        // that moment and not the one from the start.
        for (int i = 0; i < commands.Length; i++)
            page.Add(Samples.Button(commands[i].Name, Place.TopLeft(40 + i * 254, 1640, 238, 100), commands[i].Do, Look.Quiet));
        return page;
    }

    private static Node Counter() => new("Place")
    {
        new Panel { Color = SKColor.Parse("#b07d4c"), Radius = 28 },
        new Node("Cell", Place.Middle(300, 300)) { new Panel { Color = Theme.Well, Radius = 28, InnerShadow = new(Theme.Shade.WithAlpha(40), 4, 12) } },
        new Node("Cup", Place.Middle(160, 160)) { new Shape(Cup) { Color = Theme.Calm } },
    };

    private static Node Country() => new("Place") { new Picture(Samples.Landscape) { Fit = PictureFit.Cover } };

    /// <summary>Shows one effect, and moves it to where it is tapped.</summary>
    private sealed class Playground : Component, IPointerDown
    {
        public Label Count { get; } = new() { Style = Theme.Body, Color = Theme.Quiet, Align = TextAlign.Right };

        /// <summary>
        /// Null until Created calls Show; from then on it is replaced with each effect.
        /// </summary>
        public Particles Particles { get; private set; } = null!;

        /// <summary>
        /// The emitter is added after the background, so that the particles lie above it. The mask
        /// and this component sit on the node itself and outlast the change of children.
        /// </summary>
        public void Show(int index)
        {
            Node.DestroyChildren();
            (_, Func<Particles> make, Func<Node> place) = Effects[index];
            Node.Add(place());
            Particles = make();
            Node.Add(new Node("Emitter", EmitterPlace(Effects[index].Name)) { Particles });
        }

        public void PointerDown(Pointer pointer)
        {
            // Differing anchors mean a stretched emitter, as for Dust, Leaves and Rain. Those have
            // no single point to move, so a tap on them does nothing.
            if (Particles.Node.AnchorMin != Particles.Node.AnchorMax)
                return;
            Particles.Node.WorldPosition = pointer.Position;
            Particles.Play();
        }

        protected override void Created() => Show(1);

        protected override void Update() => Count.Text = $"{Particles.Count} in the air";

        /// <summary>
        /// Goes by the names in Effects; an unknown one gets the square in the middle. Leaves and
        /// rain start in a strip from 60 to 20 above the picture, 100 wider on both sides, so the
        /// mask hides where they appear.
        /// </summary>
        private static Place EmitterPlace(string name) => name switch
        {
            "Dust" => Place.Fill(),
            "Leaves" or "Rain" => Place.TopRow(-60, 40, -100, -100),
            _ => Place.Middle(180, 180),
        };
    }
}
