namespace Pebblewick;

/// <summary>Stands beside whatever a wide window shows in its middle, and slides there when that comes or goes. On the map it keeps its own place.</summary>
public sealed class AdaptationBar : AdaptationWide
{
    const float SlideSeconds = .3f;

    AdaptationMiddle? m_middle;
    Tween? m_slide;

    protected override float MiddleWidth => m_middle!.Width;

    protected override Pose GetPose()
    {
        if (!Screen.IsWide || m_middle is null or { broad: true })
            return Own;
        Pose pose = GetWidePose();
        return pose with { Place = pose.Place - new Vector2(0, m_middle.bar) };
    }

    protected override void WhenScreenChange()
    {
        m_slide?.Kill();
        base.WhenScreenChange();
    }

    protected override void Update()
    {
        if (AdaptationMiddle.Shown == m_middle)
            return;
        m_middle = AdaptationMiddle.Shown;
        if (!Screen.IsWide)
            return;
        m_slide?.Kill();
        Pose pose = GetPose();
        m_slide = Tween.Join(Tween.Anchored(Object.Rect, pose.Place, SlideSeconds), Tween.Scale(Transform, pose.Scale, SlideSeconds)).Play();
    }
}
