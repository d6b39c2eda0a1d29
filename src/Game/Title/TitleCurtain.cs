namespace Solvira.Title;

/// <summary>Keeps the title in sight while the home screen comes together behind it, and then lets it fade.</summary>
internal sealed class TitleCurtain : Component
{
    /// <summary>What home shows first lies on the device; it takes about so many seconds to read and decode it.</summary>
    private const double Moment = .25;

    /// <summary>Takes over everything that the title shows.</summary>
    public static void Hang(Node title)
    {
        Node curtain = new("TitleCurtain") { LetsTouchesThrough = true };
        curtain.Add(new Canvas { Order = 1000 });
        curtain.Add(new TitleCurtain());
        title.Stage!.Scenes.Keep(curtain);
        foreach (Node part in title.Children.ToArray())
            curtain.Add(part);
    }

    protected override void Started() => DiContainer.Get<IMessageBus>()!.AddListener<SceneLoadedMessage>(Open);

    protected override void Destroyed() => DiContainer.Get<IMessageBus>()?.RemoveListener<SceneLoadedMessage>(Open);

    private void Open(SceneLoadedMessage message)
    {
        if (SceneLoader.GetCurrentSceneType() != SceneType.Title)
            Run(FadeAway);
    }

    private async Task FadeAway(CancellationToken cancellation)
    {
        await Wait.RealSeconds(Moment, cancellation);
        await Node.FadeTo(0, .4f);
        Node.Destroy();
    }
}
