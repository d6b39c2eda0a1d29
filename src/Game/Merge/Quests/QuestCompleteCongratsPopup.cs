using Solvira.Core.Story;
using Solvira.Home.Character;
using Solvira.Story.Tables;
using Solvira.UI;
using Tavrel.Game.Field;

namespace Tavrel.Game.UI.Quests;

/// <summary>A few words of thanks on the board after something was handed over, until they are read or tapped away.</summary>
public sealed class QuestCompleteCongratsPopup : Component
{
    private const float ReadingTime = 2;
    private const float FadeTime = .2f;

    /// <summary>The cells over which it lies.</summary>
    private static readonly (GridPoint First, GridPoint Last) Block = (new(2, 2), new(4, 4));

    /// <summary>One can chat with the others from the beginning, but they come to town much later.</summary>
    private static readonly string[] Townspeople = [ConstCharacterId.Ethan, ConstCharacterId.Zeki, ConstCharacterId.Momo, ConstCharacterId.Diego, ConstCharacterId.Master];

    private static readonly string[] ThanksTextKeys = [MergeGameUIKeys.QuestCompleteThanks01, MergeGameUIKeys.QuestCompleteThanks02, MergeGameUIKeys.QuestCompleteThanks03];

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private readonly Label _thanks = new();
    private readonly Picture _face = new();
    private readonly Node _root;
    private Tween? _tween;
    private long _shownFrame;

    private QuestCompleteCongratsPopup() => _root = new("Thanks", Place.Middle(400, 400))
    {
        Surfaces.Card(),
        new VerticalGroup { Padding = new Padding(Gap.M, Gap.M), Spacing = Gap.S, Align = Align.Middle },
        Kit.Face(_face, Theme.Well, 150),
        Kit.Text(_thanks, Theme.Body, align: TextAlign.Center),
    };

    public static Node Build()
    {
        var popup = new QuestCompleteCongratsPopup();
        popup._root.Active = false;
        return new("QuestCompleteCongrats") { new Canvas { Order = FieldRenderSortingOrders.BoardOverlay }, popup, popup._root };
    }

    protected override void Started() => _heard.Add<QuestCompletedCongratsMessage>(_ => Show());

    protected override void Update()
    {
        // The tap that handed something over may have begun in the same frame.
        if (_root.Active && Stage.Clock.Frame > _shownFrame && Stage.Pointers.PressedThisFrame)
            Hide();
    }

    protected override void Destroyed() => _heard.Clear();

    private void Show()
    {
        _tween?.Kill();
        _thanks.Text = MergeText.Of(ThanksTextKeys[Random.Shared.Next(ThanksTextKeys.Length)]);
        ShowFace();
        PlaceOnBoard();
        _shownFrame = Stage.Clock.Frame;
        (_root.Alpha, _root.Active) = (1, true);
        _tween = _root.FadeTo(0, FadeTime).After(ReadingTime).InRealTime().OnComplete(Hide);
    }

    private void Hide()
    {
        _tween?.Kill();
        _root.Active = false;
    }

    /// <summary>Any of those whom the story has already brought to town may be the one.</summary>
    private void ShowFace()
    {
        IStoryManager stories = DiContainer.Get<IStoryManager>()!;
        string[] known = [.. Townspeople.Where(id => stories.IsStoryCompleted(CharacterStruct.Map[id].ChatUnlockRequiredStoryId))];
        AddressablesUtil.LoadAsset<Sprite>(
            AddressableKeyFormatter.GetCharacterThumbnailImageKey(known[Random.Shared.Next(known.Length)]), face => _face.Sprite = face ?? _face.Sprite);
    }

    private void PlaceOnBoard()
    {
        Dictionary<GridPoint, FieldCellComponent> cells = DiContainerGame.Get<FieldLogicModel>()!.CellComponents;
        if (!cells.TryGetValue(Block.First, out FieldCellComponent? first) || !cells.TryGetValue(Block.Last, out FieldCellComponent? last))
            return;
        Vector2 start = first.Node.WorldCorners[1], end = last.Node.WorldCorners[3];
        Vector2 size = Vector2.Abs(Node.ToLocal(end) - Node.ToLocal(start));
        _root.Place = Place.Middle(size.X, size.Y);
        _root.WorldPosition = (start + end) / 2;
    }
}
