/*
 * Binds the two labels to the player's resource model from Started until Destroyed, while
 * LoadStorePage separately leads to the store scene.
 */
using Solvira.Core.UserData;
using Solvira.UI.Audio;

namespace Solvira.UI.Widgets;

/// <summary>Shows how many coins and diamonds the player has, and leads to where there are more.</summary>
public sealed class TopResourcePanel(Label coinText, Label diamondText) : Component
{
    private UserResourceModel? _resources;

    public void LoadStorePage()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        SceneLoader.LoadScene(SceneType.Store);
    }

    protected override void Started()
    {
        _resources = DiContainer.Get<UserResourceModel>();
        _resources?.Coin.Subscribe(ShowCoins, true);
        _resources?.Diamond.Subscribe(ShowDiamonds, true);
    }

    protected override void Destroyed()
    {
        // A method group makes an equal delegate each time, so this matches the one Started passed
        // in; without a model nothing happens.
        _resources?.Coin.Unsubscribe(ShowCoins);
        _resources?.Diamond.Unsubscribe(ShowDiamonds);
    }

    /// <summary>
    /// N0 groups the digits by the current culture: 1234567 becomes 1,234,567 in English.
    /// </summary>
    private void ShowCoins(int coins) => coinText.Text = $"{coins:N0}";

    private void ShowDiamonds(int diamonds) => diamondText.Text = $"{diamonds:N0}";
}
