namespace Pebblewick.Engine;

/// <summary>
/// A long list made of the few cells that are in view. Its first child is the pattern of the cells; they may differ in length.
/// </summary>
public class LoopList : Scroller
{
    readonly List<SceneObject> m_cells = [];
    readonly Stack<SceneObject> m_spare = [];
    SceneObject? m_spareParent;

    /// <summary>The entry of the first cell, and where its line begins, counted from the start of the view.</summary>
    int m_first;
    float m_start;

    /// <summary>The size of the view and the length for which the cells were arranged.</summary>
    Vector2 m_view;
    float m_length;

    int m_goal = -1;
    float m_secondsLeft;

    /// <summary>Runs from the left to the right instead of from the top down.</summary>
    public bool Horizontal;

    public float Spacing;

    /// <summary>Cells side by side in a row, or one above the other in a column.</summary>
    public int Lines = 1;

    /// <summary>Free room before the first and after the last cell.</summary>
    public float Margin;

    /// <summary>Fills a cell for an entry. Cells are used again for other entries.</summary>
    [NotCopied] public Action<SceneObject, int>? Show;

    /// <summary>The number of entries.</summary>
    public int Count { get; private set; }

    /// <summary>Holds the cells in the order of their entries; a few may lie just out of view.</summary>
    public RectTransform? Content { get; private set; }

    private protected RectTransform? Pattern { get; private set; }

    private protected int Axis => Horizontal ? 0 : 1;

    private protected float View => Object.Rect.Size[Axis];

    /// <summary>Where the first line begins when nothing is scrolled, and how far from the end of the view the last one ends.</summary>
    private protected virtual float Edge => Margin;

    public override bool Scrolls(int axis) => axis == Axis;

    /// <summary>Sets the number of entries and starts at one of them, or as near to it as the end of the list allows.</summary>
    public virtual void Fill(int count, int first = 0)
    {
        Prepare();
        Stop();
        Count = Math.Max(0, count);
        m_first = Math.Clamp(first, 0, Math.Max(0, Count - 1)) / Lines * Lines;
        m_start = Edge;
        while (m_cells.Count > 0)
            RemoveCell(m_cells.Count - 1);
        Settle();
    }

    /// <summary>Shows the visible cells anew.</summary>
    public void Refresh()
    {
        for (int i = 0; i < m_cells.Count; i++)
            ShowCell(m_cells[i], m_first + i);
        ArrangeOrSettle();
    }

    /// <summary>Brings an entry to the start of the view, at once or over some seconds.</summary>
    public virtual void ScrollTo(int index, float seconds = 0)
    {
        if (seconds <= 0 || !ActiveAndEnabled)
        {
            Fill(Count, index);
            return;
        }
        Stop();
        m_goal = Math.Clamp(index, 0, Math.Max(0, Count - 1));
        m_secondsLeft = seconds;
    }

    public override void Stop()
    {
        base.Stop();
        m_goal = -1;
    }

    protected internal override void Awake()
    {
        base.Awake();
        if (Transform.Count > 0)
            Prepare();
    }

    protected internal override void Update()
    {
        if (m_view != Object.Rect.Size || m_length != Length)
            ArrangeOrSettle();
        if (m_goal < 0)
            base.Update();
        else if (Time.Delta > 0)
            GoOn();
    }

    void Prepare()
    {
        if (Pattern != null)
            return;
        if (Transform.Count == 0)
            throw new InvalidOperationException($"The list \"{Object.Name}\" has no child as the pattern of its cells.");
        Pattern = Transform[0].Object.Rect;
        Pattern.Object.SetActive(false);
        // A copy of a list has taken the cells of its source along.
        Object.At("Content")?.Destroy();
        Object.At("Spare")?.Destroy();
        Content = new SceneObject("Content", Transform, rect: true).Rect;
        (Content.AnchorMin, Content.AnchorMax, Content.SizeDelta) = (default, Vector2.One, default);
        m_spareParent = new SceneObject("Spare", Transform, rect: true, active: false);
    }

    void GoOn()
    {
        float left = Math.Max(0, m_secondsLeft - Time.Delta);
        float rest = left / m_secondsLeft;
        m_start -= WayTo(m_goal) * (1 - rest * rest * rest);
        m_secondsLeft = left;
        Settle();
        if (left == 0)
            m_goal = -1;
    }

    /// <summary>How far a line has to go to the start of the view; a guess as long as there are lines between that were not seen.</summary>
    float WayTo(int index)
    {
        int line = (index - m_first) / Lines, known = (m_cells.Count + Lines - 1) / Lines;
        float way = m_start - Edge;
        if (line >= 0 && line <= known)
        {
            for (int i = 0; i < line; i++)
                way += LengthOf(i) + Spacing;
            return way;
        }
        return way + line * (Length + Spacing) / Math.Max(1, known);
    }

    /// <summary>The entry at the start of the view, with the part of it that is gone already; right for cells of one length.</summary>
    private protected float At => m_first + (Edge - m_start) / (Pattern!.Size[Axis] + Spacing) * Lines;

