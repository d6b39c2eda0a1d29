/*
 * Registers the running executable with the operating system as the program that opens links of
 * one scheme. Register picks the way by system: on Linux a desktop entry that xdg-mime makes the
 * default, on Windows keys in the current user's registry, elsewhere nothing. Both ways hand the
 * link over as a command-line argument, which Options.Parse recognises by its "://".
 */
using System.ComponentModel;
using System.Diagnostics;

namespace Solvira.Desktop;

/// <summary>Tells the player's system that this program opens links that begin with "solvira://".</summary>
internal static class LinkHandler
{
    private const string Scheme = "solvira";

    public static void Register()
    {
        // Started through dotnet, the path is the runtime's, and links would open that instead of
        // the game.
        if (Environment.ProcessPath is not { } program || Path.GetFileNameWithoutExtension(program) == "dotnet")
            return;
        try
        {
            if (OperatingSystem.IsLinux())
                RegisterOnLinux(program);
            else if (OperatingSystem.IsWindows())
                RegisterOnWindows(program);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or Win32Exception)
        {
            Engine.Log.Warning("[LinkHandler] Links won't open the game. " + error.Message);
        }
    }

    private static void RegisterOnLinux(string program)
    {
        string file = Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "applications", "solvira.desktop");
        string entry = $"""
            [Desktop Entry]
            Type=Application
            Name=Solvira
            Exec="{program}" %u
            Icon=applications-games
            Categories=Game;
            MimeType=x-scheme-handler/{Scheme};

            """;
        // An unchanged entry ends the work here; xdg-mime runs again when the text differs, as
        // after the program has moved.
        if (File.Exists(file) && File.ReadAllText(file) == entry)
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, entry);
        Process.Start("xdg-mime", ["default", "solvira.desktop", "x-scheme-handler/" + Scheme]).Dispose();
    }

    [System.Runtime.Versioning.SupportedOSPlatform("windows")]
    private static void RegisterOnWindows(string program)
    {
        using Microsoft.Win32.RegistryKey key = Microsoft.Win32.Registry.CurrentUser.CreateSubKey(@"Software\Classes\" + Scheme);
        key.SetValue("URL Protocol", "");
        using Microsoft.Win32.RegistryKey command = key.CreateSubKey(@"shell\open\command");
        // The quotes keep a path with spaces, and the link, one argument each.
        command.SetValue("", $"\"{program}\" \"%1\"");
    }
}
