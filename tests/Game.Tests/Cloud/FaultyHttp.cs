/*
 * Takes the place of the network and answers each call with the one fault that the constructor was
 * given, whatever was asked.
 */
using System.Text;
using Pebblewick.Engine;

namespace Pebblewick.Tests.Cloud;

/// <summary>A backend that answers everything in the same wrong way.</summary>
sealed class FaultyHttp(string fault) : IHttp
{
    /// <summary>
    /// The name is looked up at each call, so an unknown one throws from Send itself and not from
    /// the constructor.
    /// </summary>
    public Task<HttpReply> Send(HttpCall call, CancellationToken cancel) => Task.FromResult(fault switch
    {
        "cut off" => new HttpReply(0, [], [], "The answer broke off."),
        "status 500" => new(500, [], []),
        "damaged" => Json("""{"id": "1", "access_"""),
        "a list" => Json("[1, 2]"),
        "other types" => Json("""{"id": {}, "access_token": [], "_id": {"a": 1}, "results": [7], "AppVer": "x"}"""),
        "deep" => Json($"{{\"a\": {new string('[', 100_000)}{new string(']', 100_000)}}}"),
        "a page" => new(200, [new("Content-Type", "text/html")], "<html>"u8.ToArray()),
        _ => throw new ArgumentException(fault),
    });

    /// <summary>
    /// Status and content type are those of a good answer, so only the body is wrong.
    /// </summary>
    static HttpReply Json(string text) => new(200, [new("Content-Type", "application/json;charset=utf-8")], Encoding.UTF8.GetBytes(text));
}
