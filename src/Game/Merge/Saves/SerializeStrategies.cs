using System.Text.Json;
using Solvira.Core.UserData;
using Solvira.Net;
using Solvira.Protocol;
using Tavrel.Core.Saves;

namespace Tavrel.Game.Services.Saves.Strategies;

/// <summary>Where a saved record goes, and where it comes from.</summary>
public interface ISerializeStrategy
{
    /// <summary>The folder of those that write files.</summary>
    string SaveDir { get; }

    Task Save<T>(T? data) where T : class, ISavable;

    /// <summary>Null when there is no such record yet.</summary>
    Task<T?> Load<T>() where T : class, ISavable;
}

/// <summary>Keeps records at the game's server, one under each name.</summary>
public sealed class ServerSerializeStrategy : ISerializeStrategy
{
    public string SaveDir => "Saves";

    [Introduce]
    private IApiRepository ApiRepository { get; set; } = null!;

    [Introduce]
    private ResourcePosts Posts { get; set; } = null!;

    public async Task Save<T>(T? data) where T : class, ISavable
    {
        if (data == null)
            Log.Error("[ServerSerializeStrategy] Data is null. Cannot save.");
        else
            await Posts.Send(new SavedDocument { Key = SavesHelper.GetFileName<T>(), Data = JsonSerializer.SerializeToElement(data, Wire.Json) });
    }

    public Task<T?> Load<T>() where T : class, ISavable => Posts.Fetch(() => ApiRepository.LoadGameData<T>(SavesHelper.GetFileName<T>()));
}

/// <summary>Keeps records in files of this device, as the server would get them.</summary>
public sealed class JsonSerializeStrategy : ISerializeStrategy
{
    public string SaveDir => "Saves";

    private string Folder => Path.Combine(ApiSettings.Current.DataFolder, SaveDir);

    public Task Save<T>(T? data) where T : class, ISavable
    {
        byte[] json = JsonSerializer.SerializeToUtf8Bytes(data, Wire.Json);
        Directory.CreateDirectory(Folder);
        return Task.Run(() => SafeFile.Write(PathOf<T>(), json));
    }

    public async Task<T?> Load<T>() where T : class, ISavable
    {
        if (File.Exists(PathOf<T>()))
            return JsonSerializer.Deserialize<T>(await File.ReadAllBytesAsync(PathOf<T>()), Wire.Json);
        Log.Info($"There is no saved {SavesHelper.GetFileNameWithExtension<T>()} found.");
        return null;
    }

    private string PathOf<T>() => Path.Combine(Folder, SavesHelper.GetFileNameWithExtension<T>());
}
