using Solvira.Core.UserData;

namespace Solvira.Title;

/// <summary>The way from the title to the home screen, one step after the other.</summary>
internal sealed class Boot(Node loginButtons, DownloadProgressComponent progress)
{
    public async Task Run()
    {
        IMessageBus bus = DiContainer.Get<IMessageBus>()!;
        bool character = false, story = false;
        bus.AddListener<CharacterStatusLoaded>(_ => character = true);
        bus.AddListener<UserStoryProgressLoadedMessage>(_ => story = true);
        progress.Node.Active = false;
        await CoreRoot.Instance!.StartUp();
        loginButtons.Active = !DiContainer.Get<IAuthManager>()!.IsSignedIn;
        await Wait.Until(() => character && story);
        loginButtons.Active = false;
        progress.Node.Active = true;
        ContentStore content = AddressablesUtil.Locator!;
        List<Bundle> missing = await content.Missing(["Home", "ethan_default_high"]);
        ContentDownload download = content.Download(missing);
        while (!download.IsDone)
        {
            progress.SetData(download.Fraction, "Downloading resources...");
            await Wait.Frame();
        }

        await download.Completion;
        SceneLoader.LoadScene(SceneType.Home);
    }
}
