namespace Pebblewick.Engine;

/// <summary>Copies live objects.</summary>
static class Copier
{
    public static SceneObject Copy(SceneObject source, Transform? parent) => throw new NotImplementedException();
}
