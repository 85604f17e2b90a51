namespace Pebblewick.Engine;

/// <summary>Makes the rectangle of its canvas fill what the camera sees, in units of the design.</summary>
public sealed class CanvasScaler : Component
{
    /// <summary>The size of the screen that the game is drawn for.</summary>
    public static readonly Vector2 Design = new(1080, 2400);

    public Vector2 Reference
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    } = Design;

    /// <summary>0 keeps the width of the design, 1 its height; the other side shows more or less.</summary>
    public float Match
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    }

    protected internal override void OnEnable() => Fit();

    /// <summary>The camera may have moved, or the window changed its size.</summary>
    protected internal override void LateUpdate() => Fit();

    void Fit()
    {
        if (Object?.Transform is not RectTransform rect)
            return;
        IDevice device = Host.Current.Platform.Device;
        if (device.ScreenWidth <= 0 || device.ScreenHeight <= 0)
            return;
        float aspect = (float)device.ScreenWidth / device.ScreenHeight;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(.5f);
        rect.SizeDelta = Vector2.Lerp(new(Reference.X, Reference.X / aspect), new(Reference.Y * aspect, Reference.Y), Match);
        if (Object.Get<Canvas>()?.SeenBy is not { } camera)
            return;
        rect.Scale = new(camera.OrthographicSize * 2 / rect.SizeDelta.Y);
        rect.Position = camera.Transform.Position with { Z = rect.Position.Z };
    }
}
