namespace Pebblewick;

/// <summary>Hints, and how the player gets them.</summary>
partial class JigsawPuzzleManager
{
    const string AdPoint = "PuzzleHelp";

    public int GetHelpCount() => m_archive.helpCount;
    public void AddHelpCount(int count) => m_archive.helpCount += count;
    public void UseHelpCount() => m_archive.helpCount = Math.Max(0, m_archive.helpCount - 1);

    /// <summary>They get dearer with each purchase of a day.</summary>
    public JigsawPuzzleSettingData.HelpCost GetHelpCost() => Config.helpCost[Math.Min(m_archive.helpTimes, Config.helpCost.Count - 1)];

    /// <returns>False when the diamonds don't suffice.</returns>
    public bool TryBuyHelp()
    {
        JigsawPuzzleSettingData.HelpCost cost = GetHelpCost();
        if (LocalUser.Current.Diamond < cost.price)
            return false;
        LocalUser.Current.UseDiamond(cost.price, "Puzzle_Help");
        m_archive.helpCount += cost.count;
        m_archive.helpTimes++;
        GameApp.Instance?.SaveSoon();
        return true;
    }

    public bool CanGetAdsHelp() => m_archive.freeHelpTimes < Config.freeHelpTimes && GameApp.Ads?.GetResult(AdPoint) == ShowResult.Success;
    public static int GetAdsHelpCount() => Config.freeHelpCount;

    /// <summary>Shows an ad that brings hints when it was watched.</summary>
    public void ShowAd(Action onWatched) => GameApp.Ads?.ShowAds(AdPoint, () =>
    {
        m_archive.helpCount += Config.freeHelpCount;
        m_archive.freeHelpTimes++;
        GameApp.Instance?.SaveSoon();
        onWatched();
    });
}
