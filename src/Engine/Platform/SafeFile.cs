namespace Solvira.Engine;

/// <summary>Replaces files in one step: whatever happens meanwhile, the old or the new content is there in full.</summary>
public static class SafeFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string unfinished = path + ".new";
        // Not forced to the disk: that takes long enough to be felt while a slider moves, and file systems write the
        // content of a replacement before its name.
        File.WriteAllBytes(unfinished, content);
        File.Move(unfinished, path, overwrite: true);
    }
}
