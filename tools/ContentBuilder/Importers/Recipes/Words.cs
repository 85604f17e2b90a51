using System.Globalization;

namespace Pebblewick.ContentBuilder.Recipes;

/// <summary>
/// A line of a recipe. A reader takes the words that it knows and then what belongs to them; in the end nothing may be left, so a
/// misspelt word is told with its line.
/// </summary>
sealed class Words(string file, int line, List<string> words, List<string>? common = null)
{
    /// <summary>The list in which the last word was found, and the place behind it.</summary>
    (List<string> Words, int Place)? m_found;

    public int Line => line;

    /// <summary>Finds a word, in the line or in what its file says for all, and goes on behind it.</summary>
    public bool Take(string word) => Take(words, word) || common != null && Take(common, word);

    bool Take(List<string> from, string word)
    {
        int at = from.IndexOf(word);
        if (at < 0)
            return false;
        from.RemoveAt(at);
        m_found = (from, at);
        return true;
    }

    /// <summary>The next word; a mistake when there is none.</summary>
    public string Text()
    {
        (List<string> from, int at) = m_found ?? (words, 0);
        if (at >= from.Count)
            throw Error("Something is missing at the end of the line.");
        string word = from[at];
        from.RemoveAt(at);
        return word;
    }

    /// <summary>The next word when it is a number.</summary>
    public float? Number()
    {
        (List<string> from, int at) = m_found ?? (words, 0);
        if (at >= from.Count || !float.TryParse(from[at], NumberStyles.Float, CultureInfo.InvariantCulture, out float number))
            return null;
        from.RemoveAt(at);
        return number;
    }

    /// <summary>The next words as long as they are of a kind.</summary>
    public List<string> Several(Predicate<string> are)
    {
        (List<string> from, int at) = m_found ?? (words, 0);
        int end = from.FindIndex(at, word => !are(word));
        List<string> taken = from[at..(end < 0 ? from.Count : end)];
        from.RemoveRange(at, taken.Count);
        return taken;
    }

    /// <summary>The number behind a word.</summary>
    public float Number(string word, float otherwise) =>
        Take(word) ? Number() ?? throw Error($"\"{word}\" needs a number.") : otherwise;

    public void End()
    {
        if (words.Count > 0)
            throw Error($"\"{words[0]}\" is not known here.");
    }

    public ContentException Error(string what) => new(file, line, what);
}
