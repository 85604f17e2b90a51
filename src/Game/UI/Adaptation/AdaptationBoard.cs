namespace Pebblewick;

/// <summary>The place of the board in its world. In a wide window it is as large as the orders above it leave room.</summary>
public sealed class AdaptationBoard : AdaptationBase
{
    /// <summary>Of the board with its frame, in units of its world.</summary>
    public Vector2 frame;

    /// <summary>What stays free above and below it then, in units of the interface.</summary>
    public float above, below;

    Vector3 m_own;

    public static AdaptationBoard? Current { get; private set; }

    /// <summary>How many units of the interface one of the board takes in a wide window.</summary>
    float Scale => (Screen.GameHeight - above - below) / frame.Y;

    /// <summary>In units of the interface.</summary>
    public float Width => frame.X * Scale;

    /// <summary>What the camera must see of the world.</summary>
    public float SeenHeight => Screen.GameHeight / Scale;

    protected override void DoAwake() => (Current, m_own) = (this, Transform.LocalPosition);
    protected override void DoDestroy() => Current = null;

    protected override void WhenScreenChange() => Transform.LocalPosition = Screen.IsWide ? new(0, (below - above) / 2 / Scale, 0) : m_own;
}
