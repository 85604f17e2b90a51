namespace Pebblewick.Engine;

public enum TweenChannel { Position, Scale, Angles }

public sealed partial class Tween
{
    /// <summary>Trembles and ends where it began.</summary>
    /// <param name="vibrato">Swings in a second.</param>
    /// <param name="randomness">How far, in degrees, a swing leaves the line of the last one.</param>
    public static Tween Shake(Transform target, TweenChannel channel, Vector3 power, float seconds, int vibrato = 10, float randomness = 90, bool fadeOut = true)
    {
        float angle = 0;
        return Swing(target, channel, seconds, vibrato, (number, left) =>
        {
            angle = number == 0 ? Dice.Range(0, 360f) : angle + 180 + Dice.Range(-randomness, randomness);
            (float sin, float cos) = MathF.SinCos(angle * MathF.PI / 180);
            var way = new Vector3(cos, sin, number % 2 == 0 ? 1 : -1);
            return power * way * (fadeOut ? left : 1);
        });
    }

    /// <summary>Jumps by a vector and swings back.</summary>
    /// <param name="vibrato">Swings in a second.</param>
    /// <param name="elasticity">0 to 1: how far it swings past its place.</param>
    public static Tween Punch(Transform target, TweenChannel channel, Vector3 power, float seconds, int vibrato = 10, float elasticity = 1) =>
        Swing(target, channel, seconds, vibrato, (number, left) => power * left * (number % 2 == 0 ? 1 : -elasticity));

    /// <param name="turn">The turning point of a swing, by its number and the share of the swings that are left, as an offset from the start.</param>
    static Tween Swing(Transform target, TweenChannel channel, float seconds, int vibrato, Func<int, float, Vector3> turn)
    {
        Vector3 start = default;
        var turns = new Vector3[Math.Max(2, (int)(vibrato * seconds)) + 1];
        void Begin()
        {
            start = Get(target, channel);
            for (int i = 0; i < turns.Length - 1; i++)
                turns[i] = turn(i, 1 - i / (turns.Length - 1f));
        }
        void Show(float share)
        {
            float at = Math.Clamp(share, 0, 1) * turns.Length;
            int next = Math.Min((int)at, turns.Length - 1);
            Vector3 from = next == 0 ? default : turns[next - 1];
            // It leaves its place with a jerk and turns softly.
            float part = (next == 0 ? Engine.Ease.OutQuad : Engine.Ease.InOutSine).At(at - next);
            Set(target, channel, start + Vector3.Lerp(from, turns[next], part));
        }
        return new(target, seconds, Begin, Show, Engine.Ease.Linear);
    }

    static Vector3 Get(Transform target, TweenChannel channel) => channel switch
    {
        TweenChannel.Position => target.LocalPosition,
        TweenChannel.Scale => target.LocalScale,
        _ => target.LocalAngles,
    };

    static void Set(Transform target, TweenChannel channel, Vector3 value)
    {
        switch (channel)
        {
            case TweenChannel.Position: target.LocalPosition = value; break;
            case TweenChannel.Scale: target.LocalScale = value; break;
            default: target.LocalAngles = value; break;
        }
    }
}
