using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

public class PiggyBankTests
{
    const int Level = 6;

    [Fact]
    public void A_full_pig_tells_it_on_the_board_once_and_again_when_diamonds_lack() => Fresh.Game(static game =>
    {
        game.Login();
        LocalUser.Current.MergeLevel = PiggyBankSettingData.Instance.OpenLevel = Level;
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

    [Fact]
    public void Diamonds_of_a_served_order_fly_into_the_pig_which_stays_for_them() => Fresh.Game(static game =>
    {
        game.Login();
        LocalUser.Current.MergeLevel = PiggyBankSettingData.Instance.OpenLevel = Level;
        game.EnterVillage();
        game.OpenBoard();
        PiggyBankManager.Instance!.OnGetStar(1);   // it stands there from the first star on
        game.RunUntil(static () => SceneObject.FindActive(UIMergeTop.PiggyEntry) != null);
        MergeTask.TaskItem order = UIMergeTop.Current!.taskItems[0].taskItem;
        order.collects.RemoveAll(static _ => true);
        order.rewards = [new() { type = MergeReward.RewardType.Star, count = 60 }];
        UIMergeTop.Current.RefreshAllUsingTaskItem();
        game.Seconds(1);
        Vector3 place = SceneObject.FindActive(UIMergeTop.PiggyEntry)!.Transform.Position;
        UIMergeTop.Current.taskItems[0].OnClickCollect();
        Assert.True(PiggyBankManager.Instance.CurDiamond > 0);
        game.RunUntil(static () => SceneObject.FindActive(UIMergeTop.PiggyEntry)!.Transform.LocalScale.X != 1, 3);
        Assert.Equal(place, SceneObject.FindActive(UIMergeTop.PiggyEntry)!.Transform.Position);
        game.RunUntil(static () => UIMergeTop.Current.buildBtnShowed);   // the stars are enough for a building
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_pig_goes_also_while_one_looks_at_it() => Fresh.Game(static game =>
    {
        game.Login();
        LocalUser.Current.MergeLevel = PiggyBankSettingData.Instance.OpenLevel = Level;
        game.EnterVillage();
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_piggybank") && PiggyBankManager.Instance!.userData != null);
        Windows.Pop<UIPiggyBank>();
        game.Seconds(1);
        game.Platform.Clock.Advance(PiggyBankSettingData.Instance.levelConfig[0].CdHour * 3600);
        game.RunUntil(static () => Windows.CurrentPop is not UIPiggyBank, 3);
        Assert.Empty(game.ErrorLines);
    });
}
