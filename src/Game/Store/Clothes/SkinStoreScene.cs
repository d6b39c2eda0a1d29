using Solvira.EventStoryStructs;
using Solvira.Home.Character;
using Solvira.UI;
using Solvira.UI.Audio;

namespace Solvira.Store;

/// <summary>The clothes of an event: all of them together, then everybody alone. One template serves all events.</summary>
internal static class SkinStoreScene
{
    private const float HeaderHeight = 168;

    /// <summary>Says how each event's skin store is built.</summary>
    public static void DefineAll()
    {
        foreach (EventStoryType type in EventStoryDateSelector.TypeInitialMap.Keys)
            PrefabUtils.Define(SceneLoader.GetSkinStoreSceneType(type).ToString(), () => Build(type));
    }

    private static Node Build(EventStoryType type)
    {
        var canvas = new SkinStoreCanvas();
        Node content = Kit.Column(40, When(type), new CharacterSkinBanners(type).Build(), new CharacterSkinGrid(type).Build()).At(Place.TopRow(0, 0));
        content.Get<VerticalGroup>()!.Padding = new Padding(Gap.L, Gap.M, Gap.L, Gap.XL);
        content.Add(new ContentFitter());
        return new("SkinStore")
        {
            new SkinStoreRoot(),
            new Panel { Color = Theme.Sheet, Texture = Theme.Paper },
            new Node("Clothes", Place.Fill(top: HeaderHeight)) { new ScrollView { Content = content }, content },
            new Node("Header", Place.TopRow(0, HeaderHeight))
            {
                canvas,
                new Panel { Color = SKColor.Parse("#c69b63"), Texture = Theme.Paper },
                Kit.Disc("BackButton", new Button(canvas.OnBackButtonTap), Sign.Back).At(Place.TopLeft(Gap.L, 36, 96, 96)),
                Kit.Text(EventTexts.Title(type), Theme.Title, align: TextAlign.Center).At(Place.TopRow(36, 96, 160, 160)),
            },
        };
    }

    /// <summary>The days on which a login reward brings some of it; nothing once they are over.</summary>
    private static Node When(EventStoryType type)
    {
        bool isNow = EventStoryDateSelector.IsEventOrReturnActive(type);
        return Kit.Row(Gap.S,
            Kit.Symbol(Sign.Calendar, 44, Theme.Quiet),
            Kit.Text((isNow ? EventTexts.Period(type) + "\n" : "") + UnlockHint.HowToEarnSkin(EventStoryDateSelector.TypeInitialMap[type]), Theme.Small, Theme.Quiet).Wide());
    }
}

/// <summary>A skin store: binds its one service, and lets the clothes be put there.</summary>
public sealed class SkinStoreRoot : DiRoot
{
    protected override void OnInstall() => DiContainerSkinStore.RegisterInterfacesFor<SkinStoreWidgetFactory>().AsSingleton();

    protected override void Run() => Open().Forget();

    protected override void Destroyed() => DiContainerSkinStore.Clear();

    private async Task Open()
    {
        Analytics.LogEvent("skin_store_scene_open");
        IMessageBus messageBus = DiContainer.Get<IMessageBus>()!;
        try
        {
            await DiContainerSkinStore.Get<ISkinStoreWidgetFactory>()!.Initialize();
            messageBus.Fire<SkinStoreDataLoaded>();
        }
        finally
        {
            messageBus.Fire<HideLoadingScreen>();
        }
    }
}

/// <summary>Leads back to what lies below the skin store.</summary>
public sealed class SkinStoreCanvas : Component
{
    public void OnBackButtonTap()
    {
        AudioManager.Instance?.PlaySfxSound(SfxSoundType.ButtonClick);
        string scene = Node.Parent!.Name;
        if (Enum.TryParse(scene, out SceneType type))
            SceneLoader.UnloadScene(type);
        else
            Log.Warning("SkinStoreCanvas: failed to parse scene type. name: " + scene);
    }
}
