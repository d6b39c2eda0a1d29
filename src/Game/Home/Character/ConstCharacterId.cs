namespace Solvira.Home.Character;

/// <summary>The characters whom players can choose, in the order in which they are shown everywhere.</summary>
public static class ConstCharacterId
{
    public const string Ethan = "ethan";
    public const string Zeki = "zeki";
    public const string Diego = "diego";
    public const string Momo = "momo";
    public const string Master = "master";
    public const string Ena = "ena";
    public const string Vive8zo = "vive8zo";

    /// <summary>Who is there when nobody was chosen.</summary>
    public const string Default = Ethan;

    public static readonly IReadOnlyCollection<string> AllCharacterIds = [Ethan, Zeki, Vive8zo, Diego, Momo, Master, Ena];
}
