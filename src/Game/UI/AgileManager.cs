namespace Pebblewick;

/// <summary>Plays named animation presets: on an object, on a copy of it, or on something that flies.</summary>
public static partial class AgileManager
{
    public static readonly Vector3 defaultPos = new(-999, -999, -999);

    public static Task Init() => throw new NotImplementedException();
    public static void Update() => throw new NotImplementedException();
    public static bool IsPlaying() => throw new NotImplementedException();

    /// <summary>A flying object.</summary>
    public static Mode1Agile Mode1(string agileName) => throw new NotImplementedException();

    /// <summary>The preset on the object itself.</summary>
    public static Mode2Agile Mode2(string agileName, SceneObject target) => throw new NotImplementedException();

    /// <summary>The preset on a copy of the object.</summary>
    public static Mode3Agile Mode3(string agileName, SceneObject target) => throw new NotImplementedException();
}
