namespace Pebblewick;

/// <summary>Fills all tables of the game, once a run. Each class that derives from <see cref="DataSetting"/> is found by itself.</summary>
public static class GameSettingLoader
{
    /// <summary>Ends when each table is published or has failed.</summary>
    /// <exception cref="InvalidDataException">One failed without which nothing can be played.</exception>
    public static Task LoadSettingData() => Task.WhenAll(
        typeof(DataSetting).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(DataSetting)) && !type.IsAbstract)
            .Select(static type => Load((DataSetting)Activator.CreateInstance(type)!)));

    static async Task Load(DataSetting table)
    {
        DataSetting.Importance importance = table.GetImportance();
        if (importance != DataSetting.Importance.LoadedApart && !await DataSetting.RuntimeThreadLoad(table) && importance == DataSetting.Importance.Vital)
            throw new InvalidDataException($"The game can't be played without its table {table.GetType().Name}.");
    }
}
