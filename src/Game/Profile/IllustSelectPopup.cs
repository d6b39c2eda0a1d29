/*
 * Shows a gallery of a character's gift history without the entries that contain video, and opens
 * the image viewer for the one tapped. The presenter passes the character's id and a tap handler
 * to the window, which sets up its gallery and has it show that character. The portrait itself is
 * set in the viewer, not here.
 */
using Solvira.ApiTypes.Gift;
using Solvira.CharacterProfile.Windows.GiftImageViewer;
using Solvira.Memories.Services;
using Solvira.Memories.Widgets;
using Solvira.UI;

namespace Solvira.CharacterProfile.Windows;

public sealed record IllustSelectPopupArgs : IWindowArgs<IllustSelectPopupPresenter>
{
    public string CharacterId { get; init; } = "";
}

/// <summary>Lets the player choose a portrait among the pictures that came of gifts.</summary>
public sealed class IllustSelectPopupPresenter : WindowPresenter<IllustSelectPopupWindow, WindowModel, IllustSelectPopupArgs>
{
    protected override void OnInitialize(IllustSelectPopupArgs args) => View.Show(args.CharacterId, entry =>
    {
        Analytics.LogEvent("memories_thumbnail_tap");
        // The character's id goes along with the entry because the viewer needs both: with an
        // empty id it sets no portrait.
        WindowSystem.OpenOnce(new GiftImageViewerArgs { Entry = entry, CharacterId = args.CharacterId });
    });
}

public sealed class IllustSelectPopupWindow : WindowBase, ITemplate
{
    private MemoryGallery _gallery = null!;

    public static Node Build()
    {
        Node gallery = MemoryGallery.Build(DiContainerCharacterProfile.Get<IGiftHistoryService>()!);
        // The window keeps the gallery component found on the node, since Show needs it later.
        var window = new IllustSelectPopupWindow { CloseButton = new Button(), _gallery = gallery.Get<MemoryGallery>()! };
        return new(nameof(IllustSelectPopupWindow))
        {
            window,
            new Panel { Color = Theme.Sheet, Texture = Theme.Paper },
            gallery.At(Place.Fill(top: 170)),
            Kit.Disc("CloseButton", window.CloseButton, Sign.Back).At(Place.TopLeft(Gap.L, 36, 96, 96)),
            Kit.Text((LOCALIZATION_DATA_TABLE.HomeUI, HomeUIKeys.ChoosePortrait), Theme.Title).At(Place.TopRow(36, 96, 166, Gap.L)),
        };
    }

    /// <summary>Films are no portraits.</summary>
    public void Show(string characterId, Action<GiftHistoryEntry> tapped)
    {
        (_gallery.Tapped, _gallery.Shows) = (tapped, static entry => !entry.ContainsVideo);
        // Comes last, so that the filter and the tap handler are in place before the gallery
        // fills.
        _gallery.Show(characterId);
    }
}
