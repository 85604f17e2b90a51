/*
 * Show fills the panel from a mission and opens it through MapPanel, and GetFocusPosition tells
 * where the camera should look for that mission.
 */
namespace Pebblewick;

/// <summary>The panel of a mission for which items drop on the board.</summary>
public sealed class MapUI_MissionInfo_Collect : MapPanel
{
    [Child("UIMissionModule_Collect")] readonly UIMissionModule_Collect? m_module = null;
    MapItem_Mission_Collect? m_mission;

    public MapUI_MissionInfo_Collect() : base(nameof(MapUI_MissionInfo_Collect)) { }

    protected override float FocusHeight => 300;

    public void Show(MapItem_Mission_Collect mission)
    {
        m_mission = mission;
        Open(mission.GetUIPosition(), mission.GetFoot(), mission.GetZoom());
        m_module?.Refresh(mission.GetConfig());
    }

    /// <summary>
    /// Needs an earlier Show, which stores the mission even if the panel has no item.
    /// </summary>
    public Vector2 GetFocusPosition() => FocusOf(m_mission!.GetUIPosition(), m_mission.GetZoom());
}
