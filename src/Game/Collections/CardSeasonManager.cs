namespace Pebblewick;

/// <summary>Collections of cards for a time. There is none yet.</summary>
public sealed class CardSeasonManager
{
    public static CardSeasonManager? Instance => null;

    public static string GetCardPackageIcon(int packageId) => $"card_package_{packageId - 1}";

    /// <summary>Whether it is the package that a player gets first.</summary>
    public bool IsFtuePackage(MergeReward reward) => false;

    /// <summary>Keeps packages for the player to open.</summary>
    public void AddCardPackage(MergeReward reward, string source) { }

    /// <summary>Opens a package that comes out of the reward box.</summary>
    public void SendCardPackage(UserMergeData.RewardItem reward, int mergeLevel) { }

    /// <summary>Opens the packages that wait. There are none, so whoever waits for the end goes on.</summary>
    public static void TryPopPackageWindow(UIWindowManager.WindowMode mode, Action? onComplete) => onComplete?.Invoke();
}
