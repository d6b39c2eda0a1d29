/*
 * Plays the click sound and then loads the home scene; MergeGameScene wires OnClick to its button.
 */
using Solvira.UI.Audio;

namespace Tavrel.Game.UI.Components;

/// <summary>Leads home from the board.</summary>
public sealed class GameSceneBackButton : Component
{
    public void OnClick()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        SceneLoader.LoadScene(SceneType.Home);
    }
}
