using static Pebblewick.MapPopManager;
using static Pebblewick.MergeReward;
using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>Packages on their way from a reward to the album.</summary>
partial class CardSeasonManager
{
    /// <summary>Waits until all packages are open and what they bring was taken.</summary>
    Action? m_onPackageComplete;

    public bool HasCardPackage => IsActive && m_archive.cardPackages.Count > 0;

    /// <summary>Keeps packages for the player to open. Without a season they are gone.</summary>
    public void AddCardPackage(MergeReward reward, string source)
    {
        if (!IsActive)
            return;
        m_archive.cardPackages.AddRange(Enumerable.Repeat(reward.cardPackageId, reward.count));
        QueuePackages();   // for those that no window shows
    }

    /// <summary>Opens a package that comes out of the reward box.</summary>
    public void SendCardPackage(UserMergeData.RewardItem reward, int mergeLevel)
    {
        if (!IsActive)
            return;
        GameRewardManager.Credit(new() { type = RewardType.CardPackage, cardPackageId = IsFtuePackage(reward) ? reward.products[0] : mergeLevel + 1 }, "MergeItem");
        TryPopPackageWindow(WindowMode.Pop, null);
    }

    public void TestCardPackage(int packageId, int count)
    {
        AddCardPackage(new() { type = RewardType.CardPackage, cardPackageId = packageId, count = count }, "Dev");
        TryPopPackageWindow(WindowMode.Pop, null);
    }

    /// <summary>Whether it is the package that a player gets first.</summary>
    public bool IsFtuePackage(MergeReward reward) => IsActive && reward.type == RewardType.MergeItem && reward.mergeId == m_config.ftuePackage.packageItemId
        && reward.products is [var marker, ..] && marker.mergeId == m_config.ftuePackage.ftuePackageId;

    /// <summary>Whether a reward in the box is the package that introduces the cards.</summary>
    public bool IsFtuePackage(UserMergeData.RewardItem reward) => IsActive && reward.mergeId == m_config.ftuePackage.packageItemId
        && reward.products is [var marker, ..] && marker == m_config.ftuePackage.ftuePackageId;

    /// <summary>Puts the package that introduces the cards into the reward box, once and only as long as its tutorial is still to come.</summary>
    void TryAddFtuePackage()
    {
        if (!IsActive || m_archive.sendFtuePackage || FtueManager.Instance?.IsFinishedFTUE(FTUE_ID) == true)
            return;
        CardSeasonConfig.FtuePackage first = m_config.ftuePackage;
        if (first.packageItemId != 0 && first.cards.Count > 0)
            GameRewardManager.Credit(new() { type = RewardType.MergeItem, mergeId = first.packageItemId, products = [new() { mergeId = first.ftuePackageId }] }, "CardSeasonFtue");
        m_archive.sendFtuePackage = true;
        UIMergeTop.Current?.RefreshGiftBtn(hideImg: false);
    }

    /// <summary>Opens the oldest package: its cards are the player's from now on.</summary>
    /// <param name="package">Says what it looks like; null when there is none.</param>
    public List<int> OpenCardPackage(out CardSeasonConfig.CardPackage? package)
    {
        package = null;
        while (HasCardPackage)
        {
            int id = m_archive!.cardPackages[0];
            m_archive.cardPackages.RemoveAt(0);
            List<int> cards = Draw(id, out package);
            if (package == null)
                GameDebug.LogError(Tag, "未找到卡包配置，ID：" + id);
            else if (cards.Count == 0)
                GameDebug.LogError(Tag, "卡包未产出卡牌，请检查配置，卡包ID：" + id);
            else
            {
                AddCards(cards);
                ShuShuSDK.Track_CardPackage(package.packageId);   // the first package of all has a number that only marks it
                GameApp.Instance?.SaveSoon();
                return cards;
            }
            package = null;
        }
        return [];
    }

    List<int> Draw(int id, out CardSeasonConfig.CardPackage? package)
    {
        if (id == m_config!.ftuePackage.ftuePackageId)
        {
            package = GetCardPackage(MergeDataManager.GetMergeLevel(m_config.ftuePackage.packageItemId) + 1);
            return m_config.ftuePackage.cards;
        }
        package = GetCardPackage(id);
        if (package == null)
            return [];
        int groups = GameApp.DevelopMode ? DebugSwitch.Instance.CardPackageFinishGroup : 0;
        return groups > 0 && m_config.OpenPackageByDev(groups, m_archive!) is [_, ..] all ? all : m_config.OpenPackage(package, m_archive!);
    }

    void AddCards(List<int> cards)
    {
        foreach (int id in cards)
        {
            (int groupId, int cardId) = CardSeasonConfig.Split(id);
            if (m_config!.GetGroup(groupId)?.GetCard(cardId) is not { } known)
            {
                GameDebug.LogError(Tag, $"未找到卡片配置，GroupId:{groupId} CardId:{cardId}");
                continue;
            }
            CardSeasonArchive.CardItem card = m_archive!.AddCard(groupId, cardId, known.star);
            if (card.state == CardSeasonArchive.CardState.None)
                card.state = CardSeasonArchive.CardState.New;
        }
        CheckGroupRewards();
    }

