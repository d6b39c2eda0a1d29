/*
 * Lays out six differently configured text fields from top to bottom and one line that repeats
 * what was last submitted. Build sets what is special about each field, and Add gives it the
 * common look, a caption and a place. All fields except the read-only one share the local function
 * Sent as their handler.
 */
namespace Solvira.Gallery;

/// <summary>Fields to write in: one line, several lines, password, read-only.</summary>
internal static class TextFieldPage
{
    public static Node Build()
    {
        // Tags are off so that a submitted text such as <b> is shown as it was written.
        var heard = new Label("Nothing sent yet.") { Style = Theme.Body, Color = Theme.Quiet, ReadsTags = false };
        var page = new Node("TextField")
        {
            new Node("Heard", Place.TopLeft(40, 1560, 1000, 160)) { heard },
        };
        void Sent(string text) => heard.Text = $"Sent: {text}";

        // The next entry's top is this top plus its height plus 90: 54 for the caption and 36 for
        // the gap, so 30 + 90 + 90 = 210.
        Add(page, 30, 90, "One line, 12 characters", new TextField { CharacterLimit = 12, Placeholder = { Text = "이름" }, Submitted = Sent });
        Add(page, 210, 90, "Centred", new TextField { Text = "둘이서 한 잔", Label = { Align = TextAlign.Center }, Submitted = Sent });
        Add(page, 390, 260, "Several lines, Enter sends", new TextField { MultiLine = true, Label = { VerticalAlign = VerticalAlign.Top }, Text = "Dear Ari,\n骨董品の扉に油を塗っておきました。\n문은 이제 조용해요. 门不响了。門不響了。", Submitted = Sent });
        Add(page, 740, 260, "Several lines, Shift+Enter sends", new TextField { MultiLine = true, SubmitKey = SubmitKey.ShiftEnter, Label = { VerticalAlign = VerticalAlign.Top }, Placeholder = { Text = "Write as much as you like", VerticalAlign = VerticalAlign.Top }, Submitted = Sent });
        Add(page, 1090, 90, "Password", new TextField { Password = true, Text = "secret🗝️", Submitted = Sent });
        Add(page, 1270, 90, "To copy only", new TextField { ReadOnly = true, Text = "A7F3-22K9-QQ41-this-one-is-longer-than-its-field-and-scrolls" });
        return page;
    }

    /// <summary>
    /// Overwrites padding, text styles and colours, but leaves the alignment and texts that the
    /// caller has set.
    /// </summary>
    private static void Add(Node page, float top, float height, string name, TextField field)
    {
        field.Padding = new(24, 12);
        field.Label.Style = field.Placeholder.Style = Theme.Body;
        field.Label.Color = Theme.Ink;
        field.Placeholder.Color = Theme.Quiet;
        page.Add(new Node("Name", Place.TopLeft(40, top, 1000, 50)) { new Label(name) { Color = Theme.Quiet, Style = Theme.Small } });
        page.Add(new Node(name, Place.TopLeft(40, top + 54, 1000, height)) { new Panel { Color = Theme.Well, Radius = 24 }, field });
    }
}
