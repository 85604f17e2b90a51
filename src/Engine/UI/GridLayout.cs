namespace Pebblewick.Engine;

/// <summary>Children in cells of one size, row by row from the top left.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 Cell { get; set => Set(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>0: as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    /// <summary>Aligns a last row that isn't full by itself. Else it begins below the first cell.</summary>
    public bool AlignLastRow { get; set => Set(ref field, value); }

    internal override bool Sizes(int axis) => true;

    private protected override Extent Sum(int axis)
    {
        int count = m_items.Count;
        if (axis == 1)
            return Extent.Fixed(Length(1, (count + FittingColumns - 1) / FittingColumns));
        int columns = Columns > 0 ? Math.Min(Columns, count) : count;
        return new(Length(0, Columns > 0 ? columns : Math.Min(1, count)), Length(0, columns), 0);
    }

    int FittingColumns
    {
        get
        {
            if (Columns > 0)
                return Columns;
            float step = Cell.X + Spacing.X;
            // A hair more, so that a width made for just so many cells holds them.
            return step <= 0 ? 1 : Math.Max(1, (int)((Object.Rect.Width - PaddingOn(0) + Spacing.X) / step + .001f));
        }
    }

    float Length(int axis, int cells) => PaddingOn(axis) + cells * Cell[axis] + Math.Max(0, cells - 1) * Spacing[axis];

    internal override void Arrange(int axis)
    {
        int columns = FittingColumns;
        int used = axis == 0 ? Math.Min(columns, m_items.Count) : (m_items.Count + columns - 1) / columns;
        float step = Cell[axis] + Spacing[axis];
        float start = PaddingBefore(axis) + (Object.Rect.Size[axis] - Length(axis, used)) * Align.Share(axis);
        int last = axis == 0 && AlignLastRow ? m_items.Count / columns * columns : m_items.Count;   // the first cell of a row that isn't full
        for (int i = 0; i < m_items.Count; i++)
        {
            if (i == last)
                start += (used - (m_items.Count - last)) * step * Align.Share(axis);
            Place(m_items[i].Rect, axis, start + (axis == 0 ? i % columns : i / columns) * step, Cell[axis]);
        }
    }
}
