/*
 * Checks lists that show many entries through few cells, and the pager built on them, by reading
 * which cells are in view and where. A helper builds a list whose cells take the name of their
 * entry, so that another can write the view as "entry@distance" and a test can compare it as text.
 * The tests fill lists, scroll, drag, resize and copy them, and the last one does so at random
 * while a checker looks for gaps and cells out of order.
 */
using System.Globalization;
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.UI;

public class LoopListTests
{
    /// <summary>A list of 300 × 500 whose cells are 100 high; each cell is named after its entry.</summary>
    static T List<T>(Transform? parent = null) where T : LoopList, new()
    {
        RectTransform view = Nodes.Box(parent, 300, 500, "List");
        Nodes.Box(view, 300, 100, "Cell");
        var list = view.Object.Add<T>();
        // The name is the only trace of which entry a cell shows, and the helpers below rely on
        // it. Tests that need more add to this handler with += rather than replace it.
        list.Show = static (cell, index) => cell.Name = index.ToString(CultureInfo.InvariantCulture);
        return list;
    }

    /// <summary>"entry@distance from the start of the view" of each cell in view.</summary>
    static string Seen(LoopList list)
    {
        var seen = new List<string>();
        for (int i = 0; i < list.Content!.Count; i++)
        {
            var cell = (RectTransform)list.Content[i];
            int axis = list.Horizontal ? 0 : 1;
            float size = cell.Size[axis], view = list.Object.Rect.Size[axis];
            // Positions are those of the cells' centres, measured from the middle of the view with
            // y going up, hence the minus sign. In a view of 500, a cell of 100 at y = 200 starts
            // at -200 - 50 + 250 = 0.
            float from = (list.Horizontal ? cell.LocalPosition.X : -cell.LocalPosition.Y) - size / 2 + view / 2;
            if (from + size > .01f && from < view - .01f)
                seen.Add(string.Create(CultureInfo.InvariantCulture, $"{cell.Object.Name}@{Nodes.Short(from)}"));
        }
        return string.Join(' ', seen);
    }

    [Fact]
    public void A_list_starts_where_it_is_told_within_its_ends() => Fresh.Game(static game =>
    {
        var list = List<LoopList>();
        (int Count, int First, float Spacing, int Lines, string Seen)[] cases =
        [
            (1000, 0, 0, 1, "0@0 1@100 2@200 3@300 4@400"),
            (1000, 500, 0, 1, "500@0 501@100 502@200 503@300 504@400"),
            (1000, 998, 0, 1, "995@0 996@100 997@200 998@300 999@400"),
            (1000, -1, 10, 1, "0@0 1@110 2@220 3@330 4@440"),
            (1000, 5000, 10, 1, "995@-40 996@70 997@180 998@290 999@400"),
            (3, 2, 0, 1, "0@0 1@100 2@200"),
            (0, 0, 0, 1, ""),
            (11, 9, 0, 2, "2@0 3@0 4@100 5@100 6@200 7@200 8@300 9@300 10@400"),
        ];
        // The first entry is held within the list: of 1000 entries five fit, so asking for 998
        // starts at 995. With a spacing of 10 the last cell still ends with the view, which leaves
        // 995 at -40. Eleven entries in two columns make six rows, the last holding only entry 10.
        foreach (var (count, first, spacing, lines, seen) in cases)
        {
            (list.Spacing, list.Lines) = (spacing, lines);
            list.Fill(count, first);
            Assert.Equal((count, first, seen), (count, first, Seen(list)));
        }
        // Cells in use and spare ones together stay few after eight fills, some of 1000 entries,
        // which only works if cells are used again.
        Assert.InRange(list.Content!.Count + list.Object.At("Spare")!.Transform.Count, 1, 14);
    });

    [Fact]
    public void Cells_stay_in_the_middle_of_a_list_that_gets_wider() => Fresh.Game(static game =>
    {
        var list = List<LoopList>();
        list.Fill(3);
        list.Object.Rect.Size = new(900, 500);
        game.Frame();
        Assert.Equal(0, list.Content![0].LocalPosition.X, 3);
    });

