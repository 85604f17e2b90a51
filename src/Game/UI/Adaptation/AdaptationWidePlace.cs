namespace Pebblewick;

/// <summary>Stands at another place of its world where the screen is wide.</summary>
public sealed class AdaptationWidePlace : AdaptationBase
{
    public Vector3 place;

    Vector3 m_own;

    protected override void DoAwake() => m_own = Transform.LocalPosition;
    protected override void WhenScreenChange() => Transform.LocalPosition = Screen.IsWide ? place : m_own;
}
