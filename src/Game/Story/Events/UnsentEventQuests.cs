/*
 * Keeps quest records by key in memory and mirrors them to one JSON file per player. Open chooses
 * the player and loads that file, so it has to run before Find, Keep or Forget. Every change
 * rewrites the whole file; when that fails, a warning is logged and the change lives on in memory
 * only.
 */
using System.Text.Json;
using Solvira.Core.Story.EventStory.Data;
using Solvira.Net;
using Solvira.Protocol;

namespace Solvira.Core.Story;

/// <summary>Counts that the server could not be told. They wait in a file until the player comes back with a connection.</summary>
internal sealed class UnsentEventQuests
{
    private Dictionary<string, EventStoryQuestMainGroupData> _records = [];
    private string _player = "";

    private string Path => System.IO.Path.Combine(ApiSettings.Current.DataFolder, $"event-quests-{_player}.json");

    /// <summary>Reads what another run of this player's game left behind.</summary>
    public void Open(string player)
    {
        // A second call for the same player must not replace the records in memory with those in
        // the file.
        if (_player == player)
            return;
        (_player, _records) = (player, []);
        // Path contains _player, so the player is switched before the file is looked up.
        try
        {
            if (File.Exists(Path))
                _records = JsonSerializer.Deserialize<Dictionary<string, EventStoryQuestMainGroupData>>(File.ReadAllBytes(Path), Wire.Json) ?? [];
        }
        catch (Exception error) when (error is IOException or JsonException)
        {
            SafeFile.KeepUnreadable(Path);
        }
    }

    public EventStoryQuestMainGroupData? Find(string key) => _records.GetValueOrDefault(key);

    public void Keep(string key, EventStoryQuestMainGroupData record)
    {
        _records[key] = record;
        Write();
    }

    public void Forget(string key)
    {
        // An unknown key changes nothing, so the file isn't rewritten.
        if (_records.Remove(key))
            Write();
    }

    private void Write()
    {
        try
        {
            SafeFile.Write(Path, JsonSerializer.SerializeToUtf8Bytes(_records, Wire.Json));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning("Counts of event quests could not be written down. " + error.Message);
        }
    }
}
