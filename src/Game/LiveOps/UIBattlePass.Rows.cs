/*
 * Builds the rows of the pass window and the reward cells and tip lines in them. The window makes
 * one row for each level and calls Init once, which fixes what its two cells picture; Refresh then
 * runs whenever the player's progress or the rewards change what can be seen. Clicks go back to
 * the window's Take, which asks the manager for the reward and then calls the cell again, to let
 * the things fly off or to shake the lock. A cell keeps its layout in the state of its dividing
 * line, so Init must come before anything that reads Shown.
 */
namespace Pebblewick;

partial class UIBattlePass
{
    /// <summary>A level, with its place on the way.</summary>
    sealed class RewardRow : UIPart<UIBattlePass>
    {
        [Child("RewardLvText")] readonly Label m_number = null!;
        [Child("Level")] readonly Image m_badge = null!;
        [Child("Progress")] readonly Image m_way = null!;
        [Child("SelectedBg")] readonly SceneObject m_selected = null!;
        [Child("Effect_BattlePassIGlow")] readonly SceneObject m_paidGlow = null!;
        [Child("Free")] readonly RewardCell m_free = null!;
        [Child("Paid")] readonly RewardCell m_paid = null!;
        /// <summary>
        /// Counts from 0, as the manager and the pass do; only the label adds 1.
        /// </summary>
        int m_index;

        public void Init(int index)
        {
            m_index = index;
            m_number.Text = $"{index + 1}";
            m_free.Init(BattlePassManager.GetRewardByLv(index, free: true));
            // The first level has no paid reward to look up here, so it shows a box picture.
            // Without a ticket, a click on it that yields nothing opens the ticket offer.
            m_paid.Init(index > 0 ? BattlePassManager.GetRewardByLv(index, free: false) : new() { iconId = 2 });
            SetActive(true);
        }

        /// <param name="level">The one that the window tells of.</param>
        public void Refresh(int level, float progress)
        {
            // The level in work isn't reached yet: at level 3, rows 0 to 2 are reached, row 3 is
            // current and the rest come later.
            bool isCurrent = m_index == level, isReached = m_index < level;
            m_selected.SetActive(isCurrent);
            m_badge.SetSprite(isCurrent ? "pass-level-now" : isReached ? "pass-level-done" : "pass-level-later");
            // The current row fills half its bar at most, so a progress of 0.6 gives 0.3.
            m_way.FillAmount = isCurrent ? progress / 2 : isReached ? 1 : 0;
            m_paidGlow.SetActive(!Pass.IsCollectedReward(m_index, free: false));
            // While a level-up waits to be played, the window passes the older level, so isReached
            // holds back gifts that the pass would already give.
            m_free.Refresh(isReached && Pass.IsCanCollectReward(m_index, free: true), Pass.IsCollectedReward(m_index, free: true), isLocked: false);
            m_paid.Refresh(isReached && Pass.IsCanCollectReward(m_index, free: false), Pass.IsCollectedReward(m_index, free: false), isLocked: !Manager.IsPaidUser);
        }

        /// <summary>The light leaves the level that was in work.</summary>
        public void HideLine(Action onComplete) => AgileManager.Mode2("UIBattlePass_Line_Hide", m_selected).AutoOriginal().OnAllComplete(() =>
        {
            // The row may be gone when the animation ends. The callback runs even then, so it must
            // check the window for itself.
            if (m_selected.Alive())
                m_selected.SetActive(false);
            onComplete();
        }).Play();

        /// <summary>The light comes to this level.</summary>
        public void ShowLine(Action onComplete)
        {
            m_selected.SetActive(true);
            AgileManager.Mode2("UIBattlePass_Line_Show", m_selected).OnAllComplete(onComplete).Play();
        }

        /// <summary>
        /// Needs a Refresh first, since each cell plays only if its collect button is on.
        /// </summary>
        public void PlayUnlock()
        {
            m_free.PlayUnlock();
            m_paid.PlayUnlock();
        }

        [Click("Free"), Click("Free/CollectBtn")]
        void OnClickFree() => Window.Take(m_free, m_index, free: true);

