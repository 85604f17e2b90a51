namespace Pebblewick.Engine;

/// <summary>Finds assets by their short name, in any case of letters, over all open bundles and the packaged resources.</summary>
public static class Assets
{
    /// <summary>Null when no open bundle has one.</summary>
    public static T? Find<T>(string name) where T : Asset => throw new NotImplementedException();
}
