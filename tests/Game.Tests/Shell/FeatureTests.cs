/*
 * Plays whole-game scenarios in which one feature fails, lacks its table or shares an order with
 * others, and checks that saving, the map, levels and rewards carry on. Tests run inside
 * Fresh.Game, reach the village or board through the TestGame helpers, then break a singleton, a
 * table or a feature row by hand. The outcome is read from the stored save, the texts on screen
 * and game.ErrorLines. The order counts: a sound save is forced before anything is broken, so that
 * there is a known state to compare with.
 */
using System.Reflection;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class FeatureTests
{
    /// <summary>
    /// Looked up anew at each use, so after a map reload it gives the new board; a test that still
    /// needs the old one has to keep it in a local.
    /// </summary>
    static MergeLogic Board => MergeLogic.Instance!;

    [Fact]
    public void A_board_that_cannot_be_saved_leaves_the_last_save_as_it_was() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        GameApp.Instance!.ForceSave();
        // The final comparison is byte for byte, so nothing spent after this point may reach the
        // disk.
        byte[] last = game.Platform.Data.Read("save");
        MergeLogic broken = Board;
        // Without its data this board cannot be saved. The local keeps the instance, to tell it
        // later from the one the reload makes.
        broken.userMergeData = null!;
        HeartManager.UseHeart("Test", 1, refresh: false);
        LocalUser.Current.UseDiamond(1, "Test");
        // The test calls no save itself here; the game has to try, and fail, within this time.
        game.Seconds(20);
        Assert.InRange(game.ErrorLines.Count, 1, 5);   // once for each place at which it throws
        Assert.Equal(last, game.Platform.Data.Read("save"));
        Assert.Contains("open it again", game.TextOf("UIMessageBox/TextTips"));
        game.Tap("UIMessageBox/ButtonLeft");

        // Another map makes the board anew.
        GameApp.Instance.ReloadState(new MapState(GameMapSettingData.Instance.activeMaps[0], MapState.LoadingType.ReloadMap));
        // Readiness alone would not do, as the village could still count as ready with the broken
        // board in place.
        game.RunUntil(() => GameWays.IsVillageReady() && Board != broken);
        game.RunUntil(static () => HudManager.Instance is { IsShowOver: true });
        Assert.False(EventStateManager.HasState(EventStateManager.EventState.LockMapEvent));
        game.OpenBoard();
        GameApp.Instance.SaveGame(false);
        // The fallback of -1 stands for a missing key, so a save that lacks the heart count does
        // not pass as a count of zero.
        Assert.Equal(HeartManager.heartCount, DB.ReadFromRaw(game.Platform.Data.Read("save"), "HeartCount", -1));
    });

    [Fact]
    public void A_feature_that_cannot_be_saved_keeps_what_it_saved_before_and_the_others_go_on() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        GameApp.Instance!.ForceSave();
        string stored = DB.GetString("ContainerStoreData");
        // The private field is found by its name at run time, so renaming it breaks this test and
        // not the build. Only this one manager is spoiled.
        typeof(ContainerStoreManager).GetField("m_storeItem", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(ContainerStoreManager.Instance, null);
        HeartManager.UseHeart("Test", 1, refresh: false);
        GameApp.Instance.SaveGame(false);
        game.Frame();   // the first save is still on its way

        byte[] save = game.Platform.Data.Read("save");
        // One save has to hold both: the new heart count from a healthy feature and the old string
        // of the one that failed.
        Assert.Equal((HeartManager.heartCount, stored), (DB.ReadFromRaw(save, "HeartCount", -1), DB.ReadFromRaw(save, "ContainerStoreData", "")));
        // A missing key is read as an empty string above, so without this check an empty value on
        // both sides would pass.
        Assert.NotEmpty(stored);
    });

    [Fact]
    public void A_feature_without_its_table_holds_up_neither_the_map_nor_a_new_level() => Fresh.Game(static game =>
    {
        game.Login();
        // Taken away between login and village, so that the map and the board start without these
        // two tables.
        new BattlePassSettingData().SetInstance(null);
        new EnergyABTestConfig().SetInstance(null);
        game.EnterVillage();
        game.OpenBoard();
        LocalUser player = LocalUser.Current;
        int level = player.MergeLevel;
        HeartManager.UseHeart("Test", 1, refresh: false);
        game.Seconds(1);
        // Read after the spending and the wait, right before the experience is given, so that the
        // rise measured below comes from the level's rewards.
        int energy = HeartManager.heartCount;
        // Adds just what the level still lacks: with 100 needed and 30 there it gives 70, which
        // ends at the next level with 0 left over.
        player.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(level) - player.MergeExp, "Test", refresh: false);
        Assert.Equal((level + 1, 0), (player.MergeLevel, player.MergeExp));
        Assert.True(HeartManager.heartCount > energy);   // its rewards are there
        Assert.Single(game.ErrorLines);   // told once, and not for each level
    });

    [Fact]
    public void An_order_shows_and_pays_what_several_features_add_to_it() => Fresh.Game(static game =>
    {
        MergeReward[] gifts = [new() { type = MergeReward.RewardType.Diamond, count = 3 }, new() { type = MergeReward.RewardType.Star, count = 5 }];
        bool isOver = false;
        // Feature 0 throws when asked for its mark; the marks of features 1 and 2 have to show
        // nevertheless.
        Say<OrderMark>(0, nameof(Feature.OrderMark), static _ => throw new InvalidOperationException("no mark"));
        // The lambda reads the captured flag at each call, so turning isOver later makes the same
        // row answer null.
        Say(1, nameof(Feature.OrderMark), _ => isOver ? null : new OrderMark { Sign = "c_tile_coin", Text = "one" });
        Say(2, nameof(Feature.OrderMark), static order => order.id == 101 ? new OrderMark { Sign = "c_tile_coin", Text = "two" } : null);
        // This bonus is shown like the others and fails only when it is paid. That is why three
        // labels appear but 3 diamonds are paid once, not twice.
        Say(0, nameof(Feature.OrderBonus), _ => new OrderBonus(gifts[0], static () => throw new InvalidOperationException("no pay")));
        Say(1, nameof(Feature.OrderBonus), _ => new OrderBonus(gifts[0], () => gifts[0].Accept("Test")));
        // Answers for order 101 alone, so the order that follows shows nothing of feature 2.
        Say(2, nameof(Feature.OrderBonus), order => order.id == 101 ? new OrderBonus(gifts[1], () => gifts[1].Accept("Test")) : null);
        game.EnterBoard();
        UIMergeTop.UITaskItem card = UIMergeTop.Current!.taskItems[0];
        Assert.Equal(["one", "two"], Shown("SignText"));
        Assert.Equal(["+3", "+3", "+5"], Shown("m_textTime"));
        game.Tap("TaskDailyReward/m_imageIcon");
        Assert.Equal("x3", game.TextOf("DailyRewardTip/Count"));

        (int diamonds, int stars) = (LocalUser.Current.Diamond, LocalUser.Current.Star + card.taskItem.rewards[0].count);
        int need = card.taskItem.collects[0].mergeId;
        // A merge id is group times 100 plus level, so 1203 would be group 12, level 3. Laid on
        // the first empty cell, the item lets the order be collected.
        Board.SetMergeItem(BoardGrid.Cells.First(static cell => Board.GetMergeItem(cell) == null), need / 100, need % 100);
        card.OnClickCollect();
        Assert.Equal((diamonds + 3, stars + 5), (LocalUser.Current.Diamond, LocalUser.Current.Star));
        game.Seconds(.2f);
        Assert.Equal(["one", "two"], Shown("SignText"));   // they rise with the rewards, when the things are there
        game.RunUntil(() => !Shown("SignText").Concat(Shown("m_textTime")).Any(), .5f);
        // Waits until another order has taken the first place. The old card still belongs to order
        // 101, and Shown reads through that variable, so it is fetched anew afterwards.
        game.RunUntil(static () => UIMergeTop.Current.taskItems is [{ taskItem.id: not 101 }, ..]);
        card = UIMergeTop.Current.taskItems[0];
        Assert.Equal(["one"], Shown("SignText"));
        isOver = true;
        UIMergeTop.Current.TrySortItem();
        game.Seconds(1);
        Assert.Empty(Shown("SignText"));
        Assert.Equal(2, game.ErrorLines.Count);   // once for each that throws

        // Gives the texts of the active labels with this object name. It captures the variable
        // card, so it follows when another card is assigned.
        IEnumerable<string> Shown(string name)
        {
            List<Label> labels = [];
            card.transform.Object.All(labels, inactive: false);
            return labels.Where(label => label.Object.Name == name).Select(static label => label.Text);
        }

        // As its row in the table would.
        static void Say<T>(int feature, string what, Func<MergeTask.TaskItem, T?> answer)
        {
            // Type, field and property are reached by name through reflection, so a rename shows
            // up only as a failure here. The row is changed in place, in the array the game itself
            // reads.
            var all = (Feature[])typeof(Feature).Assembly.GetType("Pebblewick.FeatureTable")!.GetField("All")!.GetValue(null)!;
            typeof(Feature).GetProperty(what)!.SetValue(all[feature], answer);
        }
    });

    [Fact]
    public void Ways_into_features_come_and_go_with_them() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        bool isOpen = false;
        int waiting = 2, taps = 0;
        // The delegates read the locals at each call, so the test opens the entry or clears its
        // reminders just by assigning to isOpen and waiting.
        var entry = new Entry(Entry.Place.Board, () => taps++)
        {
            IsShown = () => isOpen,
            Icon = static () => "c_tile_coin",
            Reminders = () => waiting,
            Time = static () => "2d 4h",
        };
        var bar = new EntryBar([entry], UIMergeTop.Current!.transform, static (button, open) => UIMergeTop.Current.AddClickEvent(button, open));

        // Update tells whether buttons came or went, not whether anything changed: it gives true
        // when the entry appears or leaves, and false below when only its reminders drop to zero.
        Assert.False(bar.Update());
        isOpen = true;
        Assert.False(bar.Update());   // looks once a second
        game.Seconds(1);
        Assert.True(bar.Update());
        Assert.Single(bar.Shown);
        Assert.Equal(("2", "2d 4h"), (game.TextOf("EntryButton/RedDotCount"), game.TextOf("EntryButton/Time")));
        game.Tap("EntryButton/Icon");
        Assert.Equal(1, taps);

        (waiting, isOpen) = (0, true);
        // Makes the next Update look at once, where it would otherwise wait for its second to
        // pass.
        bar.Refresh();
        Assert.False(bar.Update());
        // With no reminders the dot goes while the button stays.
        Assert.Null(SceneObject.FindActive("EntryButton/RedDot"));
        isOpen = false;
        bar.Refresh();
        Assert.True(bar.Update());
        Assert.Null(SceneObject.FindActive("EntryButton"));
    });
}
