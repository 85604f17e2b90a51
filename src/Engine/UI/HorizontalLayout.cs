namespace Pebblewick.Engine;

/// <summary>Children in a row, the first at the left.</summary>
public sealed class HorizontalLayout : LineLayout
{
    private protected override int Axis => 0;
}
