namespace Pebblewick.Engine;

/// <summary>A key of a curve with the slopes to its left and right.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A smooth line through keys; before the first and after the last it stays level.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    public IReadOnlyList<CurveKey> Keys => keys;

    public float At(float time) => throw new NotImplementedException();
}
