using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class MessageCenterTests
{
    [Fact]
    public void Listeners_with_values_come_first_and_each_hears_as_often_as_it_was_added() => Fresh.Game(static game =>
    {
        List<string> heard = [];
        MessageCenter.MessageNoParam plain = () => heard.Add("plain");
        MessageCenter.Message valued = value => heard.Add($"valued {value.Length}");
        MessageCenter.AddListener("ON_A", plain);
        MessageCenter.AddListener("ON_A", plain);
        MessageCenter.AddListener("ON_A", valued);
        MessageCenter.RemoveListener("ON_A", plain);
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
        Assert.Equal(["second", "added"], heard);
    });
}
