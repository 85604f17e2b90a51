/*
 * Show stores a building, lets MapPanel place and open the panel, and then fills the texts, the
 * reward line and the cost slots from what the building reports. The clicks for upgrade, material
 * and dialog act on that stored building, so they depend on an earlier Show. An upgrade click
 * either passes this panel to the building's Upgrade or leads to the merge area. PlayProgressRise
 * moves the bar to a new value inside an event and a performance, and closes both itself.
 */
using System.Globalization;
using static Pebblewick.EventStateManager;
using static Pebblewick.PerformanceManager;

namespace Pebblewick;

/// <summary>What the next step of a building costs and brings, with the button that builds it.</summary>
public sealed class MapUI_BuildingInfo : MapPanel
{
    /// <summary>Shows something that the step costs. The first one is always stars.</summary>
    public sealed class UICostItem : UIPart
    {
        [Child] readonly SceneObject m_imageCondition = null!, m_imageCoinIcon = null!;
        [Child] readonly Image m_imageMaterialIcon = null!, m_imageProgress = null!;
        [Child] readonly Label m_textCount = null!;
        [Child] readonly SceneObject m_buttonMaterialTip = null!;

        public void Show(MapItem_Building building, int index)
        {
            SetActive(true);
            bool isStars = index == 0;
            m_imageCondition.SetActive(building.IsEnoughCost(index));
            m_imageCoinIcon.SetActive(isStars);
            m_imageMaterialIcon.SetActive(!isStars);
            m_buttonMaterialTip.SetActive(!isStars);
            m_imageMaterialIcon.SetSprite(building.GetCostIcon(index));
            m_textCount.Text = building.GetCostStr(index);
            m_imageProgress.FillAmount = building.GetCostProgress(index);
        }
    }

    const float RiseSeconds = .3f;

    /// <summary>How much of its line the reward takes.</summary>
    const float RewardRoom = 108;

    /// <summary>
    /// Field initialisers run before the base constructor, where Children.Bind is called, so these
    /// nulls don't wipe what it binds. Without an item nothing is bound, and Show returns before it
    /// touches them.
    /// </summary>
    [Child] readonly SceneObject? m_panelTip = null, m_panelReward = null, m_panelProgress = null, m_panelCost = null, m_panelFinish = null, m_buttonDialog = null;
    [Child] readonly Label? m_textReward = null, m_textUpgrade = null, m_textName = null;
    [Child("m_panelProgress/m_imageProgress")] readonly Image? m_imageProgress = null;
    [Child("m_panelProgress/m_textProgress")] readonly Label? m_textProgress = null;
    [Child("RewardItem")] readonly UIRewardItemModule? m_rewardItem = null;
    [Child("CostItem{1..5}")] readonly UICostItem[]? m_costItems = null;
    [Child] readonly RectTransform? m_panelLine = null;
    [Child] readonly Button? m_buttonUpgrade = null;
    MapItem_Building? m_building;

    public MapUI_BuildingInfo() : base(nameof(MapUI_BuildingInfo)) { }

    protected override float FocusHeight => 150;

    public void Show(MapItem_Building building)
    {
        // Stored before the check for the item, because GetFocusPosition needs only the building
        // and works without a panel.
        m_building = building;
        if (IsItemNull())
            return;
        Open(building.GetUIPosition(), building.GetFoot(), building.GetZoom());
        m_textName!.Text = building.GetItemName();
        bool isFinished = building.IsFinish();
        m_panelFinish!.SetActive(isFinished);
        m_panelCost!.SetActive(!isFinished);
        m_buttonDialog!.SetActive(building.HasDialog());
        // The three texts match the branches of OnClickUpgrade: finished does nothing, enough
        // builds, and too little leads to the merge area.
        m_textUpgrade!.Text = LocalizationManager.GetLocalizationStr(isFinished ? "UI_Btn_Finish" : building.IsEnoughCost() ? "UI_Btn_Upgrade" : "UI_Btn_GoToPlay");
        m_buttonUpgrade!.Look(!isFinished);
        ShowRewards(building, isFinished);
        // Slots without a cost are switched off, as they may still show an earlier building. With
        // three costs, 0 to 2 are filled and 3 and 4 hidden.
        for (int i = 0; i < m_costItems!.Length; i++)
        {
            if (i < building.GetCostItems().Count)
                m_costItems[i].Show(building, i);
            else
                m_costItems[i].SetActive(false);
        }
    }

