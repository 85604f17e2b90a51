/*
 * Runs an effect made of particle systems and trails and tells when it has run out. InitData
 * gathers both kinds and must come first, as the other methods work on its lists. PlayEffect then
 * sets the time limit that CanRecovery applies to trails not yet seen.
 */
namespace Pebblewick;

/// <summary>An effect of particle systems and trails.</summary>
public sealed class ParticleEffect : EffectBase
{
    readonly List<ParticleSystem> m_particles = [];
    readonly List<Trail> m_trails = [];

    /// <summary>The time until which a trail may not have got under way.</summary>
    float m_trailTime;

    /// <summary>The main system: that of the effect's own object, else the first below it.</summary>
    public ParticleSystem? Particle { get; private set; }

    protected override void InitData(SceneObject effect)
    {
        effect.All(m_particles);
        effect.All(m_trails);
        Particle = m_particles.FirstOrDefault();
    }

    protected override void PlayEffect()
    {
        m_trailTime = Time.Now + LongestTrail();
        Particle?.Play();
    }

    protected override void StopEffect(bool immediate)
    {
        foreach (ParticleSystem particles in m_particles)
            particles.Stop(immediate);
        // Otherwise trails stay as they are, and CanRecovery waits while one is seen.
        if (!immediate)
            return;
        foreach (Trail trail in m_trails)
            trail.Clear();
    }

    protected internal override bool CanRecovery()
    {
        foreach (ParticleSystem particles in m_particles)
        {
            if (particles.ActiveAndEnabled && particles.IsPlaying)
                return false;
        }
        foreach (Trail trail in m_trails)
        {
            // An unseen trail may not have begun yet: played at 10 with a longest trail of 0.5
            // seconds, it counts as busy until 10.5.
            if (trail.ActiveAndEnabled && (trail.IsSeen || Time.Now < m_trailTime))
                return false;
        }
        return true;
    }

    /// <summary>
    /// Zero with neither systems nor trails.
    /// </summary>
    public override float GetDuration() => Particle?.Duration ?? LongestTrail();

    float LongestTrail()
    {
        float longest = 0;
        foreach (Trail trail in m_trails)
            longest = Math.Max(longest, trail.Seconds);
        return longest;
    }

    /// <summary>
    /// Leaves trails alone, so without particle systems GetDuration doesn't change.
    /// </summary>
    public override EffectBase SetDuration(float seconds)
    {
        foreach (ParticleSystem particles in m_particles)
            (particles.Duration, particles.Life) = (seconds, new(seconds));
        return this;
    }
}
