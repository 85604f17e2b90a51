using System.Globalization;
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.UI;

public class LoopListTests
{
    /// <summary>A list of 300 × 500 whose cells are 100 high; each cell is named after its entry.</summary>
    static T List<T>() where T : LoopList, new()
    {
        RectTransform view = Nodes.Rect(null, 300, 500, "List");
        Nodes.Rect(view, 300, 100, "Cell");
        var list = view.Object.Add<T>();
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
            float from = (list.Horizontal ? cell.LocalPosition.X : -cell.LocalPosition.Y) - size / 2 + view / 2;
            if (from + size > .01f && from < view - .01f)
                seen.Add(string.Create(CultureInfo.InvariantCulture, $"{cell.Object.Name}@{from:0.#}"));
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
        foreach (var (count, first, spacing, lines, seen) in cases)
        {
            (list.Spacing, list.Lines) = (spacing, lines);
            list.Fill(count, first);
            Assert.Equal((count, first, seen), (count, first, Seen(list)));
        }
        Assert.InRange(list.Content!.Count + list.Object.At("Spare")!.Transform.Count, 1, 14);
    });

    [Fact]
    public void Cells_of_different_lengths_follow_each_other_both_ways() => Fresh.Game(static game =>
    {
        var list = List<LoopList>();
        list.Show += static (cell, index) => cell.Rect.Height = index % 2 == 0 ? 300 : 150;
        list.Fill(100);
        Assert.Equal("0@0 1@300 2@450", Seen(list));
        list.ScrollTo(40, .5f);
        game.Seconds(.6f);
        Assert.Equal("40@0 41@300 42@450", Seen(list));
        list.ScrollTo(3, .5f);
        game.Seconds(.6f);
        Assert.Equal("3@0 4@150 5@450", Seen(list));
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
}
