namespace Pebblewick;

/// <summary>The cloud over a closed zone, and its label.</summary>
public sealed class MapZoneView
{
    readonly MapZone mapZone;
    MapItem_Cloud? m_cloud;
    MapUI_ZoneCloud? m_cloudUI;

    public MapZoneView(MapZone mapZone)
    {
        this.mapZone = mapZone;
        RefreshZone();
    }

    public void RefreshZone()
    {
        if (mapZone.state == EMapZoneState.Open)
        {
            Clear();
            return;
        }
        if (mapZone.config.cloudTemplate.Length > 0)
            m_cloud ??= new(mapZone);
        m_cloudUI ??= new(mapZone, () => m_cloud?.PlayLockAreaAnim());
        m_cloudUI.Refresh();
    }

    public void PlayAnimClearCloud(Action onFinish)
    {
        m_cloudUI?.PlayAnimHide();
        if (m_cloud == null)
            onFinish();
        else
            m_cloud.PlayAnimHide(onFinish);
    }

    public void Clear()
    {
        m_cloud?.Destroy();
        m_cloudUI?.Destroy();
        (m_cloud, m_cloudUI) = (null, null);
    }
}
