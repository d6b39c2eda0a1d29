namespace Solvira.Core.Messages.Character;

/// <summary>The characters' status was loaded.</summary>
public sealed class CharacterStatusLoaded : IMessage;

/// <summary>A character likes the player more or less than before.</summary>
public sealed class AffectionLevelChangedMessage : IMessage
{
    public string CharacterId = "";
    public int PreviousLevel;
    public int ChangedLevel;
}

/// <summary>Another character is shown.</summary>
public sealed class SelectCharacterMessage : IMessage
{
    public string CharacterId = "";
    public string SkinInitial = "";
}

/// <summary>Another skin is shown.</summary>
public sealed class SelectCharacterSkinMessage : IMessage
{
    public string CharacterId = "";
    public string SkinInitial = "";
}

/// <summary>A choice of background was saved.</summary>
public sealed class CharacterBackgroundSavedMessage : IMessage
{
    public string CharacterId = "";
    public string BackgroundId = "";
}

/// <summary>A choice of background could not be saved.</summary>
public sealed class CharacterBackgroundSaveFailedMessage : IMessage
{
    public string CharacterId = "";
    public string BackgroundId = "";
}

/// <summary>A choice of skin was saved.</summary>
public sealed class CharacterSkinSavedMessage : IMessage
{
    public string CharacterId = "";
    public string SkinInitial = "";
}

/// <summary>A choice of skin could not be saved.</summary>
public sealed class CharacterSkinSaveFailedMessage : IMessage
{
    public string CharacterId = "";
    public string SkinInitial = "";
}

/// <summary>A character now belongs to the player.</summary>
public sealed class PurchaseCharacterMessage : IMessage
{
    public string CharacterId = "";
}

/// <summary>Skins now belong to the player.</summary>
public sealed class PurchaseCharacterSkinMessage : IMessage
{
    public string ProductId = "";
    public List<string> SkinIds = [];
}

/// <summary>A character's content began to download.</summary>
public sealed class DownloadCharacterAsset : IMessage;

/// <summary>A skin's content began to download.</summary>
public sealed class DownloadCharacterSkinAsset : IMessage;

/// <summary>The player touched the character at home.</summary>
public sealed class TouchCharacterMessage : IMessage
{
    public Vector2 TouchPosition { get; set; }
}

/// <summary>The player's name was saved.</summary>
public sealed class UserNameChangedMessage : IMessage
{
    public string UserName = "";
}

/// <summary>The player's gender was saved.</summary>
public sealed class UserGenderChangedMessage : IMessage
{
    public bool ChangedAsFemale;
}
