namespace Pebblewick;

/// <summary>Grows on screens that are wider than a shape, and shrinks on those that are narrower than another.</summary>
public sealed class AdaptationScale : AdaptationBase
{
    public float maxAspect = float.MaxValue, minAspect;

    /// <summary>It keeps its width.</summary>
    public bool onlyHeight;

    Vector3 m_defaultScale;

    public void SetDefaultScale(Vector3 scale)
    {
        m_defaultScale = scale;
        OnScreenChange();
    }

    protected override void DoAwake() => m_defaultScale = Transform.LocalScale;

    protected override void WhenScreenChange()
    {
        float factor = Screen.Aspect > maxAspect ? Screen.Aspect / maxAspect : Screen.Aspect < minAspect ? minAspect / Screen.Aspect : 1;
        Transform.LocalScale = m_defaultScale * new Vector3(onlyHeight ? 1 : factor, factor, factor);
    }
}
