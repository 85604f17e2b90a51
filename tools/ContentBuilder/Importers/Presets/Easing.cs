using Pebblewick.Engine;

namespace Pebblewick.ContentBuilder.Presets;

/// <summary>The curves behind the words that say how a motion spreads over its time: all eases of the engine, and some that come back.</summary>
static class Easing
{
    /// <summary>Nobody sees a smaller difference.</summary>
    const float Exact = .004f;

    static readonly Dictionary<string, Curve> s_curves = new(StringComparer.OrdinalIgnoreCase)
    {
        // Up and down, like a ball.
        ["hop"] = new(new(0, 0, 0, 4), new(.5f, 1), new(1, 0, -4)),
        // To and fro without a jerk, so that it can go on for ever.
        ["breathe"] = new(new(0, 0), new(.5f, 1), new(1, 0)),
        // There at once, past its place and back again, ever less.
        ["swing"] = new(new(0, 0, 0, 9), new(.18f, 1), new(.42f, -.42f), new(.66f, .17f), new(.85f, -.05f), new(1, 0)),
        // Comes with a bump and settles.
        ["settle"] = new(new(0, 0, 0, 3.2f), new(.45f, 1.14f), new(.7f, .95f), new(.88f, 1.015f), new(1, 1)),
    };

    public static IEnumerable<string> Names => s_curves.Keys.Concat(Enum.GetNames<Ease>().Select(static name => char.ToLowerInvariant(name[0]) + name[1..]));

    public static Curve? Find(string name)
    {
        if (s_curves.TryGetValue(name, out Curve? curve))
            return curve;
        return char.IsLetter(name[0]) && Enum.TryParse(name, ignoreCase: true, out Ease ease) ? s_curves[name] = Fit(ease) : null;
    }

    /// <summary>As few keys as follow the ease closely enough.</summary>
    static Curve Fit(Ease ease)
    {
        const int most = 64, samples = 256;
        for (int pieces = 1; ; pieces *= 2)
        {
            var curve = new Curve([.. Enumerable.Range(0, pieces + 1).Select(i => Key(ease, i / (float)pieces))]);
            if (pieces == most || Enumerable.Range(0, samples).All(i => MathF.Abs(curve.At(i / (float)samples) - ease.At(i / (float)samples)) < Exact))
                return curve;
        }
    }

    static CurveKey Key(Ease ease, float time)
    {
        const float near = .0005f;
        float value = ease.At(time);
        return new(time, value, time > 0 ? (value - ease.At(time - near)) / near : 0, time < 1 ? (ease.At(time + near) - value) / near : 0);
    }
}
