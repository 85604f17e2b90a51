using static Pebblewick.MapPopManager;

namespace Pebblewick;

/// <summary>The windows of live events that come by themselves, one after another: those that give something first.</summary>
public static class LivePopUps
{
    /// <summary>Lets the windows come, for each map and for each new day. One that is not due by then comes when it is.</summary>
    public static void Register()
    {
        Add<UIBattlePassEnd>("PopBattlePassEnd", "ui/ui_battlepass", static () => BattlePassManager.Instance!.HasSettlement).SetPriority(PopPriority.High).SetOrder(300);
        Add<UIRewardCalender>("PopUIRewardCalender", "ui/ui_rewardcalender", static () => RewardCalenderManager.Instance!.NeedPopWindow()).SetPriority(PopPriority.High).SetOrder(102);
        Add<UIPiggyBank>("PopPiggyBankLastChance", "ui/ui_piggybank", static () => PiggyBankManager.Instance is { WaittingResetData: true } bank && GamePurchase.CanBuy(bank.CurPurchaseId)).SetPriority(PopPriority.High).SetOrder(100);
        Add<UIBattlePass>("PopBattlePass", "ui/ui_battlepass", static () => BattlePassManager.Instance!.NeedPopTipWindow()).SetOrder(3);
        Add<UIPiggyBank>("PopPiggyBank", "ui/ui_piggybank", static () => PiggyBankManager.Instance!.NeedPopTipWindow()).SetOrder(2);
        Add<UIWeekChallenge>("PopWeekChallenge", "ui/ui_weekchallenge", WeekChallengeManager.NeedPopWindow);
        Add<UIEnergyBooster>("PopEnergyBooster", "ui/ui_energybooster", static () => EnergyBoosterManager.Instance?.NeedPopWindow() == true);
        Add<UIInfiniteReward>("PopInfiniteReward", "ui/ui_infinitereward", InfiniteRewardManager.NeedPopWindow).SetOrder(-100);
        Add<UITaskDailyReward>(nameof(UITaskDailyReward), "ui/ui_taskdailyreward", static () => TaskDailyRewardManager.Instance!.NeedPopWindow()).SetOrder(-101).SetPlace(PopPlace.OnlyMerge);
        CheckPopWindow();
    }

    static PopItem Add<T>(string name, string bundle, Func<bool> isDue) where T : UIWindow, new() =>
        MapPopManager.Add(name).SetCondition(() => GameBundleManager.HasLoaded(bundle) && isDue()).SetPop<T>();
}
