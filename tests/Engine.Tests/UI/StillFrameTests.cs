/*
 * Builds a screen with layouts, buttons, a slider, a toggle, a scroll view, a loop list and a
 * pager, lets it settle, and then checks that further frames neither solve a layout nor allocate
 * memory.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.UI;

public class StillFrameTests
{
    [Fact]
    public void An_interface_at_rest_costs_no_layout_and_no_memory() => Fresh.Game(static game =>
    {
        RectTransform screen = Nodes.Screen();
        RectTransform column = Nodes.Box(screen, 800, 2000);
        column.Object.Add<VerticalLayout>().SizeAcross = true;
        column.Object.Add<ContentFitter>().Height = true;
        for (int i = 0; i < 20; i++)
            Nodes.Box(column, 100, 50, "Button").Object.Add<Button>();
        Nodes.Box(column, 100, 50).Object.Add<Slider>();
        Nodes.Box(column, 100, 50).Object.Add<Toggle>();

        var view = Nodes.Box(column, 100, 300).Object.Add<ScrollView>();
        view.Content = Nodes.Rect(view.Transform, 100, 900);
        RectTransform list = Nodes.Box(column, 100, 300);
        Nodes.Box(list, 100, 50);
        list.Object.Add<LoopList>().Fill(100, 50);
        RectTransform pages = Nodes.Box(column, 100, 300);
        Nodes.Box(pages, 100, 300);
        pages.Object.Add<Pager>().Fill(5);

        // The first frames do lay things out, so the count is taken only after a second has
        // passed. MemoryOfFrames then runs the 100 frames that are measured, and an unchanged
        // count proves that none of them solved anything.
        game.Seconds(1);
        int solved = game.Host.Layout.Solved;
        Assert.Equal(0, game.MemoryOfFrames(100));
        Assert.Equal(solved, game.Host.Layout.Solved);
    });
}
