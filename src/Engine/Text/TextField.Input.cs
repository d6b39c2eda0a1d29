/*
 * Turns keys, composed text, presses and drags into calls on _edit, then redraws through ShowText.
 * What is typed, erased, pasted or undone passes through Edit, which raises Changed, while the
 * caret moves through the two MoveTo methods. An unfinished composition lives in _composing,
 * outside _edit, until TextInput replaces it or FinishComposing writes it in. Places that come
 * from _view count shown characters, so they pass through FromShown before they reach _edit.
 * Update tells the platform where the caret stands, and clearing _reportedCaret makes it do so
 * again.
 */
namespace Solvira.Engine;

/// <summary>What keyboard, input method and mouse do to the text.</summary>
public sealed partial class TextField : IKeyTarget, IHitArea, IDraggable, IPointerWheel
{
    private const double DoubleClickTime = .35;
    private const float DoubleClickReach = 20;
    private const double LateText = .3;

    private (double Time, Vector2 Point, int Count) _press;
    private Vector2? _reportedCaret;
    /// <summary>
    /// The column that a run of Up, Down and page keys aims for, so that crossing a short line does
    /// not lose it. Null: taken from the caret at the next such key.
    /// </summary>
    private float? _column;

    bool IHitArea.Covers(Vector2 local) => Node.ContainsLocal(local);

    public override void PointerDown(Pointer pointer)
    {
        base.PointerDown(pointer);
        if (!Reacts)
            return;
        Focus();
        double now = Stage.Clock.UnscaledTime;
        // Each press is measured against the one before it, so three presses .3 seconds apart
        // still count to 3.
        bool again = now - _press.Time < DoubleClickTime && Vector2.Distance(_press.Point, pointer.Position) < DoubleClickReach;
        _press = (now, pointer.Position, again ? _press.Count + 1 : 1);
        // Comes before PlaceAt, because it writes the composition into the text and the view must
        // already show that.
        FinishComposing();
        if (_press.Count == 1)
            MoveTo(_view.PlaceAt(pointer.Position), false);
        else if (_press.Count == 2 && !Password)
            Edit(() => _edit.SelectWord(FromShown(_view.PlaceAt(pointer.Position).Place)));
        else
            Select(0, Text.Length);
    }

    void IDraggable.DragStart(Pointer pointer)
    {
    }

    void IDraggable.Drag(Pointer pointer)
    {
        // The anchor stays where the press put it; only the caret follows.
        if (IsFocused)
            MoveTo(_view.PlaceAt(pointer.Position), true);
    }

    void IDraggable.DragEnd(Pointer pointer)
    {
    }

    void IPointerWheel.PointerWheel(Pointer pointer)
    {
        // A text that is seen whole leaves the wheel to the list in which the field stands.
        if (!_view.Scroll(-pointer.Wheel.Y))
            Node.Parent?.GetAbove<IPointerWheel>()?.PointerWheel(pointer);
    }

    bool IKeyTarget.KeyDown(KeyPress press)
    {
        // While it composes, the input method has the keys.
        if (_composing.Length > 0)
            return true;
        // Left unhandled, these also keep the column.
        if (press.Key is Key.Escape or Key.Tab or Key.F11)
            return false;
        if (press.Key is not (Key.Up or Key.Down or Key.PageUp or Key.PageDown))
            _column = null;
        // Enter comes first, then keys that leave the text alone, so a read-only field still
        // moves, selects and copies.
        if (press.Key == Key.Enter)
            Enter(press.Shift);
        else if (!MoveCaret(press) && !ReadOnly)
            Edit(() => ChangeText(press));
        return true;
    }

    void IKeyTarget.TextInput(string text)
    {
        (string kept, double until) = Stage.Keyboard.KeptComposition;
        // Cleared by whatever text comes first, so a kept composition swallows one late copy at
        // most. It lies with the keyboard because the focus may have moved to another field by
        // then.
        Stage.Keyboard.KeptComposition = default;
        if (text == kept && Stage.Clock.UnscaledTime < until)
            return;
        _composing = "";
        if (!ReadOnly)
            Edit(() => _edit.Insert(text));
    }

    void IKeyTarget.Compose(string text, int caret)
    {
        if (ReadOnly)
            return;
        // The composition is shown at the start of the selection, so the selected text has to go
        // first. An empty insert erases it as one undo step.
        if (text.Length > 0 && _edit.From != _edit.To)
            Edit(() => _edit.Insert(""));
        // Cut to the room left under the limit, and the caret is then clamped to what remains.
        _composing = _edit.Fit(text);
        _composingCaret = Math.Clamp(caret, 0, _composing.Length);
        ShowText();
    }

    void IKeyTarget.FocusChanged(bool focused)
    {
        IsFocused = _view.IsFocused = focused;
        FinishComposing();
        _reportedCaret = null;
        if (!focused)
            Stage.Platform.StopTextInput();
        ShowText();
        FocusChanged?.Invoke(focused);
    }

