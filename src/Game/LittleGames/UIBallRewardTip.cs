/*
 * Fills a pop-up from the levels game that is running, in one pass before it is shown: banner,
 * share of progress, title, and a row with number and rewards for a level. The rows are fixed in
 * the window and the levels of the config are laid over them by index.
 */
namespace Pebblewick;

/// <summary>All levels of a game with what they bring.</summary>
public sealed class UIBallRewardTip : UIWindow
{
    [Child] readonly Image m_imageBg = null!;
    [Child] readonly Image m_imageProgress = null!;
    [Child] readonly Label m_textTitle = null!;
    [Child("LevelItem_{1..10}")] readonly UILevelItem[] m_levelItems = null!;

    public sealed class UILevelItem : UIPart
    {
        [Child("TextLevel")] readonly Label m_textLevel = null!;
        [Child("RewardItem_{1..3}")] readonly UIRewardItemModule[] m_rewardItems = null!;

        public void Show(int number, IReadOnlyList<MergeReward> rewards)
        {
            m_textLevel.Text = $"{number}";
            UIRewardItemModule.ShowRewards(m_rewardItems, rewards);
        }
    }

    protected override void OnPreShow()
    {
        if (LittleGameManager.Instance?.GameCtrl is not LittleGameCtrl_Levels game)
            return;
        m_imageBg.SetSprite(game.Theme.GetBanner());
        m_imageProgress.FillAmount = game.GetRewardProgress();
        m_textTitle.Text = LocalizationManager.GetLocalizationStr("UI_Title_" + game.Name);
        List<LittleGameConfig_Levels.LevelConfig> levels = game.Config.levelConfigs;
        // Rows without a level are hidden, and levels beyond the last row are left out. With 7
        // levels and 10 rows, rows 0 to 6 show the numbers 1 to 7.
        for (int i = 0; i < m_levelItems.Length; i++)
        {
            m_levelItems[i].SetActive(i < levels.Count);
            if (i < levels.Count)
                m_levelItems[i].Show(i + 1, levels[i].rewards);
        }
    }

    [Click("m_buttonClose"), Click("m_buttonMask")]
    protected override void OnBackKey() => Windows.ClosePop();
}
