namespace Solvira.UI;

/// <summary>
/// What a text says: words as they stand, a text of a table in the player's language, or a label that its window
/// fills. Each converts by itself, as in <c>Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ExitGameMessage))</c>.
/// </summary>
public readonly struct Words
{
    private readonly string _text;
    private readonly string? _table;
    private readonly Label? _label;

    private Words(string text, string? table, Label? label) => (_text, _table, _label) = (text, table, label);

    public static implicit operator Words(string text) => new(text, null, null);

    public static implicit operator Words((LOCALIZATION_DATA_TABLE Table, string Key) text) => new(text.Key, text.Table.ToString(), null);

    public static implicit operator Words(Label label) => new("", null, label);

    /// <summary>Writes the words on a node.</summary>
    internal void WriteOn(Node node, TextStyle style, SKColor color, TextAlign align)
    {
        Label label = _label ?? new Label(_text);
        label.Style = style;
        label.Color = color;
        label.Align = align;
        node.Add(label);
        if (_table != null)
            node.Add(new Translation(label, _table, _text));
    }

    /// <summary>Keeps a label in the player's language.</summary>
    private sealed class Translation(Label label, string table, string key) : Component
    {
        protected override void Created()
        {
            Translate("");
            LanguageSettingHelper.OnLanguageChanged += Translate;
        }

        protected override void Destroyed() => LanguageSettingHelper.OnLanguageChanged -= Translate;

        private void Translate(string language) => label.Text = LanguageSettingHelper.GetLocalizedString(table, key);
    }
}
