/*
 * Splits runs of Thai letters into words from a list and marks the borders with a space of no
 * width. The constructor loads the words; Part hands the Thai runs of a text to PartRun and leaves
 * the rest alone.
 */
using System.Text.RegularExpressions;

namespace Pebblewick.ContentBuilder;

/// <summary>Puts a space without width between Thai words, so that lines end only there.</summary>
sealed partial class ThaiWords
{
    const string File = "content/thai.words";
    const char Gap = '\u200B';

    readonly HashSet<string> m_words = [];
    /// <summary>
    /// Limits how far back PartRun looks for a word. It is 0 without words, and then texts stay as
    /// they are.
    /// </summary>
    readonly int m_longest;

    public ThaiWords(Folders folders)
    {
        foreach (string line in System.Text.Encoding.UTF8.GetString(folders.Read(File) ?? []).Split('\n'))
            m_words.UnionWith(line.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        m_longest = m_words.Select(static word => word.Length).DefaultIfEmpty(0).Max();
    }

    public string Part(string text) => Thai().Replace(text, run => PartRun(run.Value));

    /// <summary>Takes the words that leave the fewest letters over, and of those the fewest words.</summary>
    string PartRun(string run)
    {
        // best[end] is the best way to split the first "end" letters. Tuples compare Left first,
        // then Words, then Start.
        var best = new (int Left, int Words, int Start)[run.Length + 1];
        for (int end = 1; end <= run.Length; end++)
        {
            best[end] = (best[end - 1].Left + 1, best[end - 1].Words, end - 1);
            for (int start = Math.Max(0, end - m_longest); start < end; start++)
            {
                (int, int, int) way = (best[start].Left, best[start].Words + 1, start);
                if (way.CompareTo(best[end]) < 0 && m_words.Contains(run[start..end]))
                    best[end] = way;
            }
        }
        string parted = run;
        bool isKnown = false;
        // Walks backwards, so that an insertion doesn't shift the borders still to come. A gap
        // needs a known word on both sides: with the words "ab" and "cd", "abcd" is parted but
        // "abxcd" isn't.
        for (int end = run.Length; end > 0; end = best[end].Start)
        {
            bool wasKnown = isKnown;
            isKnown = best[end].Left == best[best[end].Start].Left;
            if (isKnown && wasKnown)
                parted = parted.Insert(end, $"{Gap}");
        }
        return parted;
    }

    [GeneratedRegex(@"[\u0E00-\u0E7F]+")]
    private static partial Regex Thai();
}
