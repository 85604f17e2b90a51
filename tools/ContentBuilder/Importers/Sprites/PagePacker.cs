using SkiaSharp;

namespace Pebblewick.ContentBuilder.Sprites;

/// <summary>Lays rectangles on pages, each as low as it can lie above those that are there.</summary>
static class PagePacker
{
    public const int Largest = 2048;
    const int Smallest = 64;

    /// <summary>Sides divide by it, so that each smaller copy on the GPU is exactly half the one before.</summary>
    const int Grain = 32;

    /// <summary>A step of the upper edge of what already lies on a page.</summary>
    readonly record struct Step(int X, int Y, int Width);

    /// <summary>A page with the places of what lies on it, by the index in the list that was given.</summary>
    public readonly record struct Page(SKSizeI Size, Dictionary<int, SKPointI> Places);

    /// <summary>Fills as few pages as it can, and cuts off what stays empty. None may be larger than the largest page.</summary>
    public static List<Page> Pack(IReadOnlyList<SKSizeI> sizes)
    {
        List<int> rest = [.. Enumerable.Range(0, sizes.Count).OrderByDescending(i => sizes[i].Height).ThenByDescending(i => sizes[i].Width).ThenBy(i => i)];
        List<Page> pages = [];
        while (rest.Count > 0)
        {
            Page page = Sizes().Select(size => Fill(size, rest, sizes)).First(page => page.Places.Count == rest.Count || IsLargest(page.Size));
            rest.RemoveAll(page.Places.ContainsKey);
            pages.Add(page with { Size = Used(page, sizes) });
        }
        return pages;
    }

    static SKSizeI Used(Page page, IReadOnlyList<SKSizeI> sizes) => new(
        RoundUp(page.Places.Max(place => place.Value.X + sizes[place.Key].Width)),
        RoundUp(page.Places.Max(place => place.Value.Y + sizes[place.Key].Height)));

    static int RoundUp(int side) => (side + Grain - 1) / Grain * Grain;

    static IEnumerable<SKSizeI> Sizes()
    {
        for (int side = Smallest; side < Largest; side *= 2)
        {
            yield return new(side, side);
            yield return new(side * 2, side);
        }
        yield return new(Largest, Largest);
    }

    static bool IsLargest(SKSizeI size) => size is { Width: Largest, Height: Largest };

    static Page Fill(SKSizeI page, List<int> order, IReadOnlyList<SKSizeI> sizes)
    {
        List<Step> edge = [new(0, 0, page.Width)];
        Dictionary<int, SKPointI> places = [];
        foreach (int i in order)
        {
            if (Lay(edge, page, sizes[i]) is { } place)
                places.Add(i, place);
            else if (!IsLargest(page))
                break;
        }
        return new(page, places);
    }

    static SKPointI? Lay(List<Step> edge, SKSizeI page, SKSizeI size)
    {
        int best = -1, lowest = int.MaxValue;
        for (int i = 0; i < edge.Count; i++)
        {
            int y = Above(edge, i, size.Width, page.Width);
            if (y < lowest && y + size.Height <= page.Height)
                (best, lowest) = (i, y);
        }
        if (best < 0)
            return null;
        var place = new SKPointI(edge[best].X, lowest);
        edge.Insert(best, new(place.X, place.Y + size.Height, size.Width));
        CutBehind(edge, best);
        return place;
    }

    /// <summary>The height at which a width lies above all steps that it covers.</summary>
    static int Above(List<Step> edge, int from, int width, int pageWidth)
    {
        if (edge[from].X + width > pageWidth)
            return int.MaxValue / 2;
        int y = 0;
        for (int i = from, covered = 0; covered < width; covered += edge[i++].Width)
            y = Math.Max(y, edge[i].Y);
        return y;
    }

    static void CutBehind(List<Step> edge, int laid)
    {
        int end = edge[laid].X + edge[laid].Width;
        while (laid + 1 < edge.Count && edge[laid + 1].X < end)
        {
            Step next = edge[laid + 1];
            edge.RemoveAt(laid + 1);
            int right = next.X + next.Width;
            if (right > end)
                edge.Insert(laid + 1, new(end, next.Y, right - end));
        }
    }
}
