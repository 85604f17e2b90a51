using System.Diagnostics.CodeAnalysis;

namespace Pebblewick.Engine;

public static class AliveExtensions
{
    /// <summary>True for an object that is there and was not destroyed.</summary>
    public static bool Alive([NotNullWhen(true)] this SceneObject? target) => target is { Destroyed: false };

    /// <summary>True for a component that is there and was not destroyed.</summary>
    public static bool Alive([NotNullWhen(true)] this Component? target) => target is { Destroyed: false };
}
