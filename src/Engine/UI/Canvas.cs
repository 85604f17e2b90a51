namespace Pebblewick.Engine;

/// <summary>
/// Root of an interface, where one unit is one design pixel. With a <see cref="CanvasScaler"/> its rectangle fills what its
/// camera sees; without one it stays where it stands in the world. Below another canvas it only gives its subtree an order of
/// its own.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>Null: the first camera that draws its layer.</summary>
    public Camera? Camera;

    public bool OwnOrder;
    public int Order;

    /// <summary>The camera that shows it, or null while there is none.</summary>
    [NotCopied] public Camera? SeenBy => Camera is { ActiveAndEnabled: true } ? Camera : Engine.Camera.ThatDraws(Object.Layer);
}
