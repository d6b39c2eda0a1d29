/*
 * Runs a small web service on this machine and lets sheet classes load from it and write to it.
 * Serve starts the service with an answer chosen by the test and points the static
 * SheetSettings.Current at it, so it has to come before any request. Results arrive through
 * callbacks or in Errors, and the tests wait for them with a limit of 30 seconds. The tests cover
 * failed requests, the password, and when loaded rows replace those in memory.
 */
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using StoryConfigs;

namespace Solvira.Sheets.Tests;

public sealed class SheetServiceTests : SheetTest
{
    /// <summary>
    /// Holds characters with a meaning in addresses, so it arrives whole only if it is escaped
    /// properly.
    /// </summary>
    private const string Password = "a&b=c d/é";

    private readonly WebApplication _service = WebApplication.CreateSlimBuilder().Build();
    private readonly HighlightStruct _row = new() { highlight_id = "door", radius_multiplier = 1.5, arrow_position = "Left", description_kr = "", description_jp = "", description_en = "" };

    /// <summary>
    /// The service can be awaited only by blocking here, since Dispose is synchronous. It stops
    /// before the base class cleans up.
    /// </summary>
    public override void Dispose()
    {
        _service.DisposeAsync().AsTask().Wait();
        base.Dispose();
    }

    [Fact]
    public async Task A_refusal_is_logged_without_the_password_and_the_next_request_goes_out()
    {
        var refusal = new TaskCompletionSource();
        await Serve(async context =>
        {
            if (context.Request.Method == "GET")
            {
                // Holds the answer back until the test releases it, so that the load is surely
                // still under way when Write is called.
                await refusal.Task;
                Assert.Equal(("document", "1", Password), ((string?)context.Request.Query["fileId"], (string?)context.Request.Query["instruction"], (string?)context.Request.Query["password"]));
                // The error carries the password in two places, as a service that echoes the
                // request would. The log may repeat the type and the message but not these.
                return new { error = new { message = "No such document.", eType = "Missing", eReq = new { password = Password }, eStackTrace = Password } };
            }

            using JsonDocument body = await JsonDocument.ParseAsync(context.Request.Body);
            Assert.Equal("application/json", context.Request.ContentType);
            Assert.Equal("""["door","1.5","Left","","",""]""", body.RootElement.GetProperty("value").GetRawText());
            Assert.Equal("17 door " + Password, string.Join(' ', new[] { "sheetID", "key", "password" }.Select(name => body.RootElement.GetProperty(name).GetString())));
            return new { isUpdate = true };
        });

        HighlightStruct.LoadFromGoogle((_, _) => Assert.Fail("There is nothing to hear of."));
        // A write during a running load isn't queued: it is dropped and logged at once, before the
        // refusal is released.
        HighlightStruct.Write(_row);
        Assert.Contains("StoryConfigs/HighlightStruct: the row \"door\" is not written", Assert.Single(Errors));
        refusal.SetResult();
        await Until(() => Errors.Count > 1);
        Assert.Contains("Missing No such document.", Errors[1]);
        Assert.DoesNotContain(Password, Errors[1]);
        // The password could also leak in its escaped form, as part of the request's address.
        Assert.DoesNotContain(Uri.EscapeDataString(Password), Errors[1]);

        var written = new TaskCompletionSource<bool>();
        // The failed load must have freed the way for further requests, so the same row now goes
        // out and adds no error.
        HighlightStruct.Write(_row, answer => written.SetResult(answer.IsUpdate));
        Assert.True(await written.Task.WaitAsync(TimeSpan.FromSeconds(30)));
        Assert.Equal(2, Errors.Count);
    }

    [Fact]
    public async Task Rows_from_the_web_replace_those_at_hand_only_when_asked_to()
    {
        int asked = 0;
        // Numbers each answer, so a row tells which request it came from.
        await Serve(_ => Task.FromResult<object>(
            new SheetAnswer(new Dictionary<string, OrderedDictionary<string, string?[]>> { ["Sent"] = new() { ["name:string"] = [$"row {++asked}"] } })));

        Assert.Equal("row 1", await Fetch(false));
        Assert.Equal("row 2", await Fetch(false));
        // The first load filled an empty table. The second handed row 2 to its callback but left
        // row 1 in memory, because replace was false.
        Assert.Equal("row 1", Assert.Single(Sent.GetList()).name);
        Assert.Equal("row 3", await Fetch(true));
        Assert.Equal("row 3", Assert.Single(Sent.GetList()).name);

        static async Task<string?> Fetch(bool replace)
        {
            var heard = new TaskCompletionSource<string?>();
            Sent.LoadFromGoogle((list, _) => heard.SetResult(list?.Single().name), replace);
            return await heard.Task.WaitAsync(TimeSpan.FromSeconds(30));
        }
    }

    /// <summary>
    /// Setting the address is what throws. Serve uses plain http too, but to the loopback address,
    /// which is accepted.
    /// </summary>
    [Fact]
    public void The_password_never_travels_unencrypted() =>
        Assert.Throws<ArgumentException>(() => new SheetSettings { Address = new("http://sheets.example/service") });

    private async Task Serve(Func<HttpContext, Task<object>> answer)
    {
        // Port 0 lets the system pick a free one. Urls holds the real port only after the start,
        // so the settings are made afterwards.
        _service.Urls.Add("http://127.0.0.1:0");
        _service.Run(async context => await context.Response.WriteAsJsonAsync(await answer(context)));
        await _service.StartAsync();
        SheetSettings.Current = new()
        {
            Folder = Folder,
            Address = new(_service.Urls.Single()),
            Password = Password,
            DocumentIds = new Dictionary<string, string> { ["StoryConfigs"] = "document", ["Solvira.Sheets.Tests"] = "another" },
            SheetIds = new Dictionary<string, string> { ["HighlightStruct"] = "17" },
        };
    }

    /// <summary>
    /// Looks every tenth of a second, up to 300 times, and then returns without failing; the check
    /// after it has to notice that nothing came.
    /// </summary>
    private static async Task Until(Func<bool> isDone)
    {
        for (int i = 0; i < 300 && !isDone(); i++)
            await Task.Delay(100);
    }
}

/// <summary>
/// Has a table of its own because rows are kept per class: the test needs one that is still empty
/// at its first load.
/// </summary>
[Sheet("name")]
public sealed class Sent : SheetTable<Sent>
{
    public string? name;
}
