using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.LiveOps;

public class UIBattlePassTests
{
    [Fact]
    public void It_opens_where_gifts_wait_and_scrolls_from_anywhere() => Fresh.Game(static game =>
    {
        game.Login(hasEvents: true);
        RewardCalenderSettingData.Instance.openLevel = 999;   // its window would come, too
        BattlePassManager.PopedTipWindow = true;
        LocalUser.Current.MergeLevel = BattlePassSettingData.Instance.OpenLevelB;
        game.EnterVillage();
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_battlepass") && BattlePassManager.IsActive());
        BattlePassManager pass = BattlePassManager.Instance!;
        while (pass.CurrentData!.level < BattlePassSettingData.Levels - 1)
            pass.OnGetExp(1);
        for (int level = 0; level < BattlePassSettingData.Levels - 2; level++)
            pass.AcceptReward(level, free: true);
        pass.waittingPlayLevelUpEffect = false;
        Windows.Pop<UIBattlePass>();
        game.Seconds(2);
        ScrollView list = game.Find("UIBattlePass/ScrollRect").Get<ScrollView>()!;
        Assert.Equal(0, list.Position.Y, .01f);

        Vector2 way = game.ScreenPoint("UIBattlePass/ScrollRect");
        game.Drag(way, way with { Y = way.Y - 300 });
        game.Seconds(1);
        Assert.InRange(list.Position.Y, .01f, .9f);
        Assert.Empty(game.ErrorLines);
    });
}
