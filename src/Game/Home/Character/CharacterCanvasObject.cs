namespace Solvira.Home.Character;

/// <summary>How the character canvas shows what is chosen.</summary>
public enum CharacterSelectMode
{
    Default = 0,

    /// <summary>Something is tried on that the player can't have yet.</summary>
    Preview = 100,
}

/// <summary>To which page of the character canvas something belongs.</summary>
public enum CharacterCanvasObjectType
{
    None = 0,
    CharacterSelect = 1,
    CharacterSkinSelect = 10,
    CharacterBackgroundSelect = 100,
}

/// <summary>Something on the canvas where players choose their character, and what surrounds them.</summary>
public abstract class CharacterCanvasObject : Component
{
    private IMessageBus? _messageBus;

    public CharacterCanvasObjectType ObjectType { get; init; }

    public bool ActiveSelf => Node.Active;

    protected IMessageBus MessageBus => DiGetter(ref _messageBus);

    public void SetActive(bool active) => Node.Active = active;

    public virtual void OnSelectModeChanged(CharacterSelectMode selectMode)
    {
    }

    /// <summary>A service, found when it is needed first.</summary>
    protected static T DiGetter<T>(ref T? member) where T : class => member ??= DiContainer.Get<T>()!;
}

/// <summary>One page of the canvas.</summary>
public abstract class CharacterCanvasPage : CharacterCanvasObject
{
    public event Action<CharacterCanvasObjectType, CharacterSelectMode>? OnSelectModeChangeRequested;

    public void RequestSelectModeChange(CharacterSelectMode selectMode) => OnSelectModeChangeRequested?.Invoke(ObjectType, selectMode);
}

/// <summary>A page that changes something about one character, and saves it when the canvas closes.</summary>
public abstract class CharacterOwnerPage : CharacterCanvasPage
{
    /// <summary>Whose things the page shows.</summary>
    public string SettingCharacterId { get; private set; } = "";

    /// <summary>Who tries something on.</summary>
    public string PreviewCharacterId { get; private set; } = "";

    public void SetPage(string characterId)
    {
        SetPageEvent(characterId);
        (SettingCharacterId, PreviewCharacterId) = (characterId, "");
    }

    public void SetPageAsPreview(string characterId)
    {
        SetPageAsPreviewEvent(characterId);
        PreviewCharacterId = characterId;
    }

    public void ClearCharacterId() => SettingCharacterId = PreviewCharacterId = "";

    /// <summary>Keeps what the player chose for <see cref="SettingCharacterId"/>.</summary>
    public abstract Task SaveData();

    protected abstract void SetPageEvent(string characterId);

    protected virtual void SetPageAsPreviewEvent(string characterId)
    {
    }
}

/// <summary>The tab that opens the page of its type.</summary>
public sealed class CharacterCanvasPageButton(Toggle tab) : CharacterCanvasObject
{
    private readonly List<Action> _listeners = [];

    public void AddListener(Action? clicked)
    {
        if (clicked != null)
            _listeners.Add(clicked);
    }

    public void RemoveListener(Action? clicked)
    {
        if (clicked != null)
            _listeners.Remove(clicked);
    }

    public void RemoveAllListeners() => _listeners.Clear();

    /// <summary>Shows that its page is open.</summary>
    internal void Choose() => tab.SetWithoutNotify(true);

    protected override void Created() => tab.Changed += isOn =>
    {
        if (isOn)
            _listeners.ToList().ForEach(static listener => listener());
    };
}
