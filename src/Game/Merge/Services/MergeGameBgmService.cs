/*
 * Keeps music playing on the merge board by starting another piece when one ends or when the store
 * closes.
 */
using Solvira.UI.Audio;

namespace Tavrel.Game.Services;

/// <inheritdoc cref="IMergeGameBGMService"/>
public sealed class MergeGameBgmService : IMergeGameBGMService, IInitializable, IDisposable
{
    private const float Pause = 1;

    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);

    public void Initialize()
    {
        _heard.Add<BgmEndedMessage>(_ =>
        {
            // While the store lies over the board, an ended piece is not followed by another; the
            // unloading of the store starts the music again.
            if (SceneLoader.GetCurrentSceneType() == SceneType.MergeGame && !SceneLoader.IsSceneLoadedAsAdditive(SceneType.Store))
                PlayRandomBGM();
        });
        _heard.Add<SceneUnloadedMessage>(message =>
        {
            if (message.SceneType == SceneType.Store)
                PlayRandomBGM();
        });
    }

    public void Dispose() => _heard.Clear();

    public void PlayRandomBGM() => AudioManager.Instance?.PlaySceneBGM(nameof(SceneType.MergeGame), true, true, Pause);
}
