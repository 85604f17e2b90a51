namespace Pebblewick;

/// <summary>An effect of something on the map, such as waves around it. Where memory is short there is none.</summary>
public sealed class MapEffectLoadModule : Component
{
    public Template? effect;

    SceneObject? m_obj;

    protected override void OnEnable()
    {
        if (m_obj != null || effect == null || DevicePerformanceManager.IsHideMapEffect())
            return;
        m_obj = SceneObjectPool.Current.CreateTemplate(effect.Name, Transform, SceneObjectPool.CacheLevel.NoRelease, logError: true);
        if (SceneObject.FindActive("WaterEffectRoot") is { } root)
            m_obj?.Transform.SetParent(root.Transform);
    }

    /// <summary>Brings the effect along when its object was placed.</summary>
    public void SetPosition()
    {
        if (!m_obj.Alive())
            return;
        m_obj.Transform.Position = Transform.Position with { Z = 0 };
        m_obj.Transform.LocalScale = UIEffectModule.ITEM_SCALE;
    }

    protected override void OnDestroy()
    {
        m_obj?.Destroy();
        m_obj = null;
    }
}
