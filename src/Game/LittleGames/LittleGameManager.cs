namespace Pebblewick;

/// <summary>The little games that come and go. There are none yet.</summary>
public sealed class LittleGameManager
{
    public static LittleGameManager? Instance => null;

    /// <summary>The one that runs.</summary>
    public LittleGameCtrl? GameCtrl => null;
}

/// <summary>A little game.</summary>
public sealed class LittleGameCtrl
{
    public void AddRewardItem(MergeReward reward, bool refresh, string source) { }

    /// <summary>Energy for it alone.</summary>
    public void AddHeart(int count, string source, bool refresh) { }
}
