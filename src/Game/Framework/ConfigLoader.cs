namespace Pebblewick;

/// <summary>Reads configuration texts of the loaded bundles.</summary>
public static class ConfigLoader
{
    public static T? Load<T>(string name) where T : class => throw new NotImplementedException();
}
