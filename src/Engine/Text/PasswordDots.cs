using System.Globalization;

namespace Solvira.Engine;

/// <summary>Stands in for a text that nobody may read: one dot for what a reader takes for one character.</summary>
internal static class PasswordDots
{
    public static string Of(string text) => new('•', Before(text, text.Length));

    /// <summary>How many dots stand before a place of the text.</summary>
    public static int Before(string text, int place)
    {
        int count = 0;
        for (int i = 0; i < place; i += StringInfo.GetNextTextElementLength(text.AsSpan(i)))
            count++;
        return count;
    }

    /// <summary>The place in the text behind a number of dots.</summary>
    public static int PlaceOf(string text, int dots)
    {
        int place = 0;
        for (; dots > 0 && place < text.Length; dots--)
            place += StringInfo.GetNextTextElementLength(text.AsSpan(place));
        return place;
    }
}
