namespace Solvira.Story.Tables;

/// <summary>The places of the story in their times of day, and who may stand in front of them on the home screen.</summary>
public static partial class BackgroundStruct
{
    public static readonly IReadOnlyDictionary<string, BackgroundStructItem> Map = Read();

    private static OrderedDictionary<string, BackgroundStructItem> Read()
    {
        OrderedDictionary<string, BackgroundStructItem> rows = [];
        var file = new TableFile("backgrounds.csv");
        while (!file.IsAtEnd)
        {
            string id = file.Next();
            string[] parts = id.Split('_');
            rows.Add(id, new()
            {
                BackgroundId = id,
                BackgroundInitial = parts[0],
                BackgroundTimeInitial = parts[1],
                BackgroundLevel = int.Parse(parts[2]),
                SkinInitial = parts[3],
                RequiredStoryId = file.NextKnown(),
                RequiredPurchaseSkinInitial = parts[3] == "default" ? "" : parts[3],
                SelectableCharacterIds = file.NextList(),
            });
        }

        return rows;
    }
}

public sealed class BackgroundStructItem
{
    public string BackgroundId { get; init; } = "";

    /// <summary>The place, or the gift event that gives the background away.</summary>
    public string BackgroundInitial { get; init; } = "";

    public string BackgroundTimeInitial { get; init; } = "";

    public int BackgroundLevel { get; init; }

    public string SkinInitial { get; init; } = "";

    public string RequiredStoryId { get; init; } = "";

    public string RequiredQuestMainGroupId { get; init; } = "";

    public string RequiredPurchaseSkinInitial { get; init; } = "";

    /// <summary>Joined by ", ". Empty for backgrounds that only the story shows.</summary>
    public string SelectableCharacterIds { get; init; } = "";
}
