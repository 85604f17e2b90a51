namespace Pebblewick;

/// <summary>
/// Stars of orders bring diamonds into a pig. From half full on the player can take them, and gets a larger pig. One that has waited too long
/// goes, and the next is smaller; when there is something in it, the player is asked first.
/// </summary>
public sealed class PiggyBankManager
{
    const string Key = "UserPiggyBankData", TipKey = "PiggyBank_PopTip", FullKey = "PiggyBank_PopFull";

    /// <summary>From this part on, a pig can be taken.</summary>
    const float Enough = .5f;

    float m_time;

    public PiggyBankManager()
    {
        Instance = this;
        userData = ArchiveLoader.Load<PiggyBankUserData?>(Key, static () => null);
        if (userData is { } bank)
            bank.currentLevel = Math.Clamp(bank.currentLevel, 0, Levels.Length - 1);
    }

    public static PiggyBankManager? Instance { get; private set; }

    /// <summary>Null before the first one.</summary>
    public PiggyBankUserData? userData { get; private set; }

    /// <summary>Something came into the pig since the player last saw it.</summary>
    public bool diamondChanged { get; private set; }

    /// <summary>The pig's time is over, and the player may take what is in it once more.</summary>
    public bool WaittingResetData { get; private set; }

    /// <summary>The last pig that was taken, and what was in it.</summary>
    public (int Level, int Diamonds) LastTaken { get; private set; }

    static PiggyBankSettingData.PiggyBankLevel[] Levels => PiggyBankSettingData.Instance.levelConfig;

    public int CurrentLevel => userData?.currentLevel ?? 0;
    public int CurDiamond => userData?.currentDiamond ?? 0;
    public int CurMaxDiamond => userData == null ? 0 : Levels[CurrentLevel].maxLimit;

    /// <summary>The diamonds with which the pig can be taken.</summary>
    public int CurMinDiamond => (int)MathF.Ceiling(CurMaxDiamond * Enough);

    public float CurProgress => userData == null ? 0 : CurDiamond / (float)CurMaxDiamond;
    public int CurPurchaseId => Levels[CurrentLevel].purchaseCode;

    /// <summary>The part of a full price that the player saves.</summary>
    public float CurDiscount => Levels[CurrentLevel].showDiscount;

    /// <summary>Whether there is enough in it.</summary>
    public bool CanTake => userData != null && CurProgress >= Enough;

    /// <summary>Whether the player can have a pig. Who has one keeps it, since the first one once came at a lower level.</summary>
    public static bool IsOpenAble() => ActivityManager.Instance?.IsActive(ActivityIdentifier.PiggyBank) == true
        && (LocalUser.Current.MergeLevel >= PiggyBankSettingData.Instance.OpenLevel || Instance?.userData != null);

    public bool IsActive() => IsOpenAble();

    public string GetTimeString() => userData == null ? ""
        : WaittingResetData ? LocalizationManager.GetLocalizationStr("TimeUp")
        : new TimeSpan(userData.endTick - GameApp.WaitTime.Ticks).GetCountdownStr();

    public void OnUpdate()
    {
        if (Time.Now < m_time || !IsOpenAble())
            return;
        m_time = Time.Now + 1;
        if (userData == null)
            Begin(0);
        else if (!WaittingResetData && GameApp.WaitTime.Ticks >= userData.endTick)
            OnTimeUp();
    }

    /// <summary>An order was served. Only its stars count, not those that come from elsewhere.</summary>
    public void OnOrderServed(MergeTask.TaskItem order)
    {
        if (!IsActive())
            return;
        foreach (MergeReward reward in order.rewards)
        {
            if (reward.type == MergeReward.RewardType.Star)
                OnGetStar(reward.count);
        }
    }

    /// <summary>An order has paid stars.</summary>
    public void OnGetStar(int count)
    {
        if (userData == null)
            Begin(0);
        float starsForOne = AutoTaskSettingData.Instance.defaultRatio * LocalUser.Current.MergeLevel * PiggyBankSettingData.Instance.starToDiamondTime[CurrentLevel];
        AddDiamonds((int)MathF.Floor(count / starsForOne));
        diamondChanged = true;   // even by nothing: the pig has heard them
    }

