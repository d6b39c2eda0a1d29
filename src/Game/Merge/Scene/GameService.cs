using Tavrel.Game.Commands;

namespace Tavrel.Game.Services;

/// <summary>Loads everything that was saved once the player is signed in, and leaves the board when the server is gone.</summary>
public sealed class GameService : IGameService, IInitializable, IDisposable
{
    private readonly Subscriptions _heard = new(DiContainer.Get<IMessageBus>()!);
    private bool _isLeft;

    [Introduce]
    private IMessageBus MessageBus { get; set; } = null!;

    [Introduce]
    private IWindowUtils WindowUtils { get; set; } = null!;

    public void Initialize()
    {
        _heard.Add<StartGameMessage>(_ => Load().Forget());
        _heard.Add<NetworkFailureEvent>(_ => WindowUtils.OpenNetworkFailureWindow());
    }

    public void Dispose()
    {
        _isLeft = true;
        _heard.Clear();
    }

    private async Task Load()
    {
        var commands = new CommandManager();
        commands.Add(new PreparePrefabsCommand());
        commands.Add(new PrepareInventoryCommand());
        commands.Add(new PrepareStockCommand());
        commands.Add(new PrepareFieldCommand());
        commands.Add(new PrepareNpcOrderCommand());
        commands.Add(new CheckEvolutionsProgressCommand());
        await commands.RunAsync();
        // Whoever goes back while the board is loading must not hear of it elsewhere.
        if (_isLeft)
            return;
        MessageBus.Fire<LoadedGameMessage>();
        MessageBus.Fire<HideLoadingScreen>();
    }
}
