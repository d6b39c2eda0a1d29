using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Solvira.Engine;

/// <summary>
/// Small settings that stay on this device, by key. They are kept once <see cref="Save"/> is called. The file has a
/// line for each, so that what is left of a damaged one can still be read, and it is written twice. Without a file, nothing
/// outlives the program.
/// </summary>
public sealed class Preferences
{
    private static readonly JsonSerializerOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>The key of the first line, which says how many follow.</summary>
    private const string Lines = "";

    private readonly string? _path;
    private readonly SortedDictionary<string, string> _values = new(StringComparer.Ordinal);

    public Preferences(string? path = null)
    {
        _path = path;
        if (path == null || !SafeFile.HasEither(path))
            return;
        if (SafeFile.ReadEither(path, IsWhole) is { } whole)
            TryRead(whole);
        else if (File.Exists(path))
        {
            TryRead(File.ReadAllBytes(path));
            SafeFile.KeepUnreadable(path);
        }

        _values.Remove(Lines);
    }

    public IReadOnlyCollection<string> Keys => _values.Keys;

    public bool Has(string key) => _values.ContainsKey(key);

    public string GetText(string key, string otherwise = "") => _values.GetValueOrDefault(key, otherwise);

    public int GetInt(string key, int otherwise = 0) =>
        int.TryParse(GetText(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : otherwise;

    public float GetFloat(string key, float otherwise = 0) =>
        float.TryParse(GetText(key), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : otherwise;

    public void Set(string key, string value) => _values[key] = value;

    public void Set(string key, int value) => _values[key] = value.ToString(CultureInfo.InvariantCulture);

    public void Set(string key, float value) => _values[key] = value.ToString(CultureInfo.InvariantCulture);

    public void Remove(string key) => _values.Remove(key);

    /// <summary>Writes all settings. A folder that cannot be written costs them at the end of the program, and nothing else.</summary>
    public void Save()
    {
        if (_path == null)
            return;
        try
        {
            IEnumerable<KeyValuePair<string, string>> lines = _values.Prepend(new(Lines, _values.Count.ToString(CultureInfo.InvariantCulture)));
            string text = string.Concat(lines.Select(pair => JsonSerializer.Serialize<string[]>([pair.Key, pair.Value], Readable) + "\n"));
            SafeFile.WriteTwice(_path, Encoding.UTF8.GetBytes(text));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Preferences] The settings could not be saved: {error.Message}");
        }
    }

    private static bool IsWhole(byte[] content)
    {
        var read = new Preferences();
        // A file of an older version doesn't say how many lines it has.
        return read.TryRead(content) && content.Length > 0 && read.GetInt(Lines, read._values.Count) == read._values.Count - (read.Has(Lines) ? 1 : 0);
    }

    /// <summary>Takes what can be read, and says whether that was everything.</summary>
    private bool TryRead(byte[] content)
    {
        bool isWhole = true;
        foreach (string line in Encoding.UTF8.GetString(content).Split('\n', StringSplitOptions.RemoveEmptyEntries))
            isWhole &= TryRead(line);
        return isWhole;
    }

    private bool TryRead(string line)
    {
        try
        {
            if (JsonSerializer.Deserialize<string?[]>(line) is not [{ } key, { } value])
                return false;
            _values[key] = value;
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }
}
