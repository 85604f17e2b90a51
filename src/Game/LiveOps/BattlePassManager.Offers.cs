namespace Pebblewick;

/// <summary>Tickets, and when the window comes by itself.</summary>
partial class BattlePassManager
{
    /// <summary>The tutorial that explains the pass.</summary>
    const int Lesson = 28;

    public static bool PopedTipWindow { get => DB.GetBool(PopedKey); set => DB.SetBool(PopedKey, value); }

    /// <summary>Once a day, and for a new level, as soon as the player knows what it is.</summary>
    public bool NeedPopTipWindow() => IsActive() && IsExplained && (!PopedTipWindow || waittingPlayLevelUpEffect);

    static bool IsExplained => LocalUser.Current.CloseFTUE || FtueManager.Instance?.IsFinishedFTUE(Lesson) == true;

    public static void PerDayLogic() => PopedTipWindow = false;

    public void BuyTicket() => Buy(Config.vipBuyCode, Supplement);
    public void BuySuperTicket() => Buy(Config.superBuyCode, SupplementSuper);
    public void BuyUpgradeTicket() => Buy(Config.upgradeBuyCode, SupplementUpgrade);

    /// <summary>The pass waits below the offer, and comes back when all was shown.</summary>
    void Buy(int purchaseCode, Action supplement)
    {
        if (CurrentData == null)
            return;
        GamePurchase.Buy(purchaseCode, () =>
        {
            supplement();
            if (GameRewardManager.Instance!.HasReward)
                GameRewardManager.Instance.Show(UIWindowManager.WindowMode.Pop);
            else
                Windows.ClosePop();
        });
    }

    /// <summary>Gives the first ticket with what comes with it.</summary>
    public void Supplement()
    {
        if (CurrentData is not { } pass)
            return;
        pass.paid = true;
        GiveTicket(exp: 0);
    }

    /// <summary>Gives the better ticket with what comes with it.</summary>
    public void SupplementSuper()
    {
        if (CurrentData is not { } pass)
            return;
        pass.paidSuper = true;
        GiveTicket(Config.superExp);
    }

    /// <summary>The better one for those who have the first.</summary>
    public void SupplementUpgrade()
    {
        if (CurrentData is not { paidSuper: false } pass)
            return;
        pass.paidSuper = true;
        foreach (MergeReward reward in Config.upgradeRewards)
            reward.Accept(PaidSource);
        AddExp(Config.upgradeExp);
    }

    void GiveTicket(int exp)
    {
        AcceptReward(0, free: false);
        HeartManager.RefreshMaxHeart();
        HeartManager.AddHeart(Config.ticketHeart, "Payment:BuyBattlePass", refresh: true);
        AddExp(exp);
    }
}
