/*
 * Shows a bird whose movement comes from one table of states. Build makes a single Animator and
 * shares it: the bird's node carries it, the buttons send it triggers, change its parameter or
 * control it directly, and TableView reads it in each update to mark the playing row. The clips
 * are plain curves over seconds, and Bird says when one gives way to another.
 */
namespace Solvira.Gallery;

/// <summary>A bird led by triggers and a parameter, and its table as it plays.</summary>
internal static class AnimatorPage
{
    /// <summary>
    /// Width shrinks while height grows, so the body seems to keep its volume. First and last keys
    /// are equal, which lets the loop close without a jump.
    /// </summary>
    private static readonly Clip Breathing = new()
    {
        Height = new(new(0, 1), new(.9f, 1.035f), new(1.8f, 1)),
        Width = new(new(0, 1), new(.9f, .985f), new(1.8f, 1)),
        Loops = true,
    };

    /// <summary>
    /// Crouches until .12, rises to 190 at .36 and lands at .6, low and wide again. It doesn't
    /// loop, because the way back to Stand waits for its end, and it ends in the neutral pose.
    /// </summary>
    private static readonly Clip Hopping = new()
    {
        Y = new(new(0, 0), new(.12f, -14), new(.36f, 190), new(.6f, 0, In: -1100), new(.75f, 0)),
        Height = new(new(0, 1), new(.12f, .78f), new(.3f, 1.12f), new(.6f, .82f), new(.75f, 1)),
        Width = new(new(0, 1), new(.12f, 1.14f), new(.3f, .94f), new(.6f, 1.12f), new(.75f, 1)),
    };

    private static readonly Clip Nodding = new()
    {
        Rotation = new(new(0, 0), new(.12f, -16), new(.3f, 4), new(.45f, -14), new(.65f, 0)),
    };

    /// <summary>
    /// The first and last keys match for the loop, as in Breathing, but the pose stays lower, wider
    /// and tilted throughout. Since it loops, only a condition or trigger leads out of it.
    /// </summary>
    private static readonly Clip Sleeping = new()
    {
        Height = new(new(0, .8f), new(1.5f, .86f), new(3, .8f)),
        Width = new(new(0, 1.06f), new(1.5f, 1.03f), new(3, 1.06f)),
        Rotation = Curve.Constant(-6),
        Loops = true,
    };

    /// <summary>
    /// A way without trigger or condition is taken when the clip ends. Example: a hop while tired
    /// goes from Sleep to Hop, at its end to Stand, and from there to Sleep again, since "tired"
    /// still holds.
    /// </summary>
    private static readonly AnimatorTable Bird = new AnimatorTable()
        .Any().To("Hop", on: "hop", blend: .05f)
        .State("Stand", Breathing).To("Nod", on: "nod").To("Sleep", when: bird => bird.Is("tired"), blend: .8f)
        .State("Hop", Hopping).To("Stand")
        .State("Nod", Nodding).To("Stand")
        .State("Sleep", Sleeping).To("Stand", when: bird => !bird.Is("tired"), blend: .3f);

    /// <summary>
    /// Written by hand beside Bird, so a change there must be repeated here. The names must equal
    /// the state names, or TableView never marks the row.
    /// </summary>
    private static readonly (string Name, string Ways)[] Rows =
    [
        ("Stand", "nod: to Nod · tired: to Sleep"),
        ("Hop", "from anywhere on hop · at its end: to Stand"),
        ("Nod", "at its end: to Stand"),
        ("Sleep", "no longer tired: to Stand"),
    ];

    public static Node Build()
    {
        var animator = new Animator(Bird);
        Node page = new("Animator")
        {
            new Node("Ground", Place.TopRow(20, 760, 40, 40)) { new Panel { Color = Theme.Well, Radius = 28 }, Perch(animator) },
            new TableView(animator),
        };
        (string Name, Action Do)[] buttons =
        [
            ("Hop", () => animator.Trigger("hop")),
            ("Nod", () => animator.Trigger("nod")),
            ("Tired or not", () => animator.Set("tired", !animator.Is("tired"))),
            ("Half a nod", () => animator.Play("Nod", .5f)),
            ("Speed", () => animator.Speed = animator.Speed == 1 ? .25f : 1),
            ("On or off", () => animator.Enabled = !animator.Enabled),
        ];
        // Three buttons to a row. Example: i = 4 gives column 1 and row 1, so left is 40 + 339 =
        // 379 and top 810 + 120 = 930.
        for (int i = 0; i < buttons.Length; i++)
            page.Add(Samples.Button(buttons[i].Name, Place.TopLeft(40 + i % 3 * 339, 810 + i / 3 * 120, 322, 100), buttons[i].Do));
        return page;
    }

