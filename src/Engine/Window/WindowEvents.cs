/*
 * Drains SDL's event queue and translates each event for the stage. Read hands events one by one
 * to Handle, which passes whatever it doesn't know to HandlePointer. Pointer calls go to the stage
 * at once, while lifecycle, sound, key and text calls are posted through InFrame and run later.
 * Mouse and first finger share pointer 0, and positions pass through ToStage before the stage sees
 * them. The fields remember the mouse between events: where it was, whether its left button is
 * down and when that was last released.
 */
using SDL;
using static SDL.SDL3;

namespace Solvira.Engine;

/// <summary>Tells the stage what the player and the system do to the window.</summary>
internal sealed unsafe class WindowEvents(Stage stage, Window window)
{
    /// <summary>No finger presses again within so many nanoseconds, but worn buttons and some window managers do.</summary>
    private const ulong Bounce = 25_000_000;

    /// <summary>Seconds between two looks whether the button is still held.</summary>
    private const double LookInterval = .1;

    /// <summary>The first finger is pointer 0, like the mouse; a lifted finger's place is free for the next one.</summary>
    private readonly List<SDL_FingerID?> _fingers = [];

    /// <summary>
    /// The last mouse position in stage coordinates, kept because the wheel case scrolls at this
    /// place and not at one of its own.
    /// </summary>
    private Vector2 _mouse;
    /// <summary>
    /// Timestamp of the last left release in SDL's nanoseconds; null until the first one, so that
    /// the very first press can't count as a bounce.
    /// </summary>
    private ulong? _released;
    private bool _isPressed;
    /// <summary>
    /// Set when one look found the button up although no release was handled. A second such look in
    /// a row ends the press, and a look that finds it held clears the doubt.
    /// </summary>
    private bool _mayBeLost;
    private double _nextLook;

