using System.Reflection;

namespace Solvira.Server;

/// <summary>Brings a database to the form that this version of the program knows: scripts that run once, in order.</summary>
internal static class Schema
{
    public static void Update(Database database)
    {
        Assembly assembly = typeof(Schema).Assembly;
        string[] scripts = [.. assembly.GetManifestResourceNames().Where(name => name.EndsWith(".sql")).Order()];
        long version = database.Value<long>($"PRAGMA user_version");
        if (version > scripts.Length)
            throw new IOException("The saved game comes from a newer version of Solvira. Please update the program.");
        // A folder that can't be written is noticed now, and not by the players.
        database.Run($"PRAGMA user_version = {version}");
        for (; version < scripts.Length; version++)
        {
            using var script = new StreamReader(assembly.GetManifestResourceStream(scripts[version])!);
            database.Run($"BEGIN; {script.ReadToEnd()} PRAGMA user_version = {version + 1}; COMMIT;");
        }
    }
}
