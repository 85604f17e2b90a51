namespace Pebblewick;

/// <summary>The player. It isn't saved yet, and levels don't rise.</summary>
public sealed class LocalUser
{
    public static LocalUser Current { get; } = new();

    public int MergeLevel = 1, MergeExp, Diamond, Star, TileCoin, Gold, Silver, Copper;

    /// <summary>How many cool-downs can still be skipped for nothing.</summary>
    public int FreeCDChance { get; set; } = 3;

    /// <summary>How many bubbles were opened for nothing.</summary>
    public int BubbleFreeTimes { get; set; }

    /// <summary>Of today.</summary>
    public int EnergyBubbleGenTimes { get; set; }

    /// <summary>All orders of the main story are done.</summary>
    public bool FinishMainChapter { get; set; }

    public bool UsedInfiniteHeart { get; set; }

    // The source tells what brought or took something.

    public void AddDiamond(int amount, string source) => Diamond += Math.Max(0, amount);
    public bool UseDiamond(int amount, string source) => Use(ref Diamond, amount);
    public void AddStar(int amount, string source, bool refresh) => Star += Math.Max(0, amount);
    public bool UseStar(int amount, string source) => Use(ref Star, amount);
    public void AddTileCoin(int amount, string source) => TileCoin += Math.Max(0, amount);
    public void AddGold(int amount, string source) => Gold += Math.Max(0, amount);
    public void AddSilver(int amount, string source) => Silver += Math.Max(0, amount);
    public void AddCopper(int amount, string source) => Copper += Math.Max(0, amount);
    public void AddMergeExp(int amount, string source, bool refresh) => MergeExp += amount;

    // Tell the bars to show the balance.

    public void RefreshAddDiamond(int amount) { }
    public void RefreshUseDiamond(int amount) { }
    public void RefreshAddStar(int amount) { }
    public void RefreshUseStar(int amount) { }

    static bool Use(ref int balance, int amount)
    {
        if (amount < 0 || balance < amount)
            return false;
        balance -= amount;
        return true;
    }
}
