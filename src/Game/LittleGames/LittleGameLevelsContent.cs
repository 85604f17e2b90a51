/*
 * Draws the level, its bar and reward box, the gift button and the bubble from the current
 * LittleGameCtrl_Levels. Refresh sets them all at once from the controller's present state, while
 * MoveBar and FillBar animate the bar and call onComplete when done. MoveBar works from a Gain, a
 * record of how things stood at that moment, so the bar can be played after the archive has moved
 * on.
 */
namespace Pebblewick;

/// <summary>What the menus of games with levels have: the level, the gift, and the bubble in which items wait.</summary>
public abstract class LittleGameLevelsContent : LittleGameMenuContent
{
    const float BarSeconds = .5f;

    [Child] readonly Image m_imageProgress = null!;
    [Child] readonly Label m_textProgress = null!;
    [Child] readonly Label m_textLevel = null!;
    [Child] readonly SceneObject m_imageStar = null!;
    [Child] readonly SceneObject m_buttonGift = null!;
    [Child] readonly SceneObject m_buttonBubble = null!;
    [Child] readonly Image m_imageBubbleIcon = null!;
    [Child("BubbleCount")] readonly SceneObject m_bubbleCount = null!;
    [Child] readonly Label m_textBubble = null!;

    /// <summary>
    /// Null when no little game runs or when the current one has no levels; the users of this
    /// property then do nothing or show no rewards.
    /// </summary>
    static LittleGameCtrl_Levels? Levels => LittleGameManager.Instance?.GameCtrl as LittleGameCtrl_Levels;

    public Transform Star => m_imageStar.Transform;
    public SceneObject Bubble => m_buttonBubble;
    public Vector3 BubblePlace => m_imageBubbleIcon.Transform.Position;

    public override void Refresh(LittleGameCtrl game)
    {
        base.Refresh(game);
        if (Levels is not { } levels)
            return;
        ShowBar(levels.GetLevelProgress(), levels.GetLevelProgressStr());
        ShowLevel(levels);
        ShowBox(levels.GetRewardBoxId(), levels.GetLevelRewards().Count == 0);
        m_buttonGift.SetActive(levels.Gift.HasMore);
        // The item and the count come from different places: a game may offer a new item while
        // nothing waits, so the bubble can show with a count of 0. The number itself appears only
        // from two on.
        ShowBubble(levels.GetBubbleItem(), levels.AreaArchive.rewardItems.Count);
    }

    public void ShowLevel(LittleGameCtrl_Levels levels) => m_textLevel.Text = levels.GetLevelStr();

    protected override IReadOnlyList<MergeReward> GetRewards() => Levels?.GetLevelRewards() ?? [];

    void ShowBubble(int item, int waiting)
    {
        m_bubbleCount.SetActive(waiting > 1);
        m_textBubble.Text = $"{waiting}";
        m_buttonBubble.SetActive(item >= 0);
        m_imageBubbleIcon.SetActive(item >= 0);
        if (item >= 0)
            m_imageBubbleIcon.SetSprite(MergeDataManager.Instance!.GetItemIcon(item));
    }

    /// <summary>Shows the bubble empty, since its picture is on its way to the board.</summary>
    public void EmptyBubble() => m_imageBubbleIcon.SetActive(false);

    void ShowBar(float progress, string text) => (m_imageProgress.FillAmount, m_textProgress.Text) = (progress, text);

    /// <summary>Moves the bar to where it stood then; past its end when a level was completed.</summary>
    public void MoveBar(LittleGameCtrl_Levels.Gain gain, Action onComplete)
    {
        // A BoxId other than 0 means a level was completed. From .8 with a Progress of .3 the bar
        // runs to 1, drops to 0, takes the new text and runs to .3, which is two moves of
        // BarSeconds. Several levels completed at once still fill it just once.
        if (gain.BoxId == 0)
        {
            m_textProgress.Text = gain.Text;
            Move(gain.Progress, onComplete);
        }
        else
            Move(1, () =>
            {
                if (m_imageProgress.Alive())
                    (m_imageProgress.FillAmount, m_textProgress.Text) = (0, gain.Text);
                Move(gain.Progress, onComplete);
            });
    }

    /// <summary>Fills the bar of a level that is complete.</summary>
    public void FillBar(int exp, Action onComplete)
    {
        m_textProgress.Text = $"{exp} /{exp}";
        Move(1, onComplete);
    }

    /// <summary>
    /// Starts from what the bar shows now. The menu may be gone before the tween ends, so each step
    /// checks that the image is still alive.
    /// </summary>
    void Move(float progress, Action onComplete) => Tween.Value(m_imageProgress.FillAmount, progress, BarSeconds, value =>
    {
        if (m_imageProgress.Alive())
            m_imageProgress.FillAmount = value;
    }).OnComplete(onComplete).Play();

    [Click("m_buttonGift")]
    static void OnClickGift() => Windows.Pop<UILittleGameGift>();

    [Click("m_buttonBubble")]
    void OnClickBubble()
    {
        if (Levels is not { } levels)
            return;
        if (!levels.OpenBubble())
            BlockTip.Show(BlockTip.BoardIsFull, m_buttonBubble.Transform);
        // Runs whether or not the bubble opened, so that icon and count match what waits now.
        levels.RefreshMenuWindow();
    }
}
