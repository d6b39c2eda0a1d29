/*
 * Sets up the memories scene and steers it. The root binds the history service and registers both
 * viewers; the canvas then builds the gallery, the back button and the character toggles. The
 * first character and each later choice go through Show, which hands the character to the gallery.
 * A tapped memory goes to Open, which picks the viewer by its content. When the root is destroyed,
 * the bindings are cleared.
 */
using Solvira.Core.Gift;
using Solvira.Core.UserData;
using Solvira.Memories.CharacterList;
using Solvira.Memories.DateImageViewer;
using Solvira.Memories.DateVideoPlayer;
using Solvira.Memories.Services;
using Solvira.Memories.Widgets;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Memories;

/// <summary>The services of the memories, which end with them.</summary>
public static class DiContainerMemories
{
    public const string kNamespace = "Memories";

    /// <summary>
    /// Static, so it does not end with the scene by itself; MemoriesRoot has to clear it.
    /// </summary>
    private static readonly SceneBindings Bindings = new(kNamespace);

    public static T? Get<T>() where T : class => Bindings.Get<T>();

    public static DiHandler RegisterInterfacesFor<T>() where T : class => Bindings.RegisterInterfacesFor<T>();

    public static void Clear() => Bindings.Clear();
}

/// <summary>Binds what only the memories need.</summary>
public sealed class MemoriesRoot : DiRoot
{
    /// <summary>
    /// One instance for all: the history remembers the page reached and the gifts already seen, so
    /// the gallery and the viewers must work on the same one.
    /// </summary>
    protected override void OnInstall() => DiContainerMemories.RegisterInterfacesFor<GiftHistoryService>().AsSingleton();

    protected override void Run()
    {
        Analytics.LogEvent("memories_scene_open");
        // Both viewers have to be registered before a tap in the gallery can open them by their
        // args.
        WindowStorage.Register<DateVideoPlayerPresenter, Viewers.GiftVideoWindow>(WindowName.DateVideoPlayer, SortingLayers.Popup, true, Lifetime);
        WindowStorage.Register<DateImageViewerPresenter, Viewers.GiftImageWindow>(WindowName.DateImageViewer, SortingLayers.Popup, true, Lifetime);
    }

    /// <summary>
    /// Without this the old history, with its pages already read, would stay bound after the scene
    /// has gone.
    /// </summary>
    protected override void Destroyed() => DiContainerMemories.Clear();
}

/// <summary>Where everything hangs that came of the player's gifts.</summary>
public sealed class MemoriesCanvas : Component
{
    private readonly CharacterToggleController _characters = new();
    private MemoryGallery _gallery = null!;

    /// <summary>Whose memories are shown.</summary>
    public string CharacterId { get; private set; } = "";

    public static Node Build()
    {
        var canvas = new MemoriesCanvas();
        return new(nameof(SceneType.Memories))
        {
            new MemoriesRoot(),
            new Panel { Color = Theme.Sheet, Texture = Theme.Paper },
            canvas,
        };
    }

    public static void OnBackButtonTap()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        SceneLoader.LoadScene(SceneType.Home);
    }

    protected override void Created()
    {
        // Built only now, because the root before it has just bound what the gallery needs.
        Node gallery = MemoryGallery.Build(DiContainerMemories.Get<IGiftHistoryService>()!);
        _gallery = gallery.Get<MemoryGallery>()!;
        // Set before the first Show below, so a memory can be opened as soon as it appears.
        _gallery.Tapped = Open;
        Node.Add(gallery.At(Place.Fill(top: 374)));
        Node.Add(Kit.Disc("BackButton", new Button(OnBackButtonTap), Sign.Back).At(Place.TopLeft(Gap.L, 36, 96, 96)));
        Node.Add(Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.HomeMemories), Theme.Display with { Size = 60 }).At(Place.TopRow(36, 96, 166, Gap.L)));
        Node.Add(CharacterToggleController.Build(_characters).At(Place.TopRow(176, CharacterToggle.Size, Gap.L, Gap.L)));
        _characters.OnToggleSelectedEvent += OnToggleSelected;
        // Begins with the character the status service names. It calls Show directly rather than
        // OnToggleSelected, so entering the scene does not start the character's theme here.
        Show(DiContainer.Get<ICharacterStatusService>()!.CharacterId);
        // The player has come to see what arrived.
        DiContainer.Get<GiftProgressModel>()!.IsCompleted = DiContainer.Get<GiftBatchProgressModel>()!.IsCompleted = false;
    }

    private void Show(string characterId)
    {
        // Kept because Open passes it on to the picture viewer, which needs it to ask for a film.
        // It has to change together with the gallery.
        CharacterId = characterId;
        _gallery.Show(characterId);
    }

    private void OnToggleSelected(string characterId)
    {
        Show(characterId);
        AudioManager.Instance?.PlayCharacterThemeBGM(characterId, false, false, 1);
    }

    private void Open(ApiTypes.Gift.GiftHistoryEntry entry)
    {
        Analytics.LogEvent("memories_thumbnail_tap");
        IWindowSystem windows = DiContainer.Get<IWindowSystem>()!;
        // An entry that holds both a film and a picture opens as a film. The film player gets no
        // CharacterId, since only the conversion of a picture uses it.
        if (entry.ContainsVideo)
            windows.OpenOnce(new DateVideoPlayerArgs { Entry = entry });
        else
            windows.OpenOnce(new DateImageViewerArgs { Entry = entry, CharacterId = CharacterId });
    }
}
