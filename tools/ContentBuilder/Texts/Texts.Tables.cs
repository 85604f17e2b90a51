using System.Text;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder;

partial class Texts
{
    /// <summary>The texts of this file are packaged with the program, too, for the time until bundles are open.</summary>
    const string Packaged = "start";

    /// <summary>The tables that the game reads: a whole one and a packaged one for each language, and which languages are offered.</summary>
    internal IEnumerable<ContentFile> Tables()
    {
        if (English.Count == 0)
            yield break;
        foreach (GameLanguage language in s_languages)
        {
            yield return Table(LocalizationManager.GetLanguageBundle(language), language.ToString(), language, English.Values);
            yield return Table(SourceFile.Resources, "Language/Local_" + language, language, English.Values.Where(line => line.File.Name == Packaged));
        }
        yield return Json(SourceFile.Resources, nameof(LocalizationSettingData), new LocalizationSettingData
        {
            activeLanguages = [.. s_languages.Where(language => language == GameLanguage.English || m_offered.Contains(language))],
        });
    }

    ContentFile Table(string bundle, string name, GameLanguage language, IEnumerable<TextLine> lines) => Json(bundle, name, new LocalizationData
    {
        LocalizationItems = [.. lines.Select(line => new LocalizationItem { Key = line.Key, Value = Of(language).GetValueOrDefault(line.Key, line).Text })],
    });

    static ContentFile Json(string bundle, string name, object table) =>
        new(bundle, name.ToLowerInvariant() + ".json", Encoding.UTF8.GetBytes(EngineJson.Write(table)), $"content/{bundle}/{name}.json");

    /// <summary>What the languages lack, as a file for each that a translator can fill and share out: the English lines below the names of their files.</summary>
    internal Dictionary<string, byte[]> ToTranslate() => Missing.ToDictionary(texts => texts.Key + Ending, texts =>
    {
        var text = new StringBuilder();
        foreach (IGrouping<string, TextLine> file in texts.Value.GroupBy(line => line.File.Path))
        {
            text.Append($"# content/{LocalizationManager.GetLanguageBundle(texts.Key)}/{file.Key}\n");
            foreach (TextLine line in file)
                text.Append($"{line.Key} = {line.Text.Replace("\n", "\\n")}\n");
        }
        return Encoding.UTF8.GetBytes(text.ToString());
    });
}
