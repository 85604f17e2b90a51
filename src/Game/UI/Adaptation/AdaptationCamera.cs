namespace Pebblewick;

/// <summary>Lets its camera see the whole design, and more on the longer side of the screen.</summary>
public sealed class AdaptationCamera : AdaptationBase
{
    protected override void OnEnable() => OnScreenChange();

    protected override void WhenScreenChange()
    {
        if (Object.Get<Camera>() is { } camera)
            camera.OrthographicSize = (Screen.Aspect >= Screen.DefaultAspect ? Screen.GameHeight : Screen.GameWidth / Screen.Aspect) / 2;
    }
}
