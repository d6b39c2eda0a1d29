using System.Net.Http.Headers;
using System.Text.Json;
using Solvira.Engine;

namespace Solvira.Sheets;

/// <summary>
/// The web service behind the authors' documents. It is asked one thing at a time; whoever comes meanwhile is told "false"
/// and hears nothing more. Others hear an answer or an error, later and on their own thread.
/// </summary>
internal static class SheetService
{
    private static bool _isBusy;

    private static Uri Address => SheetSettings.Current.Address ?? throw new InvalidOperationException("Nobody has said which service has the authors' documents.");

    /// <summary>Asks for all sheets of a document.</summary>
    public static bool Read(string document, Action<Exception> onError, Action<SheetAnswer> onAnswer)
    {
        string query = $"?fileId={Uri.EscapeDataString(document)}&instruction=1&password={Uri.EscapeDataString(SheetSettings.Current.Password)}";
        return Ask(new(HttpMethod.Get, new Uri(Address, query)), onError, onAnswer);
    }

    /// <summary>Writes a row over the one with the same key, or below all others.</summary>
    public static bool Write(string document, string sheet, string[] cells, Action<Exception> onError, Action<SheetAnswer>? onAnswer)
    {
        var body = new { instruction = 2, fileID = document, sheetID = sheet, key = cells[0], value = cells, password = SheetSettings.Current.Password };
        var content = new ByteArrayContent(JsonSerializer.SerializeToUtf8Bytes(body)) { Headers = { ContentType = new MediaTypeHeaderValue("application/json") } };
        return Ask(new(HttpMethod.Post, Address) { Content = content }, onError, onAnswer);
    }

    private static bool Ask(HttpRequestMessage request, Action<Exception> onError, Action<SheetAnswer>? onAnswer)
    {
        if (_isBusy)
            return false;
        _isBusy = true;
        Tell(Exchange(request), onError, onAnswer).Forget();
        return true;
    }

    private static async Task Tell(Task<SheetAnswer> exchange, Action<Exception> onError, Action<SheetAnswer>? onAnswer)
    {
        SheetAnswer answer;
        try
        {
            answer = await exchange;
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or JsonException)
        {
            onError(error);
            return;
        }

        onAnswer?.Invoke(answer);
    }

    private static async Task<SheetAnswer> Exchange(HttpRequestMessage request)
    {
        try
        {
            // A proxy that the system names can't reach a service on this machine.
            using var http = new HttpClient(new SocketsHttpHandler { UseProxy = !request.RequestUri!.IsLoopback }) { Timeout = TimeSpan.FromSeconds(60) };
            using HttpResponseMessage response = (await http.SendAsync(request)).EnsureSuccessStatusCode();
            SheetAnswer answer = SheetAnswer.Parse(await response.Content.ReadAsStringAsync());
            return answer.Error == null ? answer : throw new HttpRequestException($"The service refused: {answer.Error.EType} {answer.Error.Message}");
        }
        finally
        {
            _isBusy = false;
        }
    }
}
