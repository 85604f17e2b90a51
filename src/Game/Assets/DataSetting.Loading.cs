using System.Text;

namespace Pebblewick;

partial class DataSetting
{
    const string Tag = "DataSetting";

    static int s_started, s_finished;

    /// <summary>Loads a table and publishes it, reading it on this thread.</summary>
    /// <exception cref="FileNotFoundException">It has no text.</exception>
    /// <exception cref="InvalidDataException">
    /// Its text can't be read, or breaks a rule of the table. Tables with rows of several kinds are only logged then.
    /// </exception>
    public static Task RuntimeLoad<T>() where T : DataSetting, new() => Load(new T(), ".json或.bytes", onWorker: false);

    /// <summary>Loads a table with the reading on another thread.</summary>
    /// <param name="awaitComplete">
    /// False for one of many, for which <see cref="WaitThreadLoadComplete"/> waits together. What fails is told in the log, and the others go on.
    /// </param>
    public static Task RuntimeThreadLoad<T>(bool awaitComplete) where T : DataSetting, new() =>
        awaitComplete ? Load(new T(), ".json", onWorker: true) : RuntimeThreadLoad(new T());

    /// <summary>Loads one of many tables.</summary>
    /// <param name="empty">Tells which one.</param>
    /// <returns>Whether it is there now.</returns>
    public static async Task<bool> RuntimeThreadLoad(DataSetting empty)
    {
        s_started++;
        try
        {
            return await Load(empty, ".json", onWorker: true);
        }
        catch (Exception error)
        {
            GameDebug.LogError(Tag, $"{empty.GetType().Name}: {error.Message}");
            return false;
        }
        finally
        {
            s_finished++;
        }
    }

    /// <summary>Waits until at least one of many tables was begun, and all of them have ended.</summary>
    public static Task WaitThreadLoadComplete() => Wait.Until(static () => s_started > 0 && s_finished == s_started);

    static async Task<bool> Load(DataSetting empty, string endings, bool onWorker)
    {
        Type type = empty.GetType();
        DataMode mode = empty.GetMode();
        TextAsset text = await empty.GetTextAssetAsync(type.Name) ?? throw new FileNotFoundException($"资源{type.Name}{endings}找不到！请检查路径是否正确！ ");
        string remote = CloudFlag.GetString(type.Name);
        DataSetting? table = null;
        try
        {
            table = onWorker ? await Wait.Worker(() => Read(type, mode, text, remote)) : Read(type, mode, text, remote);
        }
        catch (InvalidDataException error) when (mode is DataMode.GraphJson or DataMode.GraphBinary)
        {
            GameDebug.LogError(Tag, error.Message + error.StackTrace);
        }
        if (table == null)
        {
            GameDebug.LogError(Tag, $"{type.Name} Deserialize Failed!");
            return false;
        }
        GameDebug.Log(Tag, $"{type.Name} Deserialize!");
        table.OnRuntimeLoadComplete();
        table.SetInstance(table);
        return true;
    }

    static DataSetting? Read(Type type, DataMode mode, TextAsset packaged, string remote)
    {
        if (mode is DataMode.GraphJson or DataMode.GraphBinary)
            return Checked(EngineJson.Read(packaged.Bytes, type));
        try
        {
            if (Checked(Parse(remote, mode, type)) is { } table)
                return table;
        }
        catch (Exception error)
        {
            GameDebug.Log(Tag, $"The remote {type.Name} is refused: {error.Message}");
        }
        return Checked(Parse(packaged.Text, mode, type));
    }

    static object? Parse(string text, DataMode mode, Type type)
    {
        if (string.IsNullOrWhiteSpace(text))
            return null;
        return mode == DataMode.Arbor ? GameSerialization.FromArborJson(text, type) : EngineJson.Read(Encoding.UTF8.GetBytes(text), type);
    }

    static DataSetting? Checked(object? read)
    {
        var table = read as DataSetting;
        table?.Validate();
        return table;
    }
}
