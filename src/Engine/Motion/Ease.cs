/*
 * Names the shapes a change can take and computes how far it has come after a share of its time.
 * At holds the formulas, mostly for the "in" shapes; Out and InOut build their shapes by mirroring
 * an "in" one through a second call of At. Bounce is the exception, being written as an "out"
 * shape that InBounce mirrors. Time runs from 0 to 1 and is not clamped here, and the Back and
 * Elastic shapes leave that range on their way.
 */
namespace Pebblewick.Engine;

/// <summary>How a change spreads over its time: "in" begins gently, "out" ends gently.</summary>
public enum Ease
{
    /// <summary>
    /// A new name needs its own line in At, which throws for values it does not list. Clip keys
    /// also name these in their text.
    /// </summary>
    Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce, InExpo, OutExpo, InOutExpo,

    /// <summary>Sets off at once, and is seen to arrive.</summary>
    Flash,
}

public static class EaseExtensions
{
    /// <summary>The share of the way that is gone after a share of the time.</summary>
    public static float At(this Ease ease, float time) => ease switch
    {
        Ease.Linear => time,
        Ease.InSine => 1 - MathF.Cos(time * MathF.PI / 2),
        Ease.InQuad => time * time,
        Ease.InCubic => time * time * time,
        Ease.InQuart => time * time * time * time,
        Ease.InExpo => time <= 0 ? 0 : MathF.Pow(2, 10 * (time - 1)),
        Ease.InBack => time * time * (2.70158f * time - 1.70158f),
        Ease.InElastic => time is <= 0 or >= 1 ? time : -MathF.Pow(2, 10 * (time - 1)) * MathF.Sin((time - 1.075f) * 2 * MathF.PI / .3f),
        Ease.InBounce => 1 - Bounce(1 - time),
        Ease.OutBounce => Bounce(time),
        Ease.Flash => 1 - MathF.Pow(1 - time, 2.5f),
        Ease.OutSine => Out(Ease.InSine, time),
        Ease.OutQuad => Out(Ease.InQuad, time),
        Ease.OutCubic => Out(Ease.InCubic, time),
        Ease.OutQuart => Out(Ease.InQuart, time),
        Ease.OutExpo => Out(Ease.InExpo, time),
        Ease.OutBack => Out(Ease.InBack, time),
        Ease.OutElastic => Out(Ease.InElastic, time),
        Ease.InOutSine => InOut(Ease.InSine, time),
        Ease.InOutQuad => InOut(Ease.InQuad, time),
        Ease.InOutCubic => InOut(Ease.InCubic, time),
        Ease.InOutQuart => InOut(Ease.InQuart, time),
        Ease.InOutExpo => InOut(Ease.InExpo, time),
        Ease.InOutBack => InOut(Ease.InBack, time),
        Ease.InOutElastic => InOut(Ease.InElastic, time),
        Ease.InOutBounce => InOut(Ease.InBounce, time),
        _ => throw new ArgumentOutOfRangeException(nameof(ease), ease, null),
    };

    /// <summary>
    /// Runs the "in" shape backwards and upside down: OutQuad at .25 is 1 - .75 * .75 = .4375.
    /// </summary>
    static float Out(Ease ease, float time) => 1 - ease.At(1 - time);

    /// <summary>
    /// Each half is the "in" shape at double speed and half height, the second one mirrored, so
    /// they meet at .5. InOutQuad at .75 is 1 - .25 / 2 = .875.
    /// </summary>
    static float InOut(Ease ease, float time) => time < .5f ? ease.At(2 * time) / 2 : 1 - ease.At(2 - 2 * time) / 2;

    /// <summary>Falls, and then jumps three times, each time a quarter as high.</summary>
    static float Bounce(float time)
    {
        // The time of the first fall. The jumps take 1, .5 and .25 of it, which makes 2.75 falls
        // in all.
        const float fall = 1 / 2.75f;
        float middle = time < fall ? 0 : time < 2 * fall ? 1.5f : time < 2.5f * fall ? 2.25f : 2.625f;
        float low = time < fall ? 0 : time < 2 * fall ? .75f : time < 2.5f * fall ? .9375f : .984375f;
        float away = time - middle * fall;
        // A parabola around the middle of the current arc. At the end of the second arc it is .5 *
        // .5 + .75 = 1, just where the third begins.
        return away * away / (fall * fall) + low;
    }
}
