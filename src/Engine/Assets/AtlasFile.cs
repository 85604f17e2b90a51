using System.Globalization;
using System.Text;

namespace Pebblewick.Engine;

/// <summary>What a ".atlas" file says: a row for each page, then one for each sprite.</summary>
public sealed record AtlasFile(IReadOnlyList<AtlasFile.Page> Pages, IReadOnlyList<AtlasFile.Entry> Sprites)
{
    const string PageRow = "page", Ending = ".atlas";

    /// <summary>Ends the name of an atlas whose pictures are half as wide and high as those of the one without it.</summary>
    public const string Small = "_low";

    /// <summary>Ends the name of an atlas that takes memory only while somebody looks at it, whatever else its bundle has; see <see cref="Texture.IsRare"/>.</summary>
    public const string Rare = "_rare";

    /// <summary>Whether there is an atlas at this path, and not the small twin of another one.</summary>
    public static bool IsWhole(string path) => path.EndsWith(Ending, StringComparison.Ordinal) && !path.EndsWith(Small + Ending, StringComparison.Ordinal);

    /// <param name="Path">Of the picture, inside the bundle.</param>
    /// <param name="Width">In the measure of the sprites, as is the height. The picture itself may be smaller.</param>
    public readonly record struct Page(string Path, int Width, int Height);

    /// <param name="Page">Index of its page.</param>
    /// <param name="X">On the page, from its left.</param>
    /// <param name="Y">On the page, from its top.</param>
    /// <param name="Drawn">What the page has of the sprite, in pixels from the bottom left of its size. Shadows may reach over the size.</param>
    /// <param name="Border">Of a nine-slice: left, bottom, right, top.</param>
    public readonly record struct Entry(string Name, int Page, int X, int Y, Rect Drawn, Vector2 Size, Vector4 Border);

    public string Write()
    {
        var text = new StringBuilder();
        foreach (Page page in Pages)
            text.Append(CultureInfo.InvariantCulture, $"{PageRow} {page.Path} {page.Width} {page.Height}\n");
        foreach ((string name, int page, int x, int y, Rect drawn, Vector2 size, Vector4 border) in Sprites)
        {
            text.Append(CultureInfo.InvariantCulture, $"{name} {page} {x} {y} {drawn.X} {drawn.Y} {drawn.Width} {drawn.Height} {size.X} {size.Y}");
            text.Append(CultureInfo.InvariantCulture, $" {border.X} {border.Y} {border.Z} {border.W}\n");
        }
        return text.ToString();
    }

    /// <exception cref="FormatException">The text is damaged.</exception>
    public static AtlasFile Read(string text)
    {
        List<Page> pages = [];
        List<Entry> sprites = [];
        foreach (string row in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] words = row.Split(' ');
            if (words is [PageRow, var path, var width, var height])
            {
                pages.Add(new(path, (int)Number(width), (int)Number(height)));
                continue;
            }
            if (words.Length != 14)
                throw new FormatException($"The atlas row \"{row}\" is cut off.");
            float[] n = [.. words.Skip(1).Select(Number)];
            if (n[0] < 0 || n[0] >= pages.Count)
                throw new FormatException($"The sprite {words[0]} lies on a page that its atlas doesn't have.");
            sprites.Add(new(words[0], (int)n[0], (int)n[1], (int)n[2], new(n[3], n[4], n[5], n[6]), new(n[7], n[8]), new(n[9], n[10], n[11], n[12])));
        }
        return new(pages, sprites);
    }

    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
}
