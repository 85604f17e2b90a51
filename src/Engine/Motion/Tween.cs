namespace Pebblewick.Engine;

/// <summary>
/// A change over time. It is built standing still and reads its start values when it really begins, after its delay.
/// When its target is destroyed it completes in the next frame, so that nothing waits for ever.
/// </summary>
public sealed class Tween
{
    Tween() { }

    public bool IsPlaying => throw new NotImplementedException();
    public bool IsComplete => throw new NotImplementedException();

    public static Tween Value(float from, float to, float seconds, Action<float> set) => throw new NotImplementedException();
    public static Tween Value(Color from, Color to, float seconds, Action<Color> set) => throw new NotImplementedException();
    public static Tween Value(Vector3 from, Vector3 to, float seconds, Action<Vector3> set) => throw new NotImplementedException();
    public static Tween Move(Transform target, Vector3 to, float seconds, bool local = true) => throw new NotImplementedException();

    /// <summary>Along a smooth line through the points.</summary>
    public static Tween Path(Transform target, Vector3[] points, float seconds, bool local = true) => throw new NotImplementedException();

    public static Tween Scale(Transform target, Vector3 to, float seconds) => throw new NotImplementedException();

    /// <param name="fullTurn">Goes through every degree; otherwise the short way round.</param>
    public static Tween Rotate(Transform target, Vector3 to, float seconds, bool fullTurn = false) => throw new NotImplementedException();

    public static Tween Fade(Drawable target, float alpha, float seconds) => throw new NotImplementedException();
    public static Tween Fade(CanvasGroup target, float alpha, float seconds) => throw new NotImplementedException();
    public static Tween Anchored(RectTransform target, Vector2 to, float seconds) => throw new NotImplementedException();
    public static Tween Zoom(Camera target, float size, float seconds) => throw new NotImplementedException();

    /// <summary>Trembles and ends where it began. <paramref name="randomness"/> is in degrees.</summary>
    public static Tween Shake(Transform target, TweenChannel channel, Vector3 power, float seconds, int vibrato = 10, float randomness = 90, bool fadeOut = true) =>
        throw new NotImplementedException();

    /// <summary>Jumps by a vector and swings back. <paramref name="elasticity"/> 0 to 1 is how far it swings past its place.</summary>
    public static Tween Punch(Transform target, TweenChannel channel, Vector3 power, float seconds, int vibrato = 10, float elasticity = 1) =>
        throw new NotImplementedException();

    /// <summary>All parts at once; complete when the last one is.</summary>
    public static Tween Join(params Tween[] parts) => throw new NotImplementedException();

    public Tween Delay(float seconds) => throw new NotImplementedException();

    /// <param name="times">-1 for ever.</param>
    /// <param name="yoyo">Every other run goes back.</param>
    public Tween Loops(int times, bool yoyo = false) => throw new NotImplementedException();

    public Tween Ease(Ease ease) => throw new NotImplementedException();
    public Tween Ease(Curve curve) => throw new NotImplementedException();
    public Tween OnStart(Action action) => throw new NotImplementedException();
    public Tween OnUpdate(Action action) => throw new NotImplementedException();
    public Tween OnComplete(Action action) => throw new NotImplementedException();
    public Tween Play() => throw new NotImplementedException();

    /// <param name="complete">Jumps to the end and runs the completion inside this call; otherwise it stops where it is, silently.</param>
    public void Kill(bool complete = false) => throw new NotImplementedException();
}

public enum TweenChannel { Position, Scale, Angles }

public enum Ease
{
    Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce, InExpo, OutExpo, InOutExpo, Flash,
}

sealed class TweenRunner
{
    internal void Update() { }
}
