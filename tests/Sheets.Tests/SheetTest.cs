using System.Globalization;

namespace Solvira.Sheets.Tests;

/// <summary>Sheets in a folder of their own, on a German system, where "1.5" would be 15.</summary>
[Collection("Sheets")]
public abstract class SheetTest : IDisposable
{
    protected SheetTest()
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        SheetSettings.Current = new() { Folder = Folder };
        Log.Written += Hear;
    }

    protected string Folder { get; } = Directory.CreateTempSubdirectory("sheets").FullName;

    protected List<string> Errors { get; } = [];

    public virtual void Dispose()
    {
        Log.Written -= Hear;
        Directory.Delete(Folder, true);
    }

    private void Hear(LogLevel level, string message)
    {
        if (level == LogLevel.Error)
            Errors.Add(message);
    }
}
