namespace Pebblewick;

/// <summary>How a camera goes to an object, and back from it.</summary>
public sealed class CameraFocusCurve : Component
{
    public float focusDuration = .5f, backDuration = .5f;
    public Curve focusCurve = TweenerData.Linear, backCurve = TweenerData.Linear;
}
