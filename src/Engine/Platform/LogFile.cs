using System.Globalization;

namespace Solvira.Engine;

/// <summary>Keeps the log in a file, a line a message, and what came before it in a second one.</summary>
public sealed class LogFile : IDisposable
{
    private readonly string _path;
    private readonly long _largest;
    private readonly Lock _lock = new();
    private StreamWriter? _file;

    public LogFile(string path, long largest = 2 << 20)
    {
        _path = path;
        _largest = largest;
        Log.Written += Write;
        AppDomain.CurrentDomain.UnhandledException += static (_, crash) => Log.Error("The program ends", crash.ExceptionObject as Exception);
    }

    /// <summary>A message with its time and level. What runs over several lines is indented, so that each message stays one.</summary>
    public static string Format(LogLevel level, string message) =>
        string.Create(CultureInfo.InvariantCulture, $"{TimeProvider.System.GetLocalNow():yyyy-MM-dd HH:mm:ss.fff} {level,-7} {message.TrimEnd().ReplaceLineEndings("\n    ")}");

    public void Dispose()
    {
        Log.Written -= Write;
        lock (_lock)
            _file?.Dispose();
    }

    private void Write(LogLevel level, string message)
    {
        lock (_lock)
        {
            try
            {
                if (_file?.BaseStream.Length > _largest)
                    Roll();
                _file ??= new StreamWriter(_path, append: true) { AutoFlush = true };
                _file.WriteLine(Format(level, message));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or ObjectDisposedException)
            {
                // A full disk must not stop the game, and there is no log left to complain to.
            }
        }
    }

    private void Roll()
    {
        _file?.Dispose();
        _file = null;
        File.Move(_path, _path + ".old", true);
    }
}
