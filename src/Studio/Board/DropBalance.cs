using static Solvira.Studio.Board.QuestTargets;

namespace Solvira.Studio.Board;

/// <summary>How far a chapter's needs differ from what the generators drop. The difference is junk on the board.</summary>
internal sealed class DropBalance(Catalogue catalogue, int chapters)
{
    private readonly double[][] _units = [.. Enumerable.Range(0, chapters).Select(_ => new double[Lines.Length])]; // items of level 1 that the quests need
    private readonly (int Line, double Share)[][] _siblings = [.. Lines.Select(line => Siblings(catalogue, line))];

    /// <summary>0 when every chapter asks for just what falls.</summary>
    public double Imbalance { get; private set; }

    public void Add(int chapter, AskedLine line, int units)
    {
        Imbalance -= ImbalanceOf(chapter, line.Index);
        _units[chapter][line.Index] += units;
        Imbalance += ImbalanceOf(chapter, line.Index);
    }

    /// <summary>The lines that drop together with a line, with their shares. Seeds come on their own.</summary>
    private static (int Line, double Share)[] Siblings(Catalogue catalogue, AskedLine line)
    {
        if (line.Family == "Seed")
            return [];
        List<KeyValuePair<string, int>> shares = [.. catalogue.Rules.Families[line.Family].Lines.Where(share => !share.Key.StartsWith("Seed"))];
        double sum = shares.Sum(share => share.Value);
        return [.. shares.Select(share => (Array.FindIndex(Lines, other => other.Line == share.Key), share.Value / sum))];
    }

    private double ImbalanceOf(int chapter, int line)
    {
        double[] units = _units[chapter];
        double total = 0;
        foreach ((int sibling, _) in _siblings[line])
            total += units[sibling];
        if (total == 0)
            return 0;
        double sum = 0;
        foreach ((int sibling, double share) in _siblings[line])
        {
            double excess = units[sibling] / (total * share) - 1;
            sum += excess * excess;
        }

        return sum;
    }
}
