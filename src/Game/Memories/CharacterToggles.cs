/*
 * Shows the characters as a row of round faces of which one can be chosen. The controller's Build
 * creates a toggle for each id and gives it OnToggleSelected as its tap handler. A tap thus comes
 * back to the controller, which alone moves the choice, updates every toggle and then tells its
 * listeners. A toggle only draws its own state and does not change it when tapped.
 */
using Solvira.Core.UserData;
using Solvira.Home.Character;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Memories.CharacterList;

/// <summary>A face by which a character is chosen.</summary>
public sealed class CharacterToggle : Component
{
    public const float Size = 124;

    /// <summary>
    /// Needs an entry for each id that gets a toggle: the constructor looks it up directly, and a
    /// missing one throws.
    /// </summary>
    private static readonly Dictionary<string, SKColor> Grounds = new()
    {
        [ConstCharacterId.Ethan] = SKColor.Parse("#b3bfa0"),
        [ConstCharacterId.Zeki] = SKColor.Parse("#a2c1b2"),
        [ConstCharacterId.Vive8zo] = SKColor.Parse("#a1bcd3"),
        [ConstCharacterId.Diego] = SKColor.Parse("#e0b288"),
        [ConstCharacterId.Momo] = SKColor.Parse("#c4adc1"),
        [ConstCharacterId.Master] = SKColor.Parse("#d9a69e"),
        [ConstCharacterId.Ena] = SKColor.Parse("#e7d5b1"),
    };

    private readonly Node _face;
    /// <summary>
    /// Reaches 10 beyond the face on each side, so it is 144 wide and its radius of 72 makes it a
    /// circle. It takes no touches, because it lies above the button.
    /// </summary>
    private readonly Node _ring = new("Ring", Place.Fill(-10, -10, -10, -10)) { new Panel { Color = SKColors.Transparent, StrokeColor = Theme.Calm, StrokeWidth = 9, Radius = Size / 2 + 10, TakesTouches = false } };
    private readonly Node _name;

    private CharacterToggle(string charId, Action<CharacterToggle> tapped)
    {
        CharId = charId;
        var locked = new CharacterLock();
        // Must run before IsLockedByStory is read for this character.
        locked.UpdateLockState(charId);
        IsLocked = locked.IsLockedByStory;
        var portrait = new Picture { TakesTouches = false };
        AddressablesUtil.LoadAsset<Sprite>(AddressableKeyFormatter.GetCharacterThumbnailImageKey(charId), sprite => portrait.Sprite = sprite);
        _face = Kit.Face(portrait, Grounds[charId], Size);
        if (IsLocked)
            _face.Add(new StandingMark { Standing = Standing.Locked, Radius = Size / 2 });
        _name = Kit.Text((LOCALIZATION_DATA_TABLE.CharacterName, charId), Theme.Tiny, Theme.Quiet, TextAlign.Center).At(Place.Top(Size + 14, 200, 40));
        // A lock only stops taps. Whether the face is shown as chosen comes from the status
        // service below, regardless of the lock.
        Button = new(() => tapped(this)) { Interactable = !IsLocked };
        // Comes last because the setter touches the name and the face, which must exist by then.
        IsSelected = DiContainer.Get<ICharacterStatusService>()!.CharacterId == charId;
    }

    public string CharId { get; }

    /// <summary>The story has not come to them yet.</summary>
    public bool IsLocked { get; }

    /// <summary>
    /// Setting it changes only this face's look. It raises no event and leaves the other faces
    /// alone; keeping a single one chosen is the controller's task.
    /// </summary>
    public bool IsSelected
    {
        get;
        internal set
        {
            field = value;
            _ring.Active = _name.Active = value;
            _face.Alpha = value ? 1 : .6f;
        }
    }

    private Button Button { get; }

    /// <param name="charId">Whose face it is.</param>
    /// <param name="tapped">Hears of every tap.</param>
    /// <param name="named">Whether the name stands below the face that is chosen.</param>
    internal static Node Build(string charId, Action<CharacterToggle> tapped, bool named)
    {
        var toggle = new CharacterToggle(charId, tapped);
        Node node = new(charId, Place.Middle(Size, Size)) { toggle, toggle.Button, toggle._face, toggle._ring };
        if (named)
            node.Add(toggle._name);
        return node;
    }
}

/// <summary>Everybody in a row. Who stands at home is chosen first.</summary>
public sealed class CharacterToggleController : Component
{
    /// <summary>
    /// Empty until Build has filled the row.
    /// </summary>
    private List<CharacterToggle> _characterToggles = [];

    /// <summary>Hears whom the player chose.</summary>
    public event Action<string>? OnToggleSelectedEvent;

    /// <summary>The player tapped who was chosen already.</summary>
    public event Action? OnToggleSelectedOverlap;

    /// <summary>
    /// Null before Build, and afterwards too if no face belongs to the character at home. The first
    /// tap on any face then counts as a new choice.
    /// </summary>
    public CharacterToggle? SelectedToggle { get; private set; }

    /// <param name="controller">Stands on the row.</param>
    /// <param name="adorn">Adds something to each face.</param>
    /// <param name="named">Whether the name stands below the face that is chosen.</param>
    public static Node Build(CharacterToggleController controller, Action<CharacterToggle>? adorn = null, bool named = true)
    {
        // Spreads seven faces over a width of 1000: (1000 - 7 * 124) / 6 = 22. With another number
        // of ids the row no longer comes out at 1000.
        const float gap = (1000 - 7 * CharacterToggle.Size) / 6;
        Node row = Kit.Row(gap);
        foreach (string id in ConstCharacterId.AllCharacterIds)
            row.Add(CharacterToggle.Build(id, controller.OnToggleSelected, named));
        controller._characterToggles = row.GetAll<CharacterToggle>();
        // Takes over the choice the toggles made for themselves. No event is raised for it, so
        // callers read SelectedToggle for the first state.
        controller.SelectedToggle = controller._characterToggles.Find(static toggle => toggle.IsSelected);
        controller._characterToggles.ForEach(toggle => adorn?.Invoke(toggle));
        row.Add(controller);
        row.Name = "Characters";
        return row;
    }

    private void OnToggleSelected(CharacterToggle chosen)
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        if (chosen == SelectedToggle)
        {
            OnToggleSelectedOverlap?.Invoke();
            return;
        }

        // The property and all faces are brought up to date before the event, so that listeners
        // already find the new choice.
        SelectedToggle = chosen;
        foreach (CharacterToggle toggle in _characterToggles)
            toggle.IsSelected = toggle == chosen;
        OnToggleSelectedEvent?.Invoke(chosen.CharId);
    }
}
