namespace Pebblewick;

/// <summary>Tells that orders bring more for a while. That begins when the window is closed.</summary>
public sealed class UITaskDailyReward : UIWindow
{
    [Child("m_textTime")] Label m_textTime = null!;

    protected override void OnPreShow() => m_textTime.Text = TimeSpan.FromMinutes(TaskDailyRewardSettingData.Instance.duration).GetCountdownStr();

    [Click("m_buttonCollect")]
    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnHideOver() => TaskDailyRewardManager.Instance!.StartCountDown();
}
