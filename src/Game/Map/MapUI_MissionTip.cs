/*
 * A label above a mission on the map that shows exactly one of three images, chosen from the
 * mission's progress, and opens the mission's window on a click. It is wanted only while the
 * mission is neither locked nor finished.
 */
namespace Pebblewick;

/// <summary>Tells whether a mission can be accepted, goes on, or can be handed in.</summary>
public sealed class MapUI_MissionTip : MapLabel
{
    readonly MapItem_Mission m_mission;
    [Child] readonly SceneObject? m_imageAccept = null, m_imageInProgress = null, m_imageComplete = null;

    public MapUI_MissionTip(MapItem_Mission mission) : base(nameof(MapUI_MissionTip))
    {
        m_mission = mission;
        Object?.Name = $"{nameof(MapUI_MissionTip)}_{mission.Id}";
    }

    protected override bool IsWanted => !m_mission.IsLocked && !m_mission.IsFinish;
    protected override Vector2 Place => m_mission.GetUIPosition();

    protected override void Draw()
    {
        // Collected items count only after accepting: a mission whose items already lie on the
        // board still shows the accept image until then.
        bool isAccepted = m_mission.IsInProgress, isComplete = isAccepted && m_mission.IsCollectFinish;
        m_imageAccept!.SetActive(!isAccepted);
        m_imageInProgress!.SetActive(isAccepted && !isComplete);
        m_imageComplete!.SetActive(isComplete);
    }

    [Click("m_buttonMission")]
    void OnClickMission() => m_mission.PopMissionWindow();
}
