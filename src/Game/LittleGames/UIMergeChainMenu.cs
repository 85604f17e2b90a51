/*
 * Shows the items of a merge chain, with a bar for the share that is collected and a box for the
 * end. Menu.Refresh redraws the places from the chain of the running game, and each Place draws
 * one item. PlaySendReward is the path for a first merge: it locks touch, moves the bar and the
 * icon, redraws when the icon has landed, and hands over to Reveal. Reveal shows the rewards that
 * wait, or skips them when there are none, before it calls back and opens the finish window.
 */
namespace Pebblewick;

/// <summary>The chain that is to be merged, above the board.</summary>
public sealed class UIMergeChainMenu : LittleGameMenu
{
    const float BarSeconds = .5f, FlightPace = .5f;

    /// <summary>
    /// Looked up anew at each use, and null when another game or none is running, so callbacks that
    /// run later must test it again.
    /// </summary>
    static LittleGameCtrl_MergeChain? Chain => Game as LittleGameCtrl_MergeChain;

    public sealed class Menu : LittleGameMenuContent
    {
        [Child("CollectItem_{1..10}")] readonly Place[] m_collectItems = null!;
        [Child("m_imageProgress")] readonly Image m_progress = null!;

        public override void Refresh(LittleGameCtrl game)
        {
            base.Refresh(game);
            if (Chain is not { } chain)
                return;
            // Goes over the places and not over the chain: with 7 items the places from the eighth
            // on are hidden.
            for (int i = 0; i < m_collectItems.Length; i++)
            {
                m_collectItems[i].SetActive(i < chain.Chain.Count);
                // Only the place after CollectIndex counts as next: an index of 2 lights the
                // fourth place, and -1 would light the first.
                if (i < chain.Chain.Count)
                    m_collectItems[i].Show(chain.Chain[i], chain.IsCollected(chain.Chain[i]), isNext: i == chain.CollectIndex + 1);
            }
            m_progress.FillAmount = chain.GetCollectProgress();
            ShowBox(chain.Theme.GetRewardBoxId(), chain.HasCollectedLast);
        }

        protected override IReadOnlyList<MergeReward> GetRewards() => Chain is { HasCollectedLast: false } chain ? chain.GetCollectRewards() : [];

        public Vector3 PlaceOf(int index) => m_collectItems[index].Object.Transform.Position;

        /// <summary>
        /// Starts from what the bar shows now. The image may be gone before the half second is
        /// over, so each step tests it first.
        /// </summary>
        public void MoveProgress(float share) => Tween.Value(m_progress.FillAmount, share, BarSeconds, value =>
        {
            if (m_progress.Alive())
                m_progress.FillAmount = value;
        }).Play();
    }

    /// <summary>An item of the chain with what it brings.</summary>
    public sealed class Place : UIPart
    {
        [Child("Ground")] readonly Image m_ground = null!;
        [Child] readonly Image m_imageIcon = null!;
        [Child("Done")] readonly SceneObject m_done = null!;
        [Child("Light")] readonly SceneObject m_light = null!;
        [Child("Reward")] readonly SceneObject m_reward = null!;
        [Child("RewardIcon")] readonly Image m_rewardIcon = null!;
        [Child("RewardCount")] readonly Label m_rewardCount = null!;

        public void Show(LittleGameConfig_MergeChain.CollectItem item, bool isCollected, bool isNext)
        {
            string icon = MergeDataManager.Instance!.GetItemIcon(item.itemId);
            m_imageIcon.SetSprite(isCollected ? icon : icon + "_grey");
            // Collected goes before next, so a place that is both has the ground of a done one.
            m_ground.SetSprite(isCollected ? "chain-done" : isNext ? "chain-next" : "chain-later");
            m_done.SetActive(isCollected);
            m_light.SetActive(isNext);
            m_reward.SetActive(!isCollected);
            // Only the first reward is shown, and the item must have at least one, or the index
            // throws.
            m_rewardIcon.SetSprite(item.rewards[0].GetRewardIcon());
            m_rewardCount.Text = $"{item.rewards[0].count}";
        }
    }

    protected override LittleGameMenuContent MakeContent(SceneObject content) => MakePart<Menu>(content);

    /// <summary>Flies an item that was merged for the first time to its place in the chain, and shows what it brings.</summary>
    public void PlaySendReward(LittleGameConfig_MergeChain.CollectItem item, Position from, Action onComplete)
    {
        // Read before the flight, so the finish window depends on the state at the call and not on
        // what has changed when the icon lands.
        bool isComplete = Chain?.HasCollectedLast == true;
        if (Chain is not { } chain || Content is not Menu content || LittleMergeLogic.Instance is not { IsPlaying: true } board)
        {
            Reveal(isComplete, onComplete);   // the player has left the board
            return;
        }
        // Touch stays locked through the flight and the rewards. The returned action has to run at
        // the end, or the board stays locked.
        Action unlock = board.LockTouch();
        content.MoveProgress(chain.GetCollectProgress());
        // The item must be in the chain: IndexOf gives -1 for any other, and PlaceOf can't index
        // that.
        AgileManager.Mode1("CollectElement").Image(MergeDataManager.Instance!.GetItemIcon(item.itemId))
            .MoveFromTo(board.GetGridPos(from.x, from.y), content.PlaceOf(chain.Chain.IndexOf(item))).SetTimeScale(FlightPace)
            .OnAllComplete(() =>
            {
                // Waits for the landing, so that the icon flies to a place that still looks
                // uncollected.
                Refresh();
                Reveal(isComplete, () =>
                {
                    unlock();
                    onComplete();
                });
            }).Play();
    }

    static void Reveal(bool isComplete, Action onComplete)
    {
        GameRewardManager rewards = GameRewardManager.Instance!;
        if (!rewards.HasReward)
        {
            End();   // they came with those of another item
            return;
        }
        if (Chain is { } chain)
            rewards.BoxId(chain.Theme.GetRewardBoxId());
        rewards.OnAllComplete(End).Show(UIWindowManager.WindowMode.Pop);

        void End()
        {
            // The caller goes first: after a flight this also unlocks touch, before the finish
            // window opens.
            onComplete();
            if (isComplete)
                Chain?.PopFinishWindow();
        }
    }
}
