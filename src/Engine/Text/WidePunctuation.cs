namespace Solvira.Engine;

/// <summary>
/// Japanese and Chinese marks are as wide as a character, half of it empty. Where two meet, print leaves out the
/// empty half between them.
/// </summary>
internal static class WidePunctuation
{
    private const string Opening = "「『（［｛〈《【〔〖“‘";
    private const string Closing = "」』）］｝〉》】〕〗”’、。，．";
    private const string Middle = "・：；\u3000";

    /// <summary>Which of two neighbours loses its empty half: 0 for the first, 1 for the second, null for neither.</summary>
    public static int? Narrowed(char first, char second)
    {
        if (Opening.Contains(second) && (Opening.Contains(first) || Closing.Contains(first) || Middle.Contains(first)))
            return 1;
        return Closing.Contains(first) && (Closing.Contains(second) || Middle.Contains(second)) ? 0 : null;
    }
}
