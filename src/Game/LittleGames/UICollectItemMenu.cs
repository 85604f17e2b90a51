using static Pebblewick.LittleGameCtrl_CollectItem;

namespace Pebblewick;

/// <summary>All that one can catch, above the board of such a game.</summary>
public sealed class UICollectItemMenu : LittleGameLevelsMenu
{
    const float BarSeconds = .5f;

    /// <summary>How things fly.</summary>
    const string FlyPreset = "CollectElement";

    static LittleGameCtrl_CollectItem? Catches => Game as LittleGameCtrl_CollectItem;

    public sealed class Menu : LittleGameLevelsContent
    {
        [Child("CollectListView")] readonly ScrollView m_collectListView = null!;
        [Child("CollectCell_{1..10}")] readonly Cell[] m_collectItems = null!;

        public override void Refresh(LittleGameCtrl game)
        {
            base.Refresh(game);
            IReadOnlyList<LittleGameCtrl.Collectable> all = game.GetCollectables();
            for (int i = 0; i < m_collectItems.Length; i++)
            {
                m_collectItems[i].SetActive(i < all.Count);
                if (i >= all.Count)
                    continue;
                m_collectItems[i].Show(all[i]);
                m_collectItems[i].ShowProgress(all[i].ItemId);
            }
        }

        /// <summary>Brings the cell of a thing into sight.</summary>
        public Cell CellOf(int itemId)
        {
            int index = Catches!.Things.FindIndex(thing => thing.itemId == itemId);
            m_collectListView.Position = new(index / (m_collectItems.Length - 1f), 0);
            return m_collectItems[index];
        }
    }

    /// <summary>A thing on the line, with its way to the next star.</summary>
    public sealed class Cell : CollectableCell
    {
        [Child("m_panelProgress")] readonly SceneObject m_panel = null!;
        [Child("m_imageStarProgress")] readonly Image m_progress = null!;

        public void ShowProgress(int itemId)
        {
            LittleGameArchive_CollectItem.CollectState? state = Catches?.GetCollectState(itemId);
            m_panel.SetActive(state != null && state.star < Catches!.MaxStar);
            if (m_panel.ActiveSelf)
                m_progress.FillAmount = state!.count / (float)Catches!.GetStarCount(state.star);
        }

        /// <summary>Moves it to where it stands after a catch: to its end for a new star.</summary>
        public void MoveProgress(int itemId, Action onComplete)
        {
            LittleGameArchive_CollectItem.CollectState state = Catches!.GetCollectState(itemId)!;
            float progress = state.count > 0 ? state.count / (float)Catches.GetStarCount(state.star) : 1;
            Tween.To(m_progress, static bar => bar.FillAmount, static (bar, share) => bar.FillAmount = share, progress, BarSeconds).OnComplete(onComplete).Play();
        }
    }

    protected override LittleGameMenuContent MakeContent(SceneObject content) => MakePart<Menu>(content);

    /// <summary>Shows what was caught, and then what it has brought.</summary>
    public void PlayCatch(CollectData data, Position cell, Action onComplete)
    {
        if (!IsSeen)
        {
            ShowResult(data, default, onComplete);
            return;
        }
        LittleMergeLogic board = LittleMergeLogic.Instance!;
        Action unlock = board.LockTouch();
        AgileManager.Mode1(FlyPreset).Image(IconOf(data)).MoveFromTo(board.GetGridPos(cell.x, cell.y), transform.Position)
            .OnAllComplete(() => Windows.Pop<UICollectItemGenerate>(window => window.SetData(data, from => ShowResult(data, from, () =>
            {
                unlock();
                onComplete();
            })))).Play();
    }

    static string IconOf(CollectData data) => MergeDataManager.Instance!.GetItemIcon(data.ItemId);

    /// <param name="from">Where the player has just seen it.</param>
    void ShowResult(CollectData data, Vector3 from, Action onComplete)
    {
        if (data.Energy > 0)
        {
            if (GameRewardManager.Instance is { HasReward: true } rewards)
                rewards.OnAllComplete(onComplete).Show(UIWindowManager.WindowMode.Pop);
            else
                onComplete();
            return;
        }
        if (!IsSeen)
        {
            End(data, onComplete);
            return;
        }
        Cell cell = ((Menu)Content!).CellOf(data.ItemId);
        AgileManager.Mode1(FlyPreset).Image(IconOf(data)).MoveFromTo(from, cell.IconPlace)
            .OnAllComplete(() => cell.MoveProgress(data.ItemId, () => End(data, onComplete))).Play();
    }

    /// <summary>Flies a new star to the levels.</summary>
    void End(CollectData data, Action onComplete)
    {
        Refresh();
        Catches?.CheckFinish();
        if (data.Gain is not { } gain)
        {
            onComplete();
            return;
        }
        if (!IsSeen || Catches is not { } catches)
        {
            PlayGain(gain, onComplete);
            return;
        }
        var menu = (Menu)Content!;
        AgileManager.Mode1(FlyPreset).Image("ball_star").MoveFromTo(menu.CellOf(data.ItemId).StarPlace(catches.GetCollectState(data.ItemId)!.star), menu.Star.Position)
            .OnAllComplete(() => PlayGain(gain, onComplete)).Play();
    }
}
