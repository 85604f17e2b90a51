namespace Pebblewick.Engine;

/// <summary>A short text file of lines that start with a word and go on with its values; what follows "#" is a remark.</summary>
static class SettingLines
{
    /// <summary>Hands each line to <paramref name="take"/> as its words. What is wrong with one is told as "file(line): what".</summary>
    public static void Read(AssetSource source, Action<string[]> take)
    {
        string[] lines = System.Text.Encoding.UTF8.GetString(source.Read().Span).Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            string[] words = lines[i].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (Array.FindIndex(words, word => word == "#") is > 0 and int remark)
                words = words[..remark];
            if (words.Length == 0 || words[0][0] == '#')
                continue;
            try
            {
                take(words);
            }
            catch (Exception error) when (error is FormatException or IndexOutOfRangeException)
            {
                string what = error is FormatException ? error.Message : $"\"{words[0]}\" lacks a value.";
                throw new InvalidDataException($"{source.Bundle}/{source.Path}({i + 1}): {what}");
            }
        }
    }

    public static float Number(string word) =>
        float.TryParse(word, System.Globalization.CultureInfo.InvariantCulture, out float value)
            ? value
            : throw new FormatException($"\"{word}\" is not a number.");
}
