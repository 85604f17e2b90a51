namespace Pebblewick.Engine;

/// <summary>Moves all particles on.</summary>
sealed class ParticleRunner
{
    readonly List<ParticleSystem> m_playing = [];

    internal void Add(ParticleSystem system)
    {
        if (!m_playing.Contains(system))
            m_playing.Add(system);
    }

    internal void Update()
    {
        for (int i = m_playing.Count - 1; i >= 0; i--)
        {
            if (m_playing[i].IsPlaying)
                m_playing[i].Advance();
            else
                m_playing.RemoveAt(i);
        }
    }
}
