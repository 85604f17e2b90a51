/*
 * Shows one mission with its state and rewards, and carries out what its buttons ask for. Refresh
 * keeps the config and redraws everything from it; the click handlers work on that config, so
 * Refresh has to come first. A click on the main button reads the state anew, then claims,
 * accepts, asks or leads to the board. Accepting and giving up end in RefreshMarker, which redraws
 * the marker on the map and this panel. Owner decides how the help opens and how the panel closes.
 */
namespace Pebblewick;

/// <summary>A mission for which items drop on the board: what it wants, how far it is, and what can be done about it.</summary>
public sealed class UIMissionModule_Collect : UIPart
{
    /// <summary>Seconds to think before something is given up.</summary>
    const float ThinkSeconds = 3;

    [Child] readonly Image m_imageRole = null!, m_imageTarget = null!, m_imageProgress = null!;
    [Child] readonly SceneObject m_panelTarget = null!, m_panelReward = null!, m_panelFinish = null!, m_imageComplete = null!;
    [Child] readonly SceneObject m_buttonCancel = null!, m_buttonDialog = null!;
    [Child] readonly Button m_buttonMission = null!;
    [Child] readonly Label m_textName = null!, m_textScore = null!, m_textMission = null!;
    [Child("RewardItem{1..4}")] readonly UIRewardItemModule[] m_rewardItems = null!;
    MissionConfig_Collect.MissionConfig m_config = new();

    static GameMapLogic Map => GameMapLogic.Instance!;
    static MissionManager_Collect Missions => Map.missionCollect;

    /// <summary>
    /// A mission of another map can be claimed here, but not accepted.
    /// </summary>
    bool IsOfThisMap => Missions.IsCurrentMapMission(m_config);

    public void Refresh(MissionConfig_Collect.MissionConfig config)
    {
        m_config = config;
        m_imageRole.SetSprite(MissionManager_Collect.GetRoleIcon(config));
        m_imageTarget.SetSprite(MissionManager_Collect.GetTargetIcon(config));
        m_textName.Text = MissionManager_Collect.GetMissionName(config);
        m_imageProgress.FillAmount = Missions.GetScoreProgress(config);
        m_textScore.Text = Missions.GetScoreStr(config);
        m_buttonDialog.SetActive(IsOfThisMap && DialogManager.Instance!.HasMissionDialog(config.id));
        bool isFinished = Missions.IsFinish(config.id), isOn = Missions.IsInProgress(config), isComplete = Missions.IsCollectFinish(config);
        m_panelTarget.SetActive(!isFinished);
        m_panelReward.SetActive(!isFinished);
        m_panelFinish.SetActive(isFinished);
        m_imageComplete.SetActive(isFinished || isComplete);
        // Offered only between accepting and having collected everything; after that the reward
        // waits to be claimed.
        m_buttonCancel.SetActive(!isFinished && isOn && !isComplete);
        // The first state that holds decides, so a mission with everything collected offers the
        // claim even while it still counts as in progress.
        m_textMission.Text = LocalizationManager.GetLocalizationStr(
            isFinished ? "UI_Btn_Finish" : isComplete ? "UI_Btn_Claim" : isOn ? "UI_Btn_GoToMission" : "UI_Btn_Accept");
        m_buttonMission.Look(!isFinished);
        // With two rewards the third and fourth places are hidden; rewards beyond the fourth
        // wouldn't be shown.
        for (int i = 0; i < m_rewardItems.Length; i++)
        {
            if (i < config.rewards.Count)
                m_rewardItems[i].Refresh(config.rewards[i]);
            else
                m_rewardItems[i].SetActive(false);
        }
    }

