/*
 * Checks paged scrolling, the tab bar, the search for a scroll position and a frame that fits its
 * child. Item and Screen build the objects, and Pages puts five pages into a scroll view and runs
 * two frames before it is used. Pages out of sight are inactive, so Shown can tell from the active
 * ones what the player sees, two of them during a turn. Time has to be run on after a drag or
 * pageTo before the result is read.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class PageTests
{
    static SceneObject Item(string name, Transform? parent, float width, float height)
    {
        var item = new SceneObject(name, parent, rect: true);
        item.Rect.Size = new(width, height);
        return item;
    }

    static Transform Screen()
    {
        new SceneObject("Camera").Add<Camera>();
        var canvas = new SceneObject("Canvas", rect: true);
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>();
        return canvas.Transform;
    }

    static PageView Pages(TestGame game)
    {
        SceneObject view = Item("View", Screen(), 600, 400), content = Item("Contents", view.Transform, 0, 0);
        for (int i = 0; i < 5; i++)
            Item($"Page{i}", content.Transform, 10, 10).Add<Image>();
        view.Add<ScrollView>();
        PageView pages = view.Add<PageView>();
        (pages.dragSpeedCheck, pages.dragSpeedLimit) = (true, .2f);
        game.Frame(2);
        return pages;
    }

    static IEnumerable<SceneObject> In(Transform parent) => Enumerable.Range(0, parent.Count).Select(i => parent[i].Object);

    static string Shown(PageView pages) =>
        string.Join(' ', In(pages.Object.Get<ScrollView>()!.Content!).Where(static page => page.ActiveSelf).Select(static page => page.Name));

    [Fact]
    public void A_drag_ends_at_a_page() => Fresh.Game(static game =>
    {
        PageView pages = Pages(game);
        List<(int, int)> turned = [];
        pages.onPageChange = (old, now) => turned.Add((old, now));
        // The drags start in the middle of the view and go sideways; a negative way leads to the
        // next page.
        Vector2 middle = game.ScreenPoint("View");
        (string Case, int From, float Way, int Frames, bool Locked, int Expected)[] cases =
        [
            ("a flick", 1, -100, 4, false, 2),
            ("a flick back", 1, 100, 4, false, 0),
            ("a flick beyond the end", 4, -100, 4, false, 4),
            ("a slow drag, too short", 1, -200, 30, false, 1),
            ("a slow drag over the half", 1, -400, 30, false, 2),
            ("a locked view", 1, -400, 30, true, 1),
        ];
        foreach (var (name, from, way, frames, locked, expected) in cases)
        {
            pages.SetDefaultIndex(from);
            game.Frame(2);
            Assert.Equal((name, $"Page{from}"), (name, Shown(pages)));
            // Forgets whatever the jump to the first page of the case has told, so that just the
            // drag counts.
            turned.Clear();
            if (locked)
                pages.LockEvent();
            game.Drag(middle, middle + new Vector2(way, 0), frames);
            game.Seconds(3);
            Assert.Equal((name, expected, $"Page{expected}"), (name, pages.curIndex, Shown(pages)));
            // A drag that ends at its own page must not tell a change.
            Assert.Equal(expected == from ? [] : [(from, expected)], turned);
        }
    });

    [Fact]
    public void The_end_of_a_turn_is_told_once() => Fresh.Game(static game =>
    {
        PageView pages = Pages(game);
        int told = 0;
        pages.pageTo(1);
        // Registered after the turn has begun and still told at its end.
        pages.OnPageChangeComplete(() => told++);
        game.Seconds(.1f);
        Assert.Equal((0, "Page0 Page1"), (told, Shown(pages)));
        game.Seconds(3);
        // The second turn must not call it again, so the count stays at 1.
        pages.pageTo(3);
        game.Seconds(3);
        Assert.Equal((1, "Page3"), (told, Shown(pages)));
        pages.Object.Rect.Width = 900;   // another window
        game.Frame(2);
        // Page 3 of 0 to 4 lies at 3 / 4 = 0.75, and a new width must not move the view off it.
        Assert.Equal(.75f, pages.Object.Get<ScrollView>()!.Position.X, .0001f);
    });

    [Fact]
    public void The_chosen_tab_is_wider_and_stands_higher() => Fresh.Game(static game =>
    {
        SceneObject bar = Item("Bar", Screen(), 557, 100);
        for (int i = 1; i <= 5; i++)
            Item("Text", Item($"Btn{i}", bar.Transform, 10, 10).Transform, 10, 10);
        PageSelector tabs = bar.Add<PageSelector>();
        // Writes each tab as x/y/text, the last part just when the child that holds its text is
        // active.
        string Places() => string.Join(' ', In(bar.Transform)
            .Select(static tab => FormattableString.Invariant($"{tab.Rect.AnchoredPosition.X:0.#}/{tab.Rect.AnchoredPosition.Y}/{(tab.Transform[0].Object.ActiveSelf ? "text" : "")}")));
        game.Frame(2);
        // Tab 2 is chosen at the start. Four tabs of 100 and a chosen one of 157 make 557, so its
        // centre is at 200 + 78.5 = 278.5.
        Assert.Equal("50/-35/ 150/-35/ 278.5/10/text 407/-35/ 507/-35/", Places());
        // The order of the calls matters. Tab 2 is refused as it is chosen already, the question
        // for tab 0 also chooses it, and tab 4 is refused while that change still runs.
        Assert.Equal((false, true, false), (tabs.CanClickBtn(2), tabs.CanClickBtn(0), tabs.CanClickBtn(4)));
        game.Seconds(.25f);
        Assert.Equal("78.5/10/text 207/-35/ 307/-35/ 407/-35/ 507/-35/", Places());
        Assert.True(tabs.CanClickBtn(4));
    });

    [Fact]
    public void A_view_finds_the_position_of_an_item() => Fresh.Game(static game =>
    {
        (bool Horizontal, int Index, bool Inverse, float Offset, float Expected)[] cases =
        [
            (true, 0, false, 0, 0), (true, 3, false, 0, .5f), (true, 3, false, 50, .5833f), (true, 9, false, 0, 1),
            (false, 0, true, 0, 1), (false, 3, true, 0, .5f), (false, 9, true, 0, 0),
            (true, 10, false, 0, 0), (false, -1, true, 0, 1),
        ];
        Transform screen = Screen();
        foreach (var (horizontal, index, inverse, offset, expected) in cases)
        {
            SceneObject view = Item("View", screen, 400, 400), content = Item("Content", view.Transform, 1000, 1000);
            for (int i = 0; i < 10; i++)
                Item("Item", content.Transform, 100, 100);
            content.Add(horizontal ? typeof(HorizontalLayout) : typeof(VerticalLayout));
            ScrollView scroll = view.Add<ScrollView>();
            (scroll.Horizontal, scroll.Vertical) = (horizontal, !horizontal);
            Assert.Equal((horizontal, index, expected), (horizontal, index, MathF.Round(EGUIUtils.GetScrollViewNormalizedPosition(scroll, index, inverse, offset), 4)));
        }
        // The indexes 10 and -1 lie outside, so they give the position of the start and one error
        // line each.
        Assert.Equal(2, game.ErrorLines.Count);
    });

    [Fact]
    public void A_frame_is_as_high_as_its_child() => Fresh.Game(static game =>
    {
        SceneObject frame = Item("Frame", null, 300, 10), text = Item("Text", frame.Transform, 200, 80);
        EGUIUseChildHeight fit = frame.Add<EGUIUseChildHeight>();
        (fit.child, fit.heightOffset) = (text.Rect, 24);
        game.Frame();
        // The height is 80 + 24 = 104, and the width stays as it was.
        Assert.Equal(new Vector2(300, 104), frame.Rect.Size);
    });
}
