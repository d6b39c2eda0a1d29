using Solvira.UI;

namespace Tavrel.Game.UI.Orders;

/// <summary>A card above the board: what somebody says, what they want, and what comes of it.</summary>
internal static class WishCard
{
    private const float Width = 324;

    private static string _lastSaid = "";

    /// <param name="name">The card's name.</param>
    /// <param name="item">The component that knows what it is about.</param>
    /// <param name="parts">From top to bottom.</param>
    public static Node Build(string name, Component item, params ReadOnlySpan<Node> parts)
    {
        Node card = new(name)
        {
            item,
            Surfaces.Card(),
            new LayoutElement { MinWidth = Width },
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
        ILookup<MergeItemCategory, NpcQuestTextData> texts = ConfigsReader.Read().NpcQuestTextConfig.NpcQuestTextDatas.ToLookup(static text => text.MergeItemCategory);
        NpcQuestTextData[] fitting = [.. texts[texts.Contains(category) ? category : MergeItemCategory.None]];
        // Two neighbours in a row don't say the same.
        string[] lines = [.. fitting.Select(static text => text.QuestId).Where(text => text != _lastSaid || fitting.Length == 1)];
        _lastSaid = lines[Random.Shared.Next(lines.Length)];
        Node line = Kit.Text((LOCALIZATION_DATA_TABLE.MergeGameUI, _lastSaid), Theme.Tiny, align: TextAlign.Center);
        line.Add(new LayoutElement { MaxWidth = Width - 2 * Gap.S });
        return line;
    }

    /// <summary>What is asked for, each ticked while it lies on the board.</summary>
    /// <param name="elements">The things.</param>
    /// <param name="reward">What stands beside them.</param>
    public static Node Things(IEnumerable<ElementConfig> elements, Node reward)
    {
        Node things = new("Things") { new HorizontalGroup { Spacing = Gap.S, Align = Align.Middle } };
        foreach (ElementConfig element in elements)
            things.Add(NpcOrderElementView.Build(element));
        things.Add(reward);
        return things;
    }
}
