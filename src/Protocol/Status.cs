namespace Solvira.ApiTypes.Status;

/// <summary>How a character stands with the player, and how the player dressed and placed them.</summary>
public class CharacterStatusResponse
{
    public string? character_id;
    public float affection;
    public int affection_level;
    public string? last_updated;
    public string? image_url;
    public string? background_id;
    public string? skin_id;
}

/// <summary>The needs that all characters share, from 100 down to 0.</summary>
public class CommonStatusResponse
{
    public float thirst;
    public float hunger;
    public string? last_updated;
}

public class GetCharacterImageResponse
{
    public string? image_url;
    public string? background_id;
}

public class GetCharacterSkinResponse
{
    public string? skin_id;
}

public class PurchasedCharactersResponse
{
    public List<string>? character_ids;
}

public class PurchasedCharacterSkinsResponse
{
    public List<string>? product_ids;
}

public class SetCharacterImageRequest
{
    public string? character_id;

    /// <summary>Null returns to the character's own picture.</summary>
    public string? image_url;
}

public class SetCharacterSkinRequest
{
    public string? character_id;
    public string? skin_id;
}

public class SetCharacterBackgroundRequest
{
    public string? character_id;
    public string? background_id;
}
