namespace Pebblewick;

/// <summary>An effect that plays as long as its object is seen.</summary>
public class UIEffectModule : Component
{
    /// <summary>The scale at which sprites and effects stand in the world, where a unit is a pixel.</summary>
    public static readonly Vector3 ITEM_SCALE = new(100, 100, 1);

    public string m_effectName = "";

    ParticleEffect? m_effect;

    protected override void OnEnable()
    {
        if (m_effect != null || EffectManager.Instance == null)
            return;
        m_effect = EffectManager.Instance.CreateEffect<ParticleEffect>(m_effectName);
        m_effect.SetTarget(Transform, asChild: true).SetScale(ITEM_SCALE).Play();
    }

    protected override void OnDisable()
    {
        m_effect?.ForceRecovery();
        m_effect = null;
    }
}
