namespace Solvira.Studio.Board;

/// <summary>A quest of the board: one or two things to bring.</summary>
internal sealed record Quest(Group Group, int Order, params Item[] Items)
{
    public string Id => $"{Group.Id}_01_{Order:00}";
}

/// <summary>A quest main group: what happens between two scenes of the story, and what it pays.</summary>
internal sealed class Group(int index, string id, string openingScene, int experience, (string Id, int Amount)[] rewards)
{
    public int Index => index;

    public string Id => id;

    /// <summary>0 for the tutorial.</summary>
    public int Chapter { get; } = id.StartsWith("main_") ? int.Parse(id[5..7]) : 0;

    public int Number { get; } = int.Parse(id[^2..]);

    public int Experience => experience;

    public (string Id, int Amount)[] Rewards => rewards;

    /// <summary>Scenes that are played on the way from the group before.</summary>
    public int Scenes { get; init; }

    public int Chats { get; set; }

    public int Gifts { get; set; }

    /// <summary>Whether a scene has been reached when the group opens.</summary>
    public bool IsBehind(string scene) => string.CompareOrdinal(openingScene, scene) >= 0;
}

/// <summary>The main story as the board sees it: its groups and their quests in order, and which generators the player has by then.</summary>
internal sealed class Story
{
    private readonly Catalogue _catalogue;
    private readonly string _questFile;
    private readonly List<Dictionary<string, int>> _generatorLevels = [];

    public Story(Catalogue catalogue, string folder)
    {
        _catalogue = catalogue;
        _questFile = Path.Combine(folder, "quests.csv");
        Read(File.ReadLines(Path.Combine(folder, "rewards.csv")).Skip(1).Select(line => line.Split(',')).ToDictionary(cells => cells[0]));
        FollowGenerators();
    }

    public List<Group> Groups { get; } = [];

    /// <summary>The quests of the board, those of the tutorial first.</summary>
    public List<Quest> Quests { get; private set; } = [];

    /// <summary>The quests whose things the planner chooses.</summary>
    public IEnumerable<Quest> PlannedQuests => Quests.Where(quest => quest.Group.Chapter > 0);

    /// <summary>Best level of a family's generator when the group opens, 0 for none, if the player merges what he was given.</summary>
    public int GeneratorLevel(Group group, string family) => _generatorLevels[group.Index].GetValueOrDefault(family);

    /// <summary>Lets quests ask for other things, in the file as well.</summary>
    public void Change(IEnumerable<Quest> quests)
    {
        Dictionary<string, Quest> changed = quests.ToDictionary(quest => quest.Id);
        Quests = [.. Quests.Select(quest => changed.GetValueOrDefault(quest.Id, quest))];
        File.WriteAllText(_questFile, string.Concat(File.ReadAllLines(_questFile).Select(line => Write(line) + '\n')));

        string Write(string line) =>
            changed.TryGetValue(line.Split(',')[0], out Quest? quest) ? $"{quest.Id},{string.Join<Item>(",", quest.Items)}" : line;
    }

    private void Read(Dictionary<string, string[]> rewards)
    {
        string scene = "";
        int scenes = 0;
        foreach (string[] cells in File.ReadLines(_questFile).Skip(1).Select(line => line.Split(',')))
        {
            string id = cells[0];
            if (id == "block")
                return;
            if (id.StartsWith("story_"))
            {
                scene = id;
                scenes++;
                continue;
            }

            if (Groups.Count == 0 || !id.StartsWith(Groups[^1].Id))
            {
                string[] row = rewards[id[..^6]];
                Groups.Add(new(Groups.Count, row[0], scene, int.Parse(row[1]), ReadRewards(row[2])) { Scenes = scenes });
                scenes = 0;
            }

            Group group = Groups[^1];
            if (cells[1].StartsWith("anyone"))
                group.Chats++;
            else if (cells[1] == "any")
                group.Gifts++;
            else
                Quests.Add(new(group, int.Parse(id[^2..]), [.. cells.Skip(1).Where(item => item != "").Select(item => _catalogue[item])]));
        }
    }

    private static (string, int)[] ReadRewards(string cell) =>
    [
        .. cell.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(reward => reward.Split('*'))
            .Select(parts => (parts[0], parts.Length > 1 ? int.Parse(parts[1]) : 1)),
    ];

    private void FollowGenerators()
    {
        Dictionary<string, int> owned = []; // in generators of level 1
        List<StartItem> covered = [.. _catalogue.Board.StartItems];
        foreach (Group group in Groups)
        {
            foreach (StartItem item in covered.Where(item => IsOpen(item, group)).ToList())
            {
                covered.Remove(item);
                Add(item.Element, 1);
            }

            _generatorLevels.Add(owned.ToDictionary(
                pair => pair.Key,
                pair => Math.Min(_catalogue.Line(pair.Key + "_Generator").Items.Count, 1 + (int)Math.Log2(pair.Value))));
            foreach ((string id, int amount) in group.Rewards)
                Add(id, amount);
        }

        void Add(string id, int amount)
        {
            if (id.Contains("_Generator_") && _catalogue[id] is { } item)
                owned[item.Chain.Family] = owned.GetValueOrDefault(item.Chain.Family) + amount * item.Units;
        }
    }

    private bool IsOpen(StartItem item, Group group) => _catalogue.Board.RegionOf(item.Row) switch
    {
        null => true,
        { OpensByLevel: true } => group.Chapter >= 4, // everybody has the level by then
        Region region => group.IsBehind(region.RequiredChapterId),
    };
}
