/*
 * Builds tweens for numbers, colours, transforms and drawables. Every factory returns one standing
 * still, so nothing changes until it is played. Each hands the constructor up to two closures over
 * shared locals: one reads the start values when the tween begins, after its delay, and the other
 * receives the eased share and writes the value in between. Because the start is read once, every
 * loop repeats the same way. The Value and Count kinds have neither target nor begin step: their
 * start is fixed by the caller, and no destroyed object ends them.
 */
namespace Pebblewick.Engine;

public sealed partial class Tween
{
    /// <summary>
    /// The share isn't clamped here, so a curve that goes past 1 overshoots: from 10 to 20, a share
    /// of 1.1 sets 21.
    /// </summary>
    public static Tween Value(float from, float to, float seconds, Action<float> set) =>
        new(null, seconds, null, share => set(from + (to - from) * share));

    public static Tween Value(Color from, Color to, float seconds, Action<Color> set) =>
        new(null, seconds, null, share => set(Color.Lerp(from, to, share)));

    public static Tween Value(Vector3 from, Vector3 to, float seconds, Action<Vector3> set) =>
        new(null, seconds, null, share => set(Vector3.Lerp(from, to, share)));

    /// <summary>Moves any number of a component, from what it is when the tween begins.</summary>
    public static Tween To<T>(T target, Func<T, float> get, Action<T, float> set, float to, float seconds) where T : Component
    {
        // Both closures capture this local: the begin step fills it and each later show reads it.
        // Reading it in the method body instead would take the value from before the delay.
        float from = 0;
        return new(target, seconds, () => from = get(target), share => set(target, from + (to - from) * share));
    }

    /// <summary>A number that rolls: told whenever it is another one.</summary>
    public static Tween Count(int from, int to, float seconds, Action<int> set)
    {
        // Null equals no number, so the first show is told even when it is 0.
        int? told = null;
        return new(null, seconds, null, share =>
        {
            // The difference is taken in double, since that of two distant ints would overflow.
            // The cast drops the fraction: from 0 to 10, a share of 0.59 gives 5, and 10 comes
            // only when the share reaches 1.
            int number = (int)(from + ((double)to - from) * share);
            if (number == told)
                return;
            told = number;
            set(number);
        });
    }

    public static Tween Move(Transform target, Vector3 to, float seconds, bool local = true) =>
        local
            ? Change(target, seconds, static at => at.LocalPosition, static (at, value) => at.LocalPosition = value, to)
            : Change(target, seconds, static at => at.Position, static (at, value) => at.Position = value, to);

    /// <summary>Moves an object along a smooth line through the points.</summary>
    public static Tween Path(Transform target, Vector3[] points, float seconds, bool local = true)
    {
        // Stays null until the tween begins, because the target's own place at that moment becomes
        // the first point. The tween runs its begin step before it first shows, which is what the
        // null-forgiving use below relies on. The array is read then too, so changes made to it
        // before that still count.
        SmoothLine? line = null;
        return new(target, seconds, () => line = new([local ? target.LocalPosition : target.Position, .. points]), share =>
        {
            Vector3 place = line!.At(share);
            if (local)
                target.LocalPosition = place;
            else
                target.Position = place;
        });
    }

    public static Tween Scale(Transform target, Vector3 to, float seconds) =>
        Change(target, seconds, static at => at.LocalScale, static (at, value) => at.LocalScale = value, to);

    /// <param name="fullTurn">Goes through every degree; otherwise the short way round.</param>
    public static Tween Rotate(Transform target, Vector3 to, float seconds, bool fullTurn = false)
    {
        // Angles are kept as a start and a way, not as two ends, so that the way can be shortened
        // without touching the start.
        Vector3 from = default, way = default;
        void Begin()
        {
            from = target.LocalAngles;
            way = to - from;
            if (!fullTurn)
                way = new(Short(way.X), Short(way.Y), Short(way.Z));
        }
        return new(target, seconds, Begin, share => target.LocalAngles = from + way * share);
        // The remainder lies between -180 and 180. From 350 to 10 the way is -340, which becomes
        // 20, so the turn runs on to 370, not back through 340 degrees.
        static float Short(float angle) => MathF.IEEERemainder(angle, 360);
    }

    /// <summary>
    /// Each step takes the colour as it is now and replaces only its alpha, so changes made to red,
    /// green or blue meanwhile survive.
    /// </summary>
    public static Tween Fade(Drawable target, float alpha, float seconds) =>
        To(target, static at => at.Color.A, static (at, value) => at.Color = at.Color.WithAlpha(value), alpha, seconds);

    public static Tween Fade(CanvasGroup target, float alpha, float seconds) =>
        To(target, static at => at.Alpha, static (at, value) => at.Alpha = value, alpha, seconds);

    public static Tween Anchored(RectTransform target, Vector2 to, float seconds)
    {
        Vector2 from = default;
        return new(target, seconds, () => from = target.AnchoredPosition, share => target.AnchoredPosition = Vector2.Lerp(from, to, share));
    }

    public static Tween Zoom(Camera target, float size, float seconds) =>
        To(target, static at => at.OrthographicSize, static (at, value) => at.OrthographicSize = value, size, seconds);

    /// <summary>
    /// Shared by Move and Scale. The accessors get the target as an argument, so they can be static
    /// and capture nothing.
    /// </summary>
    static Tween Change(Transform target, float seconds, Func<Transform, Vector3> get, Action<Transform, Vector3> set, Vector3 to)
    {
        Vector3 from = default;
        return new(target, seconds, () => from = get(target), share => set(target, Vector3.Lerp(from, to, share)));
    }
}
