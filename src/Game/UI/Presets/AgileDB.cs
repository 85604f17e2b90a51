using System.Diagnostics.CodeAnalysis;

namespace Pebblewick;

/// <summary>The animation presets and the schemas of the windows. Nothing is loaded yet.</summary>
public class AgileDB
{
    public static AgileDB? Instance => null;

    public bool Contains([NotNullWhen(true)] string? agileName) => false;
    public UIWindowSchema? GetWindowSchema(string objectId) => null;
}
