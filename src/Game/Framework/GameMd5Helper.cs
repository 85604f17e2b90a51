using System.Security.Cryptography;
using System.Text;

namespace Pebblewick;

/// <summary>Tells whether two JSON texts say the same, however they are laid out, and lays them out.</summary>
public static class GameMd5Helper
{
    /// <summary>Leaves out all white space that is not within a text.</summary>
    public static string Compress(string json)
    {
        var packed = new StringBuilder(json.Length);
        for (int i = 0; i < json.Length; i++)
        {
            if (json[i] == '"')
                i = CopyText(json, i, packed);
            else if (!char.IsWhiteSpace(json[i]))
                packed.Append(json[i]);
        }
        return packed.ToString();
    }

    /// <summary>One element a line, with a tab for each level.</summary>
    public static string Format(string json)
    {
        json = Compress(json);
        var lines = new StringBuilder();
        int level = 0;
        for (int i = 0; i < json.Length; i++)
        {
            switch (json[i])
            {
                case '"':
                    i = CopyText(json, i, lines);
                    break;
                case '{' or '[':
                    lines.Append(json[i]);
                    level++;
                    Break();
                    break;
                case '}' or ']':
                    level--;
                    Break();
                    lines.Append(json[i]);
                    break;
                case ',':
                    lines.Append(',');
                    Break();
                    break;
                case ':':
                    lines.Append(": ");
                    break;
                default:
                    lines.Append(json[i]);
                    break;
            }
        }
        return lines.ToString();

        void Break() => lines.Append('\n').Append('\t', Math.Max(0, level));
    }

    public static string GetStringMD5(string text) => GetBytesMD5(Encoding.UTF8.GetBytes(text));
    public static string GetBytesMD5(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    /// <summary>The hash of a file. Blank when there is no such file.</summary>
    public static string GetByteFileMD5(string path) => File.Exists(path) ? GetBytesMD5(File.ReadAllBytes(path)) : "";

    /// <summary>The hash of a JSON file, the same for two that differ only in their layout. Blank when there is no such file.</summary>
    public static string GetJsonFileMD5(string path) => File.Exists(path) ? GetStringMD5(Compress(File.ReadAllText(path))) : "";

    /// <summary>Copies from one quote to the next that no backslash takes back, and answers where that is.</summary>
    static int CopyText(string json, int start, StringBuilder to)
    {
        int end = start + 1;
        while (end < json.Length && json[end] != '"')
            end += json[end] == '\\' ? 2 : 1;
        end = Math.Min(end, json.Length - 1);
        to.Append(json, start, end - start + 1);
        return end;
    }
}
