namespace Pebblewick;

/// <summary>An offer that each little game has once. Whoever takes it gets more for nothing.</summary>
/// <param name="source">Where its rewards come from, in reports.</param>
/// <param name="taken">What was taken of it, as the game has saved it.</param>
public sealed class LittleGameOffer(LittleGameCtrl game, string source, int code, MergeReward[] rewards, MergeReward[] freeRewards, LittleGameOffer.Taken taken)
{
    public delegate ref bool Taken(bool free);

    public int Code => code;
    public MergeReward[] Rewards => rewards;
    public MergeReward[] FreeRewards => freeRewards;
    public bool IsTaken => taken(free: false);
    public bool IsFreeTaken => taken(free: true);
    public bool HasMore => !IsTaken || !IsFreeTaken;

    /// <summary>Whether there is something in it for today.</summary>
    public bool CanTake => IsTaken ? !IsFreeTaken : GamePurchase.CanBuy(code);

    public void Take()
    {
        if (IsTaken)
            return;
        GamePurchase.Buy(code, GamePurchase.Describe(rewards), () =>
        {
            taken(free: false) = true;
            GameRewardManager.Instance!.OnAllComplete(game.RefreshMenuWindow);   // not before: an item would wait there already while it still flies
            GamePurchase.Give(rewards, $"Payment:{source}_{game.Name}", UIWindowManager.WindowMode.PopSub);   // the window comes back with the free half
        });
    }

    public void TakeFree()
    {
        if (!IsTaken || IsFreeTaken)
            return;
        taken(free: true) = true;
        GamePurchase.Give(freeRewards, $"{source}Free_{game.Name}");
        game.RefreshMenuWindow();
    }
}
