namespace Pebblewick;

/// <summary>Keeps its rectangle, which must fill the one above it, clear of a cutout in the screen.</summary>
public sealed class AdaptationFringe : AdaptationBase
{
    [Flags]
    public enum Platform { Android = 1, IOS = 2, WebGL = 4, All = 7 }

    public enum Side { Both, OnlyFringe }

    /// <summary>More pixels than this are no cutout.</summary>
    const float Largest = 200;

    public Platform platform = Platform.All;

    /// <summary>Whether a screen that lies is kept free on the other side, too.</summary>
    public Side side;

    /// <summary>Pixels of the cutout over which it may reach.</summary>
    public float offset;

    protected override void WhenScreenChange()
    {
        float fringe = Screen.FringeSize;
        if ((platform & Platform.Android) == 0 || fringe is <= 0 or >= Largest)
            return;
        if (fringe > offset)
            fringe -= offset;
        IDevice device = Host.Current.Platform.Device;
        RectTransform rect = Object.Rect;
        if (Screen.GameWidth > Screen.GameHeight)
        {
            float part = fringe / device.ScreenWidth;
            (rect.AnchorMin, rect.AnchorMax) = (new(part, 0), new(side == Side.Both ? 1 - part : 1, 1));
        }
        else
            (rect.AnchorMin, rect.AnchorMax) = (default, new(1, 1 - fringe / device.ScreenHeight));
        rect.AnchoredPosition = default;
    }
}
