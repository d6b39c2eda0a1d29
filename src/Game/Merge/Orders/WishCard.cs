using Solvira.UI;

namespace Tavrel.Game.UI.Orders;

/// <summary>A card above the board: what somebody says, what they want, and what comes of it.</summary>
internal static class WishCard
{
    private const float Width = 324;

    /// <summary>What neighbours say with which things. The last two lines go with anything.</summary>
    private static readonly Dictionary<MergeItemCategory, string[]> Lines = new()
    {
        [MergeItemCategory.Beverage] = ["npc_quest_001"],
        [MergeItemCategory.Food] = ["npc_quest_002"],
        [MergeItemCategory.Stationery] = ["npc_quest_003"],
        [MergeItemCategory.Gardening] = ["npc_quest_004"],
        [MergeItemCategory.Clothing] = ["npc_quest_005"],
        [MergeItemCategory.Medicine] = ["npc_quest_006"],
        [MergeItemCategory.Bathroom] = ["npc_quest_007"],
        [MergeItemCategory.Coffee] = ["npc_quest_008"],
        [MergeItemCategory.Baking] = ["npc_quest_009"],
        [MergeItemCategory.Seed] = ["npc_quest_010"],
        [MergeItemCategory.None] = ["npc_quest_011", "npc_quest_012"],
    };

    /// <param name="name">The card's name.</param>
    /// <param name="item">The component that knows what it is about.</param>
    /// <param name="parts">From top to bottom.</param>
    public static Node Build(string name, Component item, params ReadOnlySpan<Node> parts)
    {
        Node card = new(name)
        {
            item,
            Surfaces.Card(),
            new LayoutElement { MinWidth = Width, MaxWidth = Width },
            new VerticalGroup { Padding = new Padding(Gap.S, 8), Spacing = 6, Align = Align.Middle },
        };
        foreach (Node part in parts)
            card.Add(part);
        return card;
    }

    /// <summary>A narrow card that leads to something.</summary>
    /// <param name="name">The card's name.</param>
    /// <param name="component">The component that knows whether it is shown.</param>
    /// <param name="button">Opens what it leads to.</param>
    /// <param name="sign">What sinks when it is pressed.</param>
    /// <param name="words">What stands below the sign.</param>
    public static Node Way(string name, Component component, Button button, Node sign, Label? words = null)
    {
        button.Face = sign;
        Node card = new(name)
        {
            component,
            button,
            Surfaces.Card(),
            new LayoutElement { MaxWidth = 200 },
            new VerticalGroup { Padding = new Padding(Gap.S, 8), Spacing = 10, Align = Align.Middle },
            sign,
        };
        if (words != null)
            card.Add(Kit.Text(words, Theme.Label, align: TextAlign.Center));
        return card;
    }

    /// <summary>What a neighbour says who wants something of this category.</summary>
    public static Node Line(MergeItemCategory category)
    {
        string[] lines = Lines.GetValueOrDefault(category) ?? Lines[MergeItemCategory.None];
        return Kit.Text((LOCALIZATION_DATA_TABLE.MergeGameUI, lines[Random.Shared.Next(lines.Length)]), Theme.Tiny, align: TextAlign.Center);
    }

    /// <summary>What is asked for, each ticked while it lies on the board.</summary>
    public static Node Things(IEnumerable<ElementConfig> elements)
    {
        Node things = new("Things") { new HorizontalGroup { Spacing = Gap.S, Align = Align.Middle } };
        foreach (ElementConfig element in elements)
            things.Add(NpcOrderElementView.Build(element));
        return things;
    }
}
