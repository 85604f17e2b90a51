using static Pebblewick.MapPopManager;

namespace Pebblewick;

/// <summary>The windows of live events that come by themselves, one after another: those that give something first.</summary>
public static class LivePopUps
{
    /// <summary>For each map, and for each new day. A window that is not due by then comes when it is.</summary>
    public static void Register()
    {
        Add("PopBattlePassEnd").SetPriority(PopPriority.High).SetOrder(300).SetCondition(static () => BattlePassManager.Instance!.HasSettlement).SetPop(static () => Windows.Pop<UIBattlePassEnd>());
        Add("PopUIRewardCalender").SetPriority(PopPriority.High).SetOrder(102).SetCondition(static () => RewardCalenderManager.Instance!.NeedPopWindow()).SetPop(static () => Windows.Pop<UIRewardCalender>());
        Add("PopPiggyBankLastChance").SetPriority(PopPriority.High).SetOrder(100).SetCondition(static () => PiggyBankManager.Instance!.WaittingResetData).SetPop(static () => Windows.Pop<UIPiggyBank>());
        Add("PopBattlePass").SetOrder(3).SetCondition(static () => BattlePassManager.Instance!.NeedPopTipWindow()).SetPop(static () => Windows.Pop<UIBattlePass>());
        Add("PopPiggyBank").SetOrder(2).SetCondition(static () => PiggyBankManager.Instance!.NeedPopTipWindow()).SetPop(static () => Windows.Pop<UIPiggyBank>());
        Add("PopWeekChallenge").SetCondition(WeekChallengeManager.NeedPopWindow).SetPop(WeekChallengeManager.Open);
        Add("PopInfiniteReward").SetOrder(-100).SetCondition(InfiniteRewardManager.NeedPopWindow).SetPop(static () => Windows.Pop<UIInfiniteReward>());
        Add(nameof(UITaskDailyReward)).SetOrder(-101).SetPlace(PopPlace.OnlyMerge).SetCondition(static () => TaskDailyRewardManager.Instance!.NeedPopWindow()).SetPop(static () => Windows.Pop<UITaskDailyReward>());
        CheckPopWindow();
    }
}
