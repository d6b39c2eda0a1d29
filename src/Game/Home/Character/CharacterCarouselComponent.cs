/*
 * Fills a list node with one thumbnail per character and marks the selected one. Showing the
 * component starts Build, which loads and adds the thumbnails one after another; hiding it
 * destroys them and forgets their presenters. The selection outlives this, so a rebuilt strip
 * marks the same character. PageOfSelectCharacter passes each SelectCharacterMessage on to the
 * carousel.
 */
using Solvira.Core.UserData;

namespace Solvira.Home.Character;

/// <summary>A strip of all characters, built from left to right each time it is shown.</summary>
/// <param name="characterList">The parent of the thumbnails.</param>
public sealed class CharacterCarouselComponent(Node characterList) : Component
{
    /// <summary>
    /// Cleared together with the nodes in OnDisabled; an id left here would make AddThumbnail
    /// refuse the character next time.
    /// </summary>
    private readonly OrderedDictionary<string, CharacterThumbnailPresenter> _presenters = [];

    private string CurrentSelectedCharacterId
    {
        // Empty means not known yet: the first read takes the present character and keeps it,
        // until SetSelectedCharacterId replaces it.
        get => field == "" ? field = DiContainer.Get<ICharacterStatusService>()!.CharacterId : field;
        set;
    } = "";

    public void SetSelectedCharacterId(string characterId)
    {
        if (characterId == CurrentSelectedCharacterId)
            return;
        // Reaches only the thumbnails built so far. Later ones compare themselves with
        // CurrentSelectedCharacterId in AddThumbnail, so a choice made during the build isn't
        // lost.
        foreach (var (id, presenter) in _presenters)
            presenter.SetSelectedUI(id == characterId);
        CurrentSelectedCharacterId = characterId;
    }

    public void AddThumbnail(string characterId, Sprite? thumbnail)
    {
        if (_presenters.ContainsKey(characterId))
        {
            Logger.LogWarning("Character thumbnail already added. characterId: " + characterId);
            return;
        }

        Node node = characterList.With(CharacterThumbnailView.Build());
        var presenter = new CharacterThumbnailPresenter();
        presenter.Initialize(node.Get<CharacterThumbnailView>()!);
        presenter.SetData(characterId, thumbnail);
        presenter.SetSelectedUI(CurrentSelectedCharacterId == characterId);
        _presenters.Add(characterId, presenter);
    }

    protected override void OnEnabled() => Run(Build);

    protected override void OnDisabled()
    {
        characterList.DestroyChildren();
        _presenters.Clear();
    }

    private async Task Build(CancellationToken hidden)
    {
        characterList.GetAbove<ScrollView>()?.Offset = Vector2.Zero;
        foreach (string id in ConstCharacterId.AllCharacterIds)
        {
            Sprite? thumbnail = await AddressablesUtil.LoadAsset<Sprite>(AddressableKeyFormatter.GetCharacterThumbnailImageKey(id));
            // The load doesn't take the token, so the strip may have been hidden meanwhile.
            // Without this check a thumbnail would land in a list that OnDisabled has already
            // emptied.
            hidden.ThrowIfCancellationRequested();
            AddThumbnail(id, thumbnail);
            // Spreads the work: at most one thumbnail is added per frame.
            await Wait.Frame(1, hidden);
        }
    }
}

/// <summary>The page where the player chooses who is at home.</summary>
public sealed class PageOfSelectCharacter(CharacterCarouselComponent carousel) : CharacterCanvasPage
{
    protected override void Created() => MessageBus.AddListener<SelectCharacterMessage>(OnSelectCharacterMessage);

    protected override void Destroyed() => MessageBus.RemoveListener<SelectCharacterMessage>(OnSelectCharacterMessage);

    private void OnSelectCharacterMessage(SelectCharacterMessage message) => carousel.SetSelectedCharacterId(message.CharacterId);
}
