using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>The player's card: picture, name, level and what he has reached.</summary>
public sealed class UIUserInfo : UIWindow
{
    const int ShortestName = 3, LongestName = 20;

    readonly UIRewardItemModule[] m_rewardItems = new UIRewardItemModule[3];

    Image m_imageFrame = null!, m_imageHead = null!, m_containerStoreIcon = null!;
    InputField m_inputName = null!;
    Slider m_imageExp = null!;
    SceneObject m_userId = null!, m_panelReward = null!, m_containerStoreItem = null!;

    /// <summary>Empty before the first login.</summary>
    static string UserId => GameCloud.Instance?.GetUserId() ?? "";

    public override string GetUIName() => nameof(UIUserInfo);

    protected override void OnCreate()
    {
        m_imageFrame = GetChildComponent<Image>("ImageFrame")!;
        m_imageHead = GetChildComponent<Image>("ImageHead")!;
        m_inputName = GetChildComponent<InputField>("InputName")!;
        m_imageExp = GetChildComponent<Slider>("ImageExp")!;
        m_userId = Find("TextUserId", transform)!.Object;
        m_panelReward = Find("PanelReward", transform)!.Object;
        for (int i = 0; i < m_rewardItems.Length; i++)
            m_rewardItems[i] = GetChildComponent<UIRewardItemModule>($"Reward{i + 1}")!;
        m_containerStoreItem = Find("Reward_ContainerStore", transform)!.Object;
        m_containerStoreIcon = GetChildComponent<Image>("ImageIcon", m_containerStoreItem.Transform)!;

        AddClickEvent("m_buttonMask", OnBackKey);
        AddClickEvent("m_buttonClose", OnBackKey);
        AddClickEvent("ButtonEditHead", static () => UIWindowManager.Instance!.PopSub<UIChangeHead>());
        AddClickEvent("ButtonReward", ShowRewardTip);
        AddClickEvent("TextUserId", CopyUserId);
        m_inputName.Ended += OnChangeName;
    }

    protected override void OnPreShow()
    {
        m_panelReward.SetActive(false);
        TouchEventManager.OnTouchBegin += HideRewardTip;
        Refresh();
    }

    protected override void OnPreHide() => TouchEventManager.OnTouchBegin -= HideRewardTip;
    protected override void OnDestroy() => TouchEventManager.OnTouchBegin -= HideRewardTip;
    protected override void OnBackKey() => UIWindowManager.Instance!.ClosePop();

    void Refresh()
    {
        LocalUser player = LocalUser.Current;
        m_imageFrame.SetSprite(SkinManager.Instance!.GetFrameIcon());
        m_imageHead.SetSprite(SkinManager.Instance!.GetHeadIcon());
        m_inputName.SetText(player.NickName);

        int need = MergeLevelManager.Instance?.GetLevelExp(player.MergeLevel) ?? 1;
        m_imageExp.Value = player.MergeExp / (float)need;
        SetText("TextExp", $"{player.MergeExp}/{need}");
        SetText("TextUserId", "UID:" + UserId);
        m_userId.SetActive(UserId.Length > 0);
        foreach ((string label, int count) in (ReadOnlySpan<(string, int)>)
        [
            ("TextLevel", player.MergeLevel),
            ("TextRoom", GameMapLogic.GetAllFinishedBuildingCount()),
            ("TextCollect", ItemManualManager.Instance?.CollectCount ?? 0),
            ("TextPet", PetManager.Instance?.GetMaxPetCount() ?? 0),
            ("TextPuzzle", JigsawPuzzleManager.Instance?.GetFinishedCount() ?? 0),
            ("TextGold", player.Gold),
            ("TextSilver", player.Silver),
            ("TextCopper", player.Copper),
        ])
            SetText(label, $"{count}");
    }

    void SetText(string label, string text) => GetChildComponent<Label>(label)!.Text = text;

    void OnChangeName(string name)
    {
        LocalUser player = LocalUser.Current;
        if (string.IsNullOrWhiteSpace(name) || name == player.NickName)
            return;
        if (name.Length is >= ShortestName and <= LongestName)
        {
            player.SetNickName(name);
            return;
        }
        UIWindowManager.Instance!.Get<UIGameTips>().ShowLocalizationTips(name.Length < ShortestName ? "UI_Name_TooShort" : "UI_Name_TooLong");
        m_inputName.SetText(player.NickName);
    }

    /// <summary>What the next level brings.</summary>
    void ShowRewardTip()
    {
        if (m_panelReward.ActiveSelf)
            return;
        m_panelReward.SetActive(true);
        List<MergeReward> rewards = MergeLevelManager.Instance?.GetLevelReward(LocalUser.Current.MergeLevel, onlyConfig: false) ?? [];
        for (int i = 0; i < m_rewardItems.Length; i++)
        {
            if (i < rewards.Count)
                m_rewardItems[i].Refresh(rewards[i]);
            else
                m_rewardItems[i].SetActive(false);
        }
        int retired = ContainerStoreManager.Instance?.GetDisusedGroup() ?? -1;
        m_containerStoreItem.SetActive(retired != -1);
        if (retired != -1)
            m_containerStoreIcon.SetSprite(MergeDataManager.Instance!.GetItemIcon(retired, MergeDataManager.Instance.GetGroupMaxLevel(retired)));
    }

    void HideRewardTip(Finger finger) => m_panelReward.SetActive(false);

    static void CopyUserId()
    {
        Host.Current.Platform.CopyText(UserId);
        UIWindowManager.Instance!.Get<UIGameTips>().ShowTextTips("Copy Success");
    }
}
