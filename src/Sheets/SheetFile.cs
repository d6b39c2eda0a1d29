/*
 * Reads and writes the text of a sheet in the folder that SheetSettings.Current names, which must
 * be set before any call. IsBase64 applies to both directions, so a file has to be read with the
 * setting it was written with.
 */
using System.Text;

namespace Solvira.Sheets;

/// <summary>The files of sheets, by names like "StoryConfigs/Dialogue".</summary>
internal static class SheetFile
{
    /// <summary>Null when there is no such file.</summary>
    public static string? Read(string name)
    {
        string file = PathOf(name);
        if (!File.Exists(file))
            return null;
        string text = File.ReadAllText(file);
        return SheetSettings.Current.IsBase64 ? Encoding.UTF8.GetString(Convert.FromBase64String(text)) : text;
    }

    public static void Write(string name, string text)
    {
        string file = PathOf(name);
        // The slash in a name makes a subfolder, which WriteAllText would not create itself.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, SheetSettings.Current.IsBase64 ? Convert.ToBase64String(Encoding.UTF8.GetBytes(text)) : text);
    }

    private static string PathOf(string name) => Path.Combine(SheetSettings.Current.Folder, name + ".json");
}
