using System.Text;

namespace Pebblewick.Engine;

/// <summary>A request to a web server, or to the package of the game for addresses that begin with <see cref="Package"/>.</summary>
public sealed class WebRequest(string method, string address, byte[]? body = null) : IDisposable
{
    public const string Package = "package:/";

    readonly List<KeyValuePair<string, string>> m_headers = [];
    readonly CancellationTokenSource m_cancel = new();
    HttpReply? m_reply;
    long m_received, m_length;

    /// <summary>Bytes that an answer may have: far more than any of the game's backend, and little enough to be read as text.</summary>
    public long Limit { get; init; } = 2 << 20;

    public static WebRequest Get(string address) => new("GET", address);
    public static WebRequest Post(string address, byte[] body) => new("POST", address, body);
    public static WebRequest Put(string address, byte[] body) => new("PUT", address, body);
    public static WebRequest Delete(string address) => new("DELETE", address);

    public string Method => method;
    public string Address => address;

    /// <summary>What is sent along.</summary>
    public byte[]? Body => body;

    public WebOutcome Outcome => m_reply switch
    {
        null => WebOutcome.InProgress,
        { Status: 0 } => WebOutcome.ConnectionError,
        { Status: >= 400 } => WebOutcome.ProtocolError,
        _ => WebOutcome.Success,
    };

    /// <summary>The HTTP status; 0 when no answer came.</summary>
    public int Status => m_reply?.Status ?? 0;

    /// <summary>Empty unless something went wrong.</summary>
    public string Error => Outcome == WebOutcome.ProtocolError ? $"The server answered with status {Status}." : m_reply?.Error ?? "";

    /// <summary>The bytes of the answer.</summary>
    public byte[] Bytes => m_reply?.Body ?? [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>How many bytes have arrived so far.</summary>
    public long Received => Volatile.Read(ref m_received);

    /// <summary>How much of the answer is here, from 0 to 1; stays at 0 while the server doesn't tell the length.</summary>
    public float Progress => Outcome == WebOutcome.Success ? 1 : Volatile.Read(ref m_length) is > 0 and long length ? Math.Min(1, Received / (float)length) : 0;

    /// <summary>Sets a header of the request, in place of one of that name.</summary>
    public void SetHeader(string name, string value)
    {
        m_headers.RemoveAll(header => Same(header.Key, name));
        m_headers.Add(new(name, value));
    }

    /// <summary>A header of the request; empty when there is none.</summary>
    public string Header(string name) => Find(m_headers, name);

    /// <summary>A header of the answer; empty when there is none.</summary>
    public string ReplyHeader(string name) => Find(m_reply?.Headers ?? [], name);

    /// <summary>Ends when the answer is here or the transfer failed, and never throws.</summary>
    public async Task Send()
    {
        try
        {
            HttpReply reply = address.StartsWith(Package, StringComparison.Ordinal)
                ? await Wait.Worker(FromPackage)
                : await Host.Current.Platform.Http.Send(new(method, address, m_headers, body, Progressed, Limit), m_cancel.Token);
            m_received = reply.Body.Length;
            m_reply = reply;
        }
        catch (Exception error)
        {
            m_reply = new(0, [], [], error.Message);
        }
    }

    /// <summary>Breaks the transfer off if it still runs.</summary>
    public void Dispose() => m_cancel.Cancel();

    HttpReply FromPackage()
    {
        string name = address[Package.Length..];
        try
        {
            return new(200, [], Host.Current.Platform.Package.Read(name));
        }
        catch (Exception error) when (error is FileNotFoundException or ArgumentException)
        {
            return new(404, [], []);
        }
    }

    void Progressed(long received, long length)
    {
        Volatile.Write(ref m_received, received);
        Volatile.Write(ref m_length, length);
    }

    static string Find(IReadOnlyList<KeyValuePair<string, string>> headers, string name)
    {
        foreach ((string key, string value) in headers)
        {
            if (Same(key, name))
                return value;
        }
        return "";
    }

    static bool Same(string a, string b) => a.Equals(b, StringComparison.OrdinalIgnoreCase);
}
