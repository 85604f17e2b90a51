/*
 * Sends a web request and gives back status, headers and the whole body. Send checks the address
 * before anything goes out, Request builds the message, and Read gathers the body, telling of
 * progress if the caller listens. A refused address or a failed connection comes back as status 0
 * with a message, while the caller's own cancelling is thrown on to the caller. All calls share
 * one client and so its open connections.
 */
using System.Net;
using System.Net.Http.Headers;

namespace Pebblewick.Engine.Desktop;

/// <summary>Only https, and http to this machine itself for local servers.</summary>
sealed class DesktopHttp : IHttp
{
    static readonly HttpClient s_client = new(new SocketsHttpHandler { AutomaticDecompression = DecompressionMethods.All, ConnectTimeout = TimeSpan.FromSeconds(15) })
    {
        Timeout = Timeout.InfiniteTimeSpan,   // large bundles take their time; callers cancel
    };

    public async Task<HttpReply> Send(HttpCall call, CancellationToken cancel)
    {
        if (!Uri.TryCreate(call.Address, UriKind.Absolute, out Uri? address) || !IsAllowed(address))
            return new(0, [], [], $"\"{call.Address}\" is not a web address that may be asked.");
        try
        {
            using HttpRequestMessage request = Request(call, address);
            using HttpResponseMessage answer = await s_client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancel).ConfigureAwait(false);
            // SendAsync has returned as soon as the headers were there, so the body is still
            // arriving and its progress can be told.
            byte[] body = await Read(answer.Content, call.Received, cancel).ConfigureAwait(false);
            return new((int)answer.StatusCode, [.. Headers(answer.Headers), .. Headers(answer.Content.Headers)], body);
        }
        catch (Exception error) when (error is HttpRequestException or IOException or FormatException || error is OperationCanceledException && !cancel.IsCancellationRequested)
        {
            // A connection that takes over 15 seconds also ends here: it comes as a cancellation
            // that the caller did not ask for. A malformed method name is the FormatException.
            return new(0, [], [], error.Message);
        }
    }

    static bool IsAllowed(Uri address) => address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback;

    static HttpRequestMessage Request(HttpCall call, Uri address)
    {
        var request = new HttpRequestMessage(new HttpMethod(call.Method), address);
        if (call.Body != null)
            request.Content = new ByteArrayContent(call.Body);
        foreach ((string name, string value) in call.Headers ?? [])
        {
            // Answers false for a header that belongs to the body, such as Content-Type, which
            // then goes to the content.
            if (request.Headers.TryAddWithoutValidation(name, value))
                continue;
            // Those that describe the body, which a GET may carry as well.
            request.Content ??= new ByteArrayContent([]);
            request.Content.Headers.TryAddWithoutValidation(name, value);
        }
        return request;
    }

    static async Task<byte[]> Read(HttpContent content, Action<long, long>? received, CancellationToken cancel)
    {
        if (received == null)
            return await content.ReadAsByteArrayAsync(cancel).ConfigureAwait(false);
        // Stays 0 when the server names no length or the body was decompressed on the way, so a
        // listener must expect a total of 0.
        long length = content.Headers.ContentLength ?? 0;
        // Only the first reservation is capped, at 256 MB, which also keeps the cast within an
        // int; a longer body makes the stream grow.
        using var all = new MemoryStream((int)Math.Min(length, 1 << 28));
        using Stream stream = await content.ReadAsStreamAsync(cancel).ConfigureAwait(false);
        byte[] part = new byte[1 << 16];
        for (int count; (count = await stream.ReadAsync(part, cancel).ConfigureAwait(false)) > 0;)
        {
            all.Write(part, 0, count);
            // Gets the bytes so far and the total, after each part of at most 64 KB, and may run
            // on another thread than the caller's.
            received(all.Length, length);
        }
        return all.ToArray();
    }

    /// <summary>
    /// A header that comes several times becomes one pair: the values "a" and "b" give "a, b".
    /// </summary>
    static IEnumerable<KeyValuePair<string, string>> Headers(HttpHeaders headers) =>
        headers.Select(static header => KeyValuePair.Create(header.Key, string.Join(", ", header.Value)));
}
