namespace Pebblewick;

/// <summary>Shows a picture of its own where the screen is wide, in place of those that would have to be mirrored there.</summary>
public sealed class AdaptationWideLand : AdaptationBase
{
    public SceneObject? wide;
    public SceneObject[] narrow = [];

    protected override void WhenScreenChange()
    {
        wide?.SetActive(Screen.IsWide);
        foreach (SceneObject part in narrow)
            part.SetActive(!Screen.IsWide);
    }
}