    /// <summary>
    /// The animator sits in the bird's node together with all body parts, while the branch is a
    /// sibling outside it.
    /// </summary>
    private static Node Perch(Animator animator)
    {
        var bird = new Node("Bird", Place.Bottom(196, 330, 300))
        {
            animator,
            new Node("Tail", Place.BottomLeft(-30, 70, 150, 90)) { new Shape("M100 10 L0 0 L8 22 L0 40 L100 60 Z") { Color = Theme.Calm.Mix(Theme.Ink, .25f) } },
            new Node("Body") { new Shape("M4 60 C4 20 40 4 70 4 C100 4 112 30 108 58 C104 90 80 98 56 98 C26 98 4 88 4 60 Z") { Color = Theme.Calm } },
            new Node("Belly", Place.BottomLeft(126, 8, 176, 150)) { new Shape("M50 0 C82 0 100 18 98 44 C95 70 72 84 44 84 C18 84 0 68 4 44 C8 18 24 0 50 0 Z") { Color = SKColor.Parse("#e9c9a0") } },
            new Node("Wing", Place.BottomLeft(50, 70, 150, 110)) { new Shape("M100 10 C70 0 20 10 0 50 C30 66 90 70 100 10 Z") { Color = Theme.Calm.Mix(Theme.Ink, .3f) } },
            new Node("Beak", Place.BottomLeft(304, 178, 52, 40)) { new Shape("M0 0 L50 20 L0 36 Z") { Color = Theme.Gold } },
            new Node("Eye", Place.BottomLeft(236, 204, 26, 26)) { new Panel { Color = Theme.Ink, Radius = 13 } },
        };
        return new Node("Perch")
        {
            new Node("Branch", Place.BottomRow(150, 46, 120, 120)) { new Panel { Color = SKColor.Parse("#9a6b42"), Radius = 23 } },
            bird,
        };
    }

    /// <summary>Shows which row plays, and how far its clip is.</summary>
    private sealed class TableView(Animator animator) : Component
    {
        /// <summary>
        /// One bar for each entry of Rows, under the same index; Created fills it and Update relies
        /// on that.
        /// </summary>
        private readonly Node[] _bars = new Node[Rows.Length];

        protected override void Created()
        {
            for (int i = 0; i < Rows.Length; i++)
            {
                _bars[i] = new Node("Time", Place.BottomLeft(0, 0, 0, 12)) { new Panel { Color = Theme.Gold, Radius = 6 } };
                Node.Add(new Node(Rows[i].Name, Place.TopRow(1070 + i * 150, 134, 40, 40))
                {
                    new Panel { Color = Theme.Card, Radius = 20 },
                    new Node("Name", Place.Fill(30, 0, 0, 10)) { new Label(Rows[i].Name) { Style = Theme.Name, Color = Theme.Ink } },
                    new Node("Ways", Place.Fill(230, 0, 20, 10)) { new Label(Rows[i].Ways) { Style = Theme.Small, Color = Theme.Quiet } },
                    new Node("Track", Place.BottomRow(12, 12, 24, 24)) { _bars[i] },
                });
            }
        }

        protected override void Update()
        {
            for (int i = 0; i < Rows.Length; i++)
            {
                // IsActive is asked first, so State is not read from an animator that isn't
                // running; then no bar shows.
                bool plays = animator.IsActive && animator.State.Name == Rows[i].Name;
                _bars[i].Active = plays;
                // Only the fraction counts, so the bar starts anew with each round of a loop: a
                // Time of 2.25 fills a quarter of the track, 200 of 800.
                _bars[i].SetWidth(_bars[i].Parent!.Width * (animator.Time % 1));
            }
        }
    }
}
