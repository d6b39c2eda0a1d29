/*
 * Calls the methods of IApiRepository by reflection against the real server, and checks the exact
 * paths that some of them ask for. For ServerAnswersEveryCall, Fill makes each argument from its
 * type and name, taking values from Sense where name and type both fit. A method listed in Refused
 * may fail with status 409; any other error is collected and reported at the end. A new method is
 * thus covered by itself, but a new parameter that the server checks may need an entry in Sense.
 */
using System.Net;
using System.Reflection;
using Solvira.ApiTypes.User;
using Solvira.Net;

namespace Solvira.Game.Tests.Net;

public sealed class ApiRepositoryTests : ClientTest
{
    /// <summary>What a sensible client says wherever these names occur; everything else is left at its default.</summary>
    private static readonly Dictionary<string, object> Sense = new()
    {
        ["user_id"] = "guest 1",
        ["language"] = "Korean",
        ["name"] = "Rena",
        ["energy"] = 100,
        ["level"] = 1,
        ["amount"] = 0,
        ["element_id"] = "Beverage_Item1_Lv3_SmallWaterBottle",
        ["product_id"] = "solvira.coins.free",
        ["method"] = "Free",
        ["spend_type"] = "LoginReward",
        ["reward"] = "energy",
        ["character_id"] = "ethan",
        ["characterId"] = "ethan",
        ["skin_id"] = "default",
        ["background_id"] = "cafe",
        ["progress"] = "sync",
        ["charge_type"] = "diamond",
        ["date"] = new DateTime(2026, 1, 5),
        ["since"] = new DateTime(2026, 1, 5),
        ["storyId"] = "main_01_01",
        ["keys"] = new[] { "c2601-quest", "x & y" },
        ["gift_id"] = "coffee",
        ["giftIds"] = new[] { "coffee", "x & y" },
        ["data"] = new Dictionary<string, object?> { ["field"] = new Dictionary<string, int> { ["Width"] = 7 } },
    };

    /// <summary>They name something that only exists after it was made, so a new player is refused.</summary>
    private static readonly string[] Refused =
    [
        nameof(IApiRepository.ClaimSpecialRewards), nameof(IApiRepository.ClaimProfileKeywordRewards), nameof(IApiRepository.GetDialogueReportDetail),
        nameof(IApiRepository.ClaimDailyMission), nameof(IApiRepository.SendGiftVideo),
        nameof(IApiRepository.SignInAtProvider), nameof(IApiRepository.LinkProvider),
    ];

    /// <summary>
    /// A concrete type to put in for the type parameter of generic methods, which can't be invoked
    /// while open.
    /// </summary>
    public sealed class Documents : UserGameMultipleDataResponse<Dictionary<string, object>>;

    [Fact]
    public void ServerAnswersEveryCall() => Do(async () =>
    {
        List<string> failures = [];
        // The account goes last, or the others would find nobody.
        foreach (MethodInfo method in typeof(IApiRepository).GetMethods().OrderBy(method => method.Name == nameof(IApiRepository.DeleteUserAccount)))
        {
            // These return no task, so the cast below would fail.
            if (method.ReturnType == typeof(string))
                continue;
            MethodInfo call = method.IsGenericMethod ? method.MakeGenericMethod(typeof(Documents)) : method;
            try
            {
                // Awaiting gives the task's own exception. One thrown before a task exists comes
                // wrapped by reflection, has no status and so counts as a failure.
                await (Task)call.Invoke(Repository, [.. call.GetParameters().Select(parameter => Fill(parameter.ParameterType, parameter.Name!))])!;
            }
            catch (Exception error)
            {
                if (!Refused.Contains(method.Name) || (error as HttpRequestException)?.StatusCode != HttpStatusCode.Conflict)
                    failures.Add($"{method.Name}: {error.Message}");
            }
        }

        Assert.Empty(failures);
        // One pair of log fragments for each refused method: seven names make fourteen.
        Rig.ExpectErrors([.. Refused.SelectMany(_ => new[] { "[ApiClient] ", "409" })]);
    });

    [Fact]
    public void BuildsPaths()
    {
        // Made by hand so that the result doesn't depend on the zone data of the machine.
        TimeZoneInfo seoul = TimeZoneInfo.CreateCustomTimeZone("Seoul", TimeSpan.FromHours(9), null, null);
        // The object itself isn't needed, only its clock and zone, by which the dates below are
        // turned into paths.
        _ = new Stage(Clock.Manual(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero), seoul));
        Assert.Equal("/chat/chat-count/ethan", PathOf(api => api.GetChatCount("ethan")));
        Assert.Equal("/chat/chat-count/all/main_01_02?round=0", PathOf(api => api.GetChatCount("all", "main_01_02")));
        // Midnight in Seoul on 5 January is nine hours earlier in UTC: 15:00 on the 4th.
        Assert.Equal("/chat/daily-chat-count?since=2026-01-04T15:00:00Z", PathOf(api => api.GetDailyChatCount(new DateTime(2026, 1, 5))));
        // Only the day goes into the path; the hour is dropped.
        Assert.Equal("/user/claim-login-rewards/2026-01-05", PathOf(api => api.ClaimLoginRewards(new DateTime(2026, 1, 5, 23, 0, 0))));
        // The comma between ids stays plain, while the one within an id becomes %2C, so the two
        // can be told apart.
        Assert.Equal("/gift/my-gift-counts?gift_ids=hot%20soup,bread%2Cbutter", PathOf(api => api.GetMyGiftCounts(["hot soup", "bread,butter"])));
        Assert.Equal("/user/claim-invite-reward/a%2Fb%3Fc", PathOf(api => api.ClaimInviteReward("a/b?c")));
    }

    /// <summary>The path that a call asks for, as the log tells it.</summary>
    private string? PathOf(Func<IApiRepository, Task> call)
    {
        string? path = null;
        // Keeps only the first line written during the call, cut after the server's address; that
        // line must therefore be the one that names the request.
        void Read(LogLevel level, string line) => path ??= line[(line.IndexOf(Server.Address) + Server.Address.Length)..];
        Log.Written += Read;
        // The request really runs and has to succeed, since Wait throws if it fails.
        call(Repository).Wait();
        Log.Written -= Read;
        return path;
    }

    private static object? Fill(Type type, string name)
    {
        // The type must fit too: a name known as a number isn't used for a string parameter, which
        // gets "1" below.
        if (Sense.TryGetValue(name, out object? value) && type.IsInstanceOfType(value))
            return value;
        if (type == typeof(string))
            return "1";
        // Gives zero or the like, and null for a nullable type.
        if (type.IsValueType)
            return Activator.CreateInstance(type);
        // Other types need a public constructor without parameters. Only their public fields are
        // filled, and only one level deep.
        object record = Activator.CreateInstance(type)!;
        foreach (FieldInfo field in type.GetFields())
        {
            if (Sense.TryGetValue(field.Name, out object? known) && field.FieldType.IsInstanceOfType(known))
                field.SetValue(record, known);
        }

        return record;
    }
}
