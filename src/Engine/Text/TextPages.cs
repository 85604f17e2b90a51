namespace Pebblewick.Engine;

/// <summary>A painted line of text on a page. Its owner keeps it until the pages take it back.</summary>
sealed class TextSlot
{
    public required TextPage Page { get; init; }
    public required int X { get; init; }
    public required int Y { get; init; }
    public required int Width { get; init; }
    public required int Height { get; init; }

    /// <summary>False when the place was given to others; the line must be painted again.</summary>
    public bool Alive { get; internal set; } = true;

    internal int LastDrawn;
}

/// <summary>
/// The pages that all labels share. A line that was not drawn of late loses its place when a page is full, and a page that is
/// hardly used empties by and by: some of its lines move to the others in each frame.
/// </summary>
sealed class TextPages
{
    const int MovedInFrame = 4;

    /// <summary>With less than this part in use, all lines fit on fewer pages.</summary>
    const float Sparse = .5f;

    readonly List<TextPage> m_pages = [];
    TextPage? m_emptying;
    int m_frame = -1, m_moved;

    public IReadOnlyList<TextPage> Pages => m_pages;

    /// <summary>A place for that many pixels.</summary>
    public TextSlot Take(int width, int height)
    {
        foreach (TextPage page in m_pages)
        {
            if (page != m_emptying && page.Take(width, height) is { } slot)
                return Use(slot);
        }
        foreach (TextPage page in m_pages)
        {
            if (page != m_emptying && page.FreeUnused(Time.Frame) && page.Take(width, height) is { } slot)
                return Use(slot);
        }
        TextPage added = new();
        m_pages.Add(added);
        return Use(added.Take(width, height) ?? throw new ArgumentException($"A line of {width} × {height} pixels fits on no page."));
    }

    /// <summary>Says that a line is drawn in this frame. False when it has to be painted elsewhere.</summary>
    public bool Use(TextSlot? slot, bool move = true)
    {
        if (slot is not { Alive: true })
            return false;
        if (m_frame != Time.Frame)
            NextFrame();
        if (move && slot.Page == m_emptying && slot.LastDrawn != Time.Frame && m_moved < MovedInFrame)
        {
            m_moved++;
            return false;
        }
        slot.LastDrawn = Time.Frame;
        return true;
    }

    public void Free(TextSlot? slot)
    {
        if (slot is { Alive: true })
            slot.Page.Free(slot);
    }

    TextSlot Use(TextSlot slot)
    {
        Use(slot, move: false);
        return slot;
    }

    void NextFrame()
    {
        (m_frame, m_moved) = (Time.Frame, 0);
        if (m_pages.Count < 2)
            return;
        if (m_emptying != null)
        {
            m_emptying.FreeUnused(m_frame);
            if (m_emptying.Used > 0)
                return;
            m_emptying.Close();
            m_pages.Remove(m_emptying);
            m_emptying = null;
            return;
        }
        long used = 0;
        TextPage least = m_pages[0];
        foreach (TextPage page in m_pages)
        {
            used += page.Used;
            if (page.Used < least.Used)
                least = page;
        }
        if (used < Sparse * (m_pages.Count - 1) * TextPage.Width * TextPage.Height)
            m_emptying = least;
    }
}
