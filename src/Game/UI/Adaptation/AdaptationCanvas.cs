namespace Pebblewick;

/// <summary>Keeps the whole design on its canvas: the height on wide screens, the width on narrow ones.</summary>
public sealed class AdaptationCanvas : AdaptationBase
{
    protected override void WhenScreenChange()
    {
        if (Object.Get<CanvasScaler>() is { } scaler)
            (scaler.Reference, scaler.Match) = (new(Screen.GameWidth, Screen.GameHeight), Screen.Aspect >= Screen.DefaultAspect ? 1 : 0);
    }
}
