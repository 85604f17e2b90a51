namespace Pebblewick.Engine;

/// <summary>A tree of objects described in a bundle, of which any number can be made.</summary>
public sealed class Template : Asset
{
    /// <summary>Builds the tree. Components wake after all their fields are set, and only when the root is active.</summary>
    public SceneObject Create(Transform? parent = null) => throw new NotImplementedException();
}