    /// <summary>Opens the packages that wait, one after another. Whoever waits for the end goes on at once when there are none.</summary>
    public static void TryPopPackageWindow(WindowMode mode, Action? onComplete)
    {
        if (Instance is not { HasCardPackage: true } cards || !Windows.CanOpen || !GameBundleManager.HasLoaded(Bundle))
        {
            onComplete?.Invoke();
            return;
        }
        cards.m_onPackageComplete += onComplete;
        if (mode == WindowMode.Normal)
            Windows.Show<UICardPackage>();
        else
            Windows.Pop<UICardPackage>(popSub: mode == WindowMode.PopSub);
    }

    /// <summary>The player has taken what a window showed. A complete group comes next, then another package, then the reward for all cards.</summary>
    /// <returns>Whether the window itself has more to show.</returns>
    public bool GoOn(UIWindow window)
    {
        if (HasGroupRewards)
            return Switch<UICardGroupFinish>(window);
        if (HasCardPackage)
            return Switch<UICardPackage>(window);
        if (TryClaimSeasonRewards())
        {
            Action? onComplete = m_onPackageComplete;
            m_onPackageComplete = null;
            if (window.ShowMode == WindowMode.Normal)
                Windows.Hide(window);
            ShowSeasonRewards(window.ShowMode == WindowMode.Normal ? WindowMode.Normal : WindowMode.Pop, onComplete);
        }
        else if (window.ShowMode == WindowMode.Normal)
            Windows.Hide(window);
        else
            Windows.ClosePop();
        return false;
    }

    static bool Switch<T>(UIWindow window) where T : UIWindow, new()
    {
        if (window is T)
            return true;
        if (window.ShowMode != WindowMode.Normal)
            Windows.Pop<T>();
        else
        {
            Windows.Show<T>();
            Windows.Hide(window);
        }
        return false;
    }

    /// <summary>One of these windows is gone, perhaps since another took its place. What is left comes later, and whoever waits goes on.</summary>
    public void OnWindowGone()
    {
        if (IsOpen<UICardPackage>() || IsOpen<UICardGroupFinish>())
            return;
        if (IsActive)
            QueuePackages();
        SafeCall.Call(ref m_onPackageComplete);

        static bool IsOpen<T>() where T : UIWindow, new() => Windows.IsActive<T>() || (Windows.Find<T>() is { } window && UIWindowManager.Instance!.IsWaiting(window));
    }

    static void ShowSeasonRewards(WindowMode mode, Action? onComplete)
    {
        GameRewardManager rewards = GameRewardManager.Instance!.SetTitle(UINewItem.ETitle.CardSeason);
        if (onComplete != null)
            rewards.OnAllComplete(onComplete);
        rewards.Show(mode);
    }

    /// <summary>What waits to be opened comes as soon as the player has nothing else before him.</summary>
    void QueuePackages()
    {
        // The notice of the week's gift is still to tell where one comes from.
        Add(nameof(UICardPackage), static cards => cards.HasCardPackage && WeekChallengeManager.Instance is not { IsShowing: true }, static () => Windows.Pop<UICardPackage>())
            .SetPriority(PopPriority.High).SetOrder(100);
        Add(nameof(UICardGroupFinish), static cards => cards.HasGroupRewards, static () => Windows.Pop<UICardGroupFinish>()).SetPriority(PopPriority.High).SetOrder(100);
        Add("UICardSeasonReward", static cards => cards.HasSeasonRewards, () =>
        {
            if (TryClaimSeasonRewards())
                ShowSeasonRewards(WindowMode.Pop, null);
        }).SetPriority(PopPriority.High).SetOrder(100);
    }

    /// <summary>What the player has to know of the season comes as soon as he has nothing else before him.</summary>
    void QueueNotices()
    {
        if (IsOver)
        {
            // The next season waits for it, and each day brings offers that go before.
            Add(nameof(UICardSeasonEnd), static cards => cards.IsOver, static () => Windows.Pop<UICardSeasonEnd>());
            return;
        }
        if (!WasUnlockTold)
            Add(nameof(UICardSeasonUnlock), static _ => !WasUnlockTold, static () => Windows.Pop<UICardSeasonUnlock>()).SetOrder(-1);
        if (!m_archive!.hasPopOpen)
            Add(nameof(UICardSeasonStart), static cards => !cards.m_archive!.hasPopOpen, static () => Windows.Pop<UICardSeasonStart>()).SetOrder(-2);
        if (m_archive.claimed)
            Add("UICardSeasonReStart", static cards => cards.NeedRestartSeason, static () => Windows.Pop<UICardSeason>()).SetPriority(PopPriority.High).SetOrder(99);   // who begins anew loses packages
    }

    static PopItem Add(string name, Func<CardSeasonManager, bool> isDue, Action pop) => MapPopManager.Add(name).SetPlace(PopPlace.AnyWhere)
        .SetCondition(() => Instance is { IsActive: true } cards && GameBundleManager.HasLoaded(Bundle) && isDue(cards)).SetPop(pop);
}
