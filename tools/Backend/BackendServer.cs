using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pebblewick.Backend;

/// <summary>Stands in for the game's backend: users, tables of records, and queries. It answers this machine only.</summary>
public sealed class BackendServer : IDisposable
{
    const string JsonType = "application/json;charset=utf-8";

    readonly HttpListener m_listener;
    readonly Users m_users;
    readonly Tables m_tables;
    readonly Services m_services;
    readonly Lock m_lock = new();

    /// <param name="port">0 finds a free one.</param>
    public BackendServer(string folder, int port = 0)
    {
        var records = new RecordFiles(folder);
        m_users = new Users(records);
        m_tables = new Tables(records);
        m_services = new Services(folder);
        (m_listener, Address) = Listen(port);
        _ = Serve();
    }

    /// <summary>Without a slash at its end.</summary>
    public string Address { get; }

    /// <summary>Told each request, without its headers and body, and the status of the answer. Runs on any thread.</summary>
    public event Action<string, int>? Asked;

    /// <summary>Makes all logins void, as when they are too old.</summary>
    public void ExpireTokens()
    {
        lock (m_lock)
            m_users.ExpireTokens();
    }

    public void Dispose() => m_listener.Close();

    static (HttpListener, string) Listen(int port)
    {
        for (int attempt = 1; ; attempt++)
        {
            string address = $"http://127.0.0.1:{(port == 0 ? FreePort() : port)}";
            var listener = new HttpListener();
            listener.Prefixes.Add(address + "/");
            try
            {
                listener.Start();
                return (listener, address);
            }
            catch (HttpListenerException) when (port == 0 && attempt < 10)
            {
                // Somebody else was faster.
            }
        }
    }

    static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    async Task Serve()
    {
        while (m_listener.IsListening)
        {
            try
            {
                HttpListenerContext context = await m_listener.GetContextAsync();
                _ = Task.Run(() => Answer(context));
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
        }
    }

    void Answer(HttpListenerContext context)
    {
        HttpListenerRequest request = context.Request;
        try
        {
            Reply reply = Answer(request);
            context.Response.StatusCode = reply.Status;
            Asked?.Invoke($"{request.HttpMethod} {request.RawUrl}", reply.Status);
            if (reply.Text != null)
            {
                context.Response.ContentType = reply.IsJson ? JsonType : "text/plain";
                context.Response.OutputStream.Write(Encoding.UTF8.GetBytes(reply.Text));
            }
            context.Response.Close();
        }
        catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or IOException)
        {
            // The game has gone.
        }
    }

    Reply Answer(HttpListenerRequest request)
    {
        try
        {
            // Slashes within a part are encoded, so the path is taken apart first.
            string[] path = [.. request.RawUrl!.Split('?')[0].Split('/', StringSplitOptions.RemoveEmptyEntries).Select(Uri.UnescapeDataString)];
            using var reader = new StreamReader(request.InputStream, Encoding.UTF8);
            string text = reader.ReadToEnd();
            JObject body = text.Length == 0 ? [] : JObject.Parse(text);
            string method = request.Headers["X-HTTP-Method-Override"] ?? request.HttpMethod;
            lock (m_lock)
                return Route(method, path, body, request.Headers["token"] ?? "");
        }
        catch (Exception error) when (error is JsonException or InvalidCastException or ArgumentException or FormatException)
        {
            return new(400);
        }
    }

    Reply Route(string method, string[] path, JObject body, string token)
    {
        switch (path)
        {
            case ["api", "time"]:
                return new(200, DateTimeOffset.UtcNow.ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture), IsJson: false);
            case ["api", "oauth2", "token"] when method == "POST":
                return m_users.Login((string?)body["username"], (string?)body["password"]);
            case ["api", "apps", _, "users"] when method == "POST":
                return m_users.Register(body);
        }
        if (path is not ["api", "apps", _, .. var rest])
            return new(404);
        if (m_users.FindByToken(token) is not { } caller)
            return new(401);
        return rest switch
        {
            ["users", "me", "rewardcode", var code] => m_services.Redeem(code),
            ["remoteconfig"] => m_services.Flags(),
            [_, "version"] => m_services.FindNewVersion(body),
            ["users", .. var which] => m_users.Answer(method, which, body, caller),
            ["buckets", var table, "query"] when method == "POST" => m_tables.Query(table, body),
            ["buckets", var table, "objects"] when method == "POST" => m_tables.Create(table, body, caller),
            ["buckets", var table, "objects", var id] => m_tables.Answer(method, table, id, body, caller),
            _ => new(404),
        };
    }
}
