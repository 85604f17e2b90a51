/*
 * Finds the average place of the child transforms, then starts tweens on each that push it
 * outwards, enlarge it and fade its sprite.
 */
namespace Pebblewick;

/// <summary>A cloud over the map, made of many parts that scatter.</summary>
public sealed class CloudAnimController : Component
{
    const float Seconds = 1, Way = 2, Growth = 1.2f;

    /// <summary>Scatters the cloud. Its parts drift away from their middle, grow and fade.</summary>
    public void Play(Action? onComplete = null)
    {
        if (Transform.Count == 0)
        {
            // Without parts no tween would run to report the end.
            onComplete?.Invoke();
            return;
        }
        Vector3 middle = default;
        for (int i = 0; i < Transform.Count; i++)
            middle += Transform[i].LocalPosition / Transform.Count;
        for (int i = 0; i < Transform.Count; i++)
        {
            Tween move = Scatter(Transform[i], middle);
            // All moves last equally long, so the first part's end stands for all.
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
        // A part in the middle has no direction and stays, which also avoids dividing by zero. One
        // at (3, 4, 0) from it moves by (1.2, 1.6, 0).
        return Tween.Move(part, part.LocalPosition + (length > 1e-5f ? away / length * Way : default), Seconds).Ease(Ease.Flash).Play();
    }
}
