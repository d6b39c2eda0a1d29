/*
 * Runs the built program against a private message bus and a temporary data folder that holds
 * three planned reminders. The test itself plays the notification service: its handler records
 * titles and completes a task that the test waits for. The bus must run and the service name must
 * be taken before the program starts, since it gets the address through its environment. Killing
 * the bus at the end stands for the session closing.
 */
using System.Diagnostics;
using Solvira.Engine;
using Tmds.DBus.Protocol;

namespace Solvira.Desktop.Tests;

/// <summary>The program that stays behind for reminders, on a desktop with nothing but notifications.</summary>
public sealed class ReminderTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("solvira").FullName;
    private readonly Process _bus = Process.Start(new ProcessStartInfo("dbus-daemon", ["--session", "--nofork", "--print-address"]) { RedirectStandardOutput = true })!;
    private Process? _program;

    public void Dispose()
    {
        _program?.Kill();
        _program?.WaitForExit();
        _bus.Kill();
        _bus.WaitForExit();
        // The folder goes last, once both processes have exited and can no longer write into it.
        Directory.Delete(_home, true);
    }

    [Fact]
    public async Task RemindsOnceOfWhatFallsDueAndEndsWithTheSession()
    {
        // The daemon prints its address as a line of output, so reading it also waits until the
        // bus is there.
        string address = (await _bus.StandardOutput.ReadLineAsync())!;
        using var connection = new DBusConnection(address);
        await connection.ConnectAsync();
        var desktop = new NotificationService();
        connection.AddMethodHandler(desktop);
        await connection.RequestNameAsync("org.freedesktop.Notifications");

        DateTime now = TimeProvider.System.GetLocalNow().DateTime;
        var planned = new Notifications(new Preferences(PlayerFolder.Open("test", Path.Combine(_home, "Solvira")).File("preferences")));
        planned.Plan(new(1, "energy", "Energy is full", "All of it.", now.AddSeconds(1)));
        // Daily and three hours past: today's turn is over, so the test expects silence about it.
        planned.Plan(new(2, "energy", "Breakfast", "Hours ago.", now.AddHours(-3), Daily: true));
        planned.Plan(new(3, "energy", "Tomorrow", "Not yet.", now.AddDays(1)));

        _program = Process.Start(new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Solvira.dll"), "--remind", "--profile", "test"])
        {
            Environment = { ["XDG_DATA_HOME"] = _home, ["DBUS_SESSION_BUS_ADDRESS"] = address },
        })!;
        await desktop.First.Task.WaitAsync(TimeSpan.FromSeconds(60));
        // Another second gives a repeated or unwanted notification time to arrive before the
        // titles are compared.
        await Task.Delay(1000);
        Assert.Equal(["Energy is full"], desktop.Titles);
        Assert.False(_program.HasExited);

        _bus.Kill();
        await _program.WaitForExitAsync().WaitAsync(TimeSpan.FromSeconds(60));
    }

    private sealed class NotificationService : IPathMethodHandler
    {
        public string Path => "/org/freedesktop/Notifications";

        public bool HandlesChildPaths => false;

        public TaskCompletionSource First { get; } = new();

        public List<string> Titles { get; } = [];

        public ValueTask HandleMethodAsync(MethodContext context)
        {
            Reader reader = context.Request.GetBodyReader();
            // The arguments have a fixed order: application name, id to replace, icon, title. The
            // first three are read to get past them.
            reader.ReadString();
            reader.ReadUInt32();
            reader.ReadString();
            Titles.Add(reader.ReadString());
            using MessageWriter writer = context.CreateReplyWriter("u");
            // The title is already in the list, so the ids run from 1.
            writer.WriteUInt32((uint)Titles.Count);
            context.Reply(writer.CreateMessage());
            First.TrySetResult();
            return default;
        }
    }
}
