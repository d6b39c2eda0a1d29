using System.Reflection;

namespace Solvira.Server;

/// <summary>Brings a database to the form that this version of the program knows: scripts that run once, in order. The database notes which have.</summary>
internal static class Schema
{
    /// <summary>Databases counted their scripts before they noted the names, and these were the first.</summary>
    private static readonly string[] Counted = ["001.sql", "002.sql", "003.sql", "005.sql"];

    public static void Update(Database database)
    {
        // A folder that can't be written is noticed now, and not by the players.
        database.Run("BEGIN IMMEDIATE; CREATE TABLE IF NOT EXISTS scripts (name TEXT PRIMARY KEY) STRICT, WITHOUT ROWID; DELETE FROM scripts WHERE name = ''; COMMIT;");
        foreach (string script in Counted.Take(database.Value<int>($"PRAGMA user_version")))
            database.Execute($"INSERT OR IGNORE INTO scripts VALUES ({script})");
        Assembly assembly = typeof(Schema).Assembly;
        string[] known = [.. assembly.GetManifestResourceNames().Where(static name => name.EndsWith(".sql", StringComparison.Ordinal)).Order()];
        List<string> done = database.List($"SELECT name FROM scripts", static row => row.GetString(0));
        if (done.Except(known).Any())
            throw new IOException("The saved game comes from a newer version of Solvira. Please update the program.");
        foreach (string name in known.Except(done))
        {
            using var script = new StreamReader(assembly.GetManifestResourceStream(name)!);
            database.Run($"BEGIN; {script.ReadToEnd()} INSERT INTO scripts VALUES ('{name}'); COMMIT;");
        }
    }
}
