/*
 * Runs cloud records, buckets and groups from a logged-in game and checks both the parsed answers
 * and the requests sent. The first test works against the backend at Server.Address with records
 * it makes itself. The other two put fixed replies into Http.Answers, so that odd answers can be
 * given at will. Each test calls LogIn first. After that Ask runs the game until a request has
 * ended, and Answer sets what one address replies.
 */
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.Core;

namespace Pebblewick.Tests.Cloud;

public sealed class RecordTests : BackendTests
{
    /// <summary>
    /// The steps build on each other: the four records of the first loop serve the queries, the
    /// paging, the saves and the final count, so a record added or renamed early changes the
    /// numbers further down.
    /// </summary>
    [Fact]
    public void Records_are_found_by_their_fields_and_send_what_has_changed() => Fresh.Game(Server.Address, static (game, address) =>
    {
        LogIn(game, address);
        var shells = new CloudBucket("Shells", CloudBucket.DataRange.User);
        // Sizes 1 and 2 get the names "small 1" and "small 2", sizes 3 and 4 "big 3" and "big 4",
        // and 4 alone is rare. The expected strings of the cases rest on this.
        for (int size = 1; size <= 4; size++)
        {
            CloudObject made = shells.CreateNewObj();
            (made["size"], made["name"], made["rare"]) = (size, $"{(size < 3 ? "small" : "big")} {size}", size == 4);
            Assert.Equal(WebOutcome.Success, Ask(game, made.Save()).Result);
            Assert.NotEmpty(made.Id);
        }
        (CloudClause Clause, string Sizes)[] cases =
        [
            (CloudClause.Gt("size", 2), "34"), (CloudClause.Gte("size", 2), "234"), (CloudClause.Lt("size", 2), "1"), (CloudClause.Lte("name", "big 4"), "34"),
            (CloudClause.Eq("rare", true), "4"), (CloudClause.Ne("size", 3), "124"), (CloudClause.InInt("size", [1, 3, 9]), "13"), (CloudClause.StartsWith("name", "small"), "12"),
            (CloudClause.And(CloudClause.Gt("size", 1), CloudClause.StartsWith("name", "small")), "2"), (CloudClause.Or(CloudClause.Eq("size", 1), CloudClause.Eq("size", 4)), "14"),
        ];
        // The digits are the sizes expected in ascending order, so the length of the string is the
        // expected count too. Lte("name", "big 4") compares text: "big 3" and "big 4" pass and
        // both "small" names sort after them, which gives "34". The 9 in InInt matches no record
        // and is no error.
        foreach ((CloudClause clause, string sizes) in cases)
        {
            CloudQuery query = new CloudQuery(clause).SortByAsc("size");
            Assert.Equal(sizes.Length, Ask(game, shells.Count(query)).count);
            Assert.Equal(sizes, string.Concat(Ask(game, shells.Query(query)).list!.Select(static record => record.Get<int>("size"))));
        }

        // Three per page in descending order gives 4, 3, 2 and leaves the record of size 1 alone
        // on the second page.
        CloudQuery pages = new CloudQuery().SortByDesc("size").Page(3);
        CloudRequestState page = Ask(game, shells.Query(pages));
        Assert.Equal("432", string.Concat(page.list!.Select(static record => record["size"])));
        // The next page is asked with the same query plus the mark that came with the first
        // answer, so pageNext has to be there although only one record is left.
        CloudObject smallest = Assert.Single(Ask(game, shells.Query(pages.PageNext(page.pageNext!))).list!);

        int calls = game.Platform.Http.Calls.Count;
        Assert.Equal(WebOutcome.Success, Ask(game, smallest.Save()).Result);
        Assert.Equal(calls, game.Platform.Http.Calls.Count);   // there was nothing to send
        smallest["name"] = "tiny";
        Ask(game, smallest.Save());
        // The body holds the changed field alone, without size or rare. Calls[^1] is the latest
        // request, so this check has to come before the next Ask.
        Assert.Equal("""{"name":"tiny"}""", Encoding.UTF8.GetString(game.Platform.Http.Calls[^1].Body!));

        // This is a second copy of the record in smallest, read before that one saves "dust". Its
        // version is therefore out of date when it tries to save "sand", and SafeSave(true) gets
        // 409 instead of overwriting.
        CloudObject late = Ask(game, shells.Query(new CloudQuery(CloudClause.Eq("size", 1)))).list![0];
        smallest["name"] = "dust";
        Ask(game, smallest.Save());
        late["name"] = "sand";
        Assert.Equal(409, Ask(game, late.SafeSave(true)).ResponseCode);
        // Refresh drops the unsaved "sand" for what the backend holds, which also shows that the
        // refused save changed nothing there.
        Ask(game, late.Refresh());
        Assert.Equal("dust", late.Get<string>("name"));
        Ask(game, late.Delete());
        // Without a query the whole bucket is counted: four made, one deleted, three left.
        Assert.Equal(3, Ask(game, shells.Count(null)).count);
    });

