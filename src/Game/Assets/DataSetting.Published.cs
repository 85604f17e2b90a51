namespace Pebblewick;

/// <summary>A settings table that all read as its <see cref="Instance"/>.</summary>
public abstract class DataSetting<T> : DataSetting where T : DataSetting<T>
{
    /// <summary>Null until the tables are loaded, before which nothing that reads them runs.</summary>
    public static T Instance { get; private set; } = null!;

    public override void SetInstance(object? instance) => Instance = (instance as T)!;
}
