namespace Pebblewick;

/// <summary>Comes closer than the interface, so that the board fills the width; on wide screens its height must still be seen.</summary>
public sealed class AdaptationGameCamera : AdaptationBase
{
    const float Width = 1040, Height = 2160;

    protected override void OnEnable() => OnScreenChange();

    protected override void WhenScreenChange()
    {
        float height = Width / Screen.Aspect;
        if (Screen.IsWide && AdaptationBoard.Current is { } board)
            height = board.SeenHeight;
        else if (Screen.Aspect >= Screen.DefaultAspect)
            height = Math.Max(height, Height);
        if (Object.Get<Camera>() is { } camera)
            camera.OrthographicSize = height / 2;
    }
}
