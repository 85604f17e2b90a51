namespace Pebblewick;

/// <summary>Tells developers how somebody plays, and when he gets his next points.</summary>
public sealed class RankingDebug : UIPart
{
    [Child("DebugStr")] readonly Label m_text = null!;

    public void Refresh(LocalRankingManager ranking, LocalRankingUserData.RankingUser user)
    {
        SetActive(GameApp.DevelopMode);
        if (GameApp.DevelopMode)
            m_text.Text = ranking.Describe(user);
    }
}