    protected override void Update()
    {
        if (!Reacts)
            Unfocus();
        if (!IsFocused || ReadOnly)
            return;
        // The window moves under the caret, too, as when a sheet slides up.
        (Vector2 bottom, Vector2 top) = _view.CaretOnStage;
        if (_reportedCaret == bottom)
            return;
        _reportedCaret = bottom;
        Stage.Platform.StartTextInput(bottom, top.Y - bottom.Y);
    }

    /// <summary>Keeps what an input method was working on when the player turns to something else.</summary>
    private void FinishComposing()
    {
        if (_composing.Length == 0)
            return;
        string kept = _composing;
        // Emptied before the edit, or ShowText would show the composition a second time beside the
        // inserted text.
        _composing = "";
        Edit(() => _edit.Insert(kept));
        Stage.Keyboard.KeptComposition = (kept, Stage.Clock.UnscaledTime + LateText);
        // Stopped and started again, the input method begins anew.
        Stage.Platform.StopTextInput();
        _reportedCaret = null;
    }

    /// <summary>
    /// Runs a change and raises Changed only if the text differs afterwards, so selecting a word or
    /// an undo with nothing to undo stays silent. Callers check ReadOnly themselves.
    /// </summary>
    private void Edit(Action change)
    {
        string before = Text;
        _atLineEnd = false;
        change();
        ShowText();
        if (Text != before)
            Changed?.Invoke(Text);
    }

    private void Enter(bool shift)
    {
        // With SubmitKey.Enter a plain Enter sends and Shift+Enter breaks the line; ShiftEnter
        // swaps the two, and None never sends.
        if (SubmitKey != SubmitKey.None && shift == (SubmitKey == SubmitKey.ShiftEnter))
            Submitted?.Invoke(Text);
        else if (MultiLine && !ReadOnly)
            Edit(() => _edit.Insert("\n"));
    }

    private void ChangeText(KeyPress press)
    {
        switch (press.Key)
        {
            case Key.Backspace:
                _edit.Erase(-1, press.Command);
                break;
            case Key.Delete:
                _edit.Erase(1, press.Command);
                break;
            case Key.X when press.Command && !Password && Selection.Length > 0:
                Stage.Platform.Clipboard = Selection;
                _edit.Insert("");
                break;
            case Key.V when press.Command:
                _edit.Insert(Stage.Platform.Clipboard);
                break;
            // Must stand before the redo case, which also takes Z and is meant to get it only with
            // Shift.
            case Key.Z when press.Command && !press.Shift:
                _edit.Undo();
                break;
            case Key.Y or Key.Z when press.Command:
                _edit.Redo();
                break;
        }
    }

    /// <summary>Does what leaves the text as it is. Answers false for all other keys.</summary>
    private bool MoveCaret(KeyPress press)
    {
        switch (press.Key)
        {
            // With 3 to 7 selected, Left goes to 3 and Right to 7 instead of one character past
            // the caret.
            case Key.Left when !press.Shift && !press.Command && _edit.From < _edit.To:
                MoveTo(_edit.From, false);
                return true;
            case Key.Right when !press.Shift && !press.Command && _edit.From < _edit.To:
                MoveTo(_edit.To, false);
                return true;
            case Key.Left or Key.Right:
                MoveTo(_edit.Next(_edit.Caret, press.Key == Key.Left ? -1 : 1, press.Command && !Password), press.Shift);
                return true;
            case Key.Home or Key.End when press.Command:
                MoveTo(press.Key == Key.Home ? 0 : Text.Length, press.Shift);
                return true;
            case Key.Home or Key.End:
                MoveTo(_view.PlaceBeside(0, press.Key == Key.Home ? float.MinValue : float.MaxValue), press.Shift);
                return true;
            case Key.Up or Key.Down or Key.PageUp or Key.PageDown:
                int lines = press.Key is Key.Up or Key.Down ? 1 : _view.LinesInWindow;
                _column ??= _view.Column;
                MoveTo(_view.PlaceBeside(press.Key is Key.Up or Key.PageUp ? -lines : lines, _column.Value), press.Shift);
                return true;
            case Key.A when press.Command:
                Select(0, Text.Length);
                return true;
            // Answers true even when nothing is copied, so the key never reaches ChangeText.
            case Key.C when press.Command:
                if (!Password && Selection.Length > 0)
                    Stage.Platform.Clipboard = Selection;
                return true;
            default:
                return false;
        }
    }

    private void MoveTo((int Place, bool AtLineEnd) spot, bool select)
    {
        _edit.MoveTo(FromShown(spot.Place), select);
        // Set before ShowText, which hands it to the view.
        _atLineEnd = spot.AtLineEnd;
        ShowText();
    }

    /// <summary>
    /// Takes a place in the real text, so nothing is converted from dots.
    /// </summary>
    private void MoveTo(int place, bool select)
    {
        _edit.MoveTo(place, select);
        _atLineEnd = false;
        ShowText();
    }
}
