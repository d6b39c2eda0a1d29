using Solvira.Core.Story;
using Solvira.Core.UserData;
using Solvira.Net;

namespace Solvira.Home.Character;

/// <summary>
/// What the player chose for each character: asked of the server once after each sign-in, shown whenever the character is
/// selected, and saved when it changes.
/// </summary>
public abstract class CharacterChoice : IInitializable, IDisposable
{
    private readonly Dictionary<string, string> _choices = [];

    /// <summary>Whose choice is known as well as it can be, whatever came of asking.</summary>
    private readonly HashSet<string> _asked = [];

    private int _newest;

    [Introduce]
    protected IApiRepository ApiRepository { get; private set; } = null!;

    [Introduce]
    protected IMessageBus MessageBus { get; private set; } = null!;

    [Introduce]
    protected UserStoryModel UserStoryModel { get; private set; } = null!;

    [Introduce]
    protected CharacterStatusModel CharacterStatusModel { get; private set; } = null!;

    /// <summary>What the analytics call asking for it.</summary>
    protected abstract string Question { get; }

    /// <summary>For whom the server is asked when they are shown.</summary>
    protected abstract IReadOnlyCollection<string> AskedFor { get; }

    /// <summary>What the present character has.</summary>
    protected abstract string Present { get; }

    public void Initialize()
    {
        MessageBus.AddListener<AuthSignOutEvent>(OnSignOut);
        MessageBus.AddListener<SelectCharacterMessage>(OnSelectCharacter);
    }

    public void Dispose()
    {
        MessageBus.RemoveListener<AuthSignOutEvent>(OnSignOut);
        MessageBus.RemoveListener<SelectCharacterMessage>(OnSelectCharacter);
    }

    protected abstract Task<string?> Fetch(string characterId);

    protected abstract Task Send(string characterId, string choice);

    /// <summary>Tells everybody how saving ended.</summary>
    protected abstract void Tell(string characterId, string choice, bool isSaved);

    /// <summary>Shows a character as the player chose.</summary>
    protected abstract Task ShowChosen(string characterId);

    /// <summary>Says whether nothing else was asked to be shown since: what is overtaken must not appear after all.</summary>
    protected Func<bool> Begin()
    {
        int request = ++_newest;
        return () => request == _newest;
    }

    /// <summary>What the player chose for a character; empty when nobody knows.</summary>
    protected async Task<string> Get(string characterId)
    {
        if (string.IsNullOrEmpty(characterId))
            return "";
        if (characterId == CharacterStatusModel.CharacterId)
            return Present;
        if (_choices.TryGetValue(characterId, out string? known))
            return known;
        Analytics.LogEvent(Question);
        Analytics.LogEvent($"{Question}_{characterId}");
        string choice = "";
        await LoadingManager.ShowSubLoading(async () => choice = await Fetch(characterId) ?? "");
        if (choice != "")
            _choices.TryAdd(characterId, choice);
        return choice;
    }

    /// <summary>The same for a character who is about to be shown, without asking twice.</summary>
    protected async Task<string> GetOnce(string characterId)
    {
        bool isPresent = characterId == CharacterStatusModel.CharacterId;
        if (isPresent || (AskedFor.Contains(characterId) && !_asked.Contains(characterId)))
        {
            _choices[characterId] = await Get(characterId);
            _asked.Add(characterId);
        }

        return _choices.GetValueOrDefault(characterId, "");
    }

    protected async Task Save(string characterId, string choice)
    {
        if (_choices.GetValueOrDefault(characterId) == choice)
            return;
        await LoadingManager.ShowSubLoading(() => Send(characterId, choice), isSaved =>
        {
            if (isSaved)
                _choices[characterId] = choice;
            Tell(characterId, choice, isSaved);
        });
    }

    private void OnSelectCharacter(SelectCharacterMessage message) => ShowChosen(message.CharacterId).Forget();

    private void OnSignOut(AuthSignOutEvent message)
    {
        _choices.Clear();
        _asked.Clear();
    }
}
