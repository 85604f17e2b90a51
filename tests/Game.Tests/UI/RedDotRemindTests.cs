/*
 * Tests that a point added to or removed from a path changes the count at every step from the root
 * down, and that listeners along it are told.
 */
namespace Pebblewick.Tests.UI;

public class RedDotRemindTests
{
    [Fact]
    public void A_reminder_counts_at_every_point_of_its_way_and_tells_the_listeners_there()
    {
        var dots = new RedDotRemind();
        List<string> told = [];
        dots.AddListener(count => told.Add($"pets {count}"), "Pet");
        dots.AddListener(count => told.Add($"level {count}"), "Pet", "3", "5");
        dots.AddListener(count => told.Add($"all {count}"));

        dots.AddPoint("Pet", "3", "5");
        dots.AddPoint("Pet", "4");
        Assert.Equal((2, 2, 1, 1, 0), (dots.GetCount(), dots.GetCount("Pet"), dots.GetCount("Pet", "3"), dots.GetCount("Pet", "3", "5"), dots.GetCount("Pet", "9")));

        // Nothing was ever added at Pet/9/1, yet the root and Pet fall from 2 to 1; Pet/3 lies off
        // this path and keeps its 1.
        dots.RemovePoint("Pet", "9", "1");
        Assert.Equal((1, 1, 1), (dots.GetCount(), dots.GetCount("Pet"), dots.GetCount("Pet", "3")));
        for (int i = 0; i < 3; i++)
            dots.RemovePoint("Pet", "3", "5");
        Assert.Equal((-2, -2, -2), (dots.GetCount(), dots.GetCount("Pet"), dots.GetCount("Pet", "3", "5")));
        // AddPoint and RemovePoint tell the listener at the root nothing, so no "all" line is
        // here; Clear does reach it.
        Assert.Equal(["pets 1", "level 1", "pets 2", "pets 1", "pets 0", "level 0", "pets -1", "level -1", "pets -2", "level -2"], told);

        told.Clear();
        dots.Clear();
        Assert.Equal(["all 0", "pets 0", "level 0"], told);
        Assert.Equal((0, 0), (dots.GetCount(), dots.GetCount("Pet", "4")));
    }
}
