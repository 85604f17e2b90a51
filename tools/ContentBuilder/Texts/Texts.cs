/*
 * Gathers the texts of all languages from their files, one dictionary for each language, and
 * checks them against English. The constructor does this in a fixed order: it reads all files,
 * compares the languages with English and then collects what they lack, since the later steps need
 * English to be complete. Mistakes in the texts are gathered and not thrown, so one run can show
 * them all. Tables and ToTranslate later draw on the same dictionaries and on Missing.
 */
using System.Text.RegularExpressions;

namespace Pebblewick.ContentBuilder;

/// <summary>
/// The texts of all languages. English has the keys that the game knows, and stands in for what another language lacks.
/// </summary>
public sealed partial class Texts
{
    /// <summary>Files of texts. They go into no bundle as they are, but as one table for each language.</summary>
    public const string Ending = ".strings";

    /// <summary>
    /// Holds the values from 0 up to but without MaxCount, so the place of a language in this array
    /// equals its number. The index found by the constructor and the one used by Of both rely on
    /// that.
    /// </summary>
    static readonly GameLanguage[] s_languages = [.. Enumerable.Range(0, (int)GameLanguage.MaxCount).Select(number => (GameLanguage)number)];

    readonly Dictionary<string, TextLine>[] m_texts = [.. s_languages.Select(_ => new Dictionary<string, TextLine>())];
    readonly List<ContentException> m_mistakes = [];
    readonly IReadOnlyList<GameLanguage> m_offered;
    readonly ThaiWords m_thai;

    /// <param name="offered">See <see cref="Release.Languages"/>.</param>
    internal Texts(IEnumerable<ContentFile> files, IReadOnlyList<GameLanguage> offered, ThaiWords thai)
    {
        (m_offered, m_thai) = (offered, thai);
        foreach (ContentFile file in files)
        {
            // FindIndex gives -1 for a bundle that belongs to no language; such a file is reported
            // and not read.
            int language = Array.FindIndex(s_languages, language => LocalizationManager.GetLanguageBundle(language) == file.Bundle);
            if (language < 0)
                Report(file, 1, "Texts lie in the bundle of their language, such as language/lang_en.");
            else
                Read(file, m_texts[language]);
        }
        foreach (GameLanguage language in s_languages.Where(language => language != GameLanguage.English))
            Compare(language);
        // A language without any file lacks all the English texts and is listed with every one of
        // them. English can't lack its own and so never appears.
        Missing = s_languages
            .Select(language => (Language: language, Texts: (IReadOnlyList<TextLine>)[.. English.Values.Where(line => !Of(language).ContainsKey(line.Key))]))
            .Where(missing => missing.Texts.Count > 0)
            .ToDictionary(missing => missing.Language, missing => missing.Texts);
    }

    public IReadOnlyList<ContentException> Mistakes => m_mistakes;

    Dictionary<string, TextLine> English => Of(GameLanguage.English);

    public bool Has(string key) => English.ContainsKey(key);

    /// <summary>The English texts that other languages lack; nothing for those that are complete.</summary>
    public IReadOnlyDictionary<GameLanguage, IReadOnlyList<TextLine>> Missing { get; }

    Dictionary<string, TextLine> Of(GameLanguage language) => m_texts[(int)language];

    /// <summary>
    /// Reads "key = text" lines and skips empty ones and those that begin with "#". A bad line is
    /// reported, counted from 1, and reading goes on. When a key comes twice in a language, the
    /// first text stays, even across files. A written \n becomes a real line break, which
    /// ToTranslate turns back.
    /// </summary>
    void Read(ContentFile file, Dictionary<string, TextLine> texts)
    {
        string[] lines = file.Text.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i].Trim();
            if (line.Length == 0 || line[0] == '#')
                continue;
            // Splits at the first "=" only, so "a = 1 = 1" gives the key "a" and the text "1 = 1".
            string[] parts = line.Split('=', 2, StringSplitOptions.TrimEntries);
            if (parts is not [{ Length: > 0 } key, { Length: > 0 } text] || key.Any(char.IsWhiteSpace))
                Report(file, i + 1, $"\"{line}\" is not \"key = text\".");
            else if (!LocalizationManager.IsKey(key))
                Report(file, i + 1, $"\"{key}\" has no word by which templates could tell that it is a key.");
            else if (!texts.TryAdd(key, new(key, m_thai.Part(text.Replace("\\n", "\n")), file, i + 1)))
                Report(file, i + 1, $"\"{key}\" has a text in {texts[key].File.Source}({texts[key].Line}) already.");
        }
    }

    void Compare(GameLanguage language)
    {
        foreach (TextLine line in Of(language).Values)
        {
            if (!English.TryGetValue(line.Key, out TextLine? english))
                Report(line.File, line.Line, $"There is no text \"{line.Key}\" in English.");
            else if (!Places(line).SequenceEqual(Places(english)))
                Report(line.File, line.Line, $"\"{line.Key}\" has other places for values than in English: \"{english.Text}\".");
        }
    }

    /// <summary>
    /// Sorted, so that a translation may change their order: "{0} of {1}" fits "{1}: {0}". Number
    /// and spelling count, though: "{0}" doesn't fit "{0:N0}", nor does one "{0}" fit two.
    /// </summary>
    static IEnumerable<string> Places(TextLine line) => Place().Matches(line.Text).Select(place => place.Value).Order(StringComparer.Ordinal);

    [GeneratedRegex(@"\{\d[^}]*\}|<sprite=[^>]*>")]
    private static partial Regex Place();

    void Report(ContentFile file, int line, string what) => m_mistakes.Add(new(file.Source, line, what));
}
