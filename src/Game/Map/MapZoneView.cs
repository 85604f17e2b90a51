namespace Pebblewick;

/// <summary>The cloud over a closed zone, and its label.</summary>
public sealed class MapZoneView
{
    readonly MapZoneLogic m_zones;
    readonly MapZone mapZone;
    MapItem_Cloud? m_cloud;
    MapUI_ZoneCloud? m_cloudUI;

    /// <summary>The cloud drifts apart.</summary>
    bool m_isAnim;

    public MapZoneView(MapZoneLogic zones, MapZone mapZone)
    {
        (m_zones, this.mapZone) = (zones, mapZone);
        RefreshZone();
    }

    public void RefreshZone()
    {
        if (mapZone.state == EMapZoneState.Open)
        {
            Clear();
            return;
        }
        ShowCloud();
        ShowCloudUI();
    }

    /// <summary>Shows the cloud of the zone, which may have none.</summary>
    public void ShowCloud()
    {
        if (mapZone.config.cloudTemplate.Length == 0)
            return;
        m_cloud ??= new(mapZone, Click);
        m_cloud.SetActive(true);
    }

    public void ShowCloudUI()
    {
        m_cloudUI ??= new(mapZone, () => m_cloud?.PlayLockAreaAnim());
        m_cloudUI.Refresh();
    }

    public void HideCloud() => m_cloud?.SetActive(false);
    public void HideCloudUI() => m_cloudUI?.Hide();

    /// <summary>A finger meets the cloud. Only the next one that may go answers.</summary>
    void Click()
    {
        if (!m_isAnim && mapZone.state == EMapZoneState.UnderCloud && mapZone.id == m_zones.GetZoneMin_UnderCloud())
            m_cloud?.PlayClickAnim();
    }

    public void PlayAnimClearCloud(Action onFinish)
    {
        m_isAnim = true;
        m_cloudUI?.PlayAnimHide();
        if (m_cloud == null)
            End();
        else
            m_cloud.PlayAnimHide(End);

        void End()
        {
            m_isAnim = false;
            onFinish();
        }
    }

    public void Clear()
    {
        m_cloud?.Destroy();
        m_cloudUI?.Destroy();
        (m_cloud, m_cloudUI) = (null, null);
    }
}
