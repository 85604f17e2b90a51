/*
 * Joins seven JSON tables into presets and window schemas that are looked up by name or id. Load
 * reads them once; five motion tables are matched to the steps of the presets, and each match
 * waits for the preset table too. Instance is set only when all of that has succeeded, so a caller
 * awaits Load or copes with null.
 */
using System.Diagnostics.CodeAnalysis;

namespace Pebblewick;

/// <summary>The animation presets and the schemas of the windows, as the tables of the core bundle have them.</summary>
public sealed class AgileDB
{
    static Task? s_loading;

    readonly List<UIWindowSchema> m_windows;
    readonly Dictionary<string, Agile> m_agileMap = [];

    AgileDB(List<UIWindowSchema> windows, List<Agile> agiles)
    {
        m_windows = windows;
        // Of presets with the same name the first stays, and later ones are dropped silently.
        foreach (Agile agile in agiles)
            m_agileMap.TryAdd(agile.Name, agile);
    }

    /// <summary>Null until everything is loaded.</summary>
    public static AgileDB? Instance { get; private set; }

    /// <summary>
    /// Later callers get the task of the first call, even a failed one.
    /// </summary>
    public static Task Load() => s_loading ??= LoadTables();

    static async Task LoadTables()
    {
        // All at once, since each takes some frames.
        Task<List<Agile>> agiles = LoadTable<Agile>("Agile");
        Task<List<UIWindowSchema>> windows = LoadTable<UIWindowSchema>("WindowSchema");
        await Task.WhenAll(
            Attach<TweenerData_Pos>("TweenerPos", agiles, static (step, data) => step.posData = data),
            Attach<TweenerData_Scale>("TweenerScale", agiles, static (step, data) => step.scaleData = data),
            Attach<TweenerData_Rotation>("TweenerRotate", agiles, static (step, data) => step.rotateData = data),
            Attach<TweenerData_Alpha>("TweenerAlpha", agiles, static (step, data) => step.alphaData = data),
            Attach<TweenerData_Color>("TweenerColor", agiles, static (step, data) => step.colorData = data));
        // The wait above doesn't cover the windows; if their table can't be read, this throws and
        // Instance stays null.
        Instance = new(await windows, await agiles);
        GameDebug.Log("Agile", "装载Runtime AgileDB数据完毕");
    }

    /// <summary>Gives each step the motion that has its name, the first one in the table.</summary>
    static async Task Attach<T>(string table, Task<List<Agile>> agiles, Action<AgileData, T> set) where T : TweenerData
    {
        Dictionary<string, T> motions = [];
        foreach (T data in await LoadTable<T>(table))
            motions.TryAdd(data.id, data);
        foreach (AgileData step in (await agiles).SelectMany(static agile => agile.datas))
        {
            // Steps with the same name share one motion object, and a step without a match is left
            // as it was.
            if (motions.TryGetValue(step.name, out T? data))
                set(step, data);
        }
    }

    static async Task<List<T>> LoadTable<T>(string name)
    {
        string? text = (await GameBundleManager.GetAssetAsync<TextAsset>(name))?.Text;
        try
        {
            // This throw lands in the catch below, which puts the table's name before "It is
            // missing or blank."
            return EngineJson.Read<JsonTemplate<T>>(text)?.values ?? throw new InvalidDataException("It is missing or blank.");
        }
        catch (InvalidDataException error)
        {
            throw new InvalidDataException($"The table \"{name}\" can't be read. {error.Message}", error);
        }
    }

    /// <summary>
    /// A dictionary throws on a null key, so null and blank names are answered first.
    /// </summary>
    public Agile? GetAgile(string? name) => string.IsNullOrWhiteSpace(name) ? null : m_agileMap.GetValueOrDefault(name);

    public bool Contains([NotNullWhen(true)] string? agileName) => GetAgile(agileName) != null;

    public UIWindowSchema? GetWindowSchema(string objectId) => m_windows.Find(schema => schema.objectId == objectId);
}
