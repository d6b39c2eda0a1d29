using Microsoft.AspNetCore.Http;
using Solvira.ApiTypes.Status;
using Solvira.Protocol;

namespace Solvira.Server;

/// <summary>How each character stands with the player, how the player dressed and placed them, and who stands on the home screen.</summary>
internal static class Characters
{
    public static void Map(Endpoints endpoints)
    {
        endpoints.Get("/status/character-status", call => Read(call, Current(call)));
        endpoints.Get("/status/character-status/{character}", Select);
        endpoints.Get("/status/character-image/{character}", ReadImage);
        endpoints.Get("/status/character-skin/{character}", call => new GetCharacterSkinResponse { skin_id = Read(call, call["character"]).skin_id });
        endpoints.Post<SetCharacterImageRequest>("/status/character-image", SetImage);
        endpoints.Post<SetCharacterSkinRequest>("/status/character-skin", SetSkin);
        endpoints.Post<SetCharacterBackgroundRequest>("/status/character-background", SetBackground);
    }

    private static string Current(Call call) => call.Data.Value<string>($"SELECT character FROM players WHERE id = {call.Player}")!;

    /// <summary>The home screen asks for the character that the player has just chosen. Nothing else tells the choice.</summary>
    private static CharacterStatusResponse Select(Call call)
    {
        string character = Known(call, call["character"]);
        call.Data.Execute($"UPDATE players SET character = {character} WHERE id = {call.Player}");
        return Read(call, character);
    }

    private static CharacterStatusResponse Read(Call call, string character)
    {
        CharacterStatusResponse? known = call.Data.First($"""
            SELECT affection, changed, image_url, background_id, skin_id FROM characters
            WHERE player = {call.Player} AND character = {character}
            """, row => new CharacterStatusResponse
        {
            affection = Affection.Show(row.GetDouble(0)).Points,
            affection_level = Affection.Show(row.GetDouble(0)).Level,
            last_updated = row.TimeOrNone(1) is { } changed ? Wire.Time(changed) : null,
            image_url = row.Text(2) is { } picture ? Memories.AddressOf(call, picture) : null,
            background_id = row.Text(3),
            skin_id = row.Text(4),
        });
        CharacterStatusResponse status = known ?? new();
        status.character_id = character;
        return status;
    }

    private static GetCharacterImageResponse ReadImage(Call call)
    {
        CharacterStatusResponse status = Read(call, call["character"]);
        return new() { image_url = status.image_url, background_id = status.background_id };
    }

    private static void SetImage(Call call, SetCharacterImageRequest body)
    {
        Know(call, body.character_id);
        string? picture = body.image_url == null ? null : Memories.Find(call, body.image_url)?.Path
            ?? throw new Refusal(StatusCodes.Status409Conflict, "The player has no such picture.");
        call.Data.Execute($"UPDATE characters SET image_url = {picture} WHERE player = {call.Player} AND character = {body.character_id}");
    }

    private static void SetSkin(Call call, SetCharacterSkinRequest body)
    {
        Know(call, body.character_id);
        if (!Ownership.HasSkin(call, body.character_id!, Refuse.Text(body.skin_id)))
            throw new Refusal(StatusCodes.Status409Conflict, "The player doesn't own this skin.");
        call.Data.Execute(
            $"UPDATE characters SET skin_id = {body.skin_id} WHERE player = {call.Player} AND character = {body.character_id}");
    }

    private static void SetBackground(Call call, SetCharacterBackgroundRequest body)
    {
        Know(call, body.character_id);
        call.Data.Execute(
            $"UPDATE characters SET background_id = {Refuse.Text(body.background_id)} WHERE player = {call.Player} AND character = {body.character_id}");
    }

    /// <summary>Makes sure that the player has a row for a character.</summary>
    public static void Know(Call call, string? character) =>
        call.Data.Execute($"INSERT OR IGNORE INTO characters (player, character) VALUES ({call.Player}, {Known(call, character)})");

    private static string Known(Call call, string? character)
    {
        Refuse.Unless(call.Settings.Characters.Contains(character), "There is no such character.");
        return character!;
    }
}
