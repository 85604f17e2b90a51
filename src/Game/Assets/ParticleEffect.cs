namespace Pebblewick;

/// <summary>An effect of one or several particle systems.</summary>
public sealed class ParticleEffect : EffectBase
{
    readonly List<ParticleSystem> m_particles = [];

    /// <summary>The main system: that of the effect's own object, else the first below it.</summary>
    public ParticleSystem? Particle { get; private set; }

    protected override void InitData(SceneObject effect)
    {
        effect.All(m_particles);
        Particle = m_particles.FirstOrDefault();
    }

    protected override void PlayEffect() => Particle?.Play();

    protected override void StopEffect(bool immediate)
    {
        foreach (ParticleSystem particles in m_particles)
            particles.Stop(immediate);
    }

    protected internal override bool CanRecovery()
    {
        foreach (ParticleSystem particles in m_particles)
        {
            if (particles.ActiveAndEnabled && particles.IsPlaying)
                return false;
        }
        return true;
    }

    public override float GetDuration() => Particle?.Duration ?? 0;

    public override EffectBase SetDuration(float seconds)
    {
        foreach (ParticleSystem particles in m_particles)
            (particles.Duration, particles.Life) = (seconds, new(seconds));
        return this;
    }
}
