namespace Pebblewick.Engine;

/// <summary>Children in a column, the first at the top.</summary>
public sealed class VerticalLayout : LineLayout
{
    private protected override int Axis => 1;
}
