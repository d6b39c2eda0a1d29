using System.Net;
using System.Net.Http.Headers;
using System.Security.Cryptography;

namespace Solvira.Engine;

/// <summary>Fetches bundles: resumes what broke off, checks what arrived, and tries again where that may help.</summary>
public class BundleProvider(HttpMessageHandler? handler = null)
{
    /// <summary>What an error says when the device cannot take any more.</summary>
    public const string CannotWrite = "Unable to write data";

    private const int Attempts = 4;
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(30);

    /// <summary>How long a server may need for something that nobody asked for before.</summary>
    private static readonly TimeSpan LongestWork = TimeSpan.FromMinutes(5);

    private HttpClient? _http;

    /// <summary>Whether another attempt may succeed where this error ended one.</summary>
    public virtual bool ShouldRetryDownloadError(Exception error) => error switch
    {
        HttpRequestException { StatusCode: >= HttpStatusCode.BadRequest and < HttpStatusCode.InternalServerError } => false,
        _ => error.Message != CannotWrite,
    };

    /// <summary>A small file as a whole.</summary>
    /// <param name="isMade">Whether the server may have to make it first.</param>
    internal async Task<byte[]> Read(Uri address, CancellationToken cancellation, bool isMade = false)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        patience.CancelAfter(isMade ? LongestWork : LongestSilence);
        return await ClientFor(address).GetByteArrayAsync(address, patience.Token);
    }

    /// <summary>Fetches a bundle. <paramref name="progress"/> hears how many of its bytes are on the device by now.</summary>
    internal async Task Download(Bundle bundle, Uri address, string path, Action<long> progress, CancellationToken cancellation)
    {
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                await Fetch(bundle, address, path, progress, cancellation);
                return;
            }
            catch (Exception error) when (attempt < Attempts && !cancellation.IsCancellationRequested && ShouldRetryDownloadError(error))
            {
                Log.Warning($"[BundleProvider] {bundle.Name} broke off: {error.Message}");
                await Task.Delay(TimeSpan.FromSeconds(.25 * Math.Pow(2, attempt)), cancellation);
            }
        }
    }

    /// <summary>A store has one server. A proxy that the system names can't reach one on this machine.</summary>
    private HttpClient ClientFor(Uri address) =>
        _http ??= new HttpClient(handler ?? new SocketsHttpHandler { UseProxy = !address.IsLoopback, ConnectTimeout = LongestSilence }) { Timeout = Timeout.InfiniteTimeSpan };

    private async Task Fetch(Bundle bundle, Uri address, string path, Action<long> progress, CancellationToken cancellation)
    {
        string unfinished = path + ".part";
        await using (FileStream file = OpenForWriting(unfinished))
        {
            if (file.Length > bundle.Size)
                file.SetLength(0);
            if (file.Length < bundle.Size)
                await Receive(file, bundle.Size, address, progress, cancellation);
            file.Position = 0;
            if (Convert.ToHexStringLower(await SHA256.HashDataAsync(file, cancellation)) != bundle.Sha256)
            {
                file.SetLength(0);
                throw new InvalidDataException($"{address} is not what the catalogue promises.");
            }
        }

        File.Move(unfinished, path, true);
        progress(bundle.Size);
    }

    private async Task Receive(FileStream file, long size, Uri address, Action<long> progress, CancellationToken cancellation)
    {
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        if (file.Length > 0)
            request.Headers.Range = new RangeHeaderValue(file.Length, null);
        silence.CancelAfter(LongestSilence);
        using HttpResponseMessage response = await ClientFor(address).SendAsync(request, HttpCompletionOption.ResponseHeadersRead, silence.Token);
        response.EnsureSuccessStatusCode();
        // A server that knows no ranges begins anew.
        if (response.StatusCode != HttpStatusCode.PartialContent)
            file.SetLength(0);
        file.Position = file.Length;

        await using Stream content = await response.Content.ReadAsStreamAsync(cancellation);
        byte[] buffer = new byte[128 * 1024];
        while (file.Position <= size)
        {
            silence.CancelAfter(LongestSilence);
            int count = await content.ReadAsync(buffer, silence.Token);
            if (count == 0)
                break;
            await Write(file, buffer.AsMemory(0, count), cancellation);
            progress(file.Position);
        }

        if (file.Position < size)
            throw new IOException("The server said too little.");
    }

    private static async Task Write(FileStream file, ReadOnlyMemory<byte> bytes, CancellationToken cancellation)
    {
        try
        {
            await file.WriteAsync(bytes, cancellation);
        }
        catch (IOException error)
        {
            throw new IOException(CannotWrite, error);
        }
    }

    private static FileStream OpenForWriting(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // What a buffer still holds would complain of a full device only while the file is closed.
        return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
    }
}
