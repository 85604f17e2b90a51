namespace Pebblewick.Engine;

/// <summary>The look of the letters; found by its name.</summary>
public sealed class TextStyle : Asset
{
    internal static readonly TextStyle Plain = new();

    /// <summary>The letters run from one colour to the other.</summary>
    public Color Top = Color.White, Bottom = Color.White;

    public Color Outline = Color.Clear;

    /// <summary>Thickness around the letters, in hundredths of the text size.</summary>
    public float OutlineWidth;

    /// <summary>How far the outline sinks below the letters, which makes them stand up; in hundredths of the text size.</summary>
    public float OutlineDrop;

    /// <summary>Colour of the soft copy below the letters, how far below it lies and how soft it is, in hundredths of the text size.</summary>
    public Color Shadow = Color.Clear;
    public float ShadowDrop, ShadowBlur;

    internal static TextStyle Read(AssetSource source)
    {
        var style = new TextStyle { Name = source.Name };
        SettingLines.Read(source, style.Take);
        return style;
    }

    void Take(string[] words)
    {
        switch (words[0])
        {
            case "fill":
                Top = Color.Parse(words[1]);
                Bottom = words.Length > 2 ? Color.Parse(words[2]) : Top;
                break;
            case "outline":
                Outline = Color.Parse(words[1]);
                OutlineWidth = SettingLines.Number(words[2]);
                OutlineDrop = words.Length > 3 ? SettingLines.Number(words[3]) : 0;
                break;
            case "shadow":
                Shadow = Color.Parse(words[1]);
                ShadowDrop = SettingLines.Number(words[2]);
                ShadowBlur = SettingLines.Number(words[3]);
                break;
            default:
                throw new FormatException($"\"{words[0]}\" is not known here: fill, outline, shadow.");
        }
    }
}
