namespace Solvira.Engine;

/// <summary>Where a character stands, in the node's own space.</summary>
public readonly record struct TextCharacter(int Line, Vector2 Min, Vector2 Max);

/// <summary>Where a line stands, in the node's own space, and which characters it holds.</summary>
public readonly record struct TextLine(int First, int Count, Vector2 Min, Vector2 Max);

/// <summary>What others can learn about the text as it stands: it is laid out for that if need be.</summary>
public sealed partial class Label
{
    /// <summary>The number of characters as a reader counts them, spaces and line breaks included.</summary>
    public int CharacterCount => Shaped.Cells.Count;

    public int LineCount => Layout.Lines.Count;

    /// <summary>The size of the letters, after a text that was too large shrank.</summary>
    public float FontSize => Style.Size * Layout.Scale;

    /// <summary>The stretches of the text that are links.</summary>
    public IReadOnlyList<TextLink> Links => Shaped.Links;

    public TextCharacter GetCharacter(int index)
    {
        TextLayout layout = Layout;
        int number = layout.LineOf(index);
        Line line = layout.Lines[number];
        float middle = line.Top + line.Height / 2;
        float half = layout.Shaped.Runs[layout.Shaped.Cells[index].Run].Format.Size * layout.Scale / 2;
        // Nobody sees the spaces at the end of a line.
        float end = line.Left + line.Width;
        return new(number, ToNode(MathF.Min(layout.LeftOf(index), end), middle + half), ToNode(MathF.Min(layout.RightOf(index), end), middle - half));
    }

    public TextLine GetLine(int index)
    {
        Line line = Layout.Lines[index];
        return new(line.First, line.End - line.First, ToNode(line.Left, line.Top + line.Height), ToNode(line.Left + line.Width, line.Top));
    }

    /// <summary>The link at a point of the node's own space, or null.</summary>
    public TextLink? LinkAt(Vector2 local)
    {
        foreach (TextLink link in Links)
        {
            for (int i = link.First; i < link.First + link.Count; i++)
            {
                TextCharacter character = GetCharacter(i);
                if (local.X >= character.Min.X && local.X < character.Max.X && local.Y >= character.Min.Y && local.Y < character.Max.Y)
                    return link;
            }
        }

        return null;
    }

    /// <summary>From the rectangle's upper left corner, down, to the node's pivot, up.</summary>
    private Vector2 ToNode(float x, float y) => new Vector2(x, Layout.Room.Y - y) - Node.Pivot * Layout.Room;
}
