namespace Pebblewick.Engine;

/// <summary>A file of the art packages.</summary>
/// <param name="Sets">The character sets to which it is cut down, by their names in the web: "big5"; none for all that it has.</param>
public sealed record FontFile(string Package, IReadOnlyList<string> Sets);

/// <summary>
/// The font files that share the letters of all languages, in the order in which they are asked for one. A file is read when the
/// first letter is asked of it. Labels may go on with a font whose bundle was closed.
/// </summary>
public sealed class Font : Asset
{
    static Font? s_default;

    readonly List<FontFace> m_faces = [];
    string? m_like;
    string[] m_first = [];
    FontFace[]? m_order;

    /// <summary>The font that labels without one of their own use: "font_normal", until a language sets another.</summary>
    public static Font? Default { get => s_default ??= Assets.Find<Font>("font_normal"); set => s_default = value; }

    /// <summary>What the content tool lays beside it.</summary>
    public IEnumerable<FontFile> Files => m_faces.Select(face => face.File).DistinctBy(file => file.Package);

    /// <summary>A font file is stored beside the font, in a folder of its name.</summary>
    public static string StoredAs(string font, FontFile file) => $"{font}/{Path.GetFileName(file.Package)}".ToLowerInvariant();

    internal static Font Read(AssetSource source)
    {
        var font = new Font { Name = source.Name };
        SettingLines.Read(source, words => font.Take(words, source));
        if (font.m_faces.Count == 0 && font.m_like == null)
            throw new InvalidDataException($"{source.Bundle}/{source.Path}(1): The font names no file.");
        return font;
    }

    void Take(string[] words, AssetSource source)
    {
        switch (words[0])
        {
            case "like":
                m_like = words[1];
                break;
            case "first":
                m_first = words[1..];
                break;
            case "face":
                m_faces.Add(new FontFace(words, source));
                break;
            default:
                throw new FormatException($"\"{words[0]}\" is not known here: like, first, face.");
        }
    }

    /// <summary>The face for a letter; null when none has it.</summary>
    internal FontFace? FaceFor(int letter)
    {
        foreach (FontFace face in Order)
        {
            if (face.Has(letter))
                return face;
        }
        return null;
    }

    FontFace[] Order
    {
        get
        {
            if (m_order != null)
                return m_order;
            List<FontFace> faces = [.. m_faces];
            if (m_like != null)
            {
                if (Assets.Find<Font>(m_like) is { } like && like != this)
                    faces.AddRange(like.Order);
                else
                    Log.Error($"The font \"{Name}\" is like \"{m_like}\", which is not there.");
            }
            return m_order = [.. faces.OrderBy(face => Array.IndexOf(m_first, face.Name) is >= 0 and int place ? place : m_first.Length)];
        }
    }
}
