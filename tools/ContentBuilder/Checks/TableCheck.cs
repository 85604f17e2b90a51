using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Checks;

/// <summary>Reads every table as the game will. There a name with a slip of the pen would silently leave its default.</summary>
sealed class TableCheck : Check
{
    static readonly Dictionary<string, Type> s_tables = new(
    [
        .. typeof(DataSetting).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(DataSetting)) && !type.IsAbstract).Select(static type => KeyValuePair.Create(type.Name, type)),
        new("CurrentProject", typeof(MergeProjectSetting.Project)),
        new(nameof(NetProbeSetting), typeof(NetProbeSetting)),
    ], StringComparer.OrdinalIgnoreCase);

    public override void Run(Content content)
    {
        foreach (ContentFile file in content.Files.Where(static file => file.Ending == ".json"))
        {
            if (s_tables.TryGetValue(file.Name, out Type? type))
                Read(file, type);
        }
    }

    void Read(ContentFile file, Type type)
    {
        try
        {
            if (EngineJson.Read(file.Bytes.Span, type) is not { } table)
            {
                Report(file, 1, "The table is blank.");
                return;
            }
            FindUnread(file, JToken.Parse(file.Text), JToken.Parse(EngineJson.Write(table)));
            (table as DataSetting)?.Validate();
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
            foreach ((JToken row, JToken knownRow) in table.Zip(known))
                FindUnread(file, row, knownRow);
        }
        foreach (JProperty member in table.OfType<JProperty>())
        {
            if (known[member.Name] is { } value)
                FindUnread(file, member.Value, value);
            else
                Report(file, ((IJsonLineInfo)member).LineNumber, $"The game reads no \"{member.Name}\" here.");
        }
    }
}
