using System.Reflection;

namespace Tavrel.Core.Saves
{
    /// <summary>A record of the merge board that is saved as a whole.</summary>
    public interface ISavable;

    /// <summary>Says under which name a record is kept at the server, or in a file.</summary>
    [AttributeUsage(AttributeTargets.Class)]
    public sealed class SavableAttribute(string name, string extension) : Attribute
    {
        public string Name => name;

        public string Extension => extension;
    }
}

namespace Solvira.Core.Helpers
{
    using Tavrel.Core.Saves;

    /// <summary>Knows the names of all saved records. Other types have none.</summary>
    public static class SavesHelper
    {
        public static string GetFileName<T>() => GetFileName(typeof(T));

        public static string GetFileName(Type type) => type.GetCustomAttribute<SavableAttribute>()?.Name ?? "";

        public static string GetFileNameWithExtension<T>() =>
            typeof(T).GetCustomAttribute<SavableAttribute>() is { } savable ? $"{savable.Name}.{savable.Extension}" : "";
    }
}
