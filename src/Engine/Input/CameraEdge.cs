using System.Diagnostics.CodeAnalysis;

namespace Pebblewick.Engine;

/// <summary>Keeps all that the camera on its object sees inside a rectangle of the world; where that is smaller, in its middle.</summary>
public sealed class CameraEdge : Component
{
    public RectTransform? Edge;

    /// <summary>A minimised window may have no size. Then nothing is held back.</summary>
    [MemberNotNullWhen(true, nameof(Edge))]
    bool Holds => Edge.Alive() && Host.Current.Platform.Device is { ScreenWidth: > 0, ScreenHeight: > 0 };

    /// <summary>The largest <see cref="Camera.OrthographicSize"/> that fits.</summary>
    public float Widest => !Holds ? float.MaxValue
        : Math.Min(Edge.Size.Y, Edge.Size.X * Host.Current.Platform.Device.ScreenHeight / Host.Current.Platform.Device.ScreenWidth) / 2;

    /// <summary>Between which places the camera may stand.</summary>
    public (Vector2 Low, Vector2 High) Room(Camera camera)
    {
        if (!Holds)
            return (new(float.MinValue), new(float.MaxValue));
        IDevice device = Host.Current.Platform.Device;
        Vector2 seen = new(camera.OrthographicSize * device.ScreenWidth / device.ScreenHeight, camera.OrthographicSize);
        Vector2 min = Flat(Edge.ToWorld(new(Edge.Rect.Min, 0))), max = Flat(Edge.ToWorld(new(Edge.Rect.Max, 0))), middle = (min + max) / 2;
        return (Vector2.Min(min + seen, middle), Vector2.Max(max - seen, middle));

        static Vector2 Flat(Vector3 at) => new(at.X, at.Y);
    }

    protected internal override void LateUpdate()
    {
        if (!Edge.Alive() || Object.Get<Camera>() is not { } camera)
            return;
        (Vector2 low, Vector2 high) = Room(camera);
        Vector3 place = Transform.Position;
        Vector2 inside = Vector2.Clamp(new(place.X, place.Y), low, high);
        if (inside != new Vector2(place.X, place.Y))
            Transform.Position = new(inside, place.Z);
    }
}
