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
    public static Task RuntimeLoad<T>() where T : DataSetting, new() => Load<T>(".json或.bytes", onWorker: false);

    /// <summary>The same with the reading on another thread.</summary>
    /// <param name="awaitComplete">
    /// False for one of many, for which <see cref="WaitThreadLoadComplete"/> waits together. What fails is told in the log, and the others go on.
    /// </param>
    public static async Task RuntimeThreadLoad<T>(bool awaitComplete) where T : DataSetting, new()
    {
        if (awaitComplete)
        {
            await Load<T>(".json", onWorker: true);
            return;
        }
        s_started++;
        try
        {
            await Load<T>(".json", onWorker: true);
        }
        catch (Exception error)
        {
            GameDebug.LogError(Tag, $"{typeof(T).Name}: {error.Message}");
        }
        s_finished++;
    }

    /// <summary>Until at least one of many tables was begun, and all of them have ended.</summary>
    public static Task WaitThreadLoadComplete() => Wait.Until(static () => s_started > 0 && s_finished == s_started);

    static async Task Load<T>(string endings, bool onWorker) where T : DataSetting, new()
    {
        string name = typeof(T).Name;
        var empty = new T();
        DataMode mode = empty.GetMode();
        TextAsset text = await empty.GetTextAssetAsync(name) ?? throw new FileNotFoundException($"资源{name}{endings}找不到！请检查路径是否正确！ ");
        string remote = CloudFlag.GetString(name);
        T? table = null;
        try
        {
            table = onWorker ? await Wait.Worker(() => Read<T>(mode, text, remote)) : Read<T>(mode, text, remote);
        }
        catch (InvalidDataException error) when (mode is DataMode.GraphJson or DataMode.GraphBinary)
        {
            GameDebug.LogError(Tag, error.Message + error.StackTrace);
        }
        if (table == null)
        {
            GameDebug.LogError(Tag, $"{name} Deserialize Failed!");
            return;
        }
        GameDebug.Log(Tag, $"{name} Deserialize!");
        table.OnRuntimeLoadComplete();
        table.SetInstance(table);
    }

    static T? Read<T>(DataMode mode, TextAsset packaged, string remote) where T : DataSetting
    {
        if (mode is DataMode.GraphJson or DataMode.GraphBinary)
            return Checked(GameSerialization.FromGraphBinary<T>(packaged.Bytes));
        Func<string, T?> read = mode == DataMode.Arbor ? GameSerialization.FromArborJson<T> : GameSerialization.FromEngineJson<T>;
        try
        {
            if (Checked(read(remote)) is { } table)
                return table;
        }
        catch (Exception error)
        {
            GameDebug.Log(Tag, $"The remote {typeof(T).Name} is refused: {error.Message}");
        }
        return Checked(read(packaged.Text));
    }

    static T? Checked<T>(T? table) where T : DataSetting
    {
        table?.Validate();
        return table;
    }
}
