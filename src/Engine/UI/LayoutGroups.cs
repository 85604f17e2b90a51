namespace Pebblewick.Engine;

public enum Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>Arranges the active children of its rectangle.</summary>
public abstract class LayoutGroup : Component
{
    /// <summary>Free edge: left, bottom, right, top.</summary>
    public Vector4 Padding;

    public Align Align = Align.Center;
}

/// <summary>A row or a column.</summary>
public abstract class LineLayout : LayoutGroup
{
    public float Spacing;

    /// <summary>Gives the children their preferred size along the line, and the full size across it.</summary>
    public bool SizeAlong, SizeAcross;

    /// <summary>Shares what is left along the line among the children.</summary>
    public bool Stretch;
}

public sealed class HorizontalLayout : LineLayout;

public sealed class VerticalLayout : LineLayout;

public sealed class GridLayout : LayoutGroup
{
    public Vector2 Cell = new(100);
    public Vector2 Spacing;

    /// <summary>0: as many as fit.</summary>
    public int Columns;
}

/// <summary>Gives its own rectangle the size that its content prefers.</summary>
public sealed class ContentFitter : Component
{
    public bool Width, Height;
}

/// <summary>What a child asks of the layout above it; -1 leaves a value to the content.</summary>
public sealed class LayoutElement : Component
{
    public bool Ignore;
    public float MinWidth = -1, MinHeight = -1, PreferredWidth = -1, PreferredHeight = -1;
}

/// <summary>Cuts off what lies outside its rectangle.</summary>
public sealed class RectMask : Component;
