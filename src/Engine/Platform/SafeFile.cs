namespace Solvira.Engine;

/// <summary>Replaces files in one step: whatever happens meanwhile, the old or the new content is there in full.</summary>
public static class SafeFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string unfinished = path + ".new";
        using (FileStream file = File.Create(unfinished))
        {
            file.Write(content);
            // Without this, a power cut could leave the new name with nothing behind it.
            file.Flush(flushToDisk: true);
        }

        File.Move(unfinished, path, overwrite: true);
    }
}
