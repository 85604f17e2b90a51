namespace Pebblewick.Engine;

/// <summary>
/// Collects what the cameras see and hands it to the GPU. Order: sorting order over sprites and canvases alike, then the layer
/// root, then depth, then the place in the tree. Fingers walk the same list from the top.
/// </summary>
public sealed class Renderer
{
    internal void Draw() { }
    internal void Resized() { }

    /// <summary>
    /// All drawables under a screen point, the topmost first: interface elements that fingers may meet, and the sprites of the
    /// world, by which colliders are put in order.
    /// </summary>
    public void Under(Vector2 screen, List<Drawable> to) => throw new NotImplementedException();
}
