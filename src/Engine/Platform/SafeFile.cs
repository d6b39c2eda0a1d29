namespace Solvira.Engine;

/// <summary>Replaces files in one step: whatever happens meanwhile, the old or the new content is there in full.</summary>
public static class SafeFile
{
    private const string Copy = ".copy";

    /// <param name="path">The file.</param>
    /// <param name="content">What it holds from now on.</param>
    /// <param name="isSecret">Whether only this user of the machine may read it.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, bool isSecret = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string unfinished = path + ".new";
        // Not forced to the disk: that takes long enough to be felt while a slider moves, and file systems write the
        // content of a replacement before its name.
        File.WriteAllBytes(unfinished, content);
        if (isSecret && !OperatingSystem.IsWindows())
            File.SetUnixFileMode(unfinished, UnixFileMode.UserRead | UnixFileMode.UserWrite);
        File.Move(unfinished, path, overwrite: true);
    }

    /// <summary>Writes what can't be replaced a second time, beside the first.</summary>
    public static void WriteTwice(string path, ReadOnlySpan<byte> content, bool isSecret = false)
    {
        Write(path, content, isSecret);
        Write(path + Copy, content, isSecret);
    }

    /// <summary>Reads a file that was written twice. If one of both is damaged or gone, the other replaces it.</summary>
    /// <param name="path">The file.</param>
    /// <param name="isSound">Whether a content is whole.</param>
    /// <param name="isSecret">Whether only this user of the machine may read it.</param>
    /// <returns>Null when there is none, or neither is whole.</returns>
    public static byte[]? ReadEither(string path, Func<byte[], bool> isSound, bool isSecret = false)
    {
        byte[]? first = Read(path), second = Read(path + Copy);
        byte[]? sound = new[] { first, second }.FirstOrDefault(content => content != null && isSound(content));
        if (sound == null || (first.AsSpan().SequenceEqual(sound) && second.AsSpan().SequenceEqual(sound)))
            return sound;
        if (sound != first && first != null)
            KeepUnreadable(path);
        try
        {
            WriteTwice(path, sound, isSecret);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} could not be written again: {error.Message}");
        }

        return sound;
    }

    /// <summary>Whether there is such a file, or was one.</summary>
    public static bool HasEither(string path) => File.Exists(path) || File.Exists(path + Copy);

    /// <summary>Takes away a file that was written twice.</summary>
    public static void Delete(string path)
    {
        File.Delete(path);
        File.Delete(path + Copy);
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

    private static byte[]? Read(string path) => File.Exists(path) ? File.ReadAllBytes(path) : null;
}