    [Click("m_buttonMission")]
    void OnClickMission()
    {
        MissionConfig_Collect.MissionConfig? current = Missions.GetCurrentConfig();
        if (Missions.IsFinish(m_config.id))
            return;
        // Comes before the check of the map, so that a mission of another map can be claimed too.
        if (Missions.IsCollectFinish(m_config))
            Claim();
        else if (!IsOfThisMap)
            return;
        else if (current == null)
            Accept();
        else if (!Missions.IsCurrentMapMission(current))
            AskToChange();
        else if (current.id != m_config.id)
            AskToJump(current.id);
        else
        {
            // This very mission is running already, so the click only leaves the panel for the
            // board.
            Map.mapView.HideFocusWindow(withAnim: true, force: true);
            MergeLogic.Instance!.ShowMergeArea();
        }
    }

    /// <summary>
    /// The mission is accepted before the redraw, so that Refresh finds the new state and the
    /// button changes with it.
    /// </summary>
    void Accept()
    {
        Missions.AcceptMission(m_config.id);
        RefreshMarker();
        DialogManager.Instance!.TriggerOnAcceptMission(m_config.id);
    }

    /// <summary>
    /// The map may have no marker for the mission; the panel is redrawn all the same.
    /// </summary>
    void RefreshMarker()
    {
        Map.mapView.GetMissionItem_Collect(m_config.id)?.RefreshView();
        Refresh(m_config);
    }

    void Claim()
    {
        Missions.FinishMission();
        MissionReward.Fly(m_config.rewards, m_rewardItems, m_config.id, IsOfThisMap);
    }

    /// <summary>
    /// Reached when the running mission belongs to another map. Only the right button changes
    /// anything.
    /// </summary>
    void AskToChange() => Ask("UI_ChangeMission_Title", "UI_ChangeMission_Tip")
        .SetLeftButton(null)
        .SetRightButton(() =>
        {
            // The running mission makes room first, then this one is accepted.
            Missions.CancelMission();
            Accept();
        })
        .SetWaitDuration(ThinkSeconds).ShowMessage();

    /// <summary>
    /// Reached when another mission of this map is running. The left button opens the panel of that
    /// one, and nothing is given up, so there is no time to think.
    /// </summary>
    static void AskToJump(int current) => Ask("UI_Title_Tips", "UI_JumpMission_Tip")
        .SetLeftButton(() =>
        {
            if (Map.mapView.GetMissionItem_Collect(current) is { } marker)
                Map.mapView.ShowMissionInfo_Collect(marker);
        }, LocalizationManager.GetLocalizationStr("UI_Btn_JumpMission"))
        .SetRightButton(null, LocalizationManager.GetLocalizationStr("UI_Btn_Cancel")).ShowMessage();

    [Click("m_buttonCancel")]
    void OnClickCancel() => Ask("UI_AbandonMission_Title", "UI_AbandonMission_Tip")
        .SetLeftButton(null, LocalizationManager.GetLocalizationStr("UI_Btn_Reserved"))
        .SetRightButton(() =>
        {
            // Cancelling comes first, so that marker and panel are redrawn without the mission in
            // progress.
            Missions.CancelMission();
            RefreshMarker();
        }, LocalizationManager.GetLocalizationStr("UI_Btn_GiveUp_Quest"))
        .SetWaitDuration(ThinkSeconds).ShowMessage();

    static UIMessageBox Ask(string title, string text) =>
        Windows.Get<UIMessageBox>().SetTitle(LocalizationManager.GetLocalizationStr(title)).SetTips(LocalizationManager.GetLocalizationStr(text));

    [Click("m_buttonTip")]
    void OnClickTip()
    {
        // UIMissionInfo_Collect is such a window; otherwise the panel sits in the focus window of
        // the map, which OnClickClose closes instead.
        if (Owner is UIWindow)
            Windows.PopSub<UIMissionHelp>(help => help.SetData(m_config));
        else
            Windows.Pop<UIMissionHelp>(help => help.SetData(m_config));
    }

    [Click("m_buttonDialog")]
    void OnClickDialog() => DialogManager.Instance!.ShowMissionDialog(m_config.id);

    [Click("m_buttonClose")]
    void OnClickClose()
    {
        if (Owner is UIWindow)
            Windows.ClosePop();
        else
            Map.mapView.CloseFocusWindow();
    }
}
