namespace Pebblewick;

/// <summary>
/// A window that shows all that one can collect in the game: how far the player is when it opens and when it ends, and all of it when nothing
/// is missing.
/// </summary>
public abstract class LittleGameSheet : LittleGameWindow<LittleGameSheet.Sheet>
{
    const int Columns = 5;

    /// <summary>The height of the window, and of the row with rewards.</summary>
    const float Height = 1150, RewardsHeight = 180;

    public sealed class Sheet : UIPart<LittleGameSheet>
    {
        [Child("Panel")] readonly RectTransform? m_panel = null;
        [Child("Item_{1..10}")] readonly Cell[] m_items = null!;
        [Child] readonly Label? m_textCountdown = null;
        [Child("m_buttonOk/Text")] readonly Label m_textOk = null!;
        [Child("RewardBoard")] readonly SceneObject m_rewardBoard = null!;
        [Child("RewardItem_{1..4}")] readonly UIRewardItemModule[] m_rewardItems = null!;

        public void Show(IReadOnlyList<LittleGameCtrl.Collectable> all, IReadOnlyList<MergeReward> rewards)
        {
            for (int i = 0; i < m_items.Length; i++)
            {
                m_items[i].SetActive(i < all.Count);
                if (i < all.Count)
                    m_items[i].Show(all[i], hasNext: all[i].Stars == null && i < all.Count - 1 && (i + 1) % Columns != 0);
            }
            m_rewardBoard.SetActive(rewards.Count > 0);
            m_panel?.Height = rewards.Count > 0 ? Height + RewardsHeight : Height;
            UIRewardItemModule.ShowRewards(m_rewardItems, rewards);
        }

        public void ShowTime(string text) => m_textCountdown?.Text = text;
        public void ShowAnswer(string key) => m_textOk.Text = LocalizationManager.GetLocalizationStr(key);

        [Click("m_buttonOk")]
        void Confirm() => Window.OnClickOk();

        [Click("m_buttonClose")]
        void Close() => Window.OnBackKey();

        [Click("m_buttonMask")]
        void ClickBeside() => Window.OnClickBeside();

        [Click("m_buttonHelp")]
        static void Help() => Windows.PopSub<UILittleGameHelp>();
    }

    /// <summary>Something that one can collect, with the arrow to what follows from it.</summary>
    public sealed class Cell : CollectableCell
    {
        [Child] readonly SceneObject m_imageArrow = null!;

        public void Show(LittleGameCtrl.Collectable item, bool hasNext)
        {
            Show(item);
            m_imageArrow.SetActive(hasNext);
        }
    }

    /// <summary>What it shows, each grey until the player has it.</summary>
    protected virtual IReadOnlyList<LittleGameCtrl.Collectable> GetItems(LittleGameCtrl game) => game.GetCollectables();

    /// <summary>What the player gets with it.</summary>
    protected virtual IReadOnlyList<MergeReward> Rewards => [];

    protected override void Refresh(LittleGameCtrl game)
    {
        Content!.Show(GetItems(game), Rewards);
        Content.ShowTime(game.GetCountdownStr());
    }

    protected override void OnUpdate()
    {
        if (Game is { } game)
            Content?.ShowTime(game.GetCountdownStr());
    }

    protected virtual void OnClickOk() => OnBackKey();
    protected virtual void OnClickBeside() => OnBackKey();
    protected override void OnBackKey() => Windows.ClosePop();
}
