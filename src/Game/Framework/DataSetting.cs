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

    public abstract DataMode GetMode();
    public abstract Task<TextAsset?> GetTextAssetAsync(string assetName);
    public virtual void OnRuntimeLoadComplete() { }
    public abstract void SetInstance(object? instance);
}
