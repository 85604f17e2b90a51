namespace Pebblewick.TestHost;

/// <summary>Takes what the shop offers, and keeps account of what each kind of gift brings.</summary>
partial class StoryPlayer
{
    /// <summary>What came from where: energy, diamonds, and items by what they would cost in diamonds.</summary>
    public Dictionary<string, (int Times, int Energy, int Diamonds, int Items)> Income { get; } = [];

    /// <summary>
    /// All that can be had today, the best first, since the store may give no more than one thing. On the first day he waits for the starter gift.
    /// </summary>
    void TakeOffersOfShop()
    {
        for (int i = 0; DailyRewardManager.Instance is { } daily && DailyRewardManager.IsActive() && !daily.IsClaimed(i); i++)
            Take("gifts of the day", () => daily.SendReward(i));
        StartGiftSettingData starter = StartGiftSettingData.Instance;
        if (User.MergeLevel < starter.openLevel)
            return;
        if (!Income.ContainsKey("starter gift"))
            TakeOffer("starter gift", starter.purchaseId, () => Accept(starter.rewards.mergeRewards));
        else if (WeeklyGiftSettingData.Instance.configs.Find(static gift => gift.openDay.Contains(GameApp.CalendarTime.DayOfWeek)) is { } gift)
            TakeOffer("gift of the weekday", gift.purchaseId, () => Accept(gift.rewards.mergeRewards));
        ExemptAdsConfig card = ExemptAdsConfig.Instance;
        if (User.MergeLevel >= card.openLevel && !Income.ContainsKey("card without ads"))
            TakeOffer("card without ads", card.purchaseCode, () => Accept(card.rewards.mergeRewards));
        EnergyGiftSettingData energy = EnergyGiftSettingData.Instance;
        if (User.MergeLevel >= energy.openLevel)
            TakeOffer("energy gift", energy.purchaseId, () => Accept(energy.rewards));
        foreach (ShopSettingData.DiamondItem pack in ShopSettingData.Instance.DiamondItems.AsEnumerable().Reverse())
            TakeOffer("diamonds of the shop", pack.purchaseCode, () => User.AddDiamond(pack.diamondCount, ""));
    }

    /// <summary>In the flash sale, where there is one.</summary>
    static void BuyWhatOrdersNeed()
    {
        for (int i = 0; FlashSalesManager.Instance?.GetFlashItem(i) is { } item; i++)
        {
            while (item.count > 0 && FlashSalesManager.IsWanted(item) && CanSpare(item.price))
                FlashSalesManager.Instance.Buy(item);
        }
    }

    static void Accept(IEnumerable<MergeReward> rewards)
    {
        foreach (MergeReward reward in rewards)
            reward.Accept("");
    }

    /// <param name="purchaseCode">0 for what is no offer.</param>
    bool TakeOffer(string name, int purchaseCode, Action give)
    {
        if (purchaseCode != 0 && (m_kind.Takes == PlayerKind.Offers.None || !GamePurchase.CanBuy(purchaseCode)))
            return false;
        Take(purchaseCode == 0 ? name + ", free" : name, purchaseCode == 0 ? give : () => GamePurchase.Store.Buy(PurchaseSetting.GetPurchaseItem(purchaseCode)!, give));
        return true;
    }

    void Take(string name, Action give)
    {
        (int energy, int diamonds, int items) = (HeartManager.heartCount, User.Diamond, Board.GetRewardItemCount());
        give();
        (int moreEnergy, int moreDiamonds, int moreItems) = (HeartManager.heartCount - energy, User.Diamond - diamonds, Board.GetRewardItemCount() - items);
        if (moreEnergy == 0 && moreDiamonds == 0 && moreItems == 0)
            return;
        (int times, int allEnergy, int allDiamonds, int allItems) = Income.GetValueOrDefault(name);
        Income[name] = (times + 1, allEnergy + moreEnergy, allDiamonds + moreDiamonds, allItems + Board.GetRewardItems().Take(moreItems).Sum(static item => PriceOf(item.mergeId)));
    }

    /// <summary>As the flash sale has it.</summary>
    static int PriceOf(int item) => FlashSalesSettingData.Instance.boosterGrids.SelectMany(static grid => grid.items).FirstOrDefault(other => other.itemId == item)?.price
        ?? (int)MathF.Ceiling(FlashSalesSettingData.Instance.flashRatio * Catalogue.GetItemSellValue(item));
}
