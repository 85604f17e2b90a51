namespace Pebblewick;

/// <summary>Shows a sprite that each language has in its own bundle, and again when the language changes.</summary>
public sealed class ImageLocalization : Component
{
    [Names("sprite")] public string key = "";

    protected override void Awake()
    {
        RefreshImage();
        MessageCenter.AddListener(GameMessage.ON_LANGUAGE_CHANGE, RefreshImage);
    }

    protected override void OnDestroy() => MessageCenter.RemoveListener(GameMessage.ON_LANGUAGE_CHANGE, RefreshImage);

    public void RefreshImage() => Object.Get<Image>()?.SetSprite(key);
}
