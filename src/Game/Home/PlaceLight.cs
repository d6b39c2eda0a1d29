using System.Text.Json;

namespace Solvira.Home;

/// <summary>In which light people are seen at a place. They are painted by day.</summary>
public static class PlaceLight
{
    private const string Key = "Places/light";

    private static Dictionary<string, string>? _lights;

    /// <param name="background">The key of the place's picture.</param>
    public static async Task<SKColor> At(string background)
    {
        if (_lights == null && AddressablesUtil.IsKeyExist(Key) && await AddressablesUtil.LoadAsset<string>(Key) is { } lights)
            _lights = JsonSerializer.Deserialize<Dictionary<string, string>>(lights);
        return _lights?.TryGetValue(background, out string? light) == true ? SKColor.Parse(light) : SKColors.White;
    }
}
