/*
 * Adds listeners to a fresh game's MessageCenter, sends messages and compares the order in which
 * the listeners wrote themselves into a list. Listeners come in two kinds, those that take the
 * sent values and plain ones, and the tests fix how the two are ordered, counted and kept apart
 * from each other's changes and failures.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class MessageCenterTests
{
    [Fact]
    public void Listeners_with_values_come_first_and_each_hears_as_often_as_it_was_added() => Fresh.Game(static game =>
    {
        List<string> heard = [];
        MessageCenter.MessageNoParam plain = () => heard.Add("plain");
        // Length counts the values sent, so 1 and "b" are heard as "valued 2".
        MessageCenter.Message valued = value => heard.Add($"valued {value.Length}");
        MessageCenter.AddListener("ON_A", plain);
        MessageCenter.AddListener("ON_A", plain);
        MessageCenter.AddListener("ON_A", valued);
        // Takes away one of the two additions, which leaves "plain" to be heard once.
        MessageCenter.RemoveListener("ON_A", plain);
        // Nobody listens to ON_B, and neither removing from it nor sending to it may fail.
        MessageCenter.RemoveListener("ON_B", plain);

        MessageCenter.SendMessage("ON_A", 1, "b");
        MessageCenter.SendMessage("ON_B");
        Assert.Equal(["valued 2", "plain"], heard);
    });

    [Fact]
    public void A_listener_may_add_and_remove_others_while_it_is_called() => Fresh.Game(static game =>
    {
        List<string> heard = [];
        MessageCenter.Message second = _ => heard.Add("second");
        MessageCenter.MessageNoParam removed = () => heard.Add("removed"), added = () => heard.Add("added");
        MessageCenter.AddListener("ON_A", _ =>
        {
            MessageCenter.RemoveListener("ON_A", second);
            MessageCenter.RemoveListener("ON_A", removed);
            MessageCenter.AddListener("ON_A", added);
        });
        MessageCenter.AddListener("ON_A", second);
        MessageCenter.AddListener("ON_A", removed);

        MessageCenter.SendMessage("ON_A");
        // The removed valued listener is still heard, as its round had begun, while the plain ones
        // are looked up after that round: "removed" is gone and "added" is already there.
        Assert.Equal(["second", "added"], heard);
    });

    [Fact]
    public void A_listener_that_throws_is_told_once_and_silences_no_other() => Fresh.Game(static game =>
    {
        List<string> heard = [];
        MessageCenter.AddListener("ON_A", static _ => throw new InvalidOperationException("valued fails"));
        MessageCenter.AddListener("ON_A", _ => heard.Add("valued"));
        MessageCenter.AddListener("ON_A", static () => throw new InvalidOperationException("plain fails"));
        MessageCenter.AddListener("ON_A", () => heard.Add("plain"));

        for (int i = 0; i < 2; i++)
            MessageCenter.SendMessage("ON_A");
        Assert.Equal(["valued", "plain", "valued", "plain"], heard);
        // Two sends with two failing listeners would make four errors, but each is written only at
        // its first failure.
        Assert.Collection(game.ErrorLines, static line => Assert.Contains("valued fails", line), static line => Assert.Contains("plain fails", line));
    });
}
