using System.Text.Json;
using Solvira.Core.UserData;
using Solvira.UI;

namespace Solvira.Home;

/// <summary>Where players arrive: whom they chose, in the place they chose, and what they have.</summary>
public sealed class HomeScene(Picture place, Figure figure) : Component
{
    public static Node Build()
    {
        var place = new Picture { Fit = PictureFit.Cover };
        var figure = new Figure { TakesTouches = false };
        UserResourceModel player = DiContainer.Get<UserResourceModel>()!;
        return new Node("Home")
        {
            new HomeScene(place, figure),
            new Node("Place") { place },
            new Node("Character", Place.Bottom(0, 1080, 1640)) { figure },
            Kit.Evenly(Gap.M, Balance(Sign.Energy, player.Energy), Balance(Sign.Coin, player.Coin), Balance(Sign.Diamond, player.Diamond), Balance(Sign.Ticket, player.DialogueTicket))
                .On(Surfaces.Glass(), new Padding(Gap.L, Gap.S)).At(Place.TopRow(Gap.L, 80, Gap.L, Gap.L)),
        };
    }

    protected override void Started() => Show().Forget();

    private static Node Balance(Sign sign, Bindable<int> amount)
    {
        var label = new Label();
        amount.Subscribe(value => label.Text = $"{value:N0}", true);
        return Kit.Amount(sign, label, color: Theme.OnDark);
    }

    private async Task Show()
    {
        CharacterStatusModel character = DiContainer.Get<CharacterStatusModel>()!;
        string background = "Backgrounds/" + character.BackgroundId;
        place.Sprite = await AddressablesUtil.LoadAsset<Sprite>(AddressablesUtil.IsKeyExist(background) ? background : "Backgrounds/main");
        string skin = AddressableKeyFormatter.GetCharacterSkinAssetKey(character.CharacterId!, character.SkinInitial!, QualityLevel.High);
        if (!AddressablesUtil.IsKeyExist(skin))
            return;
        figure.Pieces = JsonSerializer.Deserialize<HomeModel>((await AddressablesUtil.LoadAsset<string>(skin))!, JsonSerializerOptions.Web);
        figure.Sheet = await AddressablesUtil.LoadAsset<Sprite>(skin + ".picture");
    }
}

/// <summary>A person in pieces, as they stand when nothing happens.</summary>
public sealed class Figure : Artwork
{
    public HomeModel? Pieces { get; set => Repaint(ref field, value); }

    public Sprite? Sheet { get; set => Repaint(ref field, value); }

    protected override void Paint(SKCanvas canvas, Vector2 size)
    {
        if (Pieces == null || Sheet == null)
            return;
        float scale = MathF.Min(size.X / Pieces.Width, size.Y / Pieces.Height);
        canvas.Translate((size.X - Pieces.Width * scale) / 2, size.Y - Pieces.Height * scale);
        canvas.Scale(scale);
        foreach (HomeModel.Piece piece in Pieces.Pieces.Where(piece => piece.Instead == null))
        {
            SKRect source = SKRect.Create(piece.Sheet[0], piece.Sheet[1], piece.Sheet[2], piece.Sheet[3]);
            canvas.DrawImage(Sheet.Image, source, SKRect.Create(piece.At[0], piece.At[1], source.Width, source.Height), Painter.Smooth);
        }
    }
}

/// <summary>Where the pieces of a person lie on their sheet and on the figure.</summary>
public sealed record HomeModel(int Width, int Height, IReadOnlyList<HomeModel.Piece> Pieces)
{
    /// <param name="Instead">The piece whose place it takes in another mood.</param>
    public sealed record Piece(int[] Sheet, int[] At, string? Instead);
}
