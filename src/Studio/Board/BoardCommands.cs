/*
 * Runs one planning or simulation command on the data of a folder and turns the outcome into an
 * exit code. Run picks the command by its words; most of them build an instance, which loads the
 * catalogue first and then the story that depends on it. Planning and tuning both read the pace
 * file and change the quests through the same step, and simulated games then use that story.
 * Results go to the console, to the pace file or to the elements file.
 */
using System.Globalization;

namespace Solvira.Studio.Board;

/// <summary>The commands that plan the board's quests and try out its balance.</summary>
internal sealed class BoardCommands
{
    public const string Usage = """
        board plan                    chooses what the quests of the board ask for, quests.csv
        board check                   compares the quests with what is fixed about them
        board play                    plays the whole story with three kinds of players
        board elements                writes the settings of all items, elements.json
        board tune                    corrects the pace of the chapters, pace.csv, and plans anew
        """;

    /// <summary>
    /// Also the highest seed: the games of each kind of player run with seeds 1 to 10, so different
    /// habits are compared on the same seeds.
    /// </summary>
    private const int Games = 10;

    private readonly string _folder;
    private readonly Catalogue _catalogue;
    private readonly Story _story;

    private BoardCommands(string folder)
    {
        _folder = folder;
        _catalogue = new Catalogue(folder);
        _story = new Story(_catalogue, folder);
    }

    private string PaceFile => Path.Combine(_folder, "pace.csv");

    /// <summary>Does what the words say with the data in a folder; the result is the program's exit code.</summary>
    public static int Run(string[] words, string folder)
    {
        // Each pattern wants exactly one word. None, an unknown one or an extra one ends in the
        // usage text and exit code 2, which differs from the 1 of a failed check.
        switch (words)
        {
            case ["plan"]:
                return new BoardCommands(folder).Plan();
            case ["check"]:
                return new BoardCommands(folder).Check();
            case ["play"]:
                new BoardCommands(folder).Play();
                return 0;
            case ["elements"]:
                // Needs only the catalogue, so this command works without loading the story.
                File.WriteAllText(Path.Combine(folder, "elements.json"), new ElementWriter(new Catalogue(folder)).Write());
                return 0;
            case ["tune"]:
                new BoardCommands(folder).Tune();
                return 0;
            default:
                Console.Error.WriteLine(Usage);
                return 2;
        }
    }

    private int Plan()
    {
        // The quests must change before the check, so that the exit code judges the new plan.
        ChangeQuests(ReadPace());
        return Check();
    }

    private int Check()
    {
        List<Finding> findings = QuestCheck.Run(_catalogue, _story);
        findings.ForEach(Console.WriteLine);
        // One wrong finding is enough for 1; an empty list gives 0.
        return findings.TrueForAll(finding => finding.IsRight) ? 0 : 1;
    }

    private void Play()
    {
        foreach (Habits habits in new[] { Habits.Relaxed, Habits.Thrifty, Habits.Eager })
            Print(habits, PlayGames(habits));
    }

    /// <summary>Corrects the energy that each chapter's quests may cost towards the wanted number of days. Repeat it until it settles.</summary>
    private void Tune()
    {
        List<(double Days, double Energy)> pace = ReadPace();
        // Plans with the energies just read, so that the days measured below belong to them.
        // Otherwise the correction would compare the results of one pace with the numbers of
        // another.
        ChangeQuests(pace);
        List<Player> games = PlayGames(Habits.Relaxed);
        // Rows of the pace file and chapters of a game are matched by position, so the file may
        // not have more rows than a game has chapters.
        List<double> days = [.. pace.Select((_, chapter) => games.Average(game => game.Chapters[chapter].Days))];
        Console.WriteLine("Days by chapter: " + string.Join(" ", days.Select(value => $"{value:0.0}")));
        // Energy is scaled by (wanted / measured days) to the power 0.7, which moves it only part
        // of the way. With 4 days wanted and 5 measured, the factor is 0.8^0.7, about 0.855, and
        // 1000 energy becomes 855. The quests planned above keep the old energies; the new ones
        // count from the next plan or tune.
        File.WriteAllLines(PaceFile, pace.Select((row, i) => Line(i, row.Days, row.Energy * Correction(i))).Prepend("chapter,days,energy"));

        // The first chapter is played in one sitting, however long it takes.
        double Correction(int chapter) => chapter == 0 ? 1 : Math.Pow(pace[chapter].Days / days[chapter], 0.7);

        // The invariant culture keeps the decimal point: a decimal comma would split a number into
        // two cells when ReadPace reads it back.
        static string Line(int chapter, double days, double energy) => string.Create(CultureInfo.InvariantCulture, $"{chapter + 1},{days},{energy:0}");
    }

    private void ChangeQuests(List<(double Days, double Energy)> pace) =>
        _story.Change(new QuestPlanner(_catalogue, _story, [.. pace.Select(row => row.Energy)], seed: 1).Plan());

    /// <summary>
    /// The header is skipped and the chapter number in the first cell is ignored: the order of the
    /// lines decides. The list is filled at once, which closes the file before Tune writes to it.
    /// </summary>
    private List<(double Days, double Energy)> ReadPace() =>
    [
        .. File.ReadLines(PaceFile).Skip(1).Select(line => line.Split(','))
            .Select(cells => (double.Parse(cells[1], CultureInfo.InvariantCulture), double.Parse(cells[2], CultureInfo.InvariantCulture))),
    ];

    /// <summary>
    /// Games run in parallel on one catalogue and one story, so a Player must not change either.
    /// AsOrdered returns them in the order of their seeds.
    /// </summary>
    private List<Player> PlayGames(Habits habits) =>
        [.. Enumerable.Range(1, Games).AsParallel().AsOrdered().Select(seed => new Player(_catalogue, _story, habits, seed).Play())];

    /// <summary>Averages over many games; the longest pause and the lowest coins are the worst of all.</summary>
    private static void Print(Habits habits, List<Player> games)
    {
        // Days and hours are averages for one game, while dead ends are added up over all games.
        Console.WriteLine($"{habits.Name}: {games.Average(game => game.Chapters[^1].Finished):0} days, "
            + $"{games.Average(game => game.Chapters.Sum(log => log.Minutes)) / 60:0} hours, {games.Sum(game => game.DeadEnds)} dead ends");
        Console.WriteLine("chapter  days  minutes  energy   taps  orders  sittings  board full  idle sittings  longest pause   coins  diamonds  lowest coins");
        for (int chapter = 0; chapter < games[0].Chapters.Count; chapter++)
        {
            List<ChapterLog> logs = [.. games.Select(game => game.Chapters[chapter])];
            double Mean(Func<ChapterLog, double> value) => logs.Average(value);
            // The widths follow the header above, so a column has to be changed in both places.
            Console.WriteLine($"{chapter + 1,7} {Mean(log => log.Days),5:0.0} {Mean(log => log.Minutes),8:0} {Mean(log => log.Energy),7:0} "
                + $"{Mean(log => log.Taps),6:0} {Mean(log => log.Orders),7:0} {Mean(log => log.Sittings),9:0} {Mean(log => log.FullBoards),11:0} "
                + $"{Mean(log => log.IdleSittings),14:0.0} {logs.Max(log => log.LongestPause),14:0.0} {Mean(log => log.Coins),7:0} "
                + $"{Mean(log => log.Diamonds),9:0} {logs.Min(log => log.LowestCoins),13}");
        }
    }
}
