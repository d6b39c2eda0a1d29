/*
 * Gives chat authors two modes on the command line. A single word opens a console talk with that
 * character; any other number of words checks all characters and prints their slips. The talk
 * carries one memory and one moment from line to line, and lines starting with "@" change only the
 * moment.
 */
using System.Text.Json;
using Solvira.Server.Talk;

namespace Solvira.Studio.Chat;

/// <summary>What authors of the chat need: a strict reader, and somebody to talk to.</summary>
internal static class ChatCommands
{
    public const string Usage = """
        chat                          reads what everybody can say in the chat, and lists mistakes
        chat CHARACTER                talks to somebody; "@chapter 9", "@hour 22", "@close 3", "@day 1" and "@language ko" change the moment
    """;

    public static int Run(string[] words, string sources)
    {
        if (words is [var character])
        {
            Talk(new ChatCheck(sources, character).Companion);
            return 0;
        }

        // Characters are checked in parallel, but AsOrdered keeps the slips in the order of the
        // names.
        string[] slips = [.. ChatCheck.Characters(sources).AsParallel().AsOrdered().SelectMany(name => new ChatCheck(sources, name).Slips)];
        foreach (string slip in slips)
            Console.WriteLine(slip);
        // The result is 1 as soon as there is one slip, so a calling script can tell.
        return slips.Length == 0 ? 0 : 1;
    }

    private static void Talk(Companion companion)
    {
        Server.Talk.Memory memory = new();
        Moment moment = new(DateTime.Now);
        // An empty line ends the talk, as does the end of the input.
        while (Console.ReadLine() is { Length: > 0 } line)
        {
            if (line[0] == '@')
            {
                moment = Change(moment, line[1..].Split(' '));
                continue;
            }

            moment = moment with { Now = moment.Now.AddSeconds(40) };
            // What is kept between two lines passes through JSON, as on the server.
            memory = JsonSerializer.Deserialize<Server.Talk.Memory>(JsonSerializer.Serialize(memory))!;
            Reply reply = companion.Answer(memory, moment, line);
            Console.WriteLine($"\n{reply.Text}\n({reply.From}, {reply.Sure:0.00})\n");
        }
    }

    /// <summary>
    /// "day" adds to the date, while "hour" counts from midnight of the current day and may go
    /// back.
    /// </summary>
    private static Moment Change(Moment moment, string[] words) => words switch
    {
        ["day", var days] => moment with { Now = moment.Now.AddDays(int.Parse(days)) },
        ["hour", var hour] => moment with { Now = moment.Now.Date.AddHours(int.Parse(hour)) },
        ["chapter", var chapter] => moment with { Chapter = int.Parse(chapter) },
        ["close", var level] => moment with { Close = int.Parse(level) },
        ["language", var language] => moment with { Language = language },
        _ => throw new FormatException($"Nobody knows \"@{string.Join(' ', words)}\"."),
    };
}
