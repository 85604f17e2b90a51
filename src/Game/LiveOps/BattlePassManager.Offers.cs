namespace Pebblewick;

/// <summary>Tickets, and when the window comes by itself.</summary>
partial class BattlePassManager
{
    /// <summary>The tutorial that explains the pass.</summary>
    const int Lesson = 28;

    public static bool PopedTipWindow { get => DB.GetBool(PoppedKey); set => DB.SetBool(PoppedKey, value); }

    /// <summary>Once a day, and for a new level, as soon as the player knows what it is.</summary>
    public bool NeedPopTipWindow() => IsActive() && IsExplained && (!PopedTipWindow || waittingPlayLevelUpEffect);

    static bool IsExplained => LocalUser.Current.CloseFTUE || FtueManager.Instance?.IsFinishedFTUE(Lesson) == true;

    public static void PerDayLogic() => PopedTipWindow = false;

    public void BuyTicket() => Buy(Config.vipBuyCode, ["UIBattlePass_Vip", "UIBattlePass_TicketTrack"], Config.vipRewards, Supplement);

    public void BuySuperTicket() =>
        Buy(Config.superBuyCode, ["UIBattlePass_Super", "UIBattlePass_TicketTrack", "UIBattlePassSuperTip_2"], Config.superRewards, SupplementSuper);

    public void BuyUpgradeTicket() => Buy(Config.upgradeBuyCode, ["UIBattlePass_Super", "UIBattlePassSuperTip_2"], Config.upgradeRewards, SupplementUpgrade);

    /// <summary>
    /// Takes the offer of a ticket. When all was shown, the player comes to the pass, also from the window for energy, of which he has enough
    /// now.
    /// </summary>
    /// <param name="texts">Name the ticket and what it does.</param>
    /// <param name="rewards">What comes with it at once.</param>
    void Buy(int purchaseCode, string[] texts, MergeReward[] rewards, Action supplement)
    {
        if (CurrentData == null)
            return;
        string contents = string.Join('\n', [.. texts.Select(LocalizationManager.GetLocalizationStr), GamePurchase.Describe(rewards)]);
        GamePurchase.Buy(purchaseCode, contents, () =>
        {
            supplement();
            ShowRewards();
        });
    }

    static void ShowRewards()
    {
        GameRewardManager rewards = GameRewardManager.Instance!;
        if (!rewards.HasReward)
        {
            if (Windows.CurrentPop is UIBattlePassTicket or UIBattlePassSuperTicket or UIBattlePassUpgrade)   // a payment may last longer
                Windows.ClosePop();
            return;
        }
        if (!UIWindowManager.Instance!.IsWaiting(Windows.Get<UIBattlePass>()))
        {
            UIWindowManager.Instance.ClearWindowStack();
            rewards.OnAllComplete(static () => Windows.Pop<UIBattlePass>());
        }
        rewards.Show(UIWindowManager.WindowMode.Pop);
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

    /// <summary>Gives the better ticket to those who have the first.</summary>
    public void SupplementUpgrade()
    {
        if (CurrentData is not { paidSuper: false } pass)
            return;
        pass.paidSuper = true;
        foreach (MergeReward reward in Config.upgradeRewards)
            reward.Accept(PaidSource);
        OnGetExp(Config.upgradeExp);
    }

    void GiveTicket(int exp)
    {
        AcceptReward(0, free: false);
        HeartManager.RefreshMaxHeart();
        HeartManager.AddHeart(Config.ticketHeart, "Payment:BuyBattlePass", refresh: true);
        OnGetExp(exp);
    }
}
