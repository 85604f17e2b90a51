using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>The cell in which all lists of the game show a reward. What it lacks, it leaves out.</summary>
public sealed class UIRewardItemModule : Component
{
    /// <summary>The package of cards whose content is told.</summary>
    const int ExplainedPackage = 5;

    public Image? imageIcon;
    public Label? textCount;
    public Button? buttonCardTip;

    /// <summary>Where the explanation stands, seen from the cell.</summary>
    public Vector2 offset = new(0, 100);

    MergeReward? m_reward;

    protected override void Awake()
    {
        if (buttonCardTip.Alive())
            buttonCardTip.Clicked += OnClickTip;
    }

    public MergeReward? GetReward() => m_reward;

    public void SetActive(bool active) => Object.SetActive(active);

    public void Refresh(MergeReward reward)
    {
        m_reward = reward;
        SetActive(true);
        imageIcon?.SetSprite(reward.GetRewardIcon());
        if (textCount != null)
            textCount.Text = reward.GetCountStr();
        buttonCardTip?.SetActive(reward is { type: RewardType.PetPuzzle or RewardType.Skin }
            or { type: RewardType.CardPackage, cardPackageId: ExplainedPackage });
    }

    /// <summary>Shows as many rewards as there are cells.</summary>
    public static void ShowRewards(IReadOnlyList<UIRewardItemModule> cells, IReadOnlyList<MergeReward> rewards)
    {
        for (int i = 0; i < cells.Count; i++)
        {
            if (i < rewards.Count)
                cells[i].Refresh(rewards[i]);
            else
                cells[i].SetActive(false);
        }
    }

    public void OnClickTip()
    {
        if (m_reward is { type: RewardType.CardPackage or RewardType.PetPuzzle or RewardType.Skin })
            UICardPackageTip.ShowTip(this);
    }
}
