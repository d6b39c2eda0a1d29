using Solvira.Core.Story;
using Solvira.Home.Character;
using Solvira.UI;
using Tavrel.Game.Field;

namespace Tavrel.Game.UI.Quests;

/// <summary>
/// Has somebody say a few words of thanks on the board after something was handed over. After a quest's last thing the story
/// goes on at home, and the thanks go along.
/// </summary>
public sealed class QuestCompleteCongratsPopup : Component
{
    /// <summary>The cells over which the card lies.</summary>
    private static readonly (GridPoint First, GridPoint Last) Block = (new(2, 2), new(4, 4));

    /// <summary>Who may say thanks, and the scene in which the player has met them.</summary>
    private static readonly (string Id, string Met)[] Townspeople =
    [
        (ConstCharacterId.Ethan, "story_01_001"), (ConstCharacterId.Zeki, "story_01_002"), ("senior", "story_01_008"), (ConstCharacterId.Momo, "story_01_027"),
        (ConstCharacterId.Diego, "story_04_001"), (ConstCharacterId.Master, "story_11_030"), (ConstCharacterId.Ena, "story_16_030"),
    ];

    private static readonly string[] ThanksTextKeys = [MergeGameUIKeys.QuestCompleteThanks01, MergeGameUIKeys.QuestCompleteThanks02, MergeGameUIKeys.QuestCompleteThanks03];

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private Node? _card;
    private string _lastThanks = "", _lastFace = "";

    protected override void Started() => _heard.Add<QuestCompletedCongratsMessage>(_ => Show());

    protected override void Destroyed() => _heard.Clear();

    /// <summary>One of them, but not the same as the last time.</summary>
    private static string Another(string[] all, ref string last)
    {
        string before = last;
        string[] others = [.. all.Where(one => one != before || all.Length == 1)];
        return last = others[Random.Shared.Next(others.Length)];
    }

    private void Show()
    {
        _card?.Destroy();
        IStoryManager stories = DiContainer.Get<IStoryManager>()!;
        string[] known = [.. Townspeople.Where(person => person.Id == ConstCharacterId.Ethan || stories.IsStoryCompleted(person.Met)).Select(static person => person.Id)];
        _card = ThanksCard.Build(MergeText.Of(Another(ThanksTextKeys, ref _lastThanks)), Another(known, ref _lastFace));
        Stage.Scenes.Keep(_card);
        PlaceOnBoard(_card);
    }

    private static void PlaceOnBoard(Node card)
    {
        Dictionary<GridPoint, FieldCellComponent> cells = DiContainerGame.Get<FieldLogicModel>()!.CellComponents;
        if (!cells.TryGetValue(Block.First, out FieldCellComponent? first) || !cells.TryGetValue(Block.Last, out FieldCellComponent? last))
            return;
        Vector2 start = first.Node.WorldCorners[1], end = last.Node.WorldCorners[3];
        Vector2 size = Vector2.Abs(end - start);
        card.Place = Place.Middle(size.X, size.Y);
        card.WorldPosition = (start + end) / 2;
    }
}

/// <summary>Somebody's thanks, until they are read or tapped away. What lies below can be used meanwhile.</summary>
internal sealed class ThanksCard : Component
{
    private const float ReadingTime = 2;
    private const float FadeTime = .2f;

    private long _shownFrame;
    private Node? _scene;

    public static Node Build(string thanks, string speaker)
    {
        var face = new Picture();
        AddressablesUtil.LoadAsset<Sprite>(AddressableKeyFormatter.GetCharacterThumbnailImageKey(speaker), sprite => face.Sprite = sprite);
        return new("Thanks", Place.Middle(400, 400))
        {
            new ThanksCard(),
            new Canvas { OverrideSorting = true, Layer = SortingLayer.Modal },
            Surfaces.Card(),
            new VerticalGroup { Padding = new Padding(Gap.M, Gap.M), Spacing = Gap.S, Align = Align.Middle },
            Kit.Face(face, Theme.Well, 150),
            Kit.Text(new Label { Text = thanks }, Theme.Body, align: TextAlign.Center),
        };
    }

    protected override void Started()
    {
        Node.LetsTouchesThrough = true;
        _shownFrame = Stage.Clock.Frame;
        _scene = Stage.Scenes.Active;
        Node.FadeTo(0, FadeTime).After(ReadingTime).InRealTime().OnComplete(() => Node.Destroy());
    }

    protected override void Update()
    {
        // The tap that handed something over may have begun in the same frame.
        if (Stage.Clock.Frame > _shownFrame && Stage.Pointers.PressedThisFrame)
            Node.Destroy();
        if (_scene == Stage.Scenes.Active)
            return;
        // At home the next quest opens where the board was.
        _scene = Stage.Scenes.Active;
        Node.Place = Place.Top(Gap.L, Node.Size.X, Node.Size.Y);
    }
}
