namespace Pebblewick;

/// <summary>
/// Shows a picture of its own where the screen is wide, in place of those that would have to be mirrored there. When a window changes its
/// shape, the land that was there stays until the other one has been read.
/// </summary>
public sealed class AdaptationWideLand : AdaptationBase
{
    public SceneObject? wide;
    public SceneObject[] narrow = [];

    bool m_isShown, m_waits;

    protected override void WhenScreenChange()
    {
        SceneObject[] other = wide == null ? [] : [wide];
        (SceneObject[] comes, SceneObject[] goes) = Screen.IsWide ? (other, narrow) : (narrow, other);
        foreach (SceneObject part in comes)
            part.SetActive(true);
        m_waits = m_isShown && Object.ActiveInHierarchy && !Array.TrueForAll(comes, IsReady);
        foreach (SceneObject part in goes)
            part.SetActive(m_waits && part.ActiveSelf);
        m_isShown = true;
    }

    protected override void Update()
    {
        if (m_waits)
            WhenScreenChange();
    }

    static bool IsReady(SceneObject part)
    {
        List<Image> images = [];
        part.All(images);
        return images.TrueForAll(static image => image.Sprite?.IsReady != false);
    }
}
