using System.Diagnostics;
using Solvira.Core;
using Solvira.Core.Messages.Scene;
using Solvira.Core.Utils;
using Solvira.Engine;

namespace Solvira.Desktop;

/// <summary>Says yes to whatever the title asks, tells how long the way home took and how much memory, and ends the program.</summary>
internal sealed class Arrival : Component
{
    private static readonly string[] Yes = ["GuestLogin", "ConfirmButton"];

    protected override void Started() => DiContainer.Get<IMessageBus>()!.AddListener<SceneLoadedMessage>(message =>
    {
        if (message.SceneType == SceneType.Home)
            Report().Forget();
    });

    protected override void Update()
    {
        foreach (string name in Yes)
        {
            if (Stage.Root.Find(name) is { ActiveInTree: true } node)
                node.Get<Button>()?.Click();
        }
    }

    private async Task Report()
    {
        // The second frame begins when the first picture has been shown.
        await Wait.Frame(2);
        using var program = Process.GetCurrentProcess();
        TimeSpan taken = TimeProvider.System.GetLocalNow() - program.StartTime;
        await Wait.RealSeconds(3);
        program.Refresh();
        Console.WriteLine(FormattableString.Invariant($"{taken.TotalSeconds:0.00} s, {program.PeakWorkingSet64 / 1e6:0} MB"));
        Stage.Lifecycle.Quit();
    }
}
