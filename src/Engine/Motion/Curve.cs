namespace Pebblewick.Engine;

/// <summary>A key of a curve with the slopes to its left and right. A slope without end keeps the value up to the next key.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A smooth line through keys; before the first and after the last it stays level.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    public IReadOnlyList<CurveKey> Keys => keys;

    /// <summary>The area below the line, from the first key to the last.</summary>
    public float Area
    {
        get
        {
            float area = 0;
            for (int i = 1; i < keys.Length; i++)
            {
                (CurveKey a, CurveKey b) = (keys[i - 1], keys[i]);
                float length = b.Time - a.Time;
                area += length * (float.IsFinite(a.Out) && float.IsFinite(b.In) ? (a.Value + b.Value) / 2 + (a.Out - b.In) * length / 12 : a.Value);
            }
            return area;
        }
    }

    public float At(float time)
    {
        if (keys.Length == 0)
            return 0;
        int next = 0;
        while (next < keys.Length && keys[next].Time <= time)
            next++;
        if (next == 0 || next == keys.Length)
            return keys[Math.Max(0, next - 1)].Value;
        return Between(keys[next - 1], keys[next], time);
    }

    static float Between(in CurveKey a, in CurveKey b, float time)
    {
        if (!float.IsFinite(a.Out) || !float.IsFinite(b.In))
            return a.Value;
        float length = b.Time - a.Time, t = (time - a.Time) / length, rest = 1 - t;
        float near = a.Value + a.Out * length / 3, far = b.Value - b.In * length / 3;
        return rest * rest * rest * a.Value + 3 * rest * rest * t * near + 3 * rest * t * t * far + t * t * t * b.Value;
    }
}