    [Fact]
    public void Answers_that_make_no_sense_are_errors_and_not_records() => Fresh.Game(Server.Address, static (game, address) =>
    {
        LogIn(game, address);
        var shells = new CloudBucket("Shells", CloudBucket.DataRange.Application);
        (string Reply, WebOutcome Result, int? Records, int Count)[] cases =
        [
            ("""{"results": [{"a": 1}, {}], "count": 9}""", WebOutcome.Success, 2, 0), ("""{"results": 5}""", WebOutcome.Success, 0, 0), ("{}", WebOutcome.Success, null, 0),
            ("""{"results": [7]}""", WebOutcome.ProtocolError, null, 0), ("""{"count": 12, "me": [{}]}""", WebOutcome.Success, 1, 12), ("""{"count": "abc"}""", WebOutcome.ProtocolError, null, 0),
            ("{\n}", WebOutcome.DataError, null, 0), ("soon", WebOutcome.DataError, null, 0),
        ];
        // A null list and an empty one differ: "{}" has no results and leaves the list null, while
        // results that are no array give an empty list. The count of 9 beside results is ignored
        // and stays 0, but 12 beside "me" is taken. Text that is refused as a whole ends as
        // DataError, a wrong type inside readable JSON as ProtocolError.
        foreach (var (reply, result, records, count) in cases)
        {
            Answer(game, shells.CreateUrl(), reply);
            CloudRequestState state = Ask(game, shells.Query(null));
            // The reply stands on both sides only so that a failure shows which case it was.
            Assert.Equal((reply, result, records, count), (reply, state.Result, state.list?.Count, state.count));
        }
    });

    [Fact]
    public void A_group_comes_with_its_members_and_messages() => Fresh.Game(Server.Address, static (game, address) =>
    {
        LogIn(game, address);
        var group = new CloudGroup("Guild");
        Assert.Throws<ArgumentException>(JoinNone);
        // The id "a/b" has to reach the path as "a%2Fb". The reply is set for the escaped address
        // alone, so an unescaped slash would miss it.
        Answer(game, group.CreateUrl("join/a%2Fb"), """{"type": "join", "group": {"groupName": "Gulls"}, "members": [{"memberName": "Kim"}, {"memberName": "Lou"}]}""");
        CloudRequestState joined = Ask(game, group.Join(new() { ["groupId"] = "a/b", ["memberName"] = "Kim" }));
        Assert.Equal(("Gulls", 2, 0), (joined.group!.group.Get<string>("groupName"), joined.group.members.Count, joined.group.messages.Count));
        // A reply without a group is a normal end of Quit, one with an empty group breaks the
        // protocol. The state carries no group in either case.
        foreach ((string reply, WebOutcome result) in ((string, WebOutcome)[])[("""{"type": "quit"}""", WebOutcome.Success), ("""{"group": {}}""", WebOutcome.ProtocolError)])
        {
            Answer(game, group.CreateUrl("quit/7"), reply);
            CloudRequestState left = Ask(game, group.Quit("7"));
            Assert.Equal((result, null), (left.Result, left.group));
        }

        // The task is dropped, so Assert.Throws sees the missing groupId only if Join throws
        // during the call itself and not through its task.
        void JoinNone() => _ = group.Join(new() { ["memberName"] = "Kim" });
    });

    /// <summary>
    /// The address has to be set before the app starts, as the login begins with the start. The
    /// wait ends only with LoginSuccess, so a failed login shows up here and not in a later
    /// request.
    /// </summary>
    static void LogIn(TestGame game, string address)
    {
        game.Connect(address);
        PlainApp.Start(game);
        game.RunUntil(static () => GameCloud.Instance!.AccountRuntimeState == GameCloud.AccountRuntimeLoginState.LoginSuccess);
        game.Frame(8);
    }

    /// <summary>
    /// The request moves on only while the game runs, so Result is read after RunUntil and does not
    /// block the thread that has to run the frames.
    /// </summary>
    static CloudRequestState Ask(TestGame game, Task<CloudRequestState> request)
    {
        game.RunUntil(request);
        return request.Result;
    }

    /// <summary>
    /// A second call for the same address replaces the reply, which the loops over cases rely on.
    /// Status and content type stay the same, so the body alone makes the difference.
    /// </summary>
    static void Answer(TestGame game, string address, string reply) =>
        game.Platform.Http.Answers[address] = _ => new(200, [new("Content-Type", GameHead.JsonType)], Encoding.UTF8.GetBytes(reply));
}
