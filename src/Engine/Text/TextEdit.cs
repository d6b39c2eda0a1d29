using System.Globalization;

namespace Solvira.Engine;

/// <summary>
/// A text that is being written: caret, selection, and what can be undone. Places count code units, but the caret
/// never stands inside of what a reader takes for one character.
/// </summary>
internal sealed class TextEdit
{
    private const int MostSteps = 200;

    private readonly List<State> _undo = [];
    private readonly List<State> _redo = [];
    private Step _last;

    private readonly record struct State(string Text, int Caret, int Anchor);

    /// <summary>Typing and erasing are undone a word at a time, everything else step by step.</summary>
    private enum Step
    {
        Other,
        Typing,
        Erasing,
    }

    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>Where the selection began. It reaches from here to the caret.</summary>
    public int Anchor { get; private set; }

    public int From => Math.Min(Caret, Anchor);

    public int To => Math.Max(Caret, Anchor);

    public string Selected => Text[From..To];

    /// <summary>The most code units that fit, as servers count them. 0: any number.</summary>
    public int Limit { get; set; }

    public bool MultiLine { get; set; }

    /// <summary>Puts another text in place, as if the player had never written anything else.</summary>
    public void Reset(string text)
    {
        (Text, Caret, Anchor) = (text, text.Length, text.Length);
        _undo.Clear();
        _redo.Clear();
        _last = Step.Other;
    }

    /// <summary>Writes over the selection. What does not fit is left out.</summary>
    public void Insert(string text)
    {
        text = Fit(Clean(text));
        if (text.Length == 0 && From == To)
            return;
        Remember(text.Length <= 2 && From == To ? Step.Typing : Step.Other);
        Replace(text);
        if (text.EndsWith(' '))
            _last = Step.Other;
    }

    /// <summary>Erases the selection, or else the next character or word in a direction.</summary>
    public void Erase(int direction, bool word)
    {
        int other = From == To ? Next(Caret, direction, word) : Anchor;
        if (other == Caret)
            return;
        Remember(From == To && !word ? Step.Erasing : Step.Other);
        Anchor = other;
        Replace("");
    }

    /// <summary>Moves the caret; with <paramref name="select"/> the selection grows or shrinks with it.</summary>
    public void MoveTo(int place, bool select)
    {
        Caret = Math.Clamp(place, 0, Text.Length);
        if (!select)
            Anchor = Caret;
        _last = Step.Other;
    }

    public void Select(int from, int to)
    {
        MoveTo(from, false);
        MoveTo(to, true);
    }

    public void SelectWord(int place)
    {
        (int from, int to) = Words.Around(Text, place);
        Select(from, to);
    }

    /// <summary>The place one character or word further.</summary>
    public int Next(int place, int direction, bool word)
    {
        if (word)
            return direction > 0 ? Words.Next(Text, place) : Words.Previous(Text, place);
        if (direction > 0)
            return place < Text.Length ? place + StringInfo.GetNextTextElementLength(Text.AsSpan(place)) : place;
        int previous = 0;
        for (int i = 0; i < place; i += StringInfo.GetNextTextElementLength(Text.AsSpan(i)))
            previous = i;
        return previous;
    }

    public bool Undo() => Restore(_undo, _redo);

    public bool Redo() => Restore(_redo, _undo);

    private void Replace(string text)
    {
        int from = From;
        Text = string.Concat(Text.AsSpan(0, from), text, Text.AsSpan(To));
        Caret = Anchor = from + text.Length;
    }

    private string Clean(string text)
    {
        text = text.ReplaceLineEndings(MultiLine ? "\n" : " ");
        return text.Any(IsUnwanted) ? string.Concat(text.Where(letter => !IsUnwanted(letter))) : text;
    }

    private static bool IsUnwanted(char letter) => char.IsControl(letter) && letter is not ('\n' or '\t');

    /// <summary>As much of a text as may still be written over the selection.</summary>
    public string Fit(string text)
    {
        int room = Limit > 0 ? Math.Max(0, Limit - (Text.Length - (To - From))) : int.MaxValue;
        if (text.Length <= room)
            return text;
        int length = 0;
        while (length + StringInfo.GetNextTextElementLength(text.AsSpan(length)) is var next && next <= room)
            length = next;
        return text[..length];
    }

    private void Remember(Step step)
    {
        _redo.Clear();
        if (step == Step.Other || step != _last)
            _undo.Add(new State(Text, Caret, Anchor));
        if (_undo.Count > MostSteps)
            _undo.RemoveAt(0);
        _last = step;
    }

    private bool Restore(List<State> from, List<State> to)
    {
        if (from.Count == 0)
            return false;
        to.Add(new State(Text, Caret, Anchor));
        (Text, Caret, Anchor) = from[^1];
        from.RemoveAt(from.Count - 1);
        _last = Step.Other;
        return true;
    }
}
