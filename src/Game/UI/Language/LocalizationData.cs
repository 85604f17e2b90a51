namespace Pebblewick;

/// <summary>The texts of one language as they are stored.</summary>
public sealed class LocalizationData
{
    public List<LocalizationItem> LocalizationItems = [];
}

public sealed class LocalizationItem
{
    public string Key = "";
    public string Value = "";
}
