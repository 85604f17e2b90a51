namespace Pebblewick;

partial class UIItemBook
{
    /// <summary>How far the player has come with an item: one that he only saw is grey, one that he had brings a present.</summary>
    const int Seen = 1, WaitsForClaim = 2, Claimed = 3;

    /// <summary>Items in a row; none but the last has an arrow to the next one.</summary>
    const int ItemsInRow = 4;

    static readonly Color ColorGrey = new(.7f, .7f, .7f, .65f);

    static Material? Grey => GameBundleManager.GetAsset<Material>("SpriteGrayMaterial");

    /// <summary>A level of a chain.</summary>
    sealed class MergeItem : UIPart<UIItemBook>
    {
        const string BoxWaits = "Ani_ItemClaimBox", BoxOpens = "Ani_ItemClaimBox_Open";

        [Child("ImageArrow")] SceneObject imageArrow = null!;
        [Child("ImageIcon")] Image imageIcon = null!;
        [Child("ImageLocked")] SceneObject imageLocked = null!;
        [Child("TextId")] Label m_textId = null!;
        [Child("ButtonReward")] ClipPlayer m_buttonReward = null!;
        int m_groupId, m_level, m_maxLevel;

        public void Show(int group, int level, int maxLevel)
        {
            (m_groupId, m_level, m_maxLevel) = (group, level, maxLevel);
            m_textId.Text = $"{level + 1}";
            imageArrow.SetActive(level % ItemsInRow != ItemsInRow - 1 && level < maxLevel);
            Refresh();
        }

        void Refresh()
        {
            int state = Board.GetUserMergedInfo(m_groupId, m_level);
            bool hasReward = state == WaitsForClaim && ModuleSwitch.Instance.ManualReward.IsActive();
            m_buttonReward.Object.SetActive(hasReward);
            imageLocked.SetActive(state < Seen);
            imageIcon.Object.SetActive(state >= Seen && !hasReward);
            imageIcon.SetSprite(Catalogue.GetItemIcon(m_groupId, m_level));
            imageIcon.Color = state == Seen ? ColorGrey : Color.White;
            imageIcon.Material = state == Seen ? Grey : null;
            if (!hasReward)
                return;
            m_buttonReward.ResetAnimation(BoxOpens);
            m_buttonReward.Play(BoxWaits);
            m_buttonReward.SyncPlayTime();
        }

        [Click("ButtonReward")]
        void ClaimReward()
        {
            if (Board.GetUserMergedInfo(m_groupId, m_level) != WaitsForClaim)
                return;
            HudManager.Instance?.RefreshData();
            Board.SetUserMergedInfo(m_groupId, m_level, Claimed);
            MergeReward reward = MergeItemSortSettingData.Instance.GetManualReward(m_groupId, m_level);
            reward.Accept("AtlasReward");
            GameRewardManager.Instance!.Finished();
            m_buttonReward.CustomPlay(BoxOpens).OnComplete(() =>
            {
                Windows.Get<UIResPanel>().PlayCollectEffect(Object.Transform, reward.type, reward.count);
                Refresh();
            }).Start();
        }
    }
}
