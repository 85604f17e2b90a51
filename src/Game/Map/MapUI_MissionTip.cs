namespace Pebblewick;

/// <summary>Tells whether a mission can be accepted, goes on, or can be handed in.</summary>
public sealed class MapUI_MissionTip(MapItem_Mission mission) : MapLabel(nameof(MapUI_MissionTip))
{
    [Child] readonly SceneObject? m_imageAccept = null, m_imageInProgress = null, m_imageComplete = null;

    protected override bool IsWanted => !mission.IsLocked && !mission.IsFinish;
    protected override Vector2 Place => mission.GetUIPosition();

    protected override void Draw()
    {
        bool isAccepted = mission.IsInProgress, isComplete = isAccepted && mission.IsCollectFinish;
        m_imageAccept!.SetActive(!isAccepted);
        m_imageInProgress!.SetActive(isAccepted && !isComplete);
        m_imageComplete!.SetActive(isComplete);
    }

    [Click("m_buttonMission")]
    void OnClickMission() => mission.PopMissionWindow();
}
