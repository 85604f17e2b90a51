/*
 * Prices, opens and breaks the bubbles on the board, which are items whose rewardCd is still above
 * 0 and whose rewardFromId is the item inside. To open one, KeepBubbleData first remembers the
 * selected cell and item, and BuyBubble then works from that memory, as the board may have changed
 * in between. The item takes the place of the bubble or, if that has gone, lands in the reward
 * box. BreakBubble leaves a coin instead.
 */
namespace Pebblewick;

/// <summary>Bubbles, which hold an item for a price or a time.</summary>
partial class MergeLogic
{
    /// <summary>The bubble that the player is about to open.</summary>
    (Position Cell, int ItemId) m_bubble = (Position.UnAvailablePos, -1);

    /// <summary>
    /// Both numbers have to be above 0; an item whose time has run out no longer counts.
    /// </summary>
    public int GetBubbleCount() => Find(static item => item is { rewardCd: > 0, rewardFromId: > 0 }).Count;
    public bool HasEnergyBubble() => Find(static item => item is { rewardCd: > 0, rewardFromId: Items.BubbleEnergy }).Count > 0;

    /// <summary>Remembers the selected bubble for <see cref="BuyBubble"/>.</summary>
    public void KeepBubbleData(int itemId) => m_bubble = (SelectPos, itemId);

    /// <summary>Opens the remembered bubble. If it burst during an ad, its item comes into the reward box.</summary>
    /// <param name="cost">0: for nothing, or after an ad.</param>
    public void BuyBubble(int cost)
    {
        (Position cell, int itemId) = m_bubble;
        // Also stops a second call after a successful one, because the remembered cell is cleared
        // below.
        if (!cell.IsAvailable() || !Catalogue.IsAvailableItem(itemId))
            return;
        // The item is compared as well, since another bubble may lie in the cell by now.
        bool isThere = GetMergeItem(cell) is { rewardCd: > 0 } bubble && bubble.rewardFromId == itemId;
        // A bubble that has gone can't be paid for, and this is checked before any diamonds are
        // spent. A refusal keeps the memory, so the player can try again.
        if ((!isThere && cost > 0) || !SpendDiamonds(cost, "BuyBubble"))
            return;
        m_bubble.Cell = Position.UnAvailablePos;
        // Openings after an ad count too, and GetBuyBubblePrice compares this number with the free
        // ones allowed.
        if (cost == 0)
            Player.BubbleFreeTimes++;
        // An unavailable position makes SetMergeItem use the reward box, so whatever lies in the
        // cell now is left alone.
        SetMergeItem(isThere ? cell : Position.UnAvailablePos, MergeDataManager.GetMergeGroupId(itemId), MergeDataManager.GetMergeLevel(itemId));
        if (isThere)
            ShowBubbleGone(cell, "sound_bubbleuse");
        TellOpened(itemId, cost);
    }

    /// <summary>The price of a bubble in diamonds.</summary>
    public int GetBuyBubblePrice(int groupId, int mergeLevel)
    {
        BubbleSettingData.ConfigGroup config = BubbleSettingData.Instance.config;
        // Comes before all other prices, so it holds for every group: with freeTimes at 2, the
        // price is 0 while the count is 0 or 1.
        if (Player.BubbleFreeTimes < config.freeTimes)
            return 0;
        if (groupId == Items.Groups.Energy)
            return config.energyPrice;
        if (groupId == Items.Groups.Medal)
            return config.passPrice;
        if (Catalogue.GetCollectConfig(groupId, mergeLevel) != null || Catalogue.GetSpecialConfig(groupId, mergeLevel) != null)
            return config.specialPrice;
        // Rounded up a second time, as the catalogue has already rounded: 13 times a factor of 0.5
        // gives 7.
        int price = (int)MathF.Ceiling(ChainManager.GetPriceFactor(groupId) * Catalogue.GetBuyBubblePrice(groupId, mergeLevel));
        // Only prices below the limit get the extra: with a limit of 10 and an extra of 5, 9
        // becomes 14 and 10 stays 10.
        return price < config.extraCostLimit ? price + config.extraCost : price;
    }

    /// <summary>Up to this price an ad can open it.</summary>
    public int GetCanWatchBubbleAdsCost() => BubbleSettingData.Instance.config.canWatchBubbleCost;

    /// <summary>The player doesn't want it: a coin stays.</summary>
    public void BreakBubble(Position position)
    {
        // Only an empty cell is turned away. Any item here would become a coin, so the caller has
        // to pass the cell of a bubble.
        if (GetMergeItem(position) == null)
            return;
        AnalyticsManager.LogEvent<AnalyticsGA>("BreakBubble");
        SetMergeItem(position, MergeDataManager.GetMergeGroupId(Items.Coin), MergeDataManager.GetMergeLevel(Items.Coin));
        ShowBubbleGone(position, "sound_bubblebreak");
    }

    void ShowBubbleGone(Position cell, string sound)
    {
        mergeView.RefreshItem(cell);
        mergeView.PlayBlockEffect(cell.x, cell.y, "Effect_Bubble", above: true, asAnimation: true, null);
        GameAudioManager.PlaySound(sound);
    }

    void TellOpened(int itemId, int cost)
    {
        const string Counter = "TotalOpenBubbles";

        LogAddRewardEvent(itemId, "Bubble");
        MergeDataManager.ParseMergeId(itemId, out int group, out int level);
        string kind = group switch
        {
            Items.Groups.Energy => "Energy",
            Items.Groups.Refill => "Refill",
            Items.Groups.Infinity => "InfiniteHeart",
            Items.Groups.Camera => "Camera",
            _ => "MergeItem",
        };
        AnalyticsManager.LogEvent<AnalyticsGA>((cost > 0 ? "DiamondOpenBubble:" : "AdsOpenBubble:") + kind);
        if (GameUtils.IsBaseContainerMainItem(group))
        {
            // With an ad limit of 20, a price of 25 is "NoAds:Buy"; a price of 15 is "Ads:Buy"
            // when paid and "Ads:Watch" when not. The price is asked after BuyBubble has raised
            // the free count.
            string way = GetCanWatchBubbleAdsCost() < GetBuyBubblePrice(group, level) ? "NoAds:Buy" : cost > 0 ? "Ads:Buy" : "Ads:Watch";
            AnalyticsManager.LogEvent<AnalyticsGA>($"Bubble:{way}:{level}");
        }
        DB.SetInt(Counter, DB.GetInt(Counter) + 1);
        int value = DifficultyOf(itemId);
        ShuShuSDK.Track_get_item_source("Bubble", itemId, value);
        ShuShuSDK.Track_OpenBubble(itemId, Catalogue.GetItemIcon(itemId), cost == 0 ? 1 : 0, cost, value);
    }
}
