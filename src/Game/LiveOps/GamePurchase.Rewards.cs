namespace Pebblewick;

partial class GamePurchase
{
    /// <summary>Gives what an offer holds and shows it in place of its window.</summary>
    public static void Give(IEnumerable<MergeReward> rewards, string source, UIWindowManager.WindowMode mode = UIWindowManager.WindowMode.Pop)
    {
        foreach (MergeReward reward in rewards)
            reward.Accept(source);
        GameAudioManager.PlaySound("sound_buy");
        GameRewardManager.Instance!.Show(mode);
        MessageCenter.SendMessage(MessageName.ON_SHOP_REFRESH);
    }

    /// <summary>Names what an offer holds to the player, a line for each reward.</summary>
    public static string Describe(IEnumerable<MergeReward> rewards) => string.Join('\n',
        from reward in rewards
        let name = RewardKinds.Of(reward.type).Name
        where name != null
        select $"{LocalizationManager.GetLocalizationStr(name(reward))} +{reward.count}");

    /// <summary>The time until the offers of today are over.</summary>
    public static string TimeOfDayLeft() => GameApp.DayLeft.GetCountdownStr();
}
