/*
 * Sends a call through one shared client and turns its outcome into a reply. Send checks the
 * address, builds the request, waits for the headers and lets Read gather the body in pieces. One
 * cancellation source runs through all of this: it fires when the caller cancels or when nothing
 * has arrived for the length of Patience, and each piece sets it anew. Refused addresses, network
 * failures and silence come back as status 0 with a text, while a cancel by the caller leaves as
 * an exception.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;

namespace Pebblewick.Engine;

/// <summary>Asks the network. Only https, and http to this machine itself for local servers.</summary>
public sealed class NetworkHttp : IHttp
{
    static readonly HttpClient s_client = new(new SocketsHttpHandler { AutomaticDecompression = DecompressionMethods.All, ConnectCallback = Connect })
    {
        Timeout = Timeout.InfiniteTimeSpan,   // large bundles take their time
    };

    /// <summary>A transfer in which nothing arrives for this long has failed.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromSeconds(30);

    public async Task<HttpReply> Send(HttpCall call, CancellationToken cancel)
    {
        if (!Uri.TryCreate(call.Address, UriKind.Absolute, out Uri? address) || !IsAllowed(address))
            return new(0, [], [], Refuse(call.Address));
        // Linked, so one token serves both the caller's cancel and the timer; the catch below
        // tells them apart by asking the caller's token.
        using var silence = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        silence.CancelAfter(Patience);
        try
        {
            using HttpRequestMessage request = Request(call, address);
            using HttpResponseMessage answer = await s_client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, silence.Token).ConfigureAwait(false);
            // SendAsync has returned with only the headers, so the body is still to come. That
            // lets Read renew the timer and report progress while it arrives.
            byte[] body = await Read(answer.Content, call, silence).ConfigureAwait(false);
            // Error statuses such as 404 are answers too and keep their body. Headers that
            // describe the content, such as Content-Type, are held in a collection of their own,
            // so both are joined.
            return new((int)answer.StatusCode, [.. Headers(answer.Headers), .. Headers(answer.Content.Headers)], body);
        }
        catch (Exception error) when (error is HttpRequestException or IOException or FormatException)
        {
            // A method name that isn't a valid token ends here as a FormatException, and a body
            // above the limit as an IOException.
            return new(0, [], [], error.Message);
        }
        catch (OperationCanceledException) when (!cancel.IsCancellationRequested)
        {
            return new(0, [], [], $"{address.Host} was silent for {Patience.TotalSeconds} s.");
        }
    }

    /// <summary>
    /// Https may go to any host, http only to a loopback one.
    /// </summary>
    static bool IsAllowed(Uri address) => address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback;

    static string Refuse(string address) => $"\"{address}\" is not a web address that may be asked.";

    /// <summary>Connects to an address that is allowed. It is checked here too, since a server may send the game on to another one.</summary>
    static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken cancel)
    {
        Uri address = context.InitialRequestMessage.RequestUri!;
        if (!IsAllowed(address))
            throw new HttpRequestException(Refuse(address.ToString()));
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(context.DnsEndPoint, cancel).ConfigureAwait(false);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            // Until the stream exists nothing else owns the socket, so a failed or cancelled
            // connect must release it here.
            socket.Dispose();
            throw;
        }
    }

    static HttpRequestMessage Request(HttpCall call, Uri address)
    {
        var request = new HttpRequestMessage(new HttpMethod(call.Method), address);
        if (call.Body != null)
            request.Content = new ByteArrayContent(call.Body);
        foreach ((string name, string value) in call.Headers ?? [])
        {
            // Returns false for names that belong to the content, such as Content-Type; these go
            // on to the content's own headers.
            if (request.Headers.TryAddWithoutValidation(name, value))
                continue;
            // Those that describe the body, which a GET may carry as well.
            request.Content ??= new ByteArrayContent([]);
            request.Content.Headers.TryAddWithoutValidation(name, value);
        }
        return request;
    }

    async Task<byte[]> Read(HttpContent content, HttpCall call, CancellationTokenSource silence)
    {
        // 0 stands for unknown, as in a chunked answer or one that was decompressed on the way.
        // Received is given the same 0.
        long length = content.Headers.ContentLength ?? 0;
        // The announced length only sets the first capacity, capped by the limit so that a huge
        // claim reserves no more than that.
        using var all = new MemoryStream((int)Math.Min(length, call.Limit));
        using Stream stream = await content.ReadAsStreamAsync(silence.Token).ConfigureAwait(false);
        byte[] part = new byte[1 << 16];
        for (int count; (count = await stream.ReadAsync(part, silence.Token).ConfigureAwait(false)) > 0;)
        {
            // Each piece grants the full time again: with 30 s, one that arrives after 25 s moves
            // the end to 55 s. A slow transfer may thus last far longer than Patience.
            silence.CancelAfter(Patience);
            // Counts what really arrived, before storing it, since the announced length may be
            // missing.
            if (all.Length + count > call.Limit)
                throw new IOException($"The answer is longer than {call.Limit} bytes.");
            all.Write(part, 0, count);
            call.Received?.Invoke(all.Length, length);
        }
        return all.ToArray();
    }

    static IEnumerable<KeyValuePair<string, string>> Headers(HttpHeaders headers) =>
        headers.Select(static header => KeyValuePair.Create(header.Key, string.Join(", ", header.Value)));
}
