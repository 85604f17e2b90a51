namespace Pebblewick;

/// <summary>An effect that plays as long as its object is seen.</summary>
public class UIEffectModule : Component
{
    public string m_effectName = "";

    ParticleEffect? m_effect;

    protected override void OnEnable()
    {
        if (m_effect != null || EffectManager.Instance == null)
            return;
        m_effect = EffectManager.Instance.CreateEffect<ParticleEffect>(m_effectName);
        m_effect.SetTarget(Transform, asChild: true).SetScale(GameMapUtils.ITEM_SCALE).Play();
    }

    protected override void OnDisable()
    {
        m_effect?.ForceRecovery();
        m_effect = null;
    }
}
