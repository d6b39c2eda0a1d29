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

    /// <summary>Keeps a copy of a file that could not be read in full, because the next save replaces it.</summary>
    public static void KeepUnreadable(string path)
    {
        try
        {
            File.Copy(path, path + ".unreadable", overwrite: true);
            Log.Warning($"{path} could not be read in full. As it was, it lies beside it.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} could not be read in full, nor copied: {error.Message}");
        }
    }
}
