/*
 * Plays the game's effects on a board of five by five items, under a row of reward counters. Build
 * puts together the services, the page component, the counters, the board and a table of buttons.
 * Created fills the board, and the buttons then start effects on items picked by their index.
 * Effects and animations come from the static DiContainer, which the nested Services fills on
 * install, updates, and clears when it is destroyed. So the buttons work only while Services is
 * alive.
 */
using Solvira.Core;
using Solvira.Core.Rewards.Common;
using Solvira.Core.Utils;
using Solvira.UI.Animation;
using Solvira.UI.Effects;
using Solvira.UI.Widgets;
using Tavrel.Core.Services;
using Tavrel.Game.Enums;
using Tavrel.Game.Helpers;

namespace Solvira.Gallery;

/// <summary>What happens on the merge board and around it, on a small board with counters.</summary>
internal sealed class EffectsPage : Component
{
    /// <summary>
    /// The step from one cell to the next; the cell itself is 8 smaller. Five steps plus 20 make
    /// the board 1000 wide, and its last cell ends at 14 + 4 * 196 + 188 = 986, which leaves the
    /// same margin of 14 on both sides.
    /// </summary>
    private const float Cell = 196;

    /// <summary>
    /// Row by row, five to a row, so index 12 is the middle of the board. The buttons rely on this
    /// order and on there being 25 items.
    /// </summary>
    private readonly List<Item> _items = [];
    private readonly Node _board = new("Board", Place.Top(150, 5 * Cell + 20, 5 * Cell + 20)) { new Panel { Color = SKColor.Parse("#b07d4c"), Radius = 28 } };

    /// <summary>
    /// Looked up at each use instead of being kept, since the registrations come and go with
    /// Services.
    /// </summary>
    private static IEffectsFactory Effects => DiContainer.Get<IEffectsFactory>()!;

    private static IUIAnimationManager Animations => DiContainer.Get<IUIAnimationManager>()!;

    public static Node Build()
    {
        var page = new EffectsPage();
        Node bar = new("Counters", Place.Top(20, 1000, 100)) { Surfaces.Glass(), new HorizontalGroup { Expand = true } };
        bar.Add(Counter(Sign.Energy, "86", RewardTargetModel.TAG_ENERGY_ICON));
        bar.Add(Counter(Sign.Coin, "12,480", RewardTargetModel.TAG_COIN_ICON));
        bar.Add(Counter(Sign.Diamond, "145", RewardTargetModel.TAG_DIAMOND_ICON));
        bar.Add(Counter(Sign.Ticket, "3", RewardTargetModel.TAG_DIALOGUE_TICKET_ICON));
        Node node = new("Effects") { new Services(), page, bar, page._board };
        (string Name, Action Play)[] effects =
        [
            ("250 coins", () => page.Reward(RewardType.CoinReward, 250)),
            ("60 energy", () => page.Reward(RewardType.EnergyReward, 60)),
            ("5 diamonds", () => page.Reward(RewardType.DiamondReward, 5)),
            ("Magnet merge", page.Merge),
            ("Jump", () => Effects.CreateEffect<JumpEffectWithPresenter>(page._items[12], null, null)),
            ("Fly", page.Fly),
            ("Smoke", page.Vanish),
            ("Text", () => Effects.CreateEffect<FloatingTextEffect>(page._items[12].RectTransform, new FloatingTextEffectParameters { Text = "+Exp 5", Color = new(255, 235, 4) }, null)),
            ("Claim me", page.Notify),
        ];
        // Three buttons to a row: "Text", at index 7, lands in column 1 of row 2, at x = 379 and y
        // = 1428.
        for (int i = 0; i < effects.Length; i++)
            node.Add(Samples.Button(effects[i].Name, Place.TopLeft(40 + i % 3 * 339, 1180 + i / 3 * 124, 322, 100), effects[i].Play));
        return node;
    }

    /// <summary>
    /// Index 7 gives column 2 of row 1, so its cell lies at 406, 210, and its sign is signs[1], the
    /// bag. The six signs repeat along the 25 cells.
    /// </summary>
    protected override void Created()
    {
        Sign[] signs = [Sign.Book, Sign.Bag, Sign.Heart, Sign.Film, Sign.Calendar, Sign.Clock];
        for (int i = 0; i < 25; i++)
        {
            Node cell = _board.With(new Node("Cell", Place.TopLeft(14 + i % 5 * Cell, 14 + i / 5 * Cell, Cell - 8, Cell - 8)) { new Panel { Color = Theme.Card, Radius = 20 } });
            _items.Add(new Item(cell, signs[i % signs.Length]));
        }
    }

    private static Node Counter(Sign sign, string amount, string tag)
    {
        Node icon = Kit.Symbol(sign, 60);
        // The tag goes on the icon and not on the counter around it, so whoever looks for a
        // reward's target by tag gets the place of the icon.
        icon.Tag = tag;
        icon.Place = Place.Left(24, 60, 60);
        return new Node(amount) { icon, new Node("Amount", Place.Fill(98)) { new Label(amount) { Style = Theme.Label, Color = Theme.OnDark } } };
    }

