using System.Text.RegularExpressions;

namespace Solvira.Engine;

/// <summary>The folder of downloaded bundles. Several versions of one bundle can lie side by side.</summary>
public sealed partial class BundleCache(string folder)
{
    public string Folder => folder;

    /// <summary>Whether this version lies in the folder in full. Its content is checked when it is opened.</summary>
    public bool Has(Bundle bundle) => IsSafe(bundle) && new FileInfo(PathOf(bundle)) is { Exists: true } file && file.Length == bundle.Size;

    /// <summary>The versions of a bundle that lie in the folder.</summary>
    public List<string> VersionsOf(string name) =>
        [.. Files().Where(file => file.Name == name).Select(file => file.Version)];

    /// <summary>Removes everything. The next start downloads again.</summary>
    public void Clear()
    {
        if (Directory.Exists(folder))
            Directory.Delete(folder, true);
    }

    /// <summary>Removes what none of these bundles names, broken-off downloads included.</summary>
    public void ClearUnused(IEnumerable<Bundle> used)
    {
        HashSet<string> kept = [.. used.Select(bundle => bundle.File)];
        foreach (string path in Directory.Exists(folder) ? Directory.GetFiles(folder) : [])
        {
            if (!kept.Contains(Path.GetFileName(path)))
                File.Delete(path);
        }
    }

    /// <summary>Where this version lies or will lie. Names that lead elsewhere are refused.</summary>
    internal string PathOf(Bundle bundle) =>
        IsSafe(bundle) ? Path.Combine(folder, bundle.File) : throw new InvalidDataException($"\"{bundle.Name}\" is no name for a bundle.");

    internal static bool IsSafe(Bundle bundle) => SafeName().IsMatch(bundle.Name) && (bundle.Sha256 == "" || Hash().IsMatch(bundle.Sha256));

    private IEnumerable<(string Name, string Version)> Files()
    {
        if (!Directory.Exists(folder))
            yield break;
        foreach (string path in Directory.EnumerateFiles(folder, "*.bundle"))
        {
            string file = Path.GetFileNameWithoutExtension(path);
            int cut = file.LastIndexOf('_');
            if (cut > 0)
                yield return (file[..cut], file[(cut + 1)..]);
        }
    }

    [GeneratedRegex(@"\A[A-Za-z0-9][A-Za-z0-9_.-]{0,99}\z")]
    private static partial Regex SafeName();

    [GeneratedRegex(@"\A[0-9a-f]{64}\z")]
    private static partial Regex Hash();
}
