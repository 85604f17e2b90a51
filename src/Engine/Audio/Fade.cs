/*
 * Moves a loudness in a straight line to a target: To sets target and speed, and Advance takes a
 * step that stops exactly there.
 */
namespace Pebblewick.Engine;

/// <summary>A loudness on its way to another one.</summary>
struct Fade(float loudness)
{
    float m_to = loudness, m_speed;

    public float Loudness { get; private set; } = loudness;

    public void To(float loudness, float seconds)
    {
        m_to = loudness;
        // The speed covers the whole way from 0 to 1: a fade of 2 seconds that begins at 0.5 is
        // over after 1.
        if (seconds > 0)
            m_speed = 1 / seconds;
        else
            Loudness = loudness;
    }

    public void Advance(float seconds) =>
        Loudness = Loudness < m_to ? Math.Min(m_to, Loudness + m_speed * seconds) : Math.Max(m_to, Loudness - m_speed * seconds);
}
