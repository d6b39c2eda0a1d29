/*
 * Lays out one row of the gallery: a drawn line with two fixed places, each a card and its peg.
 * The places are made once with the component; Build adds them to the node and hands the callbacks
 * to the cards, and Show then fills or hides them each time the row gets other memories.
 */
using Solvira.ApiTypes.Gift;
using Solvira.UI;

namespace Solvira.Memories.Widgets;

/// <summary>A string across the page on which two memories hang, or one.</summary>
internal sealed class MemoryString : Component
{
    public const float Height = 760;

    private const float Gap = 24;
    /// <summary>
    /// Centres both cards and the gap on a page 1080 wide: cards of 488 leave 1080 - 976 - 24 = 80,
    /// so 40 on either side.
    /// </summary>
    private const float Left = (1080 - 2 * MemoryCard.Width - Gap) / 2;

    private readonly (Node Card, Node Peg)[] _places = [Hang(0), Hang(1)];

    /// <param name="tapped">Called with a memory that the player wants to see.</param>
    /// <param name="marked">Called when the player marks a memory, or takes the mark away.</param>
    public static Node Build(Action<GiftHistoryEntry> tapped, Action<GiftHistoryEntry, bool> marked)
    {
        var line = new MemoryString();
        Node node = new("String", Place.TopRow(0, Height))
        {
            line,
            new Node("Line", Place.Top(12, 1080, 26)) { new Shape("M0 2 C300 22 780 22 1080 2") { Pen = 4.5f, View = new(0, 0, 1080, 26), Color = SKColor.Parse("#a78a60"), TakesTouches = false } },
        };
        foreach ((Node card, Node peg) in line._places)
        {
            (card.Get<MemoryCard>()!.Tapped, card.Get<MemoryCard>()!.Marked) = (tapped, marked);
            node.Add(card);
            node.Add(peg);
        }

        return node;
    }

    public void Show(IReadOnlyList<GiftHistoryEntry> memories, Func<GiftHistoryEntry, bool> isMarked)
    {
        for (int i = 0; i < _places.Length; i++)
        {
            (Node card, Node peg) = _places[i];
            // A single memory leaves the second card and its peg hidden, and an empty list hides
            // both places. A hidden card is not refilled.
            card.Active = peg.Active = i < memories.Count;
            if (card.Active)
                card.Get<MemoryCard>()!.Show(memories[i], isMarked(memories[i]));
        }
    }

    private static (Node Card, Node Peg) Hang(int place)
    {
        float left = Left + place * (MemoryCard.Width + Gap);
        // Half the card's width less 10 centres a peg that is 20 wide. It reaches down to 64 while
        // the card begins at 34, so the two overlap by 30.
        Node peg = new("Peg", Place.TopLeft(left + MemoryCard.Width / 2 - 10, 0, 20, 64))
        {
            new Panel { Color = SKColor.Parse("#cb9860"), ColorBelow = SKColor.Parse("#b8824c"), Radius = 4, Shadow = Surfaces.Shade(.2f, 2, 3), TakesTouches = false },
            new Node("Spring", Place.Top(20, 20, 5)) { new Panel { Color = SKColor.Parse("#8a6540"), TakesTouches = false } },
        };
        return (MemoryCard.Build().At(Place.TopLeft(left, 34, MemoryCard.Width, MemoryCard.Height)), peg);
    }
}
