namespace Pebblewick.Engine;

/// <summary>Keeps all that the camera on its object sees inside a rectangle of the world; where that is smaller, in its middle.</summary>
public sealed class CameraEdge : Component
{
    public RectTransform? Edge;

    /// <summary>The largest <see cref="Camera.OrthographicSize"/> that fits.</summary>
    public float Widest => !Edge.Alive() ? float.MaxValue
        : Math.Min(Edge.Size.Y, Edge.Size.X * Host.Current.Platform.Device.ScreenHeight / Host.Current.Platform.Device.ScreenWidth) / 2;

    protected internal override void LateUpdate()
    {
        if (!Edge.Alive() || Object.Get<Camera>() is not { } camera)
            return;
        IDevice device = Host.Current.Platform.Device;
        Vector3 min = Edge.ToWorld(new(Edge.Rect.Min, 0)), max = Edge.ToWorld(new(Edge.Rect.Max, 0)), place = Transform.Position;
        Vector2 seen = new(camera.OrthographicSize * device.ScreenWidth / device.ScreenHeight, camera.OrthographicSize);
        for (int axis = 0; axis < 2; axis++)
        {
            (float low, float high) = (min[axis] + seen[axis], max[axis] - seen[axis]);
            float inside = low > high ? (low + high) / 2 : Math.Clamp(place[axis], low, high);
            if (inside == place[axis])
                continue;
            place[axis] = inside;
            Object.Get<DragCamera>()?.Drop(axis);
        }
        Transform.Position = place;
    }
}