    /// <summary>
    /// The queue is emptied before the look, so a release already waiting in it clears _isPressed
    /// first and is not taken for lost.
    /// </summary>
    public void Read()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
            Handle(e);
        LookForLostRelease();
    }

    /// <summary>The machine slept meanwhile, which only shows afterwards.</summary>
    public void ReportSleep()
    {
        // A stage that is already paused, for example by a minimized window, must stay so; the
        // second report below would wake it.
        if (stage.Lifecycle.IsPaused)
            return;
        InFrame(() => stage.Lifecycle.ReportPause(true));
        InFrame(() => stage.Lifecycle.ReportPause(false));
    }

    /// <summary>
    /// Some systems never tell that the button was let go outside the window. What was dragged then goes home. The event may
    /// only be on its way, so it takes two looks.
    /// </summary>
    private void LookForLostRelease()
    {
        // Without a press there is nothing to lose, and the time limit keeps the system from being
        // asked on each Read.
        if (!_isPressed || stage.Clock.UnscaledTime < _nextLook)
            return;
        _nextLook = stage.Clock.UnscaledTime + LookInterval;
        // Asks the system for the real state of the button, because SDL's own state follows the
        // events, and those are what may be missing. The position isn't needed, hence the nulls.
        bool isHeld = (SDL_GetGlobalMouseState(null, null) & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) != 0;
        // Example: a look at 5.0 s finds the button up and only sets _mayBeLost; the next, at 5.1
        // s or later, finds it still up and cancels. A release event handled in between clears
        // _isPressed, and this is not reached.
        if (!isHeld && _mayBeLost)
        {
            _isPressed = false;
            stage.Pointers.Leave(0);
            stage.Pointers.Cancel(0);
        }

        _mayBeLost = !isHeld;
    }

    private void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                InFrame(stage.Lifecycle.Quit);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                InFrame(() => stage.Lifecycle.ReportFocus(true));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                InFrame(() => stage.Lifecycle.ReportFocus(false));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_DID_ENTER_BACKGROUND:
                InFrame(() => stage.Lifecycle.ReportPause(true));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_DID_ENTER_FOREGROUND:
                InFrame(() => stage.Lifecycle.ReportPause(false));
                // What the window showed may be gone after it was hidden, so a new picture is
                // asked for even if nothing on the stage changed.
                stage.NeedsDraw = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED or SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED:
                stage.NeedsDraw = true;
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED or SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED or SDL_EventType.SDL_EVENT_AUDIO_DEVICE_FORMAT_CHANGED:
                InFrame(stage.Sounds.CheckOutput);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                HandleKey(e.key);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                HandleText(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                HandleComposition(e.edit);
                break;
            default:
                HandlePointer(e);
                break;
        }
    }

    /// <summary>
    /// Calls stage.Pointers directly, without InFrame, which puts touches ahead of the posted keys
    /// and letters. Events without a case here are ignored.
    /// </summary>
    private void HandlePointer(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                stage.Pointers.Leave(0);
                break;
            // Example: after a release at 1,000,000,000 ns, a press at 1,020,000,000 is only
            // 20,000,000 later and is dropped; one at 1,030,000,000 counts. Exactly 25,000,000 is
            // still dropped.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.button == SDL_BUTTON_LEFT && (_released == null || e.button.timestamp - _released > Bounce):
                (_isPressed, _mayBeLost) = (true, false);
                stage.Pointers.Press(0, _mouse = ToStage(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button == SDL_BUTTON_LEFT:
                _isPressed = false;
                _released = e.button.timestamp;
                stage.Pointers.Release(0, _mouse = ToStage(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                stage.Pointers.Move(0, _mouse = ToStage(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                stage.Pointers.Scroll(_mouse, new(e.wheel.x, e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION or SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                HandleFinger(e.Type, e.tfinger);
                break;
        }
    }

    /// <summary>What is not a touch arrives after the touches of the same frame, so that a tapped field gets the letters.</summary>
    private void InFrame(Action action) => stage.Scheduler.Post(action);

    private Vector2 ToStage(float x, float y) => window.Fit.ToStage(x, y, stage.Size);

    /// <summary>
    /// A finger's index in _fingers is its pointer id for as long as it touches. Example: A and B
    /// hold 0 and 1; A lifts and leaves null at 0; the next finger C takes 0 while B keeps 1.
    /// </summary>
    private void HandleFinger(SDL_EventType type, SDL_TouchFingerEvent finger)
    {
        int id = _fingers.IndexOf(finger.fingerID);
        if (id < 0)
        {
            id = _fingers.IndexOf(null);
            if (id < 0)
            {
                id = _fingers.Count;
                _fingers.Add(null);
            }

            _fingers[id] = finger.fingerID;
        }

        int width, height;
        SDL_GetWindowSize(window.Handle, &width, &height);
        // SDL gives finger positions as fractions of the window, the mouse in window units.
        // Multiplying by the window size makes them alike for ToStage: .5 in a window 800 wide is
        // 400.
        Vector2 point = ToStage(finger.x * width, finger.y * height);
        // Down and motion return early, since the finger still touches. Up and cancel go on to the
        // lines below, which free its place.
        switch (type)
        {
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                stage.Pointers.Press(id, point);
                return;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                stage.Pointers.Move(id, point);
                return;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                stage.Pointers.Release(id, point);
                break;
            default:
                stage.Pointers.Cancel(id);
                break;
        }

        stage.Pointers.Leave(id);
        // The place is emptied and not removed, because removing it would shift the ids of the
        // fingers behind it.
        _fingers[id] = null;
    }

    private void HandleKey(SDL_KeyboardEvent key)
    {
        Key known = Translate(key.key);
        // Repeats are left out, or holding the key would switch full screen back and forth.
        if (known == Key.F11 && !key.repeat)
            window.ToggleFullScreen();
        bool shift = (key.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0;
        // Shortcuts use the Command key on macOS and Ctrl elsewhere, so the receiver needs to know
        // only one flag.
        bool command = (key.mod & (OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL)) != 0;
        var press = new KeyPress(known, shift, command, key.repeat);
        // Keys without a translation are dropped here; what they write arrives separately through
        // HandleText.
        if (known != Key.None)
            InFrame(() => stage.Keyboard.Press(press));
    }

    /// <summary>
    /// Focus is read when the posted action runs, not now, so a tap from the same frame can move it
    /// first. Without a focus the text is dropped.
    /// </summary>
    private void HandleText(string text) => InFrame(() => stage.Keyboard.Focus?.TextInput(text));

    private void HandleComposition(SDL_TextEditingEvent edit)
    {
        string text = edit.GetText() ?? "";
        // The system marks the syllable in work and counts code points; the caret belongs behind the marked part.
        int left = edit.start < 0 ? int.MaxValue : edit.start + Math.Max(0, edit.length);
        // Turns code points into UTF-16 units, which a string index needs. Example: for a letter,
        // an emoji and a letter with start 1 and length 1, left is 2 and the caret 1 + 2 = 3. A
        // negative start takes all runes and puts the caret at the end.
        int caret = text.EnumerateRunes().Take(left).Sum(rune => rune.Utf16SequenceLength);
        InFrame(() => stage.Keyboard.Focus?.Compose(text, caret));
    }

    /// <summary>
    /// Return and the keypad's Enter count as one key, and so do Escape and the system's back key.
    /// Whatever isn't listed becomes None, which HandleKey doesn't pass on.
    /// </summary>
    private static Key Translate(SDL_Keycode key) => key switch
    {
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_A => Key.A,
        SDL_Keycode.SDLK_C => Key.C,
        SDL_Keycode.SDLK_V => Key.V,
        SDL_Keycode.SDLK_X => Key.X,
        SDL_Keycode.SDLK_Y => Key.Y,
        SDL_Keycode.SDLK_Z => Key.Z,
        SDL_Keycode.SDLK_F11 => Key.F11,
        _ => Key.None,
    };
}
