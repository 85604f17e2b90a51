using static Pebblewick.EventStateManager;
using static Pebblewick.PerformanceManager;

namespace Pebblewick;

/// <summary>Shows the rewards of a mission on their way to the player, who has them already.</summary>
static class MissionReward
{
    /// <summary>Seconds until the map goes on, or the window closes that was opened on the board.</summary>
    const float MapSeconds = 1.5f, WindowSeconds = .5f;

    /// <param name="cells">Where they are shown, one after another.</param>
    /// <param name="onMap">Whether the mission belongs to the map in sight.</param>
    public static void Fly(List<MergeReward> rewards, UIRewardItemModule[] cells, int missionId, bool onMap)
    {
        GameMapLogic map = GameMapLogic.Instance!;
        BeginEvent(EventType.SenMissionReward);
        PerformanceItem performance = AddPerformance(PerformanceType.SendMissionReward);
        performance.SetAction(() =>
        {
            for (int i = 0; i < Math.Min(rewards.Count, cells.Length); i++)
                Windows.Get<UIResPanel>().FlyHome(rewards[i], (cells[i].imageIcon ?? (Component)cells[i]).Transform);
            map.After(onMap ? MapSeconds : WindowSeconds, () =>
            {
                EndEvent(EventType.SenMissionReward);
                performance.Finish();
                if (onMap)
                    Refresh(map, missionId);
                else
                {
                    UIMergeTop.Current?.RefreshMissionItem();
                    if (Windows.CurrentPop is UIMissionInfo_Collect)   // the player may have closed it, and opened another one
                        Windows.ClosePop();
                }
            });
        });
    }

    static void Refresh(GameMapLogic map, int missionId)
    {
        map.mapView.GetMissionItem_Collect(missionId)?.RefreshView();
        map.mapView.GetMissionItem_Task(missionId)?.RefreshView();
        map.mapView.RefreshMissionInfo();
        DialogManager.Instance!.TriggerOnFinishMission(missionId);
    }
}
