using Solvira.Core;
using Solvira.Store;

namespace Solvira.Game.Tests.Merge;

/// <summary>A network whose first advert the player leaves early, and watches the others to the end.</summary>
internal sealed class Adverts : IRewardedAds
{
    private int _shown;

    public bool AreThere => true;

    /// <summary>Takes the place of the game's own, which has none.</summary>
    public static void Arrive()
    {
        DiContainer.Drop<IRewardedAds>();
        DiContainer.RegisterInterfacesFor<Adverts>().AsSingleton();
    }

    public void Load(string unit, Action<IRewardedAd?, string?> loaded) => loaded(new Advert(this), null);

    private sealed class Advert(Adverts network) : IRewardedAd
    {
        public event Action<long, string>? Paid;

        public event Action? Clicked
        {
            add { }
            remove { }
        }

        public event Action? Closed;

        public bool CanShow { get; private set; } = true;

        public string ResponseInfo => "test";

        public void SetVerification(string userId, string customData)
        {
        }

        public void Show(Action earned)
        {
            CanShow = false;
            if (network._shown++ > 0)
            {
                Paid?.Invoke(1500, "EUR");
                earned();
            }

            Closed?.Invoke();
        }

        public void Destroy()
        {
        }
    }
}