        [Click("Paid"), Click("Paid/CollectBtn")]
        void OnClickPaid() => Window.Take(m_paid, m_index, free: false);
    }

    /// <summary>What a level gives on one side: one or two things, or a gift box.</summary>
    sealed class RewardCell : UIPart
    {
        [Child("One")] readonly UIRewardItemModule m_one = null!;
        [Child("Two{1..2}")] readonly UIRewardItemModule[] m_two = null!;
        [Child("Line")] readonly SceneObject m_line = null!;
        [Child("Box")] readonly Image m_box = null!;
        [Child("Glow")] readonly SceneObject m_glow = null!;
        [Child("CollectBtn")] readonly SceneObject m_collect = null!;
        [Child("CollectedIcon")] readonly SceneObject m_collected = null!;
        [Child("Lock")] readonly SceneObject m_lock = null!;
        [Child("Rewards")] readonly CanvasGroup m_rewards = null!;

        /// <summary>
        /// One slot, or two when the line between them is on.
        /// </summary>
        UIRewardItemModule[] Shown => m_line.ActiveSelf ? m_two : [m_one];

        public void Init(MergeRewards rewards)
        {
            // A box hides its contents, so no single things are left to show; the window's tip
            // lists them.
            List<MergeReward> single = rewards.iconId > 0 ? [] : rewards.mergeRewards;
            m_box.SetActive(rewards.iconId > 0);
            if (rewards.iconId > 0)
                m_box.SetSprite($"c_gift_{rewards.iconId}_close");
            m_line.SetActive(single.Count > 1);
            foreach (UIRewardItemModule cell in m_two.Prepend(m_one))
                cell.SetActive(false);
            // Things beyond the slots aren't shown, and an empty list leaves them all hidden.
            for (int i = 0; i < Shown.Length && i < single.Count; i++)
                Shown[i].Refresh(single[i]);
        }

        public void Refresh(bool isReady, bool isTaken, bool isLocked)
        {
            m_glow.SetActive(isReady);
            m_collect.SetActive(isReady);
            m_collected.SetActive(isTaken);
            m_lock.SetActive(isLocked);
            m_rewards.Alpha = isTaken ? .5f : 1;
        }

        /// <summary>Stars, diamonds and energy fly to their counters. The picture of anything else rises from its place.</summary>
        public void ShowTaken(MergeRewards rewards, Action onComplete)
        {
            // Only the first thing carries the callback, so two things still run it once; with no
            // things it doesn't run.
            for (int i = 0; i < Shown.Length && i < rewards.mergeRewards.Count; i++)
            {
                (MergeReward reward, Action? end) = (rewards.mergeRewards[i], i == 0 ? onComplete : null);
                if (reward.type is MergeReward.RewardType.Star or MergeReward.RewardType.Diamond or MergeReward.RewardType.Heart)
                    Windows.Get<UIResPanel>().PlayCollectEffect(Shown[i].Transform, reward.type, reward.count, end);
                else
                    UIShop.Rise(Shown[i].Object.Copy(Object.Transform), end);   // what stays is pale
            }
        }

        public void PlayUnlock()
        {
            if (m_collect.ActiveSelf)
                AgileManager.Mode2("UIBattlePass_Unlock", m_collect).Play();
        }

        public void ShakeLock() => AgileManager.Mode2("UIBattlePass_Locked", m_lock).Sound("sound_lockshake").Play();
    }

    /// <summary>What comes together, with a plus between two things.</summary>
    sealed class TipLine : UIPart
    {
        [Child("Item{1..4}")] readonly UIRewardItemModule[] m_items = null!;
        [Child("Add{2..4}")] readonly SceneObject[] m_adds = null!;

        /// <summary>
        /// The first plus stands before the second thing: three rewards turn on two pluses, and one
        /// or none turns on no plus.
        /// </summary>
        public void Show(IReadOnlyList<MergeReward> rewards)
        {
            UIRewardItemModule.ShowRewards(m_items, rewards);
            for (int i = 0; i < m_adds.Length; i++)
                m_adds[i].SetActive(i + 1 < rewards.Count);
        }
    }
}
