using System.Text.Json;
using Solvira.Core.UserData;
using Solvira.Home.UI;
using Solvira.UI;
using Solvira.UI.Widgets;

namespace Solvira.Home;

/// <summary>Where players arrive: whom they chose, in the place they chose, and everything that leads elsewhere.</summary>
public sealed class HomeScene(WorldSpaceBackground place, Node character) : Component
{
    public static Node Build()
    {
        Node place = WorldSpaceBackground.Build();
        Node character = new("Character", Place.Top(236, 1188, 1782, 8));
        return new Node("Home")
        {
            new HomeScene(place.Get<WorldSpaceBackground>()!, character),
            place,
            character,
            new Node("Shade", Place.TopRow(0, 420)) { new Panel { Color = Theme.Shade.Strong(.38f), ColorBelow = Theme.Shade.Strong(0), TakesTouches = false } },
            Counter.Build(),
            BalanceStrip.Build(),
        };
    }

    protected override void Started() => Show().Forget();

    private async Task Show()
    {
        CharacterStatusModel status = DiContainer.Get<CharacterStatusModel>()!;
        string background = "Backgrounds/" + status.BackgroundId;
        place.SetImage(await AddressablesUtil.LoadAsset<Sprite>(AddressablesUtil.IsKeyExist(background) ? background : "Backgrounds/main"));
        string skin = AddressableKeyFormatter.GetCharacterSkinAssetKey(status.CharacterId!, status.SkinInitial!, QualityLevel.High);
        if (await AddressablesUtil.LoadAsset<string>(skin) is not { } pieces || await AddressablesUtil.LoadAsset<Sprite>(skin + ".picture") is not { } sheet)
            return;
        var figure = new HomeFigure(JsonSerializer.Deserialize<HomeModel>(pieces, JsonSerializerOptions.Web)!, sheet);
        character.Add(new Node(status.CharacterId!) { figure, new Life(figure) });
    }
}
