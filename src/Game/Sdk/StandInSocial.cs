/*
 * Plays a social network with fixed answers: Mode decides how a login ends, and Ask gives out its
 * JSON only while IsLoggedIn holds.
 */
using static Pebblewick.StandIns;

namespace Pebblewick;

/// <summary>A platform on which everybody is called Robin.</summary>
sealed class StandInSocial : ISocialNetwork
{
    const string Id = "1001";

    public bool IsLoggedIn { get; private set; }

    public async Task<SocialLogin> LogIn(string permission)
    {
        await Wait.Seconds(1);
        // This task is never completed, so the caller waits forever, as with a network that
        // doesn't answer.
        if (Mode == Answer.Silent)
            await new TaskCompletionSource().Task;
        // A login that doesn't succeed also ends an earlier one.
        IsLoggedIn = Mode == Answer.Plays;
        return Mode switch
        {
            Answer.Plays => new(Guid.NewGuid().ToString("N"), Id),
            Answer.Fails => new(Error: "StandIn"),
            _ => new(IsCancelled: true),
        };
    }

    public void LogOut() => IsLoggedIn = false;

    /// <summary>
    /// The login is checked before the path, so that arm must stay first. Unknown paths get the
    /// player's own profile.
    /// </summary>
    public Task<(string Text, string Error)> Ask(string path) => Task.FromResult(path switch
    {
        _ when !IsLoggedIn => ("", "Nobody is logged in."),
        "me/friends" => ("""{ "data": [{ "id": "1002", "name": "Kim", "picture": { "data": { "url": "" } } }] }""", ""),
        "me/invitable_friends" => ("""{ "data": [{ "id": "1003", "name": "Lou" }] }""", ""),
        _ => ($$"""{ "id": "{{Id}}", "name": "Robin" }""", ""),
    });
}
