/*
 * Gathers the rows of all presets and windows and writes each list as a JSON file of its own. The
 * public lists are filled by PresetReader and PresetImporter, and Write is called once after them.
 * Fields equal to those of a new object are left out.
 */
using System.Text;
using System.Text.Json.Nodes;
using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Presets;

/// <summary>The seven tables that the game reads.</summary>
sealed class PresetTables
{
    public readonly List<TweenerData_Pos> Positions = [];
    public readonly List<TweenerData_Scale> Scales = [];
    public readonly List<TweenerData_Rotation> Rotations = [];
    public readonly List<TweenerData_Alpha> Alphas = [];
    public readonly List<TweenerData_Color> Colors = [];
    public readonly List<UIWindowSchema> Windows = [];
    public readonly List<Agile> Agiles = [];

    public void Write(Import import)
    {
        Write(import, "TweenerPos", Positions);
        Write(import, "TweenerScale", Scales);
        Write(import, "TweenerRotate", Rotations);
        Write(import, "TweenerAlpha", Alphas);
        Write(import, "TweenerColor", Colors);
        Write(import, "WindowSchema", Windows);
        Write(import, "Agile", Agiles);
    }

    static void Write<T>(Import import, string name, List<T> rows) where T : new()
    {
        // Goes through a JSON tree, so that single fields can be removed from it before it becomes
        // text.
        JsonNode table = JsonNode.Parse(EngineJson.Write(new JsonTemplate<T> { values = rows }))!;
        LeaveOutDefaults(table["values"]!.AsArray(), new T());
        import.Write(name + ".json", Encoding.UTF8.GetBytes(table.ToJsonString()));
    }

    /// <summary>The game has them by itself, and reads a tenth of the text.</summary>
    static void LeaveOutDefaults(JsonArray rows, object fresh)
    {
        // A new object, written in the same way as the rows, shows what each default looks like in
        // JSON.
        JsonObject defaults = JsonNode.Parse(EngineJson.Write(fresh))!.AsObject();
        foreach (JsonObject row in rows.OfType<JsonObject>())
        {
            foreach ((string field, JsonNode? value) in defaults)
            {
                // A field that differs in any part stays whole.
                if (JsonNode.DeepEquals(row[field], value))
                    row.Remove(field);
            }
            // The steps of a preset lie inside its row and are compared with a new AgileData
            // instead. An empty list that was removed above is skipped.
            if (row["datas"] is JsonArray steps)
                LeaveOutDefaults(steps, new AgileData());
        }
    }
}
