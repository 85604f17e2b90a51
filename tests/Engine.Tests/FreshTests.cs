/*
 * Checks what crosses between a test and the game that Fresh.Game runs for it. State goes in as an
 * argument, since the static lambdas capture nothing, and what the game does to the collections in
 * it must show in the test's own objects afterwards. Failures and exits inside the game must come
 * back to the test as an XunitException.
 */
using Pebblewick.TestHost;
using Xunit.Sdk;

namespace Pebblewick.Engine.Tests;

public class FreshTests
{
    [Fact]
    public void Collections_come_back_as_the_game_left_them()
    {
        Dictionary<string, byte[]> disk = new() { ["old"] = [1], ["kept"] = [2] };
        (HashSet<string> Met, int[] Counts, List<(int, float)> Places) known = (["é"], [1, 2], []);
        Fresh.Game((disk, 7, known), static (_, it) =>
        {
            it.disk.Remove("old");
            it.disk["new"] = it.disk["kept"];
            it.known.Met.Add("ü\n");
            it.known.Counts[1] = it.Item2;
            it.known.Places.Add((3, float.PositiveInfinity));
        });
        Assert.Equal(["kept", "new"], disk.Keys.Order());
        Assert.Equal([2], disk["new"]);
        Assert.Equal(["é", "ü\n"], known.Met.Order());
        Assert.Equal([1, 7], known.Counts);
        Assert.Equal([(3, float.PositiveInfinity)], known.Places);
    }

    [Fact]
    public void A_test_fails_with_what_went_wrong_in_its_game()
    {
        var error = Assert.Throws<XunitException>(static () => Fresh.Game(static game => game.Find("nothing")));
        Assert.Equal("System.ArgumentException : There is no active \"nothing\".", error.Message);
        Assert.Contains("TestGame.Find", error.StackTrace);
        // A failed assertion keeps its own message, whereas the ArgumentException above got its
        // type's name in front.
        Assert.StartsWith("Assert.Equal()", Assert.Throws<XunitException>(static () => Fresh.Game(2, static (_, two) => Assert.Equal(1, two))).Message);
    }

    /// <summary>
    /// Even an exit with 0, which usually means success, fails the test, because the game never
    /// came back from its action.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_game_that_ends_by_itself_fails_its_test(int code) =>
        Assert.Contains($"went down with {code}", Assert.Throws<XunitException>(() => Fresh.Game(code, static (_, code) => Environment.Exit(code))).Message);
}
