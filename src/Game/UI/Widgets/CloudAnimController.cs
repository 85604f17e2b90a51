namespace Pebblewick;

/// <summary>A cloud over the map: it scatters at once, or opens slowly for those who look on.</summary>
public sealed class CloudAnimController : Component
{
    const float Seconds = 1, Way = 2, Growth = 1.2f;

    /// <summary>Opening begins and ends softly, so that the gap grows for about two thirds of it.</summary>
    const float OpenSeconds = 2.5f, FadeSeconds = .7f;

    /// <summary>How far a part goes: those at the gap the furthest.</summary>
    const float OpenWay = 9, OuterWay = 6;

    /// <summary>A part this near to the gap goes to both sides.</summary>
    const float Near = 1.6f;

    /// <summary>Its parts go to their own side, like a curtain.</summary>
    /// <param name="at">Where the gap begins, from left to right.</param>
    public void Open(float at, Action onComplete)
    {
        float furthest = Near;
        Transform[] parts = [.. Enumerable.Range(0, Transform.Count).Select(i => Transform[i])];
        foreach (Transform part in parts)
            furthest = Math.Max(furthest, Math.Abs(part.LocalPosition.X - at));
        Tween? last = null;
        foreach (Transform part in parts)
        {
            float side = part.LocalPosition.X - at, way = float.Lerp(OpenWay, OuterWay, Math.Abs(side) / furthest);
            if (Math.Abs(side) < Near)
                Go(part.Object.Copy(Transform).Transform, -way);
            last = Go(part, side <= -Near ? -way : way);
        }
        if (last == null)
            onComplete();
        else
            last.OnComplete(onComplete);

        static Tween Go(Transform part, float way)
        {
            if (part.Object.Get<SpriteRenderer>() is { } sprite)
                Tween.Fade(sprite, 0, FadeSeconds).Delay(OpenSeconds - FadeSeconds).Play();
            return Tween.Move(part, part.LocalPosition + new Vector3(way, 0, 0), OpenSeconds).Ease(Ease.InOutSine).Play();
        }
    }

    /// <summary>Scatters the cloud. Its parts drift away from their middle, grow and fade.</summary>
    public void Play(Action? onComplete = null)
    {
        if (Transform.Count == 0)
        {
            onComplete?.Invoke();
            return;
        }
        Vector3 middle = default;
        for (int i = 0; i < Transform.Count; i++)
            middle += Transform[i].LocalPosition / Transform.Count;
        for (int i = 0; i < Transform.Count; i++)
        {
            Tween move = Scatter(Transform[i], middle);
            if (i == 0 && onComplete != null)
                move.OnComplete(onComplete);
        }
    }

    static Tween Scatter(Transform part, Vector3 middle)
    {
        Vector3 away = part.LocalPosition - middle;
        float length = away.Length();
        if (part.Object.Get<SpriteRenderer>() is { } sprite)
            Tween.Fade(sprite, 0, Seconds / 2).Delay(Seconds / 2).Play();
        Tween.Scale(part, part.LocalScale * Growth, Seconds).Ease(Ease.InOutQuad).Play();
        return Tween.Move(part, part.LocalPosition + (length > 1e-5f ? away / length * Way : default), Seconds).Ease(Ease.Flash).Play();
    }
}
