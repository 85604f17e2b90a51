namespace Pebblewick;

/// <summary>Hints, and how the player gets them.</summary>
partial class JigsawPuzzleManager
{
    const string AdPoint = "PuzzleHelp";

    public int GetHelpCount() => m_archive.helpCount;
    public void AddHelpCount(int count) => m_archive.helpCount = m_archive.helpCount.Plus(count);

    /// <summary>
    /// The piece that a hint would put into its place: the first that lies on a wrong one, else the first in the tray. Null when the player has none.
    /// </summary>
    public Origin? GetHelpOrigin()
    {
        if (Current is not { } config || GetPuzzle(config.id) is not { } puzzle)
            return null;
        if (puzzle.wrongGrids is [var wrong, ..])
            return new(-1, wrong.id);
        int slot = Array.FindIndex(puzzle.blockIds, static block => block >= 0);
        return slot < 0 ? null : new(slot, -1);
    }

    /// <summary>Puts that piece into its place.</summary>
    /// <returns>False without a hint or a piece.</returns>
    public bool UseHelp(out Displaced? displaced)
    {
        displaced = null;
        if (m_archive.helpCount <= 0 || GetHelpOrigin() is not { } origin || !MoveToGrid(origin, BlockAt(origin), out displaced))
            return false;
        m_archive.helpCount--;
        return true;
    }

    /// <summary>The price of hints, which get dearer with each purchase of a day.</summary>
    public JigsawPuzzleSettingData.HelpCost GetHelpCost() => Config.helpCost[Math.Min(m_archive.helpTimes, Config.helpCost.Count - 1)];

    /// <returns>False when the diamonds don't suffice.</returns>
    public bool TryBuyHelp()
    {
        JigsawPuzzleSettingData.HelpCost cost = GetHelpCost();
        if (!LocalUser.Current.UseDiamond(cost.price, "Puzzle_Help"))
            return false;
        m_archive.helpCount += cost.count;
        m_archive.helpTimes++;
        return true;
    }

    public bool CanGetAdsHelp() => m_archive.freeHelpTimes < Config.freeHelpTimes && GameApp.Ads?.IsActive(AdPoint) == true;
    public static int GetAdsHelpCount() => Config.freeHelpCount;

    /// <summary>The player is offered an ad for hints.</summary>
    public static void OfferAdsHelp() => GameApp.Ads?.TrackLogicPoint(AdPoint);

    /// <summary>Shows an ad that brings hints when it was watched.</summary>
    public void WatchAdsHelp(Action onWatched) => AdsAdapter.Watch(AdPoint, () =>
    {
        m_archive.helpCount += Config.freeHelpCount;
        m_archive.freeHelpTimes++;
        GameApp.Instance?.SaveSoon();
        onWatched();
    });
}
