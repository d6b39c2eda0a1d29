namespace Solvira.Core.UserData;

/// <summary>What was saved and can't be read any more. The title says it in a sentence, once, and the game goes on.</summary>
public static class Losses
{
    private static readonly List<(string Text, object?[] Values)> Untold = [];

    /// <param name="text">The key of the sentence, in the table of the home screen.</param>
    /// <param name="values">What its places are filled with.</param>
    public static void Add(string text, params object?[] values) => Untold.Add((text, values));

    /// <param name="backTo">From when the copy is that took its place, if there was one.</param>
    public static void AddSavedGame(DateTimeOffset? backTo)
    {
        if (backTo is { } time)
            Add(HomeUIKeys.LossBackTo, $"{time.ToLocalTime():yyyy.MM.dd HH:mm}");
        else
            Add(HomeUIKeys.LossOfGame);
    }

    /// <summary>The sentences that nobody has read yet, in the player's language.</summary>
    public static string[] Take()
    {
        string[] sentences = [.. Untold.Select(static loss => string.Format(LanguageSettingHelper.GetLocalizedString(LOCALIZATION_DATA_TABLE.HomeUI, loss.Text), loss.Values))];
        Untold.Clear();
        return sentences;
    }
}
