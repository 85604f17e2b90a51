/*
 * Copies colour, size, shrink limit and letter style from the row named by fontStyleName onto the
 * label of the same object, on waking and whenever Refresh is called.
 */
namespace Pebblewick;

/// <summary>Gives the label beside it the look of a row of <see cref="FontStyleConfig"/>.</summary>
public sealed class FontStyleMono : Component
{
    [Names("fontstyle")] public string fontStyleName = "";

    protected override void Awake() => Refresh();

    public void Refresh()
    {
        // Without a config, a matching row or a label, nothing on the label changes.
        if (FontStyleConfig.Instance?.GetFontStyle(fontStyleName) is not { } style || Object.Get<Label>() is not { } label)
            return;
        label.Color = style.color;
        label.Size = style.fontSize;
        // Sizes 30 and 20 let the text shrink; 30 and 30 do not.
        label.Fit = style.fontSizeMin < style.fontSize;
        label.MinSize = style.fontSizeMin;
        if (GameBundleManager.GetAsset<TextStyle>(style.fontMaterial) is { } letters)
            label.Style = letters;
    }
}
