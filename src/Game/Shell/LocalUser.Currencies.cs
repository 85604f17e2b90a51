/*
 * Keeps the player's currencies, each balance in its own Currency object, and turns every grant or
 * spend into the same steps: check the amount, change the balance, send a message where one is
 * wanted, then tell the features. LoadUserDatas calls LoadCurrencies once, which either loads a
 * stored balance or grants the first amount through the ordinary Add methods. A spend answers
 * false and tells nobody when the Currency refuses it, so callers must look at the answer before
 * they hand anything over.
 */
using static Pebblewick.MergeReward;

namespace Pebblewick;

/// <summary>What the player has. The source of a grant or a spend tells its cause.</summary>
partial class LocalUser
{
    /// <summary>
    /// AdSource is searched for inside a source, in exactly this case; Default is the source of the
    /// first grant.
    /// </summary>
    const string Default = "Default", AdSource = "Ads:";

    readonly Currency m_diamond = new("UserDiamond", "Diamond", "TotalDiamond", "Diamond", "Diamond");
    readonly Currency m_star = new("UserStar", "Stars", "TotalStars", "Star", "Stars");
    readonly Currency m_tileCoin = new("TileCoin", "TileCoin", "TotalTileCoin", "TileCoin");
    readonly Currency m_gold = new("Gold", "CupGold", "TotalCupGold", "CupGold");
    readonly Currency m_silver = new("Silver", "CupSilver", "TotalCupSilver", "CupSilver");
    readonly Currency m_copper = new("Copper", "CupCopper", "TotalCupCopper", "CupCopper");

    // Set only by developers and tests: no event is sent.

    public int Diamond { get => m_diamond.Balance; set => m_diamond.Balance = value; }
    public int Star { get => m_star.Balance; set => m_star.Balance = value; }
    public int TileCoin { get => m_tileCoin.Balance; set => m_tileCoin.Balance = value; }

    public int Gold => m_gold.Balance;
    public int Silver => m_silver.Balance;
    public int Copper => m_copper.Balance;

    /// <summary>
    /// The first amounts come from setting tables; without the table the amount is 0, which the Add
    /// methods turn away.
    /// </summary>
    void LoadCurrencies()
    {
        Load(m_diamond, MergeAppSettingData.Instance?.DefaultDiamond ?? 0, AddDiamond);
        // Wrapped because AddStar takes a third argument; no ON_STAR_ADD goes out while the player
        // is being loaded.
        Load(m_star, MergeAppSettingData.Instance?.DefaultStar ?? 0, (amount, source) => AddStar(amount, source, refresh: false));
        Load(m_tileCoin, TileMatchConfig.Instance?.tileCoin ?? 0, AddTileCoin);
        // Cups have no first amount, so they are loaded without asking whether they are stored.
        m_gold.Load();
        m_silver.Load();
        m_copper.Load();
    }

    /// <summary>
    /// The first amount goes through the grant and not straight into the balance, so it is counted
    /// and told to the features like any other.
    /// </summary>
    static void Load(Currency currency, int first, Action<int, string> grant)
    {
        if (currency.IsStored)
            currency.Load();
        else
            grant(first, Default);
    }

    /// <summary>Gives the player diamonds. The bar shows them when the reward has flown there.</summary>
    public void AddDiamond(int amount, string source)
    {
        if (amount < 1)
            return;
        m_diamond.Add(amount, source);
        // 5 diamonds from "Ads:Shop" raise TotalGetAdsDiamond by 5; from "Default" they raise
        // TotalGetFreeDiamond.
        Currency.Count(source.Contains(AdSource, StringComparison.Ordinal) ? "TotalGetAdsDiamond" : "TotalGetFreeDiamond", amount);
        Features.TellEarned(new(RewardType.Diamond, amount, source));
    }

    public bool UseDiamond(int amount, string source)
    {
        // Something that costs nothing succeeds at once, without counters, message, save or event.
        if (amount == 0)
            return true;
        if (!m_diamond.Use(amount, source))
            return false;
        // Counted only after the spend went through, so a refused one leaves both totals as they
        // were.
        Currency.Count("PerDayUseDiamond", amount);
        Currency.Count("TotalSpendDiamond", amount);
        RefreshUseDiamond(amount);
        GameApp.Instance?.SaveSoon();
        Features.TellSpent(new(RewardType.Diamond, amount, source));
        return true;
    }

    public void AddStar(int amount, string source, bool refresh)
    {
        if (amount < 1)
            return;
        m_star.Add(amount, source);
        // With refresh false the caller has to send RefreshAddStar when the bar should change. The
        // message carries 0, not the amount.
        if (refresh)
            RefreshAddStar(0);
        Features.TellEarned(new(RewardType.Star, amount, source));
    }

    public bool UseStar(int amount, string source)
    {
        if (!m_star.Use(amount, source))
            return false;
        RefreshUseStar(0);
        Features.TellSpent(new(RewardType.Star, amount, source));
        return true;
    }

    public void AddTileCoin(int amount, string source)
    {
        if (amount < 1)
            return;
        m_tileCoin.Add(amount, source);
        // Sent for grants and spends alike and without an amount, so listeners have to read the
        // balance themselves.
        MessageCenter.SendMessage(MessageName.ON_TILE_COIN_CHANGE);
        Features.TellEarned(new(RewardType.TileCoin, amount, source));
    }

    public bool UseTileCoin(int amount, string source)
    {
        if (!m_tileCoin.Use(amount, source))
            return false;
        MessageCenter.SendMessage(MessageName.ON_TILE_COIN_CHANGE);
        Features.TellSpent(new(RewardType.TileCoin, amount, source));
        return true;
    }

    public void AddGold(int amount, string source) => AddCup(RewardType.Gold, m_gold, amount, source);
    public void AddSilver(int amount, string source) => AddCup(RewardType.Silver, m_silver, amount, source);
    public void AddCopper(int amount, string source) => AddCup(RewardType.Copper, m_copper, amount, source);

    /// <summary>
    /// The shared path of the three cups; it sends no message to the bars.
    /// </summary>
    static void AddCup(RewardType type, Currency cup, int amount, string source)
    {
        if (amount < 1)
            return;
        cup.Add(amount, source);
        Features.TellEarned(new(type, amount, source));
    }

    // Tell the bars to show the balance.

    public void RefreshAddDiamond(int amount) => MessageCenter.SendMessage(MessageName.ON_DIAMOND_ADD, amount);
    public void RefreshUseDiamond(int amount) => MessageCenter.SendMessage(MessageName.ON_DIAMOND_USE, amount);
    public void RefreshAddStar(int amount) => MessageCenter.SendMessage(MessageName.ON_STAR_ADD, amount);
    public void RefreshUseStar(int amount) => MessageCenter.SendMessage(MessageName.ON_STAR_USE, amount);
}
