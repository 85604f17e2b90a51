/*
 * Answers the base class's questions about a collecting mission from its config and manager, with
 * the lock depending on a building.
 */
namespace Pebblewick;

public sealed class MapItem_Mission_Collect : MapItem_Mission
{
    readonly MissionManager_Collect m_manager;
    readonly MissionConfig_Collect.MissionConfig m_config;

    public MapItem_Mission_Collect(MissionManager_Collect manager, MapItem_Deco item, MissionConfig_Collect.MissionConfig config) : base(item)
    {
        (m_manager, m_config) = (manager, config);
        // Reads the overridden properties, so both fields must be set first.
        RefreshView();
    }

    /// <summary>
    /// A linkBuildingId of 0 or less means the mission is never locked.
    /// </summary>
    public override bool IsLocked => m_config.linkBuildingId > 0 && !Map.buildingManager.IsFinish(m_config.linkBuildingId);
    public override bool IsFinish => m_manager.IsFinish(m_config.id);
    public override bool IsInProgress => m_manager.IsInProgress(m_config);
    public override bool IsCollectFinish => m_manager.IsCollectFinish(m_config);
    /// <summary>
    /// While locked, neither state object is shown.
    /// </summary>
    protected override bool ComesLate => true;
    protected override float Zoom => m_config.zoom;

    public MissionConfig_Collect.MissionConfig GetConfig() => m_config;

    protected override void ShowInfo() => Map.mapView.ShowMissionInfo_Collect(this);
}