    private void Reward(RewardType type, int amount) =>
        Effects.CreateEffect<RewardEffect>(_items[12].RectTransform, new RewardEffectParameters { RewardType = type, Amount = amount }, null);

    /// <summary>
    /// Draws item 20, at the left of the bottom row, to item 8 in the second row. The rest waits
    /// for the callback: the moved item returns to the origin of its cell, and the target grows
    /// from nothing to full size in .72. Without that reset a second merge would start from
    /// wherever the first one ended.
    /// </summary>
    private void Merge()
    {
        Item from = _items[20], to = _items[8];
        Effects.CreateEffect<MagnetMergeEffectWithPresenter>(from, new MagnetMergeEffectParameters(to), () =>
        {
            from.RectTransform.Position = Vector2.Zero;
            Animations.Register(new ScaleCommand(to.RectTransform, Vector2.Zero, Vector2.One, EaseCurveConfig.Default.MergeItemMergedCurve, .72f), true);
        });
    }

    /// <summary>
    /// Item 2 lies in the top row and item 22 in the same column of the bottom row. Both positions
    /// are read at the tap and in world space, since the two items have different cells as parents.
    /// </summary>
    private void Fly()
    {
        Vector2 home = _items[2].RectTransform.WorldPosition;
        Effects.CreateEffect<MoveEffectWithPresenter>(_items[2], new MoveEffectParameters(_items[22].RectTransform.WorldPosition, home, HudPanelType.None, null), null);
    }

    private void Vanish()
    {
        // Hidden as soon as the smoke is created; the effect's callback shows it again, so the
        // button can be used once more.
        Item item = _items[11];
        Effects.CreateEffect<PoofSmokeEffect>(item.RectTransform, null, () => item.RectTransform.Active = true);
        item.RectTransform.Active = false;
    }

    private void Notify()
    {
        // Must match the name of the button in Build's table, because the node is found by that
        // text.
        Node root = Node.Find("Claim me")!;
        // Makes the button a switch: a running bounce is cancelled, otherwise one is started. This
        // holds as long as the animation made below registers as a ScaleBounceCommand.
        if (Animations.IsCommandRegistered<ScaleBounceCommand>(root))
            Animations.CancelAll<ScaleBounceCommand>(root, true);
        else
            Animations.Register(new UIAnimationFactory().Create(UIAnimationType.CompleteNotify_Loop, root), true);
    }

    /// <summary>An element of the board that can do nothing but be shown.</summary>
    private sealed class Item : IEffectTarget
    {
        public Item(Node cell, Sign sign) => RectTransform = cell.With(new Node("Item") { new Canvas { Order = FieldRenderSortingOrders.Default }, Kit.Symbol(sign, 110) });

        public Node RectTransform { get; }

        public Canvas? Canvas => RectTransform.Get<Canvas>();

        /// <summary>
        /// Empty, like the method below: IEffectTarget asks for both, but these items keep no state
        /// of being busy or ordered.
        /// </summary>
        public void SetBusy(bool isBusy)
        {
        }

        public void CheckIfInNpcOrder()
        {
        }
    }

    /// <summary>The services that effects need, as long as the page is open.</summary>
    private sealed class Services : DiRoot
    {
        /// <summary>
        /// The order matters. The catalogue has to lie in the folder before AddressablesUtil is
        /// connected to it, and ConfigsService has to be registered before it can be fetched and
        /// loaded. The effect services follow once the configs are loaded.
        /// </summary>
        protected override void OnInstall()
        {
            // The icons of rewards come when the catalogue is there, and be it an empty one.
            string folder = Directory.CreateTempSubdirectory("solvira-gallery-").FullName;
            File.WriteAllBytes(Path.Combine(folder, Catalogue.FileName), new Catalogue([], []).Write());
            AddressablesUtil.Connect(folder, null);
            // Not awaited, so the registrations below go on without waiting for it to finish.
            AddressablesUtil.InitializeAsync().Forget();
            DiContainer.RegisterInterfacesFor<ConfigsService>().AsSingleton();
            DiContainer.Get<IConfigsService>()!.Load();
            DiContainer.Register<RewardTargetModel>().AsSingleton();
            DiContainer.RegisterInterfacesFor<EffectsFactory>().AsSingleton();
            DiContainer.RegisterInterfacesFor<EffectsManager>().AsSingleton();
            DiContainer.RegisterInterfacesFor<UIAnimationManager>().AsSingleton();
        }

        protected override void Update() => DiContainer.Update();

        /// <summary>
        /// The container is static, so without this the registrations would outlive the page and
        /// meet those of the next visit.
        /// </summary>
        protected override void Destroyed() => DiContainer.Clear();
    }
}
