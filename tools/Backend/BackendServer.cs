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
        m_tables = new Tables(records);
        m_users = new Users(records, m_tables);
        m_services = new Services(folder, records);
        (m_listener, Address) = Listen(port);
        _ = Serve();
    }

    /// <summary>Without a slash at its end.</summary>
    public string Address { get; }

    /// <summary>How long the body of a request may take to arrive.</summary>
    public TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(30);

    /// <summary>Told each request, without its headers and body, and the status of the answer. Runs on any thread.</summary>
    public event Action<string, int>? Asked;

    /// <summary>Makes all logins void, as when they are too old.</summary>
    public void ExpireTokens()
    {
        lock (m_lock)
            m_users.ExpireTokens();
    }

    /// <summary>Makes an account as older builds did, which had one password for all. Where there is one of that name, it stays.</summary>
    public void AddUser(string account, string password)
    {
        lock (m_lock)
            m_users.Register(new() { ["account"] = account, ["password"] = password });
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

    async Task Answer(HttpListenerContext context)
    {
        HttpListenerRequest request = context.Request;
        try
        {
            Reply reply = await ReadBody(request) is { } body ? Answer(request, body) : new(408);
            context.Response.StatusCode = reply.Status;
            Asked?.Invoke($"{request.HttpMethod} {request.RawUrl}", reply.Status);
            if (reply.Text != null)
            {
                context.Response.ContentType = reply.IsJson ? JsonType : "text/plain";
                await context.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(reply.Text));
            }
            if (reply.Status == 408)
                context.Response.Abort();   // an orderly end would wait for the rest of the body
            else
                context.Response.Close();
        }
        catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or IOException)
        {
            context.Response.Abort();   // the game has gone
        }
    }

    /// <returns>Null when it takes too long.</returns>
    async Task<string?> ReadBody(HttpListenerRequest request)
    {
        using var reader = new StreamReader(request.InputStream, Encoding.UTF8);
        try
        {
            return await reader.ReadToEndAsync().WaitAsync(Patience);
        }
        catch (TimeoutException)
        {
            return null;
        }
    }

    Reply Answer(HttpListenerRequest request, string text)
    {
        try
        {
            // Slashes within a part are encoded, so the path is taken apart first.
            string[] path = [.. request.RawUrl!.Split('?')[0].Split('/', StringSplitOptions.RemoveEmptyEntries).Select(Uri.UnescapeDataString)];
            JObject body = text.Length == 0 ? [] : JObject.Parse(text);
            string method = request.Headers["X-HTTP-Method-Override"] ?? request.HttpMethod;
            if (path is ["api", "player", ..] or ["support"])
                return m_services.Support(path[^1], request.QueryString["uid"] ?? request.QueryString["data"] ?? "");
            lock (m_lock)
                return Route(method, path, body, request.Headers["token"] ?? "", request.Headers["Idempotency-Key"] ?? "");
        }
        catch (Exception error) when (error is JsonException or InvalidCastException or ArgumentException or FormatException or OverflowException)
        {
            return new(400);
        }
        catch (Exception error)
        {
            Console.Error.WriteLine(error);   // whoever asks would wait for ever
            return new(500);
        }
    }

    /// <param name="key">The same for each attempt to do one thing.</param>
    Reply Route(string method, string[] path, JObject body, string token, string key)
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
            ["users", "me", "rewardcode", var code] => m_services.Redeem(code, key, caller),
            ["remoteconfig"] => m_services.Flags(),
            [_, "version"] => m_services.FindNewVersion(body),
            ["users", .. var which] => m_users.Answer(method, which, body, caller),
            ["buckets", var table, "query"] when method == "POST" => m_tables.Query(table, body, caller),
            ["buckets", var table, "objects"] when method == "POST" => m_tables.Create(table, body, caller),
            ["buckets", var table, "objects", var id] => m_tables.Answer(method, table, id, body, caller),
            _ => new(404),
        };
    }
}
