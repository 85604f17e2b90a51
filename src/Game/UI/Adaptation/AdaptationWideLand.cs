namespace Pebblewick;

/// <summary>Shows a picture of its own where the screen is wide, in place of one that would have to be mirrored there.</summary>
public sealed class AdaptationWideLand : AdaptationBase
{
    public SceneObject? wide;

    /// <summary>What lies before that one otherwise.</summary>
    public SceneObject? narrow;

    protected override void WhenScreenChange()
    {
        wide?.SetActive(Screen.IsWide);
        narrow?.SetActive(!Screen.IsWide);
    }
}
