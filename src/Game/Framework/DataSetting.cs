namespace Pebblewick;

/// <summary>What the loader of settings tables asks of a table.</summary>
public interface IDataSetting
{
    DataSetting.DataMode GetMode();
    Task<TextAsset?> GetTextAssetAsync(string assetName);
    void SetInstance(object? instance);
}

/// <summary>Base of every settings table: one class a table, its text named like the class.</summary>
public abstract class DataSetting : IDataSetting
{
    public enum DataMode { Engine, Arbor, GraphJson, GraphBinary }

    /// <summary>Loads a table with the reading on another thread, and publishes it.</summary>
    /// <param name="awaitComplete">False: only until the reading has begun; <see cref="WaitThreadLoadComplete"/> waits for the rest.</param>
    public static Task RuntimeThreadLoad<T>(bool awaitComplete) where T : DataSetting, new() => throw new NotImplementedException();

    public static Task WaitThreadLoadComplete() => throw new NotImplementedException();

    public abstract DataMode GetMode();
    public abstract Task<TextAsset?> GetTextAssetAsync(string assetName);
    public virtual void OnRuntimeLoadComplete() { }
    public abstract void SetInstance(object? instance);
}
