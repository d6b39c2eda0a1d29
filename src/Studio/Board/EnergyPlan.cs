using static Solvira.Studio.Board.QuestTargets;

namespace Solvira.Studio.Board;

/// <summary>How the energy that quests cost differs from what each chapter and each group is meant to cost.</summary>
internal sealed class EnergyPlan
{
    private readonly double[][] _prices; // group, line: energy for one item of level 1
    private readonly Budget _groups;
    private readonly Budget _chapters;

    public EnergyPlan(Catalogue catalogue, Story story, double[] chapterEnergy)
    {
        _prices = new double[story.Groups.Count][];
        _chapters = new Budget(chapterEnergy);
        double[] groupEnergy = new double[story.Groups.Count];
        foreach (IGrouping<int, Group> chapter in story.PlannedQuests.Select(quest => quest.Group).Distinct().GroupBy(group => group.Chapter))
        {
            // The first two chapters start gently, the others rise a little towards their end.
            double slope = chapter.Key switch { 1 => 1.2, 2 => 0.8, _ => 0.2 };
            int count = chapter.Count();
            foreach ((int i, Group group) in chapter.Index())
            {
                groupEnergy[group.Index] = chapterEnergy[chapter.Key - 1] / count * (1 + slope * ((i + 0.5) / count - 0.5));
                _prices[group.Index] = [.. Lines.Select(line => Price(catalogue, line, story.GeneratorLevel(group, line.Family)))];
            }
        }

        _groups = new Budget(groupEnergy);
    }

    public double GroupDeviation => _groups.Deviation;

    public double ChapterDeviation => _chapters.Deviation;

    public void Add(Group group, AskedLine line, int units)
    {
        double energy = units * _prices[group.Index][line.Index];
        _groups.Spend(group.Index, energy);
        _chapters.Spend(group.Chapter - 1, energy);
    }

    private static double Price(Catalogue catalogue, AskedLine line, int generatorLevel) => line.Family == "Seed"
        ? 1
        : 1 / catalogue.Yield(catalogue.Line(line.Family + "_Generator").Items[Math.Max(1, generatorLevel) - 1]);

    /// <summary>Keeps the sum of squared deviations from its targets up to date.</summary>
    private sealed class Budget(double[] targets)
    {
        private readonly double[] _spent = new double[targets.Length];

        public double Deviation { get; private set; } = targets.Count(target => target > 0);

        public void Spend(int place, double energy)
        {
            Deviation -= Square(_spent[place] / targets[place] - 1);
            _spent[place] += energy;
            Deviation += Square(_spent[place] / targets[place] - 1);
        }

        private static double Square(double x) => x * x;
    }
}