    void ShowRewards(MapItem_Building building, bool isFinished)
    {
        int steps = building.GetBuildTimes();
        List<MergeReward> rewards = building.GetRewardItems();
        bool hasSteps = steps > 1, hasReward = rewards.Count > 0;
        // An unfinished building shows either the tip or the reward line, and the tip only with no
        // reward and a single step. The progress depends on the number of steps alone.
        m_panelTip!.SetActive(!isFinished && !hasReward && !hasSteps);
        m_panelReward!.SetActive(!isFinished && (hasReward || hasSteps));
        m_panelProgress!.SetActive(hasSteps);
        // With a reward the line becomes 108 narrower and shifts by -54, so with its pivot in the
        // middle only the right end moves in. Without one both values go back to 0.
        float room = hasReward ? RewardRoom : 0;
        (m_panelLine!.SizeDelta, m_panelLine.AnchoredPosition) = (new(-room, 0), new(-room / 2, 0));
        m_textReward!.Text = string.Format(CultureInfo.InvariantCulture, LocalizationManager.GetLocalizationStr(hasSteps ? "UI_BuildingRewardTip2" : "UI_BuildingRewardTip1"), steps);
        m_imageProgress!.FillAmount = building.GetBuildTimeProgress();
        m_textProgress!.Text = building.GetBuildTimeProgressStr();
        if (hasReward)
            m_rewardItem!.Refresh(rewards[0]);
        else
            m_rewardItem!.SetActive(false);
    }

    public Vector2 GetFocusPosition() => FocusOf(m_building!.GetUIPosition(), m_building.GetZoom());

    public Transform? GetRewardTrans() => m_rewardItem?.imageIcon?.Transform;
    public Transform? GetExpTrans() => m_buttonUpgrade?.Object.Transform;

    /// <summary>Shows that a step of several is done. The panel stays until then.</summary>
    public void PlayProgressRise(float progress, string text)
    {
        // The event begins right here, not in the action, so it already runs before the bar moves.
        BeginEvent(EventType.BuildingProgress);
        PerformanceItem performance = AddPerformance(PerformanceType.BuildingProgress);
        performance.SetAction(() =>
        {
            m_textProgress?.Text = text;
            // Without a bar no tween would ever call End, and the event and the performance would
            // stay open. Otherwise the text changes at once and the bar follows within .3 seconds.
            if (m_imageProgress == null)
                End();
            else
                Tween.To(m_imageProgress, static bar => bar.FillAmount, static (bar, fill) => bar.FillAmount = fill, progress, RiseSeconds).OnComplete(End).Play();
        });

        void End()
        {
            EndEvent(EventType.BuildingProgress);
            performance.Finish();
        }
    }

    [Click("m_buttonUpgrade")]
    void OnClickUpgrade()
    {
        if (m_building is not { } building || building.IsFinish())
            return;
        if (building.IsEnoughCost())
        {
            building.Upgrade(this);
            return;
        }
        // The focus window goes first, then the merge area comes, where the player can earn what
        // is missing.
        Map.mapView.HideFocusWindow(withAnim: true, force: true);
        MergeLogic.Instance!.ShowMergeArea();
    }

    [Click("CostItem{1..5}/m_buttonMaterialTip")]
    void OnClickMaterial(int index)
    {
        if (m_building?.GetCostItem(index) is not { } cost)
            return;
        MergeDataManager.ParseMergeId(cost.itemId, out int group, out int level);
        Windows.Pop<UIMergeItemInfo>(window => window.SetItem(group, level, forceShow: true, popFromGame: true));
    }

    [Click("m_buttonDialog")]
    void OnClickDialog() => DialogManager.Instance!.ShowBuildingDialog(m_building!.GetId());

    [Click("m_buttonTip")]
    static void OnClickTip() => Windows.Pop<UIBuildingHelp>();

    [Click("m_buttonClose")]
    static void OnClickClose() => Map.mapView.CloseFocusWindow();
}
