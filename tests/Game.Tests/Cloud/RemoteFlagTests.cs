/*
 * Checks which value a remote flag has, from the list in the backend's game.json through
 * GameCloudFlag.Init to the static getters of CloudFlag. A changed file counts only after the next
 * Init.
 */
using Pebblewick.TestHost;
using Pebblewick.Tests.Core;

namespace Pebblewick.Tests.Cloud;

public sealed class RemoteFlagTests : BackendTests
{
    [Fact]
    public void Flags_of_the_backend_hold_until_it_says_something_else() => Fresh.Game((Server.Address, Folder), static (game, backend) =>
    {
        (string address, string folder) = backend;
        // The player is in group B before the flags are read, so Speed with abTest gives valueB,
        // 2, while Pause without it gives valueA, 1.
        DB.SetInt("UserAB", (int)GameApp.ABUser.B);
        game.Connect(address);
        PlainApp.Start(game);
        var flags = new GameCloudFlag();
        Tell("""
            { "key": "Speed", "abTest": true, "valueA": 1, "valueB": 2 },
            { "key": "Pause", "abTest": false, "valueA": 1, "valueB": 2 },
            { "key": "Word", "abTest": false, "valueA": "shell" },
            { "key": "Huge", "abTest": false, "valueA": 99999999999 },
            { "key": "Odd", "abTest": false, "valueA": true }
            """);
        // 99999999999 does not fit an int and true is no number, so both fall back to the given
        // default of 7.
        Assert.Equal((2, 1, "shell", 7, 7), (CloudFlag.GetInt("Speed"), CloudFlag.GetInt("Pause"), CloudFlag.GetString("Word"), CloudFlag.GetInt("Huge", 7), CloudFlag.GetInt("Odd", 7)));

        // The new list replaces the old one as a whole: Speed and Word are gone, and Pause has
        // turned from a number into text.
        Tell("""{ "key": "Pause", "abTest": false, "valueA": "long" }""");
        Assert.Equal((7, "long", false), (CloudFlag.GetInt("Speed", 7), CloudFlag.GetString("Pause"), GameCloudFlag.HasFlag("Word")));

        // An Init without network still ends, and it keeps the flags of the last good answer.
        game.Platform.Http.Network = null;
        game.RunUntil(flags.Init());
        Assert.Equal("long", CloudFlag.GetString("Pause"));

        void Tell(string list)
        {
            File.WriteAllText(Path.Combine(folder, "game.json"), $$"""{ "flags": [{{list}}] }""");
            game.RunUntil(flags.Init());
        }
    });

    [Fact]
    public void Without_a_provider_and_with_the_empty_one_each_flag_has_its_default() => Fresh.Game(static game =>
    {
        Assert.Equal((7, 0, ""), (CloudFlag.GetInt("Speed", 7), CloudFlag.GetInt("Speed"), CloudFlag.GetString("Speed")));
        // Init makes the empty provider the current Instance, and the same three reads must give
        // the same defaults as without any provider.
        game.RunUntil(new EmptyCloudFlag().Init());
        Assert.IsType<EmptyCloudFlag>(CloudFlag.Instance);
        Assert.Equal((7, 0, ""), (CloudFlag.GetInt("Speed", 7), CloudFlag.GetInt("Speed"), CloudFlag.GetString("Speed")));
    });
}
