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
        foreach (Agile agile in agiles)
            m_agileMap.TryAdd(agile.Name, agile);
    }

    /// <summary>Null until everything is loaded.</summary>
    public static AgileDB? Instance { get; private set; }

    public static Task Load() => s_loading ??= LoadTables();

    static async Task LoadTables()
    {
        // All at once, since each takes some frames.
        var (posRows, scaleRows, rotationRows, alphaRows, colorRows, windowRows, agileRows) = (
            LoadTable<TweenerData_Pos>("TweenerPos"), LoadTable<TweenerData_Scale>("TweenerScale"), LoadTable<TweenerData_Rotation>("TweenerRotate"),
            LoadTable<TweenerData_Alpha>("TweenerAlpha"), LoadTable<TweenerData_Color>("TweenerColor"),
            LoadTable<UIWindowSchema>("WindowSchema"), LoadTable<Agile>("Agile"));
        Dictionary<string, TweenerData_Pos> positions = ById(await posRows);
        Dictionary<string, TweenerData_Scale> scales = ById(await scaleRows);
        Dictionary<string, TweenerData_Rotation> rotations = ById(await rotationRows);
        Dictionary<string, TweenerData_Alpha> alphas = ById(await alphaRows);
        Dictionary<string, TweenerData_Color> colors = ById(await colorRows);
        List<UIWindowSchema> windows = await windowRows;
        List<Agile> agiles = await agileRows;
        foreach (AgileData step in agiles.SelectMany(static agile => agile.datas))
        {
            step.posData = positions.GetValueOrDefault(step.name) ?? step.posData;
            step.scaleData = scales.GetValueOrDefault(step.name) ?? step.scaleData;
            step.rotateData = rotations.GetValueOrDefault(step.name) ?? step.rotateData;
            step.alphaData = alphas.GetValueOrDefault(step.name) ?? step.alphaData;
            step.colorData = colors.GetValueOrDefault(step.name) ?? step.colorData;
        }
        Instance = new(windows, agiles);
        GameDebug.Log("Agile", "装载Runtime AgileDB数据完毕");
    }

    static async Task<List<T>> LoadTable<T>(string name)
    {
        string? text = (await GameBundleManager.GetAssetAsync<TextAsset>(name))?.Text;
        try
        {
            return EngineJson.Read<JsonTemplate<T>>(text)?.values ?? throw new InvalidDataException("It is missing or blank.");
        }
        catch (InvalidDataException error)
        {
            throw new InvalidDataException($"The table \"{name}\" can't be read. {error.Message}", error);
        }
    }

    /// <summary>The first of each name counts.</summary>
    static Dictionary<string, T> ById<T>(List<T> list) where T : TweenerData
    {
        Dictionary<string, T> map = [];
        foreach (T data in list)
            map.TryAdd(data.id, data);
        return map;
    }

    public Agile? GetAgile(string? name) => string.IsNullOrWhiteSpace(name) ? null : m_agileMap.GetValueOrDefault(name);

    public bool Contains([NotNullWhen(true)] string? agileName) => GetAgile(agileName) != null;

    public UIWindowSchema? GetWindowSchema(string objectId) => m_windows.Find(schema => schema.objectId == objectId);
}
