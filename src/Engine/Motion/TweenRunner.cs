/*
 * Advances the playing tweens in the order they were added and drops those that have ended.
 */
namespace Pebblewick.Engine;

sealed class TweenRunner
{
    readonly List<Tween> m_playing = [];

    internal void Add(Tween tween) => m_playing.Add(tween);

    internal void Update()
    {
        int count = m_playing.Count, left = 0;   // what hooks start begins in the next frame
        for (int i = 0; i < count; i++)
        {
            Tween tween = m_playing[i];
            tween.Update();
            if (tween.IsPlaying)
                m_playing[left++] = tween;
        }
        // Closes the gap between the tweens kept and those hooks added meanwhile: with 5 at first
        // and 3 kept, it removes 2 from index 3.
        m_playing.RemoveRange(left, count - left);
    }
}
