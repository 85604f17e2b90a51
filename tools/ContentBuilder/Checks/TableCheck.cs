/*
 * Checks the .json files whose names, less a map number, are in s_tables. Run first looks for
 * missing tables when the whole game is there, then Read takes each file through the engine into
 * its type and back to text. FindUnread compares what was written with that second text,
 * FindMistaken follows the fields of the type to look up names, and a schedule of events goes to
 * FindWrongDates. One NamedThings serves the whole run, so the rows it has gathered from a table
 * are used again for later files.
 */
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

/// <summary>
/// Reads every table as the game will. There a name with a slip of the pen would silently leave its default. Maps have tables of their own:
/// "DialogConfigData_1" is the DialogConfigData of the first.
/// </summary>
sealed partial class TableCheck : Check
{
    /// <summary>
    /// Settings come in by reflection, so a new subclass of DataSetting is checked without an entry
    /// here; other types must be listed by hand. Two names that differ only in case would throw
    /// when the dictionary is built.
    /// </summary>
    static readonly Dictionary<string, Type> s_tables = new(
    [
        .. typeof(DataSetting).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(DataSetting)) && !type.IsAbstract).Select(static type => KeyValuePair.Create(type.Name, type)),
        new("CurrentProject", typeof(MergeProjectSetting.Project)),
        new(nameof(NetProbeSetting), typeof(NetProbeSetting)),
        new(nameof(MergeData), typeof(MergeData)),
        new(nameof(MergeBagConfig), typeof(MergeBagConfig)),
        new(nameof(MergeLevel), typeof(MergeLevel)),
        new(nameof(MergeTask), typeof(MergeTask)),
        new("MergeAreaData", typeof(UserMergeData)),
        new(nameof(MapDataConfig), typeof(MapDataConfig)),
        new(nameof(MapBuildingConfig), typeof(MapBuildingConfig)),
        new(nameof(DialogConfigData), typeof(DialogConfigData)),
        new("BuildingConfigNormal", typeof(JsonTemplate<GenData.BuildingConfig>)),
        new(nameof(MissionConfig_Collect), typeof(MissionConfig_Collect)),
        new(nameof(MissionConfig_Task), typeof(MissionConfig_Task)),
        new(nameof(CardSeasonConfig), typeof(CardSeasonConfig)),
        new("ActivityConfig1", typeof(JsonTemplate<GenData.ActivityConfig>)),
    ], StringComparer.OrdinalIgnoreCase);

    /// <summary>The bundle of the game's tables.</summary>
    const string Tables = "datas/gamedatas";

    /// <summary>
    /// Takes off only an underscore with digits at the very end: "ActivityConfig1" has no
    /// underscore and keeps its number, as its key in s_tables needs.
    /// </summary>
    [GeneratedRegex(@"_\d+$")]
    private static partial Regex MapNumber { get; }

    public override void Run(Content content)
    {
        if (content.Find("Start") != null)   // the whole game, and not a piece of it
            FindMissing(content);
        var things = new NamedThings(content);
        foreach (ContentFile file in content.Files.Where(static file => file.Ending == ".json"))
        {
            if (s_tables.TryGetValue(MapNumber.Replace(file.Name, ""), out Type? type))
                Read(file, type, things);
        }
    }

    /// <summary>The game asks for each of them when it starts, but for those that have their text elsewhere.</summary>
    void FindMissing(Content content)
    {
        foreach ((string name, Type type) in s_tables)
        {
            // The test for a DataSetting must stay first, since the cast and the search for the
            // method rely on it. A class that overrides GetTextAssetAsync has another declaring
            // type and is passed over, and so is one whose importance is LoadedApart. A file of
            // that name with another ending counts as missing.
            if (type.IsSubclassOf(typeof(DataSetting))
                && ((DataSetting)Activator.CreateInstance(type)!).GetImportance() != DataSetting.Importance.LoadedApart
                && type.GetMethod(nameof(DataSetting.GetTextAssetAsync))!.DeclaringType == typeof(DataSetting)
                && content.Find(name) is not { Ending: ".json" })
                Report(new ContentException($"content/{Tables}", 1, $"The table {name}.json is missing."));
        }
    }

    void Read(ContentFile file, Type type, NamedThings things)
    {
        try
        {
            if (EngineJson.Read(file.Bytes.Span, type) is not { } table)
            {
                Report(file, 1, "The table is blank.");
                return;
            }
            JToken written = JToken.Parse(file.Text);
            // What the engine didn't take into the table can't come back when the table is
            // written, so a misspelt name is in the first text but not in the second.
            FindUnread(file, written, JToken.Parse(EngineJson.Write(table)));
            FindMistaken(file, written, type, things);
            (table as DataSetting)?.Validate();
            if (table is JsonTemplate<GenData.ActivityConfig> schedule)
                FindWrongDates(file, written, schedule.values);
        }
        catch (InvalidDataException mistake)
        {
            Report(file, mistake.Data["line"] as int? ?? 1, mistake.Message);
        }
    }

    /// <summary>Compares it with the same table written by the game, which has all names that the game knows.</summary>
    void FindUnread(ContentFile file, JToken table, JToken known)
    {
        if (table is JArray)
        {
            // Rows are paired by their place, so this relies on the engine keeping their order.
            foreach ((JToken row, JToken knownRow) in table.Zip(known))
                FindUnread(file, row, knownRow);
        }
        foreach (JProperty member in table.OfType<JProperty>())
        {
            // The names must agree in case too: "Name" is reported where the game writes "name".
            if (known[member.Name] is { } value)
                FindUnread(file, member.Value, value);
            else
                Report(file, ((IJsonLineInfo)member).LineNumber, $"The game reads no \"{member.Name}\" here.");
        }
    }

    /// <summary>Looks for what the table names.</summary>
    void FindMistaken(ContentFile file, JToken table, Type type, NamedThings things)
    {
        if (table is JArray)
        {
            // An array gives its element type and a List its type argument; a type with neither
            // stands for its own rows.
            foreach (JToken row in table)
                FindMistaken(file, row, type.GetElementType() ?? type.GenericTypeArguments.FirstOrDefault(type), things);
        }
        foreach (JProperty member in table.OfType<JProperty>())
        {
            // Names without a public field are passed over here, since FindUnread tells of those
            // the game doesn't know.
            if (type.GetField(member.Name) is not { } field)
                continue;
            if (field.GetCustomAttribute<NamesAttribute>() is not { } names)
            {
                FindMistaken(file, member.Value, field.FieldType, things);
                continue;
            }
            foreach (JValue name in member.Value is JArray list ? list.OfType<JValue>() : [(JValue)member.Value])
            {
                // JSON integers are held as long, hence 0L. An empty string, 0 and -1 name nothing
                // and are skipped, while 12 is looked up as "12".
                if (name.Value is string { Length: > 0 } or > 0L && things.Mistake(names.Kind, name.ToString(CultureInfo.InvariantCulture)) is { } mistake)
                    Report(file, ((IJsonLineInfo)name).LineNumber, mistake);
            }
        }
    }

    /// <summary>The game would leave out such a row and all behind it, and their events would always be open.</summary>
    void FindWrongDates(ContentFile file, JToken written, List<GenData.ActivityConfig> rows)
    {
        HashSet<string> events = [];
        // Tokens and rows are paired by place, because only the token knows its line.
        foreach ((JToken place, GenData.ActivityConfig row) in written.SelectTokens("values[*]").Zip(rows))
        {
            // The order of the cases matters. The first adds the event to the set for each row,
            // also for those that are always open. The last test counts hours from midnight of the
            // opening day: opening at 10 with a duration of 1 and an end time of 0 gives 24, which
            // is later, but a duration of 0 and an end time of 10 gives 10, which is a mistake.
            string? mistake = row switch
            {
                _ when !events.Add(row.identifier) => $"The event \"{row.identifier}\" is there twice.",
                { openDate: "" or "0" } => null,   // it is always open
                _ when row.openTime is < 0 or > 23 || !DateTime.TryParseExact(row.openDate, "yyyy.M.d", CultureInfo.InvariantCulture, DateTimeStyles.None, out _) => $"There is no time \"{row.openDate} {row.openTime}:00\".",
                { duration: 0, interval: 0 } => null,   // it has no end
                _ when row.duration * 24 + row.endTime <= row.openTime => "The event ends before it begins.",
                _ => null,
            };
            if (mistake != null)
                Report(file, ((IJsonLineInfo)place).LineNumber, mistake);
        }
    }
}
