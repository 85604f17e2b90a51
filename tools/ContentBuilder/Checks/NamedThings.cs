using System.Globalization;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

/// <summary>Looks for what templates and tables name: assets by their prefix, all else by the kind of a <see cref="NamesAttribute"/>.</summary>
sealed class NamedThings(Content content)
{
    /// <summary>What a label says by itself.</summary>
    public const string Words = "words";

    const string Key = "key";

    static readonly Dictionary<string, string> s_endings = new()
    {
        ["mat"] = ".mat",
        ["clip"] = ".clip",
        ["font"] = ".font",
        ["style"] = ".style",
        ["sound"] = ".wav",
        ["tpl"] = ".xml",
    };

    /// <summary>Names that are rows of a table. Items and their groups are numbers, of which those below 1 stand for none.</summary>
    static readonly Dictionary<string, (string Table, Func<string, IEnumerable<string>> Names)> s_rows = new()
    {
        ["fontstyle"] = (nameof(FontStyleConfig), static text => EngineJson.Read<FontStyleConfig>(text)!.fontStyleList.Select(style => style.name)),
        ["group"] = (nameof(MergeData), static text => EngineJson.Read<MergeData>(text)!.groupConfig.Keys.Select(static group => group.ToString(CultureInfo.InvariantCulture))),
        ["item"] = (nameof(MergeData), static text => EngineJson.Read<MergeData>(text)!.groupConfig.SelectMany(static group =>
            Enumerable.Range(0, group.Value.maxLevel + 1).Select(level => MergeDataManager.GetMergeId(group.Key, level).ToString(CultureInfo.InvariantCulture)))),
    };

    readonly Dictionary<string, HashSet<string>?> m_rows = [];

    /// <summary>The file that holds a named asset; null when there is none.</summary>
    public ContentFile? Asset(string kind, string name)
    {
        if (kind == "sprite")
            return content.Sprites[name].FirstOrDefault();
        return s_endings.TryGetValue(kind, out string? ending) && content.Find(name) is { } file && file.Ending == ending ? file : null;
    }

    /// <summary>What is wrong with a name, or null. All that players read needs a key, so that it can be translated.</summary>
    public string? Mistake(string kind, string name)
    {
        if (kind is Key or Words && !LocalizationManager.IsKey(name))
            return null;
        return kind switch
        {
            Key => content.Texts.Has(name) ? null : $"There is no text \"{name}\" in content/{LocalizationManager.GetLanguageBundle(GameLanguage.English)}.",
            Words => $"\"{name}\" can't be translated; a UILocalization takes the key of a text.",
            "speaker" => Asset("sprite", $"dialog_{name}") != null && content.Texts.Has($"{name}_name") ? null : $"{name} has no picture dialog_{name}, or no text {name}_name.",
            _ => (s_rows.ContainsKey(kind) ? HasRow(kind, name) : Asset(kind, name) != null) ? null : $"There is no {kind}:{name}.",
        };
    }

    /// <summary>Also true when the table isn't there at all, which others tell.</summary>
    bool HasRow(string kind, string name)
    {
        if (!m_rows.TryGetValue(kind, out HashSet<string>? rows))
        {
            (string table, Func<string, IEnumerable<string>> names) = s_rows[kind];
            m_rows.Add(kind, rows = content.Find(table) is { } file ? [.. names(file.Text)] : null);
        }
        return rows?.Contains(name) ?? true;
    }
}
