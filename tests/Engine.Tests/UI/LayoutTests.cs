/*
 * Checks where rectangles end up: by their anchors alone, in lines, in grids, and in groups nested
 * in each other. Most tests build a small tree, let a frame or an explicit rebuild arrange it, and
 * compare the children's places as text. That text gives "x y width×height" for each active child,
 * measured from the parent's top left corner with y going down, while anchored positions have y
 * going up. The later tests change a tree that is already arranged and check that the next frame
 * catches up without needless work, the last of them with random changes.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.UI;

public class LayoutTests
{
    [Fact]
    public void Rectangles_follow_their_parent() => Fresh.Game(static game =>
    {
        (Vector2 Min, Vector2 Max, Vector2 Pivot, Vector2 Place, Vector2 Delta, string Is)[] cases =
        [
            (new(.5f), new(.5f), new(.5f), new(10, -20), new(50, 40), "85 50 50×40"),
            (new(0, 1), new(0, 1), new(0, 1), new(10, -20), new(50, 40), "10 20 50×40"),
            (new(0), new(1), new(.5f), default, new(-20, -10), "10 5 180×90"),
            (new(0), new(1), new(0), new(30, 0), new(-30, 0), "30 0 170×100"),
            (new(.25f, 0), new(.75f, 1), new(0, 1), default, default, "50 0 100×100"),
        ];
        // In the first case the child's centre is 10 right of and 20 below the parent's centre, at
        // (110, 70) from the top left; half of 50×40 taken off gives 85 50. Where the anchors lie
        // apart, the delta is added to the span between them: 200 - 20 is 180.
        foreach (var (min, max, pivot, place, delta, expected) in cases)
        {
            RectTransform parent = Nodes.Rect(null, 200, 100);
            RectTransform child = Nodes.Rect(parent, 1, 1);
            // Reading the rectangle once before the change makes a remembered value show up as a
            // wrong place below.
            _ = child.Rect;
            (child.AnchorMin, child.AnchorMax, child.Pivot, child.AnchoredPosition, child.SizeDelta) = (min, max, pivot, place, delta);
            Assert.Equal(expected, parent.Places());
            // The link works both ways: moving the child directly must carry over to its anchored
            // position, with no frame in between.
            child.LocalPosition += new Vector3(7, 0, 0);
            Assert.Equal(place + new Vector2(7, 0), child.AnchoredPosition);
        }
    });

    [Fact]
    public void Lines_place_and_size_their_children() => Fresh.Game(static game =>
    {
        (string Case, Action<HorizontalLayout> Set, string Is)[] cases =
        [
            ("own sizes", static line => { }, "65 35 100×30 | 175 45 60×10"),
            ("aligned", static line => line.Align = Align.TopLeft, "0 0 100×30 | 110 0 60×10"),
            ("padded", static line => (line.Align, line.Padding) = (Align.BottomRight, new(5, 6, 7, 8)), "123 64 100×30 | 233 84 60×10"),
            ("across", static line => (line.SizeAcross, line.Padding) = (true, new(0, 10, 0, 20)), "65 20 100×70 | 175 20 60×70"),
            ("apart", static line => line.Stretch = true, "32.5 35 100×30 | 207.5 45 60×10"),
            ("preferred", static line => line.SizeAlong = true, "105 35 50×30 | 165 45 30×10"),
            ("grown", static line => line.SizeAlong = line.Stretch = true, "0 35 155×30 | 165 45 135×10"),
        ];
        // The two active children take 100 + 10 + 60 = 170 of 300, so a centred line starts at 65.
        // Padding runs left, bottom, right, top: "padded" ends 7 from the right, at 300 - 7 - 170
        // = 123, and 6 from the bottom. "apart" gives each child 65 of the spare 130, half on
        // either side; "grown" adds 105 to each preferred width.
        foreach (var (name, set, expected) in cases)
        {
            RectTransform parent = Nodes.Rect(null, 300, 100);
            var line = parent.Object.Add<HorizontalLayout>();
            line.Spacing = 10;
            Nodes.Rect(parent, 100, 30).Object.Add<LayoutElement>().PreferredWidth = 50;
            // An inactive child between the others must take neither room nor a second spacing,
            // and is missing from the places.
            Nodes.Rect(parent, 80, 80).Object.SetActive(false);
            Nodes.Rect(parent, 60, 10).Object.Add<LayoutElement>().PreferredWidth = 30;
            set(line);
            game.Frame();
            Assert.Equal((name, expected), (name, parent.Places()));
        }
    });

    [Fact]
    public void Children_shrink_to_their_smallest_size_and_share_what_is_left() => Fresh.Game(static game =>
    {
        (float Width, string Is)[] cases =
        [
            (100, "0 0 20×40 | 20 0 100×40"),    // too narrow for both: it runs over
            (160, "0 0 40×40 | 40 0 120×40"),
            (200, "0 0 60×40 | 60 0 140×40"),
            (400, "0 0 60×40 | 60 0 340×40"),
        ];
        // The smallest sizes add up to 120 and the preferred ones to 200. At 160, half of that
        // difference is there, so each child gets half of its own: 20 + 20 and 100 + 20. Beyond
        // 200 the rest goes to the second child alone, as only it has a stretch.
        foreach ((float width, string expected) in cases)
        {
            RectTransform parent = Nodes.Rect(null, width, 40);
            var line = parent.Object.Add<HorizontalLayout>();
            (line.SizeAlong, line.SizeAcross, line.Align) = (true, true, Align.TopLeft);
            var first = Nodes.Rect(parent, 0, 0).Object.Add<LayoutElement>();
            (first.MinWidth, first.PreferredWidth) = (20, 60);
            var second = Nodes.Rect(parent, 0, 0).Object.Add<LayoutElement>();
            (second.MinWidth, second.PreferredWidth, second.StretchWidth) = (100, 140, 1);
            game.Frame();
            Assert.Equal((width, expected), (width, parent.Places()));
        }
    });

    [Fact]
    public void Grids_break_into_rows() => Fresh.Game(static game =>
    {
        (string Case, float Width, int Columns, Align Align, string Is)[] cases =
        [
            ("as many as fit", 110, 0, Align.TopLeft, "0 0 50×20 | 60 0 50×20 | 0 30 50×20"),
            ("too narrow", 30, 0, Align.TopLeft, "0 0 50×20 | 0 30 50×20 | 0 60 50×20"),
            ("two columns", 300, 2, Align.Top, "95 0 50×20 | 155 0 50×20 | 95 30 50×20"),
            ("one row", 300, 9, Align.Center, "65 40 50×20 | 125 40 50×20 | 185 40 50×20"),
        ];
        // A row of n cells needs 60n - 10, so 110 holds just two, and a grid too narrow for one
        // still puts one in a row. With nine columns allowed, only the three cells there are count
        // for centring: (300 - 170) / 2 = 65.
        foreach (var (name, width, columns, align, expected) in cases)
        {
            RectTransform parent = Nodes.Rect(null, width, 100);
            var grid = parent.Object.Add<GridLayout>();
            (grid.Cell, grid.Spacing, grid.Columns, grid.Align) = (new(50, 20), new(10), columns, align);
            for (int i = 0; i < 3; i++)
                Nodes.Rect(parent, 5, 5);
            game.Frame();
            Assert.Equal((name, expected), (name, parent.Places()));
        }
    });

    [Fact]
    public void The_last_row_of_a_grid_may_stand_in_the_middle() => Fresh.Game(static game =>
    {
        RectTransform parent = Nodes.Rect(null, 300, 100);
        var grid = parent.Object.Add<GridLayout>();
        (grid.Cell, grid.Spacing, grid.Columns, grid.Align, grid.AlignLastRow) = (new(50, 20), new(10), 2, Align.Top, true);
        Nodes.Rect(parent, 5, 5);
        Nodes.Rect(parent, 5, 5);
        game.Frame();
        // A full last row stays where it is; the lone third cell below goes to (300 - 50) / 2 =
        // 125 instead of 95.
        Assert.Equal("95 0 50×20 | 155 0 50×20", parent.Places());
        Nodes.Rect(parent, 5, 5);
        game.Frame();
        Assert.Equal("95 0 50×20 | 155 0 50×20 | 125 30 50×20", parent.Places());
    });

    [Fact]
    public void A_child_that_is_tied_to_both_sides_stays_so_across_a_line() => Fresh.Game(static game =>
    {
        RectTransform parent = Nodes.Rect(null, 100, 50);
        parent.Object.Add<HorizontalLayout>().Align = Align.TopLeft;
        // The height of -10 is a difference to the parent once the anchors span it: 50 - 10 = 40,
        // centred at 5 from the top. The line is aligned to the top left but may only move the
        // child along, to x = 0.
        RectTransform child = Nodes.Rect(parent, 30, -10);
        (child.AnchorMin, child.AnchorMax) = (new(.5f, 0), new(.5f, 1));
        game.Frame();
        Assert.Equal("0 5 30×40", parent.Places());
        parent.Height = 80;
        // The anchors alone bring the new height at once, before any frame; the frame after it
        // must not undo that.
        Assert.Equal("0 5 30×70", parent.Places());
        game.Frame();
        Assert.Equal("0 5 30×70", parent.Places());
    });

    /// <summary>A window that is as high as its list, whose rows are as high as their grids.</summary>
    static (RectTransform Window, RectTransform Grid) NestedWindow()
    {
        RectTransform window = Nodes.Rect(null, 300, 10, "Window");
        // With the pivot at the top, a fitted height lets the window grow downwards.
        window.Pivot = new(.5f, 1);
        window.Object.Add<ContentFitter>().Height = true;
        var column = window.Object.Add<VerticalLayout>();
        (column.SizeAlong, column.SizeAcross, column.Spacing, column.Padding) = (true, true, 5, new(10));
        Nodes.Rect(window, 0, 40, "Title").Object.Add<LayoutElement>().PreferredHeight = 40;
        RectTransform row = Nodes.Rect(window, 0, 0, "Row");
        var line = row.Object.Add<HorizontalLayout>();
        (line.SizeAlong, line.SizeAcross, line.Stretch) = (true, true, true);
        // The grid's height follows from its width, which comes down from the window through the
        // column and the row. Widths must therefore be settled before heights can be added up from
        // the inside out.
        RectTransform grid = Nodes.Rect(row, 0, 0, "Grid");
        (grid.Object.Add<GridLayout>().Cell, grid.Object.Get<GridLayout>()!.Align) = (new(100), Align.TopLeft);
        for (int i = 0; i < 5; i++)
            Nodes.Rect(grid, 0, 0);
        return (window, grid);
    }

    [Fact]
    public void Nested_groups_fit_their_content_in_one_pass() => Fresh.Game(static game =>
    {
        (RectTransform window, RectTransform grid) = NestedWindow();
        // Called once and without a frame, so a result that needs a second pass to settle fails
        // here.
        Host.Current.Layout.Rebuild(window);
        Assert.Equal(new Vector2(300, 10 + 40 + 5 + 300 + 10), window.Size);   // two cells of 100 fit into 280, so three rows
        Assert.Equal("10 10 280×40 | 10 55 280×300", window.Places());
        Assert.Equal("0 0 100×100 | 100 0 100×100 | 0 100 100×100 | 100 100 100×100 | 0 200 100×100", grid.Places());

        grid[0].Object.SetActive(false);
        game.Frame();
        // Four cells fill two rows, which takes 100 off the height.
        Assert.Equal(265, window.Height);

        window.Width = 330;
        game.Frame();
        Assert.Equal(265, window.Height);   // three to a row now: 3 + 1

        grid[1].Object.Destroy();
        game.Frame();
        // Three cells are left and all fit into the 310 of one row: 10 + 40 + 5 + 100 + 10.
        Assert.Equal(165, window.Height);
    });

    [Fact]
    public void A_still_frame_solves_nothing_and_a_change_solves_its_own_tree_once() => Fresh.Game(static game =>
    {
        (RectTransform window, RectTransform grid) = NestedWindow();
        (RectTransform other, _) = NestedWindow();
        // Lets the building of both windows settle, so that the count taken below covers only what
        // follows.
        game.Frame(2);
        Layout layout = Host.Current.Layout;

        int solved = layout.Solved;
        // Moving a whole window changes nothing inside it, so it must not be solved again.
        other.AnchoredPosition += Vector2.One;
        game.Frame();
        Assert.Equal(solved, layout.Solved);

        // Two changes in different branches of one window must add up to one solve. The sixth cell
        // fits into the third row, so only the title's 10 extra show in the height, and the other
        // window stays as it was.
        Nodes.Rect(grid, 0, 0);
        ((RectTransform)window[0]).Object.Get<LayoutElement>()!.PreferredHeight = 50;
        game.Frame();
        Assert.Equal(solved + 1, layout.Solved);
        Assert.Equal(375, window.Height);
        Assert.Equal(365, other.Height);
    });

    [Fact]
    public void A_group_added_while_running_takes_over_and_ignored_children_stay() => Fresh.Game(static game =>
    {
        RectTransform parent = Nodes.Rect(null, 100, 100);
        RectTransform free = Nodes.Rect(parent, 10, 10);
        RectTransform bound = Nodes.Rect(parent, 20, 20);
        free.Object.Add<LayoutElement>().Ignore = true;
        game.Frame();
        parent.Object.Add<VerticalLayout>().Align = Align.TopLeft;
        game.Frame();
        // The ignored child keeps its place in the middle, and the other starts at the top as if
        // it were alone.
        Assert.Equal("45 45 10×10 | 0 0 20×20", parent.Places());

        bound.Height = 30;
        // Taking part again puts it first, by its order among the children, and pushes the other
        // down by its height of 10.
        free.Object.Get<LayoutElement>()!.Ignore = false;
        game.Frame();
        Assert.Equal("0 0 10×10 | 0 10 20×30", parent.Places());
    });

    [Fact]
    public void Whatever_changes_a_frame_arranges_as_much_as_a_rebuild_of_all() => Fresh.Game(static game =>
    {
        // A fixed seed makes a failure repeat; the tree and step in the assertion tell where it
        // came up.
        var random = new Random(7);
        // Each change works on any node of the tree. Adding a child stands here twice so that
        // trees grow more often. The root is never switched off, since that would leave nothing to
        // compare, and an index may lie past the last sibling.
        Action<RectTransform>[] changes =
        [
            at => Nodes.Rect(at, random.Next(10, 200), random.Next(10, 200)),
            at => Nodes.Rect(at, random.Next(10, 200), random.Next(10, 200)),
            at => Group<VerticalLayout>(at),
            at => Group<HorizontalLayout>(at),
            at => (at.Object.GetOrAdd<ContentFitter>().Width, at.Object.Get<ContentFitter>()!.Height) = (random.Next(2) > 0, random.Next(2) > 0),
            at => at.Object.GetOrAdd<LayoutElement>().PreferredWidth = random.Next(-1, 200),
            at => at.Object.GetOrAdd<LayoutElement>().StretchHeight = random.Next(2),
            at => at.Object.GetOrAdd<LayoutElement>().Ignore = random.Next(4) == 0,
            at => at.SizeDelta = new(random.Next(10, 300), random.Next(10, 300)),
            at => at.Object.SetActive(at.Parent == null || !at.Object.ActiveSelf),
            at => at.Index = random.Next(4),
        ];

        void Group<T>(RectTransform at) where T : LineLayout, new()
        {
            // A node gets at most one group here. If it already has a line of the other kind, that
            // one stays and only its settings change.
            if (at.Object.Get<LayoutGroup>() == null)
                at.Object.Add<T>();
            if (at.Object.Get<LineLayout>() is { } line)
                (line.SizeAlong, line.SizeAcross, line.Stretch, line.Align) = (random.Next(2) > 0, random.Next(2) > 0, random.Next(2) > 0, (Align)random.Next(9));
        }

        for (int tree = 0; tree < 100; tree++)
        {
            RectTransform root = Nodes.Rect(null, 600, 900);
            List<RectTransform> all = [];
            for (int step = 0; step < 60; step++)
            {
                all.Clear();
                root.Object.All(all);
                changes[random.Next(changes.Length)](all[random.Next(all.Count)]);
                // In a third of the steps the check is left out, so that several changes pile up
                // before one frame.
                if (random.Next(3) == 0)
                    continue;
                game.Frame();
                string places = AllPlaces(root);
                // The rebuild serves as the measure: if the frame missed a node that a change had
                // touched, arranging the whole tree again would move something and the two texts
                // would differ.
                game.Host.Layout.Rebuild(root);
                Assert.Equal((tree, step, places), (tree, step, AllPlaces(root)));
            }
        }
    });

    /// <summary>
    /// Each active node lists the places of its own children, so the joined text covers the active
    /// tree at every depth.
    /// </summary>
    static string AllPlaces(RectTransform at)
    {
        List<RectTransform> all = [];
        at.Object.All(all, inactive: false);
        return string.Join('\n', all.Select(Nodes.Places));
    }
}