    [Fact]
    public void Cells_of_different_lengths_follow_each_other_both_ways() => Fresh.Game(static game =>
    {
        var list = List<LoopList>();
        // Runs after the naming handler and changes the cell's height while it is being shown, so
        // the list must place the next cell by the new height.
        list.Show += static (cell, index) => cell.Rect.Height = index % 2 == 0 ? 300 : 150;
        list.Fill(100);
        Assert.Equal("0@0 1@300 2@450", Seen(list));
        list.ScrollTo(40, .5f);
        game.Seconds(.6f);
        Assert.Equal("40@0 41@300 42@450", Seen(list));
        list.ScrollTo(3, .5f);
        game.Seconds(.6f);
        Assert.Equal("3@0 4@150 5@450", Seen(list));
        // The last entry can't reach the start of the view; it stops with its end at the view's
        // end, 350 + 150 = 500.
        list.ScrollTo(99, .5f);
        game.Seconds(.6f);
        Assert.Equal("97@-100 98@50 99@350", Seen(list));

        // The cells shrink and the view grows: what comes into view is filled, and the end of the list stays at the end of the view.
        list.Show += static (cell, _) => cell.Rect.Height = 100;
        list.Refresh();
        Assert.Equal("95@0 96@100 97@200 98@300 99@400", Seen(list));
        list.Object.Rect.Height = 600;
        game.Frame();
        Assert.Equal("94@0 95@100 96@200 97@300 98@400 99@500", Seen(list));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_dragged_list_shows_what_comes_into_view_and_swings_back_from_its_ends() => Fresh.Game(static game =>
    {
        foreach (bool horizontal in new[] { false, true })
        {
            foreach (bool forwarded in new[] { false, true })
            {
                RectTransform screen = Nodes.Screen();
                var list = List<LoopList>(screen);
                list.Horizontal = horizontal;
                // Without inertia the list stays where the finger leaves it, so the distances
                // below can be worked out.
                list.Inertia = false;
                // Makes the cell that the others are made from 100 wide as well, so the same
                // distances hold in both directions.
                list.Transform[0].Object.Rect.SizeDelta = new(100);
                if (forwarded)
                {
                    // Here the cells catch the drag themselves and hand it on. The handler must be
                    // set before the fill, which shows the first cells.
                    list.Show += (cell, _) =>
                    {
                        var trigger = cell.GetOrAdd<DragTrigger>();
                        (trigger.Began, trigger.Dragged, trigger.Ended) = (list.BeginDrag, list.Drag, list.EndDrag);
                    };
                }
                list.Fill(50, 10);
                Vector2 from = new(540, 1200), back = horizontal ? new(-1, 0) : new(0, 1);

                // Dragging 210 onwards from entry 10 passes two cells of 100, so 12 comes first;
                // 1000 back from there then passes ten.
                game.Drag(from, from + back * 210, steps: 3);
                Assert.StartsWith("12@", Seen(list));
                game.Drag(from, from - back * 1000, steps: 30);
                Assert.StartsWith("2@", Seen(list));
                game.Drag(from, from - back * 1000, steps: 30);
                // Only about 210 are left before the start, so a list that followed the finger
                // freely would show a gap of nearly 800. It must give way, but far less than that.
                Assert.InRange(float.Parse(Seen(list).Split(' ')[0].Split('@')[1], CultureInfo.InvariantCulture), 30, 200);
                game.Seconds(1);
                Assert.StartsWith("0@0 1@100", Seen(list));
                screen.Object.Destroy();
            }
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_copied_list_makes_cells_of_its_own() => Fresh.Game(static game =>
    {
        var list = List<LoopList>();
        list.Fill(20, 5);
        var copy = list.Object.Copy().Get<LoopList>()!;
        copy.Show = list.Show;
        copy.Fill(3);
        Assert.Equal("0@0 1@100 2@200", Seen(copy));
        // The first list was already filled when copied; the copy must not keep those cells beside
        // its own three.
        Assert.Equal(3, copy.Content!.Count);
        Assert.StartsWith("5@0", Seen(list));
    });

    [Fact]
    public void Pages_come_to_rest_in_the_middle() => Fresh.Game(static game =>
    {
        var pager = List<Pager>(Nodes.Screen());
        // Pages of 200 in a view of 300 leave 50 on each side, so the chosen page stands at 50 and
        // the next one starts at 250.
        pager.Transform[0].Object.Rect.SizeDelta = new(200, 400);
        List<int> selected = [];
        Dictionary<string, float> places = [];
        pager.SelectedChanged = selected.Add;
        pager.Placed = (cell, place) => places[cell.Name] = place;
        pager.Fill(4);
        Assert.Equal("0@50 1@250", Seen(pager));
        Assert.Equal(.5f, places["0"]);
        Assert.Equal(1, places["1"]);

        Vector2 middle = new(540, 1200);
        (Vector2 By, int Steps, int Selected)[] drags =
        [
            (new(-60, 0), 3, 1),       // a flick turns one page, however short it is
            (new(-90, 0), 60, 1),      // slowly and less than half: it goes back
            (new(-120, 0), 60, 2),
            (new(-300, 0), 5, 3),
            (new(-300, 0), 5, 3),
            (new(60, 0), 3, 2),
        ];
        // Each drag starts from the page where the last one ended, so the order of the cases
        // matters. Half a page is 100: slowly, 90 goes back and 120 turns. A fast drag of 300
        // turns just one page, and none past the last.
        foreach (var (by, steps, page) in drags)
        {
            game.Drag(middle, middle + by, steps);
            game.Seconds(.5f);
            Assert.Equal((by, page), (by, pager.Selected));
            Assert.Equal(.5f, places[page.ToString(CultureInfo.InvariantCulture)], .001f);
        }
        pager.ScrollTo(0, .3f);
        // There is no page 7, and asking for it must not stop the scroll to page 0 that is under
        // way.
        pager.ScrollTo(7);
        game.Seconds(.5f);
        Assert.Equal("0@50 1@250", Seen(pager));
        // Reported once when filled and then only when the page differs: the drag that went back
        // and the one past the end are missing.
        Assert.Equal([0, 1, 2, 3, 2, 0], selected);

        game.Press(middle);
        game.MoveTo(middle - new Vector2(70, 0));
        // Switched off in the middle of a drag, the pager never sees the finger lift. It must drop
        // the drag by itself and stand on its page as soon as it is back.
        pager.Object.SetActive(false);
        game.Release(middle);
        pager.Object.SetActive(true);
        Assert.Equal("0@50 1@250", Seen(pager));
    });

    [Fact]
    public void Whatever_is_done_to_a_list_its_cells_fill_the_view_without_a_gap() => Fresh.Game(static game =>
    {
        var random = new Random(5);
        // Both are shared with the changes below: a fill sets the count that the checker needs,
        // and the salt decides the heights.
        int count, salt = 0;
        for (int round = 0; round < 40; round++)
        {
            count = 0;
            RectTransform screen = Nodes.Screen();
            var list = List<LoopList>(screen);
            (list.Lines, list.Spacing, list.Margin) = (random.Next(1, 4), random.Next(2) * 7, random.Next(2) * 15);
            // Heights run from 20 to 169 and depend only on entry and salt, so a cell that comes
            // back into view has the same height as before. With salt 0, entry 1 gives 20 + 7919 %
            // 150 = 139.
            list.Show += (cell, index) => cell.Rect.Height = 20 + (index * 7919 + salt) % 150;
            Action[] changes =
            [
                () => list.Fill(count = random.Next(80), random.Next(-2, 90)),
                () => list.ScrollTo(random.Next(80), random.Next(3) * .1f),
                () => list.Object.Rect.Height = random.Next(50, 900),
                () =>
                {
                    salt = random.Next(1000);
                    // Cells already shown keep their old heights until they are shown again, so a
                    // new salt needs a refresh at once.
                    list.Refresh();
                },
                () => game.Drag(new(540, 1200), new Vector2(540, 1200 + random.Next(-900, 900)), random.Next(1, 20)),
                () => game.Seconds(1),
            ];
            for (int step = 0; step < 40; step++)
            {
                changes[random.Next(changes.Length)]();
                game.Frame();
                Assert.Equal((round, step, ""), (round, step, Faults(list, count)));
            }
            screen.Object.Destroy();
        }
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>
    /// Walks the cells in order and returns the first fault as words, or an empty text if there is
    /// none. The first cell sets the entry number and the place from which the others are worked
    /// out.
    /// </summary>
    static string Faults(LoopList list, int count)
    {
        if (list.Content!.Count == 0)
            return count == 0 ? "" : "empty";
        float height = list.Object.Rect.Height, end = 0, lineStart = 0;
        int first = int.Parse(list.Content[0].Object.Name, CultureInfo.InvariantCulture);
        for (int i = 0; i < list.Content.Count; i++)
        {
            var cell = (RectTransform)list.Content[i];
            if (cell.Object.Name != (first + i).ToString(CultureInfo.InvariantCulture))
                return $"{cell.Object.Name} stands in the place of {first + i}";
            float start = height / 2 - cell.LocalPosition.Y - cell.Height / 2;
            // A gap of up to one spacing before the first cell is fine; with a larger one, the
            // line before it should have been in view.
            if (i == 0 && first > 0 && start > list.Spacing + .1f)
                return "a gap at the start";
            // Cells of one line share their start, and a new line begins one spacing below the
            // longest cell of the line before. With two to a line, heights of 50 and 120 and a
            // spacing of 7, the third cell belongs at 127. This counts on the first cell beginning
            // a line.
            float wanted = i == 0 ? start : i % list.Lines > 0 ? lineStart : end + list.Spacing;
            if (Math.Abs(start - wanted) > .1f)
                return $"{cell.Object.Name} at {start} instead of {wanted}";
            end = i % list.Lines > 0 ? Math.Max(end, start + cell.Height) : start + cell.Height;
            lineStart = start;
        }
        // Empty room below the last cell is only a fault while entries are left to fill it.
        return first + list.Content.Count < count && end + list.Spacing < height - .1f ? "a gap at the end" : "";
    }
}
