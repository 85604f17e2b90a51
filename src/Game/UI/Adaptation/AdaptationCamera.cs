namespace Pebblewick;

/// <summary>Lets its camera see the whole design, and more on the longer side of the screen.</summary>
public sealed class AdaptationCamera : AdaptationBase
{
    /// <summary>How much closer it comes where all else stands beside what it sees.</summary>
    public float wideZoom = 1;

    protected override void OnEnable() => OnScreenChange();

    protected override void WhenScreenChange()
    {
        if (Object.Get<Camera>() is { } camera)
            camera.OrthographicSize = (Screen.Aspect >= Screen.DefaultAspect ? Screen.GameHeight : Screen.GameWidth / Screen.Aspect) / 2 / (Screen.IsWide ? wideZoom : 1);
    }
}
