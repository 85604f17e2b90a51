using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>While the player is at a jigsaw, or pieces fly home, these stand in place of the stars.</summary>
partial class UIResPanel
{
    const string BlockIcon = "ImageBlockIcon";

    [Child("ButtonBlock")] SceneObject m_buttonBlock = null!;
    [Child("TextBlockCount")] Label m_blockText = null!;

    /// <summary>Flights of pieces that are on their way.</summary>
    int m_blockFlights;

    public void RefreshPuzzleBlock()
    {
        m_buttonBlock.SetActive(JigsawPuzzleManager.IsActive && (GameScreens.Current == GameScreen.Jigsaw || m_blockFlights > 0));
        m_blockText.Text = $"{JigsawPuzzleManager.Instance?.GetBlockCount()}";
        RefreshStarActive();
    }

    void PlayCollectPuzzle(RewardType type, Transform from, int count, Action? onComplete)
    {
        m_blockFlights++;
        RefreshPuzzleBlock();
        PlayCollect(RewardKinds.Of(type).Icon(new()), ScreenPoint(from), Child(BlockIcon).Transform, count, () =>
        {
            m_blockFlights--;
            RefreshPuzzleBlock();
            onComplete?.Invoke();
        });
    }

    [Click("ButtonBlock")]
    static void OnClickBlock() => Windows.Pop<UIGetMorePuzzle>();
}
