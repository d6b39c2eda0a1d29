/*
 * Drives a text field the way a player does and compares its text, selection and label with what
 * should have come of it. The constructor puts one focused field on a rig's stage. The tests then
 * send typed text and compositions through Keys, key presses through Press, and drags and taps
 * through the rig. Both keyboard helpers end at the stage's keyboard, so a test has to see to it
 * that the right field has the focus.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class TextFieldTests : IDisposable
{
    private readonly Rig _rig = new();
    private readonly TextField _field = new();
    private readonly List<string> _sent = [];

    public TextFieldTests()
    {
        _field.Submitted = _sent.Add;
        _rig.Stage.Root.Add(new Node("Field", Place.Middle(400, 200)) { _field });
        _field.Focus();
        _rig.Advance(.01);
    }

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// Reads the focus anew at each use, so that input goes to the second field once a test has
    /// focused it. Without any focus the call fails on null.
    /// </summary>
    private IKeyTarget Keys => _rig.Stage.Keyboard.Focus!;

    [Fact]
    public void Letters_words_and_selections_are_written_erased_and_brought_back()
    {
        Keys.TextInput("문은 이제 👩‍👩‍👧");
        // The family is three emoji bound by joiners, eight UTF-16 units, and one Backspace has to
        // take it whole.
        Press(Key.Backspace);
        Assert.Equal("문은 이제 ", _field.Text);
        Press(Key.Left, command: true);
        // From the end, at 6, the step by word went back to 3. Selecting forward from there takes
        // the space after the word too.
        Press(Key.Right, shift: true, command: true);
        Assert.Equal("이제 ", _field.Selection);
        Press(Key.X, command: true);
        Assert.Equal("문은 ", _field.Text);
        Press(Key.Home);
        Press(Key.V, command: true);
        Assert.Equal("이제 문은 ", _field.Text);
        // The first undo takes back the paste and the second the cut, so the redo that follows
        // repeats just the cut.
        Press(Key.Z, command: true);
        Press(Key.Z, command: true);
        Assert.Equal("문은 이제 ", _field.Text);
        Press(Key.Y, command: true);
        Assert.Equal("문은 ", _field.Text);
    }

    [Fact]
    public void An_input_method_works_in_place()
    {
        Keys.TextInput("ab");
        Press(Key.Left);
        Keys.Compose("하", 1);
        Assert.Equal(("ab", "a하b"), (_field.Text, _field.Label.Text));
        // While a syllable is in work, Backspace belongs to the input method. Were it to reach the
        // text, the "a" would be missing below.
        Press(Key.Backspace);
        Keys.Compose("한", 1);
        Keys.Compose("", 0);
        Keys.TextInput("한");
        Assert.Equal("a한b", _field.Text);
        Keys.Compose("그", 1);
        var other = new TextField();
        _rig.Stage.Root.Add(new Node { other });
        other.Focus();
        Assert.Equal("a한그b", _field.Text);
        // The input method sends late what the first field has kept.
        Keys.TextInput("그");
        // The first of these two equal inputs is the late one and is dropped; the second is real
        // typing and stays.
        Keys.TextInput("그");
        Assert.Equal("그", other.Text);
    }

    /// <summary>
    /// A line break needs a multi-line field and an Enter that does not send: with ShiftEnter, a
    /// plain Enter gives "a\n" and sends nothing.
    /// </summary>
    [Theory]
    [InlineData(false, SubmitKey.Enter, false, "a", true)]
    [InlineData(true, SubmitKey.Enter, false, "a", true)]
    [InlineData(true, SubmitKey.Enter, true, "a\n", false)]
    [InlineData(true, SubmitKey.ShiftEnter, false, "a\n", false)]
    [InlineData(true, SubmitKey.ShiftEnter, true, "a", true)]
    [InlineData(true, SubmitKey.None, false, "a\n", false)]
    [InlineData(false, SubmitKey.None, false, "a", false)]
    public void Enter_sends_or_begins_a_line(bool multiLine, SubmitKey submit, bool shift, string text, bool sends)
    {
        (_field.MultiLine, _field.SubmitKey) = (multiLine, submit);
        Keys.TextInput("a");
        Press(Key.Enter, shift);
        Assert.Equal(text, _field.Text);
        Assert.Equal(sends ? ["a"] : [], _sent);
    }

    [Fact]
    public void A_field_takes_only_what_it_may()
    {
        _field.CharacterLimit = 5;
        Keys.TextInput("ab\r\nc👧d");
        // The line break became one space, which makes four units. The emoji needs two more and
        // the limit is 5, so the input ends there, and the "d" is not taken either.
        Assert.Equal("ab c", _field.Text);
        _field.Password = true;
        Press(Key.A, command: true);
        Press(Key.C, command: true);
        Assert.Equal(("", "••••"), (_rig.Stage.Platform.Clipboard, _field.Label.Text));
        _field.ReadOnly = true;
        Press(Key.Backspace);
        Keys.TextInput("x");
        Assert.Equal("ab c", _field.Text);
    }

    [Fact]
    public void The_caret_moves_between_lines_and_stays_in_sight()
    {
        _field.MultiLine = true;
        List<string> changes = [];
        _field.Changed = changes.Add;
        _field.SetWithoutNotify(string.Join('\n', Enumerable.Range(10, 20)));
        Assert.Empty(changes);
        Press(Key.Up);
        Press(Key.Home);
        Press(Key.Down, shift: true);
        // The caret stood in the last line, 29. Up and Home lead to the start of 28, and
        // Shift+Down selects up to the start of 29.
        Assert.Equal("28\n", _field.Selection);
        Press(Key.Home, command: true);
        Press(Key.Delete);
        Assert.StartsWith("0\n11", Assert.Single(changes));
        Vector2 top = _field.Label.Node.WorldCorners[1], corner = _field.Node.WorldCorners[1];
        Assert.Equal(corner, top);
    }

    [Fact]
    public void The_mouse_selects_and_a_tap_elsewhere_leaves_the_field()
    {
        Keys.TextInput("문은 이제 조용해요");
        Vector2 left = _field.Node.WorldCorners[0] + new Vector2(1, 100);
        _rig.Drag(left, left + new Vector2(390, 0));
        Assert.Equal(_field.Text, _field.Selection);
        // The second that passes keeps the drag apart from the taps. Of the two taps, the first
        // clears the selection and the second, on the same spot, takes the word without its space.
        _rig.Advance(1);
        Vector2 word = left + new Vector2(110, 0);
        _rig.Tap(word);
        Assert.Equal("", _field.Selection);
        _rig.Tap(word);
        Assert.Equal("이제", _field.Selection);
        _rig.Tap(left - new Vector2(50, 0));
        Assert.False(_field.IsFocused);
    }

    private void Press(Key key, bool shift = false, bool command = false) => _rig.Stage.Keyboard.Press(new KeyPress(key, shift, command));
}