    /// <summary>Puts diamonds into the pig. What has no room is lost.</summary>
    public void AddDiamonds(int diamonds)
    {
        if (diamonds < 1 || CurDiamond >= CurMaxDiamond)
            return;
        userData!.currentDiamond = Math.Min(CurDiamond + diamonds, CurMaxDiamond);
        diamondChanged = true;
        Save();
    }

    /// <summary>Gives what is in a pig, and brings a larger one. The window of that shows the diamonds.</summary>
    public void Take(PiggyBankUserData pig)
    {
        LastTaken = (pig.currentLevel, pig.currentDiamond);
        LocalUser.Current.AddDiamond(pig.currentDiamond, "Payment:PiggyBank");
        if (pig == userData)   // its time may end before the payment does
            LevelUp();
    }

    void LevelUp() => Begin(CurrentLevel + 1);

    /// <summary>The larger pig alone, for a player who got the diamonds of the last one by another way.</summary>
    public void Supplement()
    {
        LevelUp();
        GameApp.Instance!.SaveGame(syncToCloud: true);
    }

    public void OnBuy()
    {
        if (!CanTake)
            return;
        PiggyBankUserData pig = userData!;
        GamePurchase.Buy(CurPurchaseId, GamePurchase.Describe([new() { type = MergeReward.RewardType.Diamond, count = pig.currentDiamond }]), () =>
        {
            Take(pig);
            GameApp.Instance!.CurentState!.UI.ClearWindowStack();
            Windows.Pop<UIPiggyBankUpgrade>();
        });
    }

    /// <summary>Lets the pig go with all that is in it, and a smaller one come.</summary>
    public void LevelDown() => Begin(CurrentLevel == Levels.Length - 1 ? CurrentLevel : CurrentLevel - 1);

    /// <summary>For developers: the first pig, and nothing in it.</summary>
    public void ResetData()
    {
        CloseWindow();
        Begin(0);
    }

    /// <summary>Closes the window of the pig, which shows what is over.</summary>
    static void CloseWindow()
    {
        if (Windows.CurrentPop is UIPiggyBank)
            Windows.ClosePop();
    }

    void OnTimeUp()
    {
        CloseWindow();
        if (CurProgress <= Enough)
        {
            LevelDown();
            return;
        }
        WaittingResetData = true;
        LivePopUps.Register();
    }

    void Begin(int level)
    {
        level = Math.Clamp(level, 0, Levels.Length - 1);
        userData = new() { currentLevel = level, endTick = GameApp.WaitTime.AddHours(Levels[level].CdHour).Ticks };
        (WaittingResetData, diamondChanged) = (false, false);
        PerDayLogic();
        Save();
    }

    void Save() => ArchiveLoader.Save(Key, userData!);

    // A full one shows itself once a day, on the map and after an order.

    public bool NeedPopTipWindow() => IsOpenAble() && CurProgress >= 1 && !DB.GetBool(TipKey);
    public bool NeedPopFullWindow() => IsOpenAble() && CurProgress >= 1 && !DB.GetBool(FullKey);
    public static void OnPopFullWindow() => DB.SetBool(FullKey, true);

    public void OnPopTipWindow()
    {
        DB.SetBool(TipKey, true);
        diamondChanged = false;
    }

    /// <summary>Lets it tell once more that it is full.</summary>
    public static void ResetPopFull() => DB.DeleteKey(FullKey);

    public static void PerDayLogic()
    {
        DB.DeleteKey(TipKey);
        DB.DeleteKey(FullKey);
    }

    /// <summary>Opens the piggy bank, for <see cref="ShopPopManager.SetOffer"/>.</summary>
    public static bool TryOpen(bool popSub)
    {
        if (!IsOpenAble() || Instance is not { CanTake: true } bank || !GamePurchase.CanBuy(bank.CurPurchaseId))
            return false;
        Windows.Pop<UIPiggyBank>(popSub);
        return true;
    }
}
