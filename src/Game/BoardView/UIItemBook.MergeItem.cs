/*
 * Shows one level of a chain and lets the player claim its present. Show stores the group and the
 * level and sets what depends on them alone; Refresh then draws what depends on the state that the
 * board has for them. ClaimReward works on the same stored pair, and calls Refresh again once the
 * box has opened.
 */
namespace Pebblewick;

partial class UIItemBook
{
    /// <summary>Items in a row; none but the last has an arrow to the next one.</summary>
    const int ItemsInRow = 4;

    static Material? Grey => GameBundleManager.GetAsset<Material>("SpriteGrayMaterial");

    /// <summary>A level of a chain. One that the player only saw is grey, one that he had brings a present.</summary>
    sealed class MergeItem : UIPart<UIItemBook>
    {
        const string BoxWaits = "Ani_ItemClaimBox", BoxOpens = "Ani_ItemClaimBox_Open";

        [Child("ImageArrow")] SceneObject imageArrow = null!;
        [Child("ImageIcon")] Image imageIcon = null!;
        [Child("ImageLocked")] SceneObject imageLocked = null!;
        [Child("TextId")] Label m_textId = null!;
        [Child("ButtonReward")] ClipPlayer m_buttonReward = null!;
        int m_groupId, m_level;

        public void Show(int group, int level, int maxLevel)
        {
            (m_groupId, m_level) = (group, level);
            m_textId.Text = $"{level + 1}";
            // The remainder is 3 at the end of a row, so levels 3, 7 and 11 have no arrow, and
            // neither has the chain's last level.
            imageArrow.SetActive(level % ItemsInRow != ItemsInRow - 1 && level < maxLevel);
            Refresh();
        }

        void Refresh()
        {
            int state = Board.GetUserMergedInfo(m_groupId, m_level);
            bool hasReward = state == MergeLogic.Obtained && ModuleSwitch.Instance.ManualReward.IsActive();
            m_buttonReward.Object.SetActive(hasReward);
            imageLocked.SetActive(state < MergeLogic.Seen);
            // The box takes the place of the icon. With the rewards switched off, an obtained
            // level shows its icon instead.
            imageIcon.Object.SetActive(state >= MergeLogic.Seen && !hasReward);
            imageIcon.SetSprite(Catalogue.GetItemIcon(m_groupId, m_level));
            imageIcon.Color = state == MergeLogic.Seen ? UIMergeItemInfo.ColorGrey : Color.White;
            imageIcon.Material = state == MergeLogic.Seen ? Grey : null;
            if (!hasReward)
                return;
            // ClaimReward plays the opening clip on this same player, so that clip is reset before
            // the box waits again.
            m_buttonReward.ResetAnimation(BoxOpens);
            m_buttonReward.Play(BoxWaits);
            m_buttonReward.SyncPlayTime();
        }

        [Click("ButtonReward")]
        void ClaimReward()
        {
            // Null means that nothing was claimed, and then the box stays as it is.
            if (ItemManualManager.Claim(m_groupId, m_level) is not { } reward)
                return;
            HudManager.Instance?.RefreshData();
            GameRewardManager.Instance!.Finished();
            // The claim is already made here. The animation only holds back the collecting effect
            // and the redraw, which would otherwise hide the box before it has opened.
            m_buttonReward.CustomPlay(BoxOpens).OnComplete(() =>
            {
                Windows.Get<UIResPanel>().PlayCollectEffect(Object.Transform, reward.type, reward.count);
                Refresh();
            }).Start();
        }
    }
}
