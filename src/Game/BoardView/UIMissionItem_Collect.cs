namespace Pebblewick;

/// <summary>The mission for which items drop on the board. It stands behind the orders, and what is collected for it flies there.</summary>
public sealed class UIMissionItem_Collect : UIPart<UIMergeTop>
{
    const float FlightPace = .5f;

    [Child] readonly Image m_imageRole = null!, m_imageProgress = null!, m_imageTarget = null!;
    [Child] readonly Label m_textScore = null!;
    [Child] readonly SceneObject m_buttonFinish = null!;

    /// <summary>There is no room for more of its rewards.</summary>
    [Child("RewardItem{1..2}")] readonly UIMergeTop.UIRewardItem[] m_rewardItems = null!;

    static GameMapLogic? Map => GameMapLogic.Instance;

    /// <summary>Shows the mission as it is now, and hides without one.</summary>
    public void Refresh()
    {
        MissionConfig_Collect.MissionConfig? config = Map?.missionCollect.GetCurrentConfig();
        SetActive(config != null);
        if (config == null)
            return;
        MissionManager_Collect missions = Map!.missionCollect;
        m_imageRole.SetSprite(MissionManager_Collect.GetRoleIcon(config));
        m_imageTarget.SetSprite(MissionManager_Collect.GetTargetIcon(config));
        m_imageProgress.FillAmount = missions.GetScoreProgress(config);
        m_textScore.Text = missions.GetScoreStr(config);
        m_buttonFinish.SetActive(missions.IsCollectFinish());
        for (int i = 0; i < m_rewardItems.Length; i++)
            m_rewardItems[i].Show(i < config.rewards.Count ? config.rewards[i] : null);
    }

    /// <summary>Flies what was collected from its cell to the mission, which has counted it already.</summary>
    public void OnCollectMission(Position cell, Action? onComplete, Action? onStart)
    {
        MergeLogic board = MergeLogic.Instance!;
        string icon = MergeDataManager.Instance!.GetItemIcon(board.GetMergeItem(cell)!.Id);
        Vector3 from = board.GetGridPos(cell.x, cell.y);
        onStart?.Invoke();   // the next item may lie there before the list has come to the mission
        Window.MoveScroll(Object.Rect, withAnim: true, () =>
        {
            if (Object.Destroyed)
                return;
            UIMergeTop.FlyWithTail("CollectElement", icon).MoveFromTo(from, m_imageTarget.Transform.Position).SetTimeScale(FlightPace).OnAllComplete(() =>
            {
                if (Object.Alive())
                    Window.RefreshMissionItem();
                if (Map is { } map && map.missionCollect.GetCurrentConfig() is { } config)
                    map.mapView.GetMissionItem_Collect(config.id)?.RefreshView();
                onComplete?.Invoke();
            }).Play();
        });
    }

    [Click("m_imageTarget")]
    static void OnClickTarget()
    {
        MergeDataManager.ParseMergeId(Map!.missionCollect.GetMissionTarget(), out int group, out int level);
        Windows.Pop<UIMergeItemInfo>(window => window.SetItem(group, level, forceShow: true, popFromGame: true));
    }

    /// <summary>Leads to where the mission is handed in, or to what explains it.</summary>
    [Click("m_buttonFinish")]
    [Click("m_imageReward")]
    [Click("m_buttonInfo")]
    static void OnClickInfo()
    {
        if (Map is not { } map || map.missionCollect.GetCurrentConfig() is not { } config)
            return;
        if (!map.missionCollect.IsCollectFinish())
            Windows.Pop<UIMissionHelp>(window => window.SetData(config));
        else if (map.missionCollect.IsOtherMapMission())
            Windows.Pop<UIMissionInfo_Collect>(window => window.SetData(config));
        else if (map.mapView.GetMissionItem_Collect(config.id) is { } marker)
        {
            MergeLogic.Instance!.HideMergeArea(showHud: true, null);
            map.mapView.ShowMissionInfo_Collect(marker);
        }
    }
}
