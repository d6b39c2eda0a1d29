/*
 * Turns the lines of a report order into counts, shares between 0 and 1, and short words.
 * ReportWriter builds one only when no model has given a usable report, and appends the words to
 * pool names such as "title-" or "asks-", so a new word here needs a pool of that name. The
 * constructor does the work in an order that matters, since later figures read earlier ones. It
 * needs at least one line of the player's to average over; Reports turns away orders with fewer
 * than twenty.
 */
using Solvira.Server.Talk;

namespace Solvira.Server;

/// <summary>What can be counted in a conversation, and what it makes of the two who hold it.</summary>
internal sealed class ConversationFigures
{
    /// <summary>Subjects by the families of words that stand for them.</summary>
    private static readonly (string Keyword, string[] Families)[] Subjects =
    [
        ("food", ["food", "sweet"]), ("animal", ["animal"]), ("family", ["family"]), ("partner", ["partner"]), ("work", ["boss", "exam"]),
        ("music", ["song"]), ("film", ["film"]), ("weather", ["rain", "cold", "hot"]), ("glad", ["glad"]), ("sad", ["sad", "ill"]),
    ];

    public ConversationFigures(ReportOrder order)
    {
        Understanding understanding = Companions.Of(order.Character).Understanding;
        Turn[] said = [.. order.Lines.Where(static line => line.IsPlayers).Select(line => new Turn(order.Memory, new(line.Sent.DateTime), line.Text, Letters.Language(line.Text, order.Language) ?? order.Language))];
        Lines = said.Length;
        Questions = said.Count(static turn => turn.IsQuestion);
        // Days on which either of the two spoke, not only the player.
        Days = order.Lines.Select(static line => line.Sent.Date).Distinct().Count();
        Confided = order.Memory.Facts.Count;
        // A line counts once for a subject, however many of its words fit, but may count for
        // several subjects. "glad" and "sad" are read by key below, so both must stay among the
        // subjects.
        Dictionary<string, int> subjects = Subjects.ToDictionary(static subject => subject.Keyword, subject => said.Count(turn => subject.Families.Any(family => understanding.Has(family, turn.Plain, turn.Language))));
        double glad = (double)subjects["glad"] / Lines, sad = (double)subjects["sad"] / Lines, asks = (double)Questions / Lines;
        // A word says as much as two or three Asian letters.
        double length = said.Average(static turn => turn.Language == "en" ? turn.Plain.Length : turn.Plain.Length * 2.5);

        // With 6 glad and 2 sad lines of 40, over 5 days, this is .3 + .2 * 1.4 + .1 = .68.
        Sweetness = Share(.3 + Math.Min(.5, (glad + sad) * 1.4) + Math.Min(.15, Days * .02));
        Trust = Share(.2 + Math.Min(.5, Confided * .08) + Math.Min(.25, sad));
        // Highest when two lines in five are questions, and lower the further the player strays to
        // either side: .6 over 5 days gives .9 - .2 + .05 = .75.
        Chemistry = Share(.9 - Math.Abs(asks - .4) + Math.Min(.08, Days * .01));
        Asks = asks > .6 ? "you" : asks < .25 ? "them" : "both";
        Words = length < 22 ? "short" : length > 60 ? "long" : "even";
        Sees = glad > .25 ? "light" : Confided > 2 || sad > .15 ? "open" : "careful";
        Confides = Confided > 4 ? "high" : Confided > 0 ? "some" : "none";
        Lasts = Days > 6 ? "long" : Days > 1 ? "some" : "new";
        Advice = Days == 1 ? "return" : asks > .6 ? "tell" : asks < .25 ? "ask" : "rest";
        // The first that fits wins, so more than six days outweigh everything else. Words must be
        // set by now.
        Character = Days > 6 ? "regulars" : Confided > 4 ? "secret" : asks > .6 ? "interview" : Words == "short" ? "telegram" : "chairs";
        string manner = asks > .4 ? "questions" : "answers";
        // Takes more than a third of the lines: of 40, 14 late ones are enough, but 13 are not, as
        // 13 * 3 = 39.
        string hour = said.Count(static turn => turn.Moment.Now.Hour is >= 21 or < 4) * 3 > Lines ? "evenings" : "patience";
        Keywords = [.. subjects.Where(static subject => subject.Value > 0).OrderByDescending(static subject => subject.Value).Take(3).Select(static subject => subject.Key), manner, hour];
        BestLine = FindBest(order, understanding);
    }

    /// <summary>The player's lines. So are the questions among them.</summary>
    public int Lines { get; }

    public int Questions { get; }

    public int Days { get; }

    /// <summary>What the character remembers of the player.</summary>
    public int Confided { get; }

    public double Sweetness { get; }

    public double Trust { get; }

    public double Chemistry { get; }

    // Each names the texts that fit.
    public string Character { get; }

    public string Asks { get; }

    public string Words { get; }

    public string Sees { get; }

    public string Confides { get; }

    public string Lasts { get; }

    public string Advice { get; }

    public string[] Keywords { get; }

    /// <summary>What the character said when it mattered most.</summary>
    public long? BestLine { get; }

    private static double Share(double value) => Math.Clamp(value, .05, .98);

    /// <summary>
    /// Looks for a character's line that directly follows one of the player's, and weighs it by
    /// what the player had said. Null if none fits.
    /// </summary>
    private static long? FindBest(ReportOrder order, Understanding understanding)
    {
        (double Worth, long? Line) best = (0, null);
        for (int i = 1; i < order.Lines.Count; i++)
        {
            (SaidLine before, SaidLine line) = (order.Lines[i - 1], order.Lines[i]);
            int length = ReportWriter.Quote(line.Text).Length;
            if (line.IsPlayers || !before.IsPlayers || length is < 8 or > 160)
                continue;
            string language = Letters.Language(before.Text, order.Language) ?? order.Language;
            string plain = Letters.Plain(before.Text, language);
            bool matters = understanding.Has("sad", plain, language) || understanding.Has("glad", plain, language);
            // A glad or sad line of 60 letters is worth 2 + .5 = 2.5, while any other ends at 2,
            // however long it is.
            double worth = (matters ? 2 : 1) + Math.Min(before.Text.Length, 120) / 120d;
            // Of equals, the later line wins.
            if (worth >= best.Worth)
                best = (worth, line.Id);
        }

        return best.Line;
    }
}
