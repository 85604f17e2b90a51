/*
 * Gathers the player's figures from LocalUser and several managers in Refresh, once per opening.
 * Edits of the name go through OnChangeName, which saves a fitting one and puts the old one back
 * if the length is wrong. The panel with the next rewards is filled when its button is clicked and
 * disappears at the next touch anywhere.
 */
namespace Pebblewick;

/// <summary>The player's card: picture, name, level and what he has reached.</summary>
public sealed class UIUserInfo : UIWindow
{
    /// <summary>
    /// Both ends are allowed: names of 3 and of 20 characters pass, those of 2 and 21 don't.
    /// </summary>
    const int ShortestName = 3, LongestName = 20;

    [Child("ImageFrame")] Image m_imageFrame = null!;
    [Child("ImageHead")] Image m_imageHead = null!;
    [Child("InputName")] InputField m_inputName = null!;
    [Child("ImageExp")] Slider m_imageExp = null!;
    [Child("TextUserId")] Label m_userId = null!;
    [Child("PanelReward")] SceneObject m_panelReward = null!;
    [Child("Reward{1..3}")] UIRewardItemModule[] m_rewardItems = null!;
    [Child("Reward_ContainerStore")] SceneObject m_containerStoreItem = null!;
    [Child("Reward_ContainerStore/ImageIcon")] Image m_containerStoreIcon = null!;
    [Child] Label TextExp = null!, TextLevel = null!, TextRoom = null!, TextCollect = null!, TextPet = null!, TextPuzzle = null!;
    [Child] Label TextGold = null!, TextSilver = null!, TextCopper = null!;

    /// <summary>Empty before the first login.</summary>
    static string UserId => GameCloud.Instance?.GetUserId() ?? "";

    protected override void OnCreate() => m_inputName.Ended += OnChangeName;

    protected override void OnPreShow()
    {
        m_panelReward.SetActive(false);
        // The event belongs to the type and not to this window, so OnLeave has to take the handler
        // off again. Otherwise each opening would add one more, and closed windows would still be
        // called.
        TouchEventManager.OnTouchBegin += HideRewardTip;
        Refresh();
    }

    protected override void OnLeave() => TouchEventManager.OnTouchBegin -= HideRewardTip;

    [Click("m_buttonMask"), Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    [Click("ButtonEditHead")]
    static void OnClickEditHead() => Windows.PopSub<UIChangeHead>();

    [Click("ButtonLevel")]
    static void OnClickLevel() => UIMergeLevel.Open();

    /// <summary>
    /// A manager that isn't there counts as 0 for the figures. SkinManager is the exception and
    /// must exist before the card opens.
    /// </summary>
    void Refresh()
    {
        LocalUser player = LocalUser.Current;
        m_imageFrame.SetSprite(SkinManager.Instance!.GetFrameIcon());
        m_imageHead.SetSprite(SkinManager.Instance!.GetHeadIcon());
        m_inputName.SetText(player.NickName);

        // With no manager the need is 1, which keeps the division below from dividing by zero.
        int need = MergeLevelManager.Instance?.GetLevelExp(player.MergeLevel) ?? 1;
        // The cast makes this a division of fractions: 30 of 120 gives .25, where whole numbers
        // would give 0.
        m_imageExp.Value = player.MergeExp / (float)need;
        TextExp.Text = $"{player.MergeExp}/{need}";
        m_userId.Text = "UID:" + UserId;
        TextLevel.Text = $"{player.MergeLevel}";
        TextRoom.Text = $"{GameMapLogic.Instance?.GetAllFinishedBuildingCount() ?? 0}";
        TextCollect.Text = $"{ItemManualManager.Instance?.CollectCount ?? 0}";
        TextPet.Text = $"{PetManager.Instance?.GetMaxPetCount() ?? 0}";
        TextPuzzle.Text = $"{JigsawPuzzleManager.Instance?.GetFinishedCount() ?? 0}";
        TextGold.Text = $"{player.Gold}";
        TextSilver.Text = $"{player.Silver}";
        TextCopper.Text = $"{player.Copper}";
    }

    void OnChangeName(string name)
    {
        LocalUser player = LocalUser.Current;
        // An unchanged name ends here, so that leaving the field without an edit causes no save.
        if (string.IsNullOrWhiteSpace(name) || name == player.NickName)
            return;
        // Length counts UTF-16 units, so one emoji can take two or more of the 20.
        if (name.Length is >= ShortestName and <= LongestName)
        {
            player.SetNickName(name);
            GameApp.Instance?.SaveSoon();
            return;
        }
        Windows.Tip(name.Length < ShortestName ? "UI_Name_TooShort" : "UI_Name_TooLong");
        // The refused text is replaced by the name that still holds.
        m_inputName.SetText(player.NickName);
    }

    /// <summary>What the next level brings.</summary>
    [Click("ButtonReward")]
    void ShowRewardTip()
    {
        if (m_panelReward.ActiveSelf)
            return;
        m_panelReward.SetActive(true);
        List<MergeReward> rewards = MergeLevelManager.Instance?.GetLevelReward(LocalUser.Current.MergeLevel, onlyConfig: false) ?? [];
        // The places are fixed, so those without a reward must be hidden: with two rewards the
        // third place goes, and an empty list hides them all.
        for (int i = 0; i < m_rewardItems.Length; i++)
        {
            if (i < rewards.Count)
                m_rewardItems[i].Refresh(rewards[i]);
            else
                m_rewardItems[i].SetActive(false);
        }
        // -1 means that there is no such group, and a missing manager gives the same. Otherwise
        // the icon is that of the group's highest level.
        int retired = ContainerStoreManager.Instance?.GetDisusedGroup() ?? -1;
        m_containerStoreItem.SetActive(retired != -1);
        if (retired != -1)
            m_containerStoreIcon.SetSprite(MergeDataManager.Instance!.GetItemIcon(retired, MergeDataManager.Instance.GetGroupMaxLevel(retired)));
    }

    /// <summary>
    /// The finger is there only to fit the event; where it touches makes no difference.
    /// </summary>
    void HideRewardTip(Finger finger) => m_panelReward.SetActive(false);

    [Click("TextUserId")]
    static void CopyUserId()
    {
        if (UserId.Length == 0)
            return;   // nothing to copy before the first login
        Host.Current.Platform.CopyText(UserId);
        Windows.Get<UIGameTips>().ShowTextTips("Copy Success");
    }
}
