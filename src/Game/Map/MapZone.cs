namespace Pebblewick;

/// <summary>A part of the map that opens as one.</summary>
public sealed class MapZone(MapDataConfig.ZoneConfig config, EMapZoneState state)
{
    public readonly MapDataConfig.ZoneConfig config = config;
    public EMapZoneState state = state;
    MapZoneView? m_view;

    public int id => config.id;

    public void LoadView()
    {
        if (m_view == null)
            m_view = new(this);
        else
            Refresh();
    }

    public void Refresh() => m_view?.RefreshZone();
    public void Clear() => m_view?.Clear();

    /// <summary>The cloud of the zone goes.</summary>
    public void PlayAnimClearCloud(Action onFinish)
    {
        if (m_view == null)
            onFinish();
        else
            m_view.PlayAnimClearCloud(onFinish);
    }
}
