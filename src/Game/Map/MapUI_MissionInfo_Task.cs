/*
 * Fills the panel of one order mission and acts on its button. Show keeps the mission, then
 * derives everything else from its config and progress, so it has to run before the clicks and
 * GetFocusPosition, which read the kept mission. The button follows the same progress as its
 * label: accept first, hand in once all is collected, otherwise go to the board. Accepting runs
 * Show again on the same mission, while handing in leaves the later refresh to MissionReward.
 */
using System.Globalization;

namespace Pebblewick;

/// <summary>The panel of a mission that is an order on the board.</summary>
public sealed class MapUI_MissionInfo_Task : MapPanel
{
    /// <summary>Something that is asked for.</summary>
    public sealed class UITargetItem : UIPart
    {
        [Child] readonly SceneObject m_imageBgFinish = null!;
        [Child] readonly Image m_imageIcon = null!;
        [Child] readonly Label m_textCount = null!;

        /// <summary>
        /// Active is set here because a previous mission with fewer targets may have hidden this
        /// slot. With 3 items on the board and 5 asked for, the text is "3/5" and the finish mark
        /// stays hidden; it appears from 5 on, and a surplus such as "7/5" is shown uncapped.
        /// </summary>
        public void Show(MergeTask.CollectItem need)
        {
            int owned = MergeLogic.Instance!.GetAreaItemCount(need.mergeId);
            SetActive(true);
            m_imageIcon.SetSprite(MergeDataManager.Instance!.GetItemIcon(need.mergeId));
            m_textCount.Text = string.Create(CultureInfo.InvariantCulture, $"{owned}/{need.count}");
            m_imageBgFinish.SetActive(owned >= need.count);
        }
    }

    [Child] readonly Image? m_imageRole = null;
    [Child] readonly Button? m_buttonMission = null;
    [Child] readonly Label? m_textName = null, m_textMission = null;
    [Child] readonly SceneObject? m_panelTarget = null, m_panelReward = null, m_panelFinish = null, m_buttonDialog = null;
    [Child("TargetItem{1..4}")] readonly UITargetItem[]? m_targetItems = null;
    [Child("RewardItem{1..4}")] readonly UIRewardItemModule[]? m_rewardItems = null;
    MapItem_Mission_Task? m_mission;

    public MapUI_MissionInfo_Task() : base(nameof(MapUI_MissionInfo_Task)) { }

    protected override float FocusHeight => 300;

    public void Show(MapItem_Mission_Task mission)
    {
        m_mission = mission;
        if (IsItemNull())
            return;
        Open(mission.GetUIPosition(), mission.GetFoot(), mission.GetZoom());
        MissionConfig_Task.MissionConfig config = mission.GetConfig();
        m_imageRole!.SetSprite(MissionManager_Task.GetRoleIcon(config));
        m_textName!.Text = MissionManager_Task.GetMissionName(config);
        // Talk is offered only on the map that the mission belongs to, and only if it has a
        // dialog.
        m_buttonDialog!.SetActive(config.mapId == Map.MapId && DialogManager.Instance!.HasMissionDialog(config.id));
        bool isFinished = mission.IsFinish;
        m_panelTarget!.SetActive(!isFinished);
        m_panelReward!.SetActive(!isFinished);
        m_panelFinish!.SetActive(isFinished);
        // The order of the tests matters: a finished mission is no longer among the current ones,
        // so asking for progress first would label it for accepting.
        m_textMission!.Text = LocalizationManager.GetLocalizationStr(
            isFinished ? "UI_Btn_Finish" : !mission.IsInProgress ? "UI_Btn_Accept" : mission.IsCollectFinish ? "UI_Btn_Claim" : "UI_Btn_GoToMission");
        m_buttonMission!.Look(!isFinished);
        // The slots are fixed and the lists vary: two targets fill slots 0 and 1 and hide the
        // rest, and entries beyond the last slot are not shown.
        for (int i = 0; i < m_targetItems!.Length; i++)
        {
            if (i < config.item.collects.Count)
                m_targetItems[i].Show(config.item.collects[i]);
            else
                m_targetItems[i].SetActive(false);
        }
        for (int i = 0; i < m_rewardItems!.Length; i++)
        {
            if (i < config.item.rewards.Count)
                m_rewardItems[i].Refresh(config.item.rewards[i]);
            else
                m_rewardItems[i].SetActive(false);
        }
    }

    public Vector2 GetFocusPosition() => FocusOf(m_mission!.GetUIPosition(), m_mission.GetZoom());

    [Click("m_buttonMission")]
    void OnClickMission()
    {
        // The pattern also turns away a click before any mission was shown.
        if (m_mission is not { IsFinish: false } mission)
            return;
        MissionConfig_Task.MissionConfig config = mission.GetConfig();
        if (!mission.IsInProgress)
        {
            Map.missionTask.AcceptMission(config.id);
            mission.RefreshView();
            // Runs after the mission is accepted, so that the label moves on from accepting.
            Show(mission);
            DialogManager.Instance!.TriggerOnAcceptMission(config.id);
        }
        else if (mission.IsCollectFinish)
        {
            // The board settles the order; Fly only shows the rewards, starting from the cells
            // that Show filled.
            MergeLogic.Instance!.FinishTaskNoAnim(config.item);
            MissionReward.Fly(config.item.rewards, m_rewardItems!, config.id, onMap: true);
        }
        else
        {
            Map.mapView.HideFocusWindow(withAnim: true, force: true);
            MergeLogic.Instance!.ShowMergeArea();
        }
    }

    [Click("m_buttonDialog")]
    void OnClickDialog() => DialogManager.Instance!.ShowMissionDialog(m_mission!.GetConfig().id);

    [Click("m_buttonClose")]
    static void OnClickClose() => Map.mapView.CloseFocusWindow();
}
