using Solvira.Core.Messages.Store;
using Solvira.Core.UserData;
using Solvira.Core.Utils;
using Solvira.Game.Tests.Home;
using Solvira.UI.Popups;

namespace Solvira.Game.Tests.Store;

public sealed class StoreTests : HomeTest
{
    private static UserResourceModel Player => Get<UserResourceModel>();

    [Fact]
    public void Something_from_the_store_comes_home()
    {
        List<StoreItemPurchasedMessage> bought = Hear<StoreItemPurchasedMessage>();
        int coins = Player.Coin.Value;
        EnterStore();
        Rig.Picture("store").Dispose();
        Tap("solvira.coins.free");
        Rig.Until(() => Windows.IsWindowOpened<MessagePopupPresenter>());
        Rig.Advance(.5);
        Rig.Tap("CloseButton");
        Rig.Until(() => Player.Coin.Value == coins + 100);
        Assert.Single(bought);
        Rig.Advance(1);
        Rig.Tap("BackButton");
        Rig.Until(() => !SceneLoader.IsSceneLoadedAsAdditive(SceneType.Store));
        Rig.Advance(.5);
        Assert.True(Home.LobbyCanvas.ActiveInTree);
        Assert.Equal(coins + 100, Player.Coin.Value);
    }

    private void EnterStore()
    {
        List<StoreDataLoaded> loaded = Hear<StoreDataLoaded>();
        Rig.Tap("store-button");
        Rig.Until(() => loaded.Count > 0);
        Rig.Advance(.5);
    }

    private void Tap(string itemId) => Rig.Tap("CoinStoreItem");
}
