namespace Solvira.Server;

/// <summary>Finds the words of the characters.</summary>
internal interface ISpeaker
{
    /// <summary>A reply, piece by piece. What was learnt on the way is in the talk's memory when it ends.</summary>
    IAsyncEnumerable<string> Answer(OpenTalk talk, CancellationToken interruption);
}
