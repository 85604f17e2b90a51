namespace Pebblewick.Engine;

/// <summary>Draws its whole subtree together, at one order among the others.</summary>
public sealed class SortingGroup : Component
{
    public int Order;
}
