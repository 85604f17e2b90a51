namespace Pebblewick.Engine;

/// <summary>Sends one request. Throws only for a cancelled one; a failed transfer comes back as <see cref="HttpReply.Error"/>.</summary>
public interface IHttp
{
    Task<HttpReply> Send(HttpCall call, CancellationToken cancel);
}

/// <param name="Received">Told the bytes that have arrived so far and the length that the server gave (0 when it gave none). Runs on any thread.</param>
/// <param name="Limit">A longer answer, also when it only unpacks to more, is broken off.</param>
public sealed record HttpCall(
    string Method,
    string Address,
    IReadOnlyList<KeyValuePair<string, string>>? Headers = null,
    byte[]? Body = null,
    Action<long, long>? Received = null,
    long Limit = 1 << 28);

/// <param name="Status">0 when no answer came.</param>
/// <param name="Error">Blank when an answer came, whatever its status.</param>
public sealed record HttpReply(int Status, IReadOnlyList<KeyValuePair<string, string>> Headers, byte[] Body, string Error = "");
