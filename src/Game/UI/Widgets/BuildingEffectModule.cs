namespace Pebblewick;

/// <summary>Plays an effect each time that its object comes into view, and lets it end by itself.</summary>
public sealed class BuildingEffectModule : Component
{
    public string m_effectName = "";

    ParticleEffect? m_effect;

    protected override void OnEnable()
    {
        if (EffectManager.Instance == null)
            return;
        if (m_effect?.EffectObj.Alive() != true)   // one that was over is another's by now
        {
            m_effect = EffectManager.Instance.CreateEffect<ParticleEffect>(m_effectName);
            m_effect.SetTarget(Transform, asChild: true);
        }
        m_effect.Play();
    }
}
