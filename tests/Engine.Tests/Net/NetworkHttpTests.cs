/*
 * Checks the real HTTP sender against a small server on the local machine. The helper Send starts
 * the listener, lets Serve take one connection, and passes the call to NetworkHttp with the
 * server's address put in front; Serve keeps the request's text in m_asked and writes back a
 * prepared answer. Failed transfers and refused addresses come back as a reply with status 0 and
 * an error text, not as an exception.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Pebblewick.Engine.Tests.Net;

public sealed class NetworkHttpTests : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free port, which can be read from LocalEndpoint once the
    /// listener has started.
    /// </summary>
    readonly TcpListener m_server = new(IPAddress.Loopback, 0);
    /// <summary>
    /// Whole text of the request, gathered by Serve. xUnit makes a new instance for each test, so
    /// it starts out empty.
    /// </summary>
    string m_asked = "";

    public void Dispose() => m_server.Stop();

    [Fact]
    public async Task A_request_arrives_as_it_was_made_and_its_answer_is_told_part_by_part()
    {
        long received = 0, length = 0;
        HttpReply reply = await Send(
            Answer("200 OK", "X-Word: pearl\r\nContent-Type: text/plain", new string('a', 200_000)),
            new("POST", "/save?id=1", [new("Content-Type", "application/json"), new("X-Own", "1")], "{}"u8.ToArray(), (now, all) => (received, length) = (now, all)));

        Assert.StartsWith("POST /save?id=1 HTTP/1.1\r\n", m_asked);
        Assert.Contains("Content-Type: application/json\r\n", m_asked);
        Assert.Contains("X-Own: 1\r\n", m_asked);
        Assert.EndsWith("\r\n\r\n{}", m_asked);
        Assert.Equal((200, "", 200_000), (reply.Status, reply.Error, reply.Body.Length));
        // The callback overwrites both numbers, so they hold the last report: all that was
        // announced has arrived.
        Assert.Equal((200_000L, 200_000L), (received, length));
        Assert.Contains(new("X-Word", "pearl"), reply.Headers);
        Assert.Contains(new("Content-Type", "text/plain"), reply.Headers);
    }

    [Fact]
    public async Task An_error_status_is_an_answer()
    {
        HttpReply reply = await Send(Answer("404 Not Found", "X-A: b", "gone"), new("GET", "/"));
        Assert.Equal((404, "", 4), (reply.Status, reply.Error, reply.Body.Length));
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf of it", false)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf of it", true)]
    public async Task A_transfer_that_breaks_off_or_falls_silent_is_no_answer(string answer, bool stays)
    {
        HttpReply reply = await Send(answer, new("GET", "/"), stays);
        // Even the half that did arrive is dropped, so a caller can't take it for a whole answer.
        Assert.Equal(0, reply.Status);
        Assert.Empty(reply.Body);
        Assert.NotEqual("", reply.Error);
    }

    [Fact]
    public async Task An_answer_that_is_longer_than_anybody_needs_is_broken_off()
    {
        HttpReply reply = await Send(Answer("200 OK", "X-A: b", new string('a', 5000)), new("GET", "/", Limit: 4000));
        Assert.Equal((0, 0), (reply.Status, reply.Body.Length));
        // The error names the limit, which tells this end from a broken connection.
        Assert.Contains("4000", reply.Error);
    }

    [Theory]
    [InlineData("http://example.com/")]
    [InlineData("ftp://localhost/")]
    [InlineData("file:///etc/hostname")]
    [InlineData("/bundles")]
    [InlineData("")]
    public async Task Only_safe_web_addresses_are_asked(string address)
    {
        HttpReply reply = await new NetworkHttp().Send(new("GET", address), TestContext.Current.CancellationToken);
        Assert.Equal(0, reply.Status);
        // The text shows that the address itself was turned down, and not that a connection was
        // tried and failed.
        Assert.Contains("may be asked", reply.Error);
    }

    [Fact]
    public async Task Nobody_is_sent_on_to_an_unsafe_address()
    {
        // The first address is accepted and answered; the check has to be made again for the one
        // it points to.
        HttpReply reply = await Send(Answer("302 Found", "Location: http://192.0.2.1/", ""), new("GET", "/"));
        Assert.Equal(0, reply.Status);
        Assert.Contains("may be asked", reply.Error);
    }

    async Task<HttpReply> Send(string answer, HttpCall call, bool stays = false)
    {
        m_server.Start();
        var served = new TaskCompletionSource();
        Task serving = Serve(answer, stays ? served.Task : Task.CompletedTask);
        // Only silence is waited for in vain; a busy machine may take its time for the rest.
        var http = new NetworkHttp { Patience = TimeSpan.FromSeconds(stays ? 1 : 30) };
        // The listener must be started before this line, or the port would still be 0.
        HttpReply reply = await http.Send(call with { Address = $"http://{m_server.LocalEndpoint}{call.Address}" }, default);
        // Lets a server that stays silent close its connection; awaiting it afterwards brings up
        // any failure on its side.
        served.SetResult();
        await serving;
        return reply;
    }

    async Task Serve(string answer, Task until)
    {
        using TcpClient client = await m_server.AcceptTcpClientAsync();
        NetworkStream stream = client.GetStream();
        byte[] part = new byte[4096];
        // A request may arrive in several pieces. Reading goes on to the blank line after the
        // headers and, for a POST, to the body "{}", so m_asked is complete before the answer is
        // sent.
        do
            m_asked += Encoding.ASCII.GetString(part, 0, await stream.ReadAsync(part));
        while (!m_asked.Contains("\r\n\r\n") || m_asked.StartsWith("POST") && !m_asked.EndsWith("{}"));
        await stream.WriteAsync(Encoding.ASCII.GetBytes(answer));
        // Until this task is done the client stays open and silent; leaving the method closes it.
        await until;
    }

    /// <summary>
    /// Needs at least one header: an empty text would leave a blank line that ends the headers too
    /// early. The length counts characters, which equals bytes for the ASCII bodies used here.
    /// </summary>
    static string Answer(string status, string headers, string body) =>
        $"HTTP/1.1 {status}\r\n{headers}\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n{body}";
}
