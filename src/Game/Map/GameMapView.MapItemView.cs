/*
 * Ties one row of the map table to its object on the map. The constructor tries to make it at
 * once, and RefreshDeco tries again through RefreshView, which also enters buildings and missions
 * in the map view's dictionaries.
 */
using static Pebblewick.MapDataConfig;

namespace Pebblewick;

partial class GameMapView
{
    /// <summary>Something that the table puts on the map. It is made when its zone opens.</summary>
    public sealed class MapItemView
    {
        readonly GameMapView m_mapView;
        readonly DecoConfig m_config;
        MapItem_Deco? m_view;

        public MapItemView(GameMapView mapView, DecoConfig config)
        {
            (m_mapView, m_config) = (mapView, config);
            RefreshView(showAll: false);
        }

        public MapItem_Deco? GetView() => m_view;

        public void RefreshView(bool showAll)
        {
            // An object made earlier ends the call, so a repeated refresh can't reach the Add
            // calls below, which throw on an id already there.
            if (m_view != null || !showAll && !m_mapView.m_logic.IsZoneOpen(m_config.zoneId))
                return;
            m_view = new(m_config);
            // m_view stays set even here, so later refreshes don't try again.
            if (m_view.IsItemNull())
                return;
            GameMapLogic logic = m_mapView.m_logic;
            switch (m_config.type)
            {
                // Without a config for the id no case matches, and the object stands on the map
                // without an entry.
                case DecoType.Building when logic.buildingManager.GetConfig(m_config.configId) is { } config:
                    m_mapView.m_buildingItems.Add(m_config.configId, new(logic.buildingManager, m_view, config));
                    break;
                case DecoType.MissionCollect when logic.missionCollect.GetConfig(m_config.configId) is { } config:
                    m_mapView.m_missionCollectItems.Add(m_config.configId, new(logic.missionCollect, m_view, config));
                    break;
                case DecoType.MissionTask when logic.missionTask.GetConfig(m_config.configId) is { } config:
                    m_mapView.m_missionTaskItems.Add(m_config.configId, new(logic.missionTask, m_view, config));
                    break;
            }
        }
    }
}
