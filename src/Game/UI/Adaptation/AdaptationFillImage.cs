namespace Pebblewick;

/// <summary>Covers the screen with its picture without distorting it.</summary>
public sealed class AdaptationFillImage : AdaptationBase
{
    /// <summary>Fits a new picture to the screen.</summary>
    public void Refresh() => OnScreenChange();

    protected override void WhenScreenChange()
    {
        if (Object.Get<Image>() is not { } image)
            return;
        image.SetNativeSize();   // until its picture has been read, the template's size holds
        Transform.LocalScale = new(Screen.Cover(image.Rect.Size));
    }
}
