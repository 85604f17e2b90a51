namespace Pebblewick;

/// <summary>The named looks of texts in windows.</summary>
public sealed class FontStyleConfig : DataSetting
{
    public sealed class FontStyle
    {
        public string name = "";

        /// <summary>A description for authors.</summary>
        public string desc = "";

        public Color color = Color.White;

        /// <summary>The <see cref="TextStyle"/> of the letters; blank: as the label has it.</summary>
        [Names("style")] public string fontMaterial = "";

        public int fontSize;

        /// <summary>The size down to which a text shrinks to find room; from <see cref="fontSize"/> on it never does.</summary>
        public int fontSizeMin;
    }

    public List<FontStyle> fontStyleList = [];

    public static FontStyleConfig? Instance { get; private set; }

    /// <summary>The first style of that name.</summary>
    public FontStyle? GetFontStyle(string name) => fontStyleList.Find(style => style.name == name);

    public override void SetInstance(object? instance) => Instance = instance as FontStyleConfig;
}
