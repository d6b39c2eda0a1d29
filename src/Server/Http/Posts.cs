namespace Solvira.Server;

/// <summary>Remembers what posts were answered. A client that lost the answer asks again and must get the same.</summary>
internal static class Posts
{
    public static byte[] Once(Call call, string post, Func<byte[]> act)
    {
        Refuse.Text(post);
        if (Earlier(call, post) is { } earlier)
            return earlier;
        byte[] answer = act();
        call.Data.Execute($"INSERT INTO answers VALUES ({call.Player}, {post}, {call.Now}, {(answer.Length == 0 ? null : answer)})");
        return answer;
    }

    /// <summary>What a post was answered before, or null.</summary>
    public static byte[]? Earlier(Call call, string? post) => call.Data.First(
        $"SELECT answer FROM answers WHERE player = {call.Player} AND post = {post}",
        row => row.IsDBNull(0) ? [] : row.GetFieldValue<byte[]>(0));

    public static void Forget(Call call) =>
        call.Data.Execute($"DELETE FROM answers WHERE player = {call.Player} AND answered < {call.Now.AddDays(-call.Settings.AnswerDays)}");
}