    /// <summary>The entry with which the view begins.</summary>
    public virtual int First => m_first;

    void ArrangeOrSettle()
    {
        if (Loose)
            Arrange();
        else
            Settle();
    }

    /// <summary>Arranges the cells and puts a list that stands beyond an end back into its place.</summary>
    void Settle()
    {
        Arrange();
        // Lines that come into view may be longer or shorter than thought, so a second look can be needed.
        for (int i = 0; i < 4 && BeyondAlong != 0; i++)
        {
            m_start -= BeyondAlong;
            Arrange();
        }
    }

    private protected override float Beyond(int axis) => axis == 0 ? BeyondAlong : -BeyondAlong;

    float BeyondAlong
    {
        get
        {
            if (m_cells.Count == 0)
                return 0;
            float length = Length, before = m_start - Edge, after = m_start + length + Edge - View;
            bool last = m_first + m_cells.Count >= Count;
            float beyond = m_first == 0 && (before > 0 || (last && length + Edge * 2 <= View)) ? before : last && after < 0 ? after : 0;
            return Math.Abs(beyond) < .01f ? 0 : beyond;
        }
    }

    private protected override void Shift(int axis, float by)
    {
        if (by == 0)
            return;
        m_start += axis == 0 ? by : -by;
        Arrange();
    }

    void Arrange()
    {
        if (Pattern == null)
            return;
        float end = m_start + Length;
        while (m_first + m_cells.Count < Count && (m_cells.Count == 0 || end + Spacing < View))
        {
            if (m_cells.Count > Lines && m_start + LengthOf(0) < 0)
                RemoveFirstLine();
            int from = m_cells.Count;
            for (int i = 0; i < Lines && m_first + m_cells.Count < Count; i++)
                AddCell(m_cells.Count);
            end += LengthOf(from / Lines) + (from > 0 ? Spacing : 0);
        }
        while (m_first > 0 && m_start > Spacing)
        {
            if (m_cells.Count > Lines && m_start + Length - LengthOf((m_cells.Count - 1) / Lines) > View)
                RemoveLastLine();
            m_first -= Lines;
            for (int i = 0; i < Lines; i++)
                AddCell(i);
            m_start -= LengthOf(0) + Spacing;
        }
        foreach (SceneObject spare in m_spare)
            spare.Transform.SetParent(m_spareParent!.Transform, keepWorld: false);
        Place();
        (m_view, m_length) = (Object.Rect.Size, Length);
    }

    void RemoveFirstLine()
    {
        m_start += LengthOf(0) + Spacing;
        m_first += Lines;
        for (int i = Lines - 1; i >= 0; i--)
            RemoveCell(i);
    }

    void RemoveLastLine()
    {
        for (int from = (m_cells.Count - 1) / Lines * Lines; m_cells.Count > from;)
            RemoveCell(m_cells.Count - 1);
    }

    void RemoveCell(int place)
    {
        m_spare.Push(m_cells[place]);
        m_cells.RemoveAt(place);
    }

    void AddCell(int place)
    {
        if (!m_spare.TryPop(out SceneObject? cell))
        {
            cell = Pattern!.Object.Copy(Content);
            LayoutGroup.Place(cell.Rect, Axis, 0, Pattern.Size[Axis]);
            cell.SetActive(true);
        }
        cell.Transform.SetParent(Content, keepWorld: false);
        m_cells.Insert(place, cell);
        ShowCell(cell, m_first + place);
    }

    void ShowCell(SceneObject cell, int index)
    {
        try
        {
            Show?.Invoke(cell, index);
        }
        catch (Exception error)
        {
            Log.Error($"Entry {index} of the list \"{Object.Name}\"", error);
        }
        if (cell.Get<ContentFitter>() != null)
            Host.Current.Layout.Rebuild(cell.Rect);
    }

    float Length
    {
        get
        {
            float length = 0;
            for (int i = 0; i * Lines < m_cells.Count; i++)
                length += LengthOf(i) + (i > 0 ? Spacing : 0);
            return length;
        }
    }

    /// <summary>The length of a line is that of its longest cell.</summary>
    float LengthOf(int line)
    {
        float length = 0;
        for (int i = line * Lines; i < Math.Min((line + 1) * Lines, m_cells.Count); i++)
            length = Math.Max(length, m_cells[i].Rect.Size[Axis]);
        return length;
    }

    private protected virtual void Place()
    {
        int across = 1 - Axis;
        float size = Pattern!.Size[across];
        float first = (Object.Rect.Size[across] - Lines * size - (Lines - 1) * Spacing) / 2, at = m_start;
        for (int i = 0; i < m_cells.Count; i++)
        {
            if (i > 0 && i % Lines == 0)
                at += LengthOf(i / Lines - 1) + Spacing;
            RectTransform cell = m_cells[i].Rect;
            if (Content![i] != cell)
                cell.Index = i;
            LayoutGroup.Place(cell, Axis, at, cell.Size[Axis]);
            LayoutGroup.Place(cell, across, first + i % Lines * (size + Spacing), size);
        }
    }
}
