namespace Solvira.Server;

/// <summary>The saved game is damaged.</summary>
internal sealed class DamagedDatabaseException(string file, string reason, Exception? cause = null) : IOException($"The saved game {file} is damaged: {reason}", cause);

/// <summary>
/// The server's database and, beside it, the last good copy, to which a damaged one returns. The damaged file stays there
/// too, for whoever can do more with it.
/// </summary>
internal static class SavedGame
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    /// <param name="file">Where the database lies.</param>
    /// <param name="loss">What could not be read, if anything.</param>
    public static Database Open(string file, out Loss? loss)
    {
        loss = null;
        try
        {
            // SQLite takes an empty file for a new game.
            if (File.Exists(CopyOf(file)) && new FileInfo(file) is not { Exists: true, Length: > 0 })
                throw new DamagedDatabaseException(file, "it is empty.");
            return new Database(file);
        }
        catch (DamagedDatabaseException error)
        {
            Engine.Log.Warning("[Server] " + error.Message);
        }

        foreach (string part in new[] { "", "-wal", "-shm" }.Where(part => File.Exists(file + part)))
            File.Move(file + part, $"{file}.unreadable{part}", overwrite: true);
        try
        {
            if (File.Exists(CopyOf(file)))
            {
                File.Copy(CopyOf(file), file);
                loss = new(File.GetLastWriteTimeUtc(CopyOf(file)));
                return new Database(file);
            }
        }
        catch (DamagedDatabaseException error)
        {
            Engine.Log.Warning("[Server] " + error.Message);
            File.Delete(file);
        }

        loss = new(null);
        return new Database(file);
    }

    public static bool IsCopyDue(string file) => (DateTime.UtcNow - File.GetLastWriteTimeUtc(CopyOf(file))).Duration() > Day;

    /// <summary>Copies the database as it is. Where there is no room, the older copy stays.</summary>
    public static void Copy(Database database, string file)
    {
        string unfinished = CopyOf(file) + ".new";
        try
        {
            File.Delete(unfinished);
            database.CopyTo(unfinished);
            File.Move(unfinished, CopyOf(file), overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or Microsoft.Data.Sqlite.SqliteException)
        {
            Engine.Log.Warning("[Server] The saved game could not be copied. " + error.Message);
        }
    }

    private static string CopyOf(string file) => file + ".copy";
}
