/*
 * Shares out one texture among painted lines. Take finds or splits off a shelf and cuts a slot
 * from its free stretches, Write uploads pixels into the slot, and Free or FreeUnused gives the
 * room back, joining free neighbours again. The shelves lie in order of Y without gaps and
 * together fill the height.
 */
namespace Pebblewick.Engine;

/// <summary>A texture that is filled with painted lines, side by side on shelves.</summary>
sealed class TextPage
{
    public const int Width = 2048, Height = 1024;

    /// <summary>Places are this much wider and higher at most than asked for, so that one serves again when a number changes.</summary>
    const int Step = 8;

    sealed class Shelf
    {
        public int Y, Height;
        /// <summary>
        /// Free stretches, sorted by X; those that touch are joined, which Empty relies on.
        /// </summary>
        public readonly List<(int X, int Width)> Free = [(0, TextPage.Width)];

        public bool Empty => Free.Count == 1 && Free[0].Width == TextPage.Width;
    }

    readonly List<Shelf> m_shelves = [new() { Height = Height }];
    readonly List<TextSlot> m_slots = [];

    public Texture Texture { get; } = new()
    {
        Name = "text",
        Width = Width,
        Height = Height,
        Gpu = Host.Current.Platform.Gpu.CreateTexture(Width, Height, [], shrinks: false),
    };

    /// <summary>Pixels that belong to somebody.</summary>
    public int Used { get; private set; }

    /// <summary>A free slot of this size; null when there is no room.</summary>
    public TextSlot? Take(int width, int height)
    {
        // Rounds up to whole steps: 13 becomes 16, and 16 stays.
        width = (width + Step - 1) / Step * Step;
        height = (height + Step - 1) / Step * Step;
        int best = -1;
        for (int i = 0; i < m_shelves.Count; i++)
        {
            Shelf shelf = m_shelves[i];
            // An empty shelf can be split to measure. One in use keeps its height, so it may be at
            // most half as high again: a height of 24 accepts 24 to 36.
            bool fits = shelf.Empty ? shelf.Height >= height : shelf.Height >= height && shelf.Height <= height * 3 / 2;
            if (fits && (best < 0 || shelf.Height < m_shelves[best].Height) && shelf.Free.Exists(free => free.Width >= width))
                best = i;
        }
        if (best < 0)
            return null;
        Shelf chosen = m_shelves[best];
        // The rest becomes an empty shelf right below, which keeps the order by Y.
        if (chosen.Empty && chosen.Height > height)
        {
            m_shelves.Insert(best + 1, new() { Y = chosen.Y + height, Height = chosen.Height - height });
            chosen.Height = height;
        }
        int place = chosen.Free.FindIndex(free => free.Width >= width);
        (int x, int room) = chosen.Free[place];
        if (room == width)
            chosen.Free.RemoveAt(place);
        else
            chosen.Free[place] = (x + width, room - width);
        Used += width * height;
        TextSlot slot = new() { Page = this, X = x, Y = chosen.Y, Width = width, Height = height };
        m_slots.Add(slot);
        return slot;
    }

    /// <summary>
    /// The slot must be a living one of this page, since its room is given back without a check.
    /// </summary>
    public void Free(TextSlot slot)
    {
        slot.Alive = false;
        m_slots.Remove(slot);
        Used -= slot.Width * slot.Height;
        int at = m_shelves.FindIndex(shelf => shelf.Y == slot.Y);
        List<(int X, int Width)> free = m_shelves[at].Free;
        int place = free.FindIndex(entry => entry.X > slot.X);
        if (place < 0)
            place = free.Count;
        free.Insert(place, (slot.X, slot.Width));
        // The right side goes first, as joining the left one would shift the index. With (0, 16)
        // and (48, 2000) free, giving back (16, 32) leaves (0, 2048), an empty shelf.
        Join(free, place);
        Join(free, place - 1);
        if (!m_shelves[at].Empty)
            return;
        // Empty shelves that touch become one, so that high lines find room again. The lower goes
        // first to keep the index valid.
        if (at + 1 < m_shelves.Count && m_shelves[at + 1].Empty)
            Join(at);
        if (at > 0 && m_shelves[at - 1].Empty)
            Join(at - 1);
    }

    /// <summary>Takes back what was not drawn in the last frames; false when there was nothing.</summary>
    public bool FreeUnused(int frame)
    {
        int before = m_slots.Count;
        // Runs backwards because Free removes the slot from this list.
        for (int i = m_slots.Count - 1; i >= 0; i--)
        {
            // In frame 10, slots drawn in 9 or 10 stay and one from 8 goes.
            if (frame - m_slots[i].LastDrawn > 1)
                Free(m_slots[i]);
        }
        return m_slots.Count < before;
    }

    /// <summary>
    /// Width and height must not exceed the slot's, or neighbours are painted over.
    /// </summary>
    public void Write(TextSlot slot, int width, int height, ReadOnlySpan<byte> rgba) =>
        Host.Current.Platform.Gpu.UpdateTexture(Texture.Gpu, slot.X, slot.Y, width, height, rgba);

    public void Close() => Host.Current.Platform.Gpu.FreeTexture(Texture.Gpu);

    static void Join(List<(int X, int Width)> free, int at)
    {
        // Free asks for both sides unchecked, so a missing neighbour or a gap just does nothing.
        if (at < 0 || at + 1 >= free.Count || free[at].X + free[at].Width != free[at + 1].X)
            return;
        free[at] = (free[at].X, free[at].Width + free[at + 1].Width);
        free.RemoveAt(at + 1);
    }

    /// <summary>
    /// Both shelves must be empty; the upper one's free stretch already spans the full width.
    /// </summary>
    void Join(int shelf)
    {
        m_shelves[shelf].Height += m_shelves[shelf + 1].Height;
        m_shelves.RemoveAt(shelf + 1);
    }
}
