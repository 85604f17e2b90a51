using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Pebblewick.Tests;

/// <summary>A small content server on this machine.</summary>
sealed class ContentServer : IDisposable
{
    readonly TcpListener m_listener = new(IPAddress.Loopback, 0);
    readonly ConcurrentQueue<string> m_asked = new();
    readonly CancellationTokenSource m_end = new();
    readonly Task m_serving;

    public ContentServer()
    {
        m_listener.Start();
        Address = $"http://{m_listener.LocalEndpoint}";
        m_serving = Task.Run(Serve);
    }

    public string Address { get; }

    /// <summary>By their paths, which begin with "/".</summary>
    public ConcurrentDictionary<string, byte[]> Files { get; } = new();

    /// <summary>So many answers break off in the middle.</summary>
    public int Broken { get; set; }

    /// <summary>The paths of all requests so far.</summary>
    public IReadOnlyList<string> Asked => [.. m_asked];

    /// <summary>Waits for its thread, which would else run on in code that goes with the test's game.</summary>
    public void Dispose()
    {
        m_end.Cancel();
        Task.WhenAny(m_serving).Wait();
        m_listener.Stop();
    }

    async Task Serve()
    {
        while (true)
        {
            using TcpClient client = await m_listener.AcceptTcpClientAsync(m_end.Token);
            using var stream = client.GetStream();
            using var reader = new StreamReader(stream, Encoding.ASCII);
            string path = (await reader.ReadLineAsync(m_end.Token))!.Split(' ')[1];
            while (await reader.ReadLineAsync(m_end.Token) is { Length: > 0 })
            {
            }
            m_asked.Enqueue(path);
            bool found = Files.TryGetValue(path, out byte[]? file);
            file ??= [];
            await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {(found ? "200 OK" : "404 Not Found")}\r\nContent-Length: {file.Length}\r\nConnection: close\r\n\r\n"), m_end.Token);
            await stream.WriteAsync(Broken-- > 0 ? file.AsMemory(0, file.Length / 2) : file, m_end.Token);
        }
    }
}
