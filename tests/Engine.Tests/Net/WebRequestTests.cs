/*
 * Checks how a web request reports its result and treats its headers, with prepared answers in the
 * test platform's Http in place of a network. Addresses that begin with "package:" are answered
 * from the files of the package, and get status numbers just like web ones.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.Net;

public class WebRequestTests
{
    [Fact]
    public void Outcomes_tell_a_failed_transfer_from_a_refusal() => Fresh.Game(static game =>
    {
        game.Platform.Package.Write("identity.json", "{}"u8);
        game.Platform.Http.Answers["https://a/ok"] = static _ => new(201, [new("Content-Type", "text/plain")], "hello"u8.ToArray());
        // A reply with an error status still carries its text; an address without a prepared
        // answer counts as a failed connection with status 0.
        game.Platform.Http.Answers["https://a/refused"] = static _ => new(500, [], "why"u8.ToArray());
        (string Address, WebOutcome Outcome, int Status, string Text)[] cases =
        [
            ("https://a/ok", WebOutcome.Success, 201, "hello"),
            ("https://a/refused", WebOutcome.ProtocolError, 500, "why"),
            ("https://a/nobody", WebOutcome.ConnectionError, 0, ""),
            ("package:/identity.json", WebOutcome.Success, 200, "{}"),
            ("package:/missing.json", WebOutcome.ProtocolError, 404, ""),
            ("package:/../identity.json", WebOutcome.ProtocolError, 404, ""),
            ("package:/", WebOutcome.ProtocolError, 404, ""),
        ];
        foreach ((string address, WebOutcome outcome, int status, string text) in cases)
        {
            // A new request already says InProgress, before it is sent.
            using var request = WebRequest.Get(address);
            Assert.Equal(WebOutcome.InProgress, request.Outcome);
            Task send = request.Send();
            // The answer needs frames to arrive, so the game is run until the task is done.
            game.RunUntil(() => send.IsCompleted);
            Assert.Equal((outcome, status, text), (request.Outcome, request.Status, request.Text));
            // An error text is there exactly when the outcome is not a success.
            Assert.Equal(outcome == WebOutcome.Success, request.Error.Length == 0);
        }
    });

    [Fact]
    public void Headers_are_set_once_and_found_in_any_case() => Fresh.Game(static game =>
    {
        game.Platform.Http.Answers["https://a/"] = static _ => new(200, [new("content-type", "text/plain")], []);
        using var request = WebRequest.Post("https://a/", [1]);
        request.SetHeader("X-Token", "old");
        // Replaces the first value, as names are compared without regard to case; the later
        // spelling is the one sent.
        request.SetHeader("x-token", "new");
        // Not awaited: the platform has noted the call and given its answer by the time this
        // returns.
        request.Send();

        HttpCall call = Assert.Single(game.Platform.Http.Calls);
        Assert.Equal([new("x-token", "new")], call.Headers!);
        Assert.Equal("new", request.Header("X-TOKEN"));
        Assert.Equal("text/plain", request.ReplyHeader("Content-Type"));
        // Headers that were sent are not mixed with those of the reply.
        Assert.Equal("", request.ReplyHeader("X-Token"));
    });
}
