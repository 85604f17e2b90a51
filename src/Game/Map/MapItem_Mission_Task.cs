/*
 * Answers the base class's questions about a task mission, with the lock taken from
 * MergeTaskManager by the config's item.
 */
namespace Pebblewick;

public sealed class MapItem_Mission_Task : MapItem_Mission
{
    readonly MissionManager_Task m_manager;
    readonly MissionConfig_Task.MissionConfig m_config;

    public MapItem_Mission_Task(MissionManager_Task manager, MapItem_Deco item, MissionConfig_Task.MissionConfig config) : base(item)
    {
        (m_manager, m_config) = (manager, config);
        // Not possible in the base constructor, where m_manager and m_config are still null.
        RefreshView();
    }

    public override bool IsLocked => MergeTaskManager.IsLocked(m_config.item);
    public override bool IsFinish => m_manager.IsFinish(m_config.id);
    public override bool IsInProgress => m_manager.IsInProgress(m_config);
    public override bool IsCollectFinish => MissionManager_Task.IsCollectFinish(m_config);
    /// <summary>
    /// A locked mission still shows its state object, though PopMissionWindow ignores taps until
    /// the lock is gone.
    /// </summary>
    protected override bool ComesLate => false;
    protected override float Zoom => m_config.zoom;

    public MissionConfig_Task.MissionConfig GetConfig() => m_config;

    protected override void ShowInfo() => Map.mapView.ShowMissionInfo_Task(this);
}
