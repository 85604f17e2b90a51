namespace Pebblewick.Engine;

public sealed partial class Tween
{
    Tween[]? m_parts;

    /// <summary>All parts at once, each with its own delay, ease and hooks; complete when the last one is.</summary>
    public static Tween Join(params Tween[] parts)
    {
        float seconds = 0;
        foreach (Tween part in parts)
        {
            if (part.m_times < 0 || part.m_state != State.Standing)
                throw new ArgumentException("A part of a joined tween stands still and has an end.", nameof(parts));
            seconds = Math.Max(seconds, part.m_delay + part.m_seconds * part.m_times);
        }
        void Show(float share)
        {
            // Past every end, whatever the numbers lost on the way.
            float time = share >= 1 ? float.PositiveInfinity : share * seconds;
            foreach (Tween part in parts)
                part.Follow(time);
        }
        return new(null, seconds, null, Show, Engine.Ease.Linear) { m_parts = parts };
    }

    void Follow(float time)
    {
        if (time < m_time && m_begun && time < m_delay)
            Show(0);
        if (m_state == State.Standing || time < m_time)
            m_state = State.Playing;
        if (IsPlaying)
            GoTo(time);
    }
}
