using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

public class PiggyBankTests
{
    [Fact]
    public void A_full_pig_tells_it_on_the_board_once_and_again_when_diamonds_lack() => Fresh.Game(static game =>
    {
        game.Login(hasEvents: true);
        RewardCalenderSettingData.Instance.openLevel = TaskDailyRewardSettingData.Instance.openLevel = 999;   // their windows would come, too
        LocalUser.Current.MergeLevel = PiggyBankSettingData.Instance.OpenLevel;
        game.EnterVillage();
        game.OpenBoard();
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_piggybank"));
        PiggyBankManager.Instance!.OnGetStar(100000);
        game.RunUntil(static () => Windows.CurrentPop is UIPiggyBankFull);
        game.Seconds(1);
        game.Tap("UIPiggyBankFull/Mask");
        game.RunUntil(static () => Windows.CurrentPop is UIPiggyBank);
        game.Seconds(1);
        game.Tap("UIPiggyBank/CloseBtn");
        game.Seconds(5);
        Assert.Null(Windows.CurrentPop);

        PiggyBankManager.ResetPopFull();
        game.RunUntil(static () => Windows.CurrentPop is UIPiggyBankFull);
        Assert.Empty(game.ErrorLines);
    });
}
