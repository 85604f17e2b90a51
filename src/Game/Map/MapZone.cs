namespace Pebblewick;

/// <summary>A part of the map that opens as one.</summary>
public sealed class MapZone(MapZoneLogic zones, MapDataConfig.ZoneConfig config, EMapZoneState state)
{
    public readonly MapDataConfig.ZoneConfig config = config;
    public EMapZoneState state = state;
    MapZoneView? m_view;

    public int id => config.id;

    public void LoadView()
    {
        if (m_view == null)
            m_view = new(zones, this);
        else
            Refresh();
    }

    public void Refresh() => m_view?.RefreshZone();
    public void Clear() => m_view?.Clear();

    /// <summary>Covers the zone or shows what lies there, until it is refreshed.</summary>
    public void ShowCloud(bool show)
    {
        if (show)
        {
            m_view?.ShowCloud();
            m_view?.ShowCloudUI();
            return;
        }
        m_view?.HideCloud();
        m_view?.HideCloudUI();
    }

    /// <summary>The cloud of the zone goes.</summary>
    public void PlayAnimClearCloud(Action onFinish)
    {
        if (m_view == null)
            onFinish();
        else
            m_view.PlayAnimClearCloud(onFinish);
    }
}
