namespace Pebblewick.Engine;

/// <summary>
/// Root of an interface. One unit is one design pixel; its rectangle fills what its camera sees. Below another canvas it only
/// gives its subtree an order of its own.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>Null: the first camera that draws its layer.</summary>
    public Camera? Camera;

    public bool OwnOrder;
    public int Order;
}
