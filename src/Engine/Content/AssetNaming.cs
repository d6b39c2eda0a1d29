using System.Text.Json;

namespace Solvira.Engine;

/// <summary>Names the fields of authored assets as their files do: "_storyId".</summary>
public sealed class AssetNaming : JsonNamingPolicy
{
    public override string ConvertName(string name) => "_" + CamelCase.ConvertName(name);
}
