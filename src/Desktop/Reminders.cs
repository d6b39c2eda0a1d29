using System.Diagnostics;
using System.IO.Pipes;
using Solvira.Engine;
using Tmds.DBus.Protocol;
using Notification = Solvira.Engine.Notification;

namespace Solvira.Desktop;

/// <summary>
/// Reminders while the game is closed. On Linux the program stays behind for them, without window, sound or server, and
/// sleeps until the next one is due. It ends when the game starts, when nothing is left, and with the player's session.
/// </summary>
internal static class Reminders
{
    public const string Option = "--remind";

    /// <summary>A machine that slept has not counted the time, so one looks again now and then.</summary>
    private static readonly TimeSpan LongestNap = TimeSpan.FromMinutes(1);

    /// <summary>What comes every day is no news when its hour has passed.</summary>
    private static readonly TimeSpan Lateness = TimeSpan.FromMinutes(10);

    private static bool HasDesktop => OperatingSystem.IsLinux() && DBusAddress.Session != null;

    /// <summary>Lets reminders of a game in the background appear among the desktop's own.</summary>
    public static void Use(Stage stage)
    {
        if (!HasDesktop)
            return;
        stage.Platform.Notifications.Outside = notification =>
        {
            if (stage.Lifecycle.HasFocus)
                return false;
            ShowOnce(notification).Forget();
            return true;
        };
    }

    /// <summary>Ends the program that stayed behind, and waits until it is gone.</summary>
    public static void End(PlayerFolder folder)
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            using var pipe = new NamedPipeClientStream(".", PipeOf(folder), PipeDirection.In, PipeOptions.CurrentUserOnly);
            pipe.Connect(0);
            _ = pipe.ReadByte();
        }
        catch (Exception error) when (error is TimeoutException or IOException or UnauthorizedAccessException)
        {
            // Nobody waits.
        }
    }

    /// <summary>Leaves a program behind if anything is planned.</summary>
    public static void StayBehind(Options options, PlayerFolder folder)
    {
        if (!HasDesktop || options.Date != null || new Notifications(new Preferences(folder.File("preferences"))).Waiting.Count == 0)
            return;
        // A session of its own, or it would end with the terminal from which the game was started.
        var start = new ProcessStartInfo("setsid", [.. Program(), Option, "--profile", options.Profile])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        // It does next to nothing, and should weigh as much.
        foreach ((string name, string value) in new[] { ("gcConcurrent", "0"), ("GCgen0size", "400000"), ("GCConserveMemory", "9"), ("TieredPGO", "0") })
            start.Environment["DOTNET_" + name] = value;
        Start(start);
    }

    public static async Task Wait(PlayerFolder folder)
    {
        if (!HasDesktop)
            return;
        End(folder); // one is enough
        using var end = new CancellationTokenSource();
        using var pipe = new NamedPipeServerStream(
            PipeOf(folder), PipeDirection.Out, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
        using var desktop = new DBusConnection(DBusAddress.Session!);
        await desktop.ConnectAsync();
        _ = desktop.DisconnectedAsync().ContinueWith(_ => end.Cancel());
        _ = pipe.WaitForConnectionAsync(end.Token).ContinueWith(_ => end.Cancel());
        // Whoever taps a reminder wants to play.
        await desktop.WatchSignalAsync(
            Service, Path, Service, "ActionInvoked", static (Tmds.DBus.Protocol.Notification _) => Start(new ProcessStartInfo(Program()[0], Program()[1..])), ObserverFlags.None);
        var notifications = new Notifications(new Preferences(folder.File("preferences")));
        try
        {
            while (notifications.Waiting.Count > 0)
            {
                TimeSpan left = notifications.Waiting.Min(static notification => notification.Time) - Now;
                await Task.Delay(left < TimeSpan.Zero ? TimeSpan.Zero : left < LongestNap ? left : LongestNap, end.Token);
                foreach (Notification due in notifications.Take(Now).Where(static due => !due.Daily || Now - due.Time < Lateness))
                    await Show(desktop, due);
            }
        }
        catch (OperationCanceledException)
        {
            // The game has started, or the session ends.
        }
    }

    private const string Service = "org.freedesktop.Notifications";
    private const string Path = "/org/freedesktop/Notifications";

    private static DateTime Now => TimeProvider.System.GetLocalNow().DateTime;

    private static async Task ShowOnce(Notification notification)
    {
        using var desktop = new DBusConnection(DBusAddress.Session!);
        await desktop.ConnectAsync();
        await Show(desktop, notification);
    }

    private static async Task Show(DBusConnection desktop, Notification notification)
    {
        try
        {
            await desktop.CallMethodAsync(Message());
        }
        catch (DBusErrorReplyException error)
        {
            Log.Warning("[Reminders] The desktop shows no notifications. " + error.Message);
        }

        MessageBuffer Message()
        {
            using MessageWriter writer = desktop.GetMessageWriter();
            writer.WriteMethodCallHeader(Service, Path, Service, "Notify", "susssasa{sv}i");
            writer.WriteString("Solvira");
            writer.WriteUInt32(0);
            writer.WriteString("applications-games");
            writer.WriteString(notification.Title);
            writer.WriteString(notification.Text);
            writer.WriteArray(new[] { "default", "Solvira" });
            writer.WriteDictionary(new Dictionary<string, VariantValue> { ["desktop-entry"] = "solvira" });
            writer.WriteInt32(-1);
            return writer.CreateMessage();
        }
    }

    /// <summary>How this program is started: by itself, or by the runtime.</summary>
    private static string[] Program() =>
        System.IO.Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet"
            ? [Environment.ProcessPath!, typeof(Reminders).Assembly.Location]
            : [Environment.ProcessPath!];

    private static void Start(ProcessStartInfo start)
    {
        try
        {
            Process.Start(start)?.Dispose();
        }
        catch (System.ComponentModel.Win32Exception error)
        {
            Log.Warning("[Reminders] Nobody stays behind. " + error.Message);
        }
    }

    private static string PipeOf(PlayerFolder folder) => folder.File("reminders.pipe");
}
