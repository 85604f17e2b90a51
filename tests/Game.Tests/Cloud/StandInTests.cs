/*
 * Sends requests straight to the backend, without a game, and checks what it tells, deletes,
 * refuses and cuts off. Accounts and saves are put there through Install, and requests are made
 * with the token of one player or the other. Most checks read the reply or its status, and one
 * looks into the folder where the backend keeps its tables.
 */
using System.Net.Sockets;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Pebblewick.Tests.Cloud;

/// <summary>The backend of developers, after which the real one is made.</summary>
public sealed class StandInTests : BackendTests
{
    const string Stranger = "a stranger's machine";

    string App => Server.Address + "/api/apps/pebblewick";

    [Fact]
    public void Nobody_is_told_the_account_or_the_save_of_another_player()
    {
        // This account has to be the first one made, as numid/1 is expected to find it below.
        Install.LeaveInCloud(Server.Address, "his");
        Install.LeaveInCloud(Server.Address, null, Stranger);
        string own = Install.Login(Server.Address), stranger = Install.Login(Server.Address, Stranger);
        JObject me = Install.Ask("GET", App + "/users/me", null, own, out _);
        Assert.Equal(Install.Device, (string?)me["account"]);
        // Another player may find the account by number or by id and gets the same _id, but the
        // device name must not be anywhere in the reply.
        foreach (string way in (string[])["numid/1", $"{me["_id"]}"])
        {
            JObject found = Install.Ask("GET", $"{App}/users/{way}", null, stranger, out _);
            Assert.Equal(me["_id"], found["_id"]);
            Assert.DoesNotContain(Install.Device, found.ToString());
        }
        // The clause asks for all saves, yet each token gets only its owner's: one for the player,
        // none for the stranger, whose account was made without a save.
        foreach ((string token, int saves) in ((string, int)[])[(own, 1), (stranger, 0)])
            Assert.Equal(saves, Install.Ask("POST", App + "/buckets/UserBigSave/query", new() { ["bucketQuery"] = new JObject { ["clause"] = new JObject { ["type"] = "all" } } }, token, out _)["results"]!.Count());
    }

    [Fact]
    public void A_deleted_account_leaves_no_save()
    {
        Install.LeaveInCloud(Server.Address, "his");
        Install.LeaveInCloud(Server.Address, "another's", Stranger);
        string token = Install.Login(Server.Address);
        // The inner request finds the player's id and drops its status; the one checked belongs to
        // the DELETE.
        Install.Ask("DELETE", $"{App}/users/{Install.Ask("GET", App + "/users/me", null, token, out _)["_id"]}", null, token, out int status);
        Assert.Equal(200, status);
        // Each save is a file of its own, so Single shows that one is gone and the text that the
        // stranger's has stayed.
        Assert.Equal("another's", (string?)JObject.Parse(File.ReadAllText(Assert.Single(Directory.GetFiles(Path.Combine(Folder, "table_UserBigSave")))))["SavedData"]);
    }

    [Theory]
    [InlineData("""{"type":"not"}""")]
    [InlineData("""{"type":"in","field":"a"}""")]
    [InlineData("""{"type":"and","clauses":[1]}""")]
    [InlineData("""{"type":"range","field":"_version","lowerLimit":1}""")]
    [InlineData("""{"type":"perhaps"}""")]
    public void A_query_without_sense_is_refused(string clause)
    {
        // A save is there, so the query has a record to be tried on and cannot pass merely because
        // the table is empty.
        Install.LeaveInCloud(Server.Address, "his");
        JObject query = new() { ["bucketQuery"] = new JObject { ["clause"] = JObject.Parse(clause) } };
        Install.Ask("POST", App + "/buckets/UserBigSave/query", query, Install.Login(Server.Address), out int status);
        Assert.Equal(400, status);
    }

    [Fact]
    public void A_request_that_never_ends_is_ended()
    {
        // The server's patience has to be shortened before the client connects, or the test would
        // wait for the usual limit.
        Server.Patience = TimeSpan.FromSeconds(.2);
        var address = new Uri(Server.Address);
        using var client = new TcpClient(address.Host, address.Port) { ReceiveTimeout = 10_000 };
        // The header promises 100 bytes and only one follows, as the doubled brace stands for a
        // single one.
        client.GetStream().Write(Encoding.ASCII.GetBytes($"POST /api/oauth2/token HTTP/1.1\r\nHost: {address.Authority}\r\nContent-Length: 100\r\n\r\n{{"));
        byte[] answer = new byte[1000];
        int length = client.GetStream().Read(answer);
        // Closing the connection, which reads as length 0, is as good as a 408. If the server did
        // neither, the receive timeout of ten seconds would make Read throw instead of hanging.
        Assert.True(length == 0 || Encoding.ASCII.GetString(answer, 0, length).StartsWith("HTTP/1.1 408", StringComparison.Ordinal));
    }
}
