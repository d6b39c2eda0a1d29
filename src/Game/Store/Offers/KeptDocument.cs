using Solvira.Net;

namespace Solvira.Store;

/// <summary>
/// Keeps a record at the server as it is at the moment: one save after the other, and again after a while if the server did
/// not take it.
/// </summary>
internal sealed class KeptDocument<T>(string key) where T : class
{
    private const float Pause = 5;

    private T? _newest;
    private Task _saving = Task.CompletedTask;

    private static IApiRepository Api => DiContainer.Get<IApiRepository>()!;

    /// <summary>Whether the server still has something older. Then its answer is not worth reading.</summary>
    public bool IsSaving => !_saving.IsCompleted;

    /// <summary>The record, or null if there is none.</summary>
    public Task<T?> Load() => Api.LoadGameData<T>(key);

    /// <summary>Ends when the server has the record, and whatever followed it meanwhile.</summary>
    public Task Save(T? record)
    {
        _newest = record;
        return IsSaving ? _saving : _saving = SaveNewest();
    }

    private async Task SaveNewest()
    {
        while (_newest is { } record)
        {
            _newest = null;
            try
            {
                await Api.SaveGameData(key, record);
            }
            catch (HttpRequestException error)
            {
                Log.Warning($"Saving {key} failed. {error.Message}");
                _newest ??= record;
                await Wait.RealSeconds(Pause);
            }
        }
    }
}
