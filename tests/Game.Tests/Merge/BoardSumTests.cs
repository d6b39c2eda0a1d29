using Solvira.Core;
using Solvira.Core.UserData;
using Solvira.UI.Windows;
using Tavrel.Core.FieldElements;
using Tavrel.Game;
using Tavrel.Game.Messages;
using Tavrel.Game.Services;

namespace Solvira.Game.Tests.Merge;

/// <summary>Somebody hammers on the board. Whatever he does, nothing vanishes, nothing doubles, and nothing floats.</summary>
public sealed class BoardSumTests : BoardTest
{
    private const int Gestures = 10_000;

    private readonly Random _random = new(11);

    /// <summary>What everything on the board is made of, counted in things of the first level.</summary>
    private int _worth;

    private int _merges;

    [Fact]
    public void Ten_thousand_random_gestures_keep_the_board_in_order()
    {
        DiContainer.Get<UserSettingsData>()!.SetMergeBubbleEnabled(false);
        Player.Energy.Value = 100_000;
        Put("Beverage_Generator_Lv4_SmallShoppingBag", 3, 3);
        Put("Mill1", 6, 1);
        Put("Mill1", 6, 5);
        _worth = Board.FieldElements.Values.Sum(WorthOf);
        Bus.AddListener<CreateElementMessage>(message => _worth += WorthOf(message.NewElement));
        Bus.AddListener<MergeElementsMessage>(_ => _merges++);
        for (int i = 1; i <= Gestures; i++)
        {
            Gesture();
            // A closed part of the board says what it takes.
            if (DiContainer.Get<IWindowSystem>()!.IsWindowOpenedAny())
                CloseWindows();
            if (i % 50 != 0)
                continue;
            Assert.Equal(_worth, Board.FieldElements.Values.Sum(WorthOf));
            SellSome();
            Rig.InFrame(static () => Bus.Fire(new SkipTimeMessage { Seconds = 600 }));
        }

        Assert.True(_merges > 100, $"There were only {_merges} merges.");
        Rig.Advance(2);
        AssertSound();
        string[] lying = Lying();
        Save();
        Restart();
        Assert.Equal(lying, Lying());
    }

    private static int WorthOf(IFieldElement element) => 1 << (element.ConfigParameters.Level - 1);

    private static string[] Lying() => [.. Board.FieldElements.Select(static element => $"{element.Key} {element.Value.InfoParameters.Name}").Order()];

    /// <summary>A few taps, or a drag that may be hardly begun when the next one comes.</summary>
    private void Gesture()
    {
        GridPoint start = SomeCell();
        Vector2 from = Near(start);
        if (_random.Next(3) == 0)
        {
            for (int taps = _random.Next(1, 5); taps > 0; taps--)
                Rig.Tap(from);
            return;
        }

        Vector2 to = Near(_random.Next(2) == 0 ? PartnerOf(start) : SomeCell());
        Rig.Stage.Pointers.Press(0, from);
        Rig.Stage.Pointers.Move(0, Vector2.Lerp(from, to, .5f));
        Rig.Stage.Frame();
        Rig.Stage.Pointers.Move(0, to);
        Rig.Advance(_random.Next(3) / 60d);
        Rig.Stage.Pointers.Release(0, to);
        Rig.Advance(_random.Next(1, 4) / 60d);
    }

    /// <summary>Mostly one where something lies.</summary>
    private GridPoint SomeCell() =>
        _random.Next(4) == 0 ? new(_random.Next(10), _random.Next(7)) : Board.FieldElements.Keys.ElementAt(_random.Next(Board.FieldElements.Count));

    private GridPoint PartnerOf(GridPoint cell) =>
        Board.FieldElements.Where(other => other.Key != cell && other.Value.InfoParameters.Name == NameAt(cell.X, cell.Y)).Select(static other => other.Key).FirstOrDefault(SomeCell());

    /// <summary>Now and then on a gap, or beside the board.</summary>
    private Vector2 Near(GridPoint cell) => Board.CellComponents[cell].Node.WorldCenter + new Vector2(_random.Next(-80, 80), _random.Next(-80, 80));

    /// <summary>Makes room when the board is nearly full.</summary>
    private void SellSome()
    {
        if (Board.FieldElements.Count < 50)
            return;
        foreach (IFieldElement element in Board.FieldElements.Values.Where(static element => element.InfoParameters is { Type: ElementType.Regular, IsBlocked: false }).ToArray())
        {
            if (_random.Next(3) > 0)
                continue;
            _worth -= WorthOf(element);
            Rig.InFrame(() => DiContainerGame.Get<IElementService>()!.TrySell(element));
        }
    }
}
