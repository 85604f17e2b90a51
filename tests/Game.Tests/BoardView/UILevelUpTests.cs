/*
 * Checks the window that greets a new level: when it comes, what it shows, when it lets itself be
 * closed, and how it gets along with other windows. `OpenBoard` gives the first level a known
 * price and known rewards, so a test can raise the player by adding experience. The level itself
 * rises at once, while the window and the flying rewards are a performance that plays over time.
 * Tests therefore wait for the window with `RunUntil`, and `Close` waits until no performance is
 * left. The smaller window that explains the next level is tested at the end.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The window of a new level, over the first board.</summary>
public class UILevelUpTests
{
    static UIWindowManager Windows => UIWindowManager.Instance!;
    static LocalUser Player => LocalUser.Current;

    static void OpenBoard(TestGame game)
    {
        game.EnterBoard();
        // Index 0 belongs to level 1, so 12 experience now leads to level 2. The values are set
        // after the board has opened, and tests rely on these two rewards and their order.
        MergeLevel.LevelConfig first = MergeLevelManager.Instance!.mergeLevel.levelConfigs[0];
        (first.exp, first.rewards) = (12, [new() { type = MergeReward.RewardType.Heart, count = 20 }, new() { type = MergeReward.RewardType.MergeItem, mergeId = 400, count = 2 }]);
    }

    /// <summary>
    /// Returns when the last performance is over, so what follows sees the board at rest. If
    /// something stayed locked, the test would fail here.
    /// </summary>
    static void Close(TestGame game)
    {
        game.Tap(game.ScreenPoint("UILevelUp/ClaimText"));
        game.RunUntil(static () => !PerformanceManager.HasPerformance());
    }

    [Fact]
    public void Rewards_of_a_level_fly_home_from_its_window() => Fresh.Game(static game =>
    {
        OpenBoard(game);
        // Kept from before the level, as the rewards are credited at once and the old number is
        // needed to check what the panel still shows.
        int energy = HeartManager.heartCount;
        Position cell = MergeLogic.Instance!.GetEmptyAreaPos();
        MergeLogic.Instance.SetMergeItem(cell, 28, 2);   // 12 experience
        MergeLogic.Instance.CollectItem(cell);
        // Level and energy are already right in the data, before any window has come.
        Assert.Equal((2, energy + 20), (Player.MergeLevel, HeartManager.heartCount));
        game.Frame(2);
        Assert.True(Windows.IsActive<UILevelUp>());   // while the experience flies
        game.Seconds(1.5f);
        Assert.Equal(("2", "x20", "x2"), (game.TextOf("UILevelUp/LevelText"), game.TextOf("UILevelUp/ItemObj_0"), game.TextOf("UILevelUp/ItemObj_1")));
        // The panel still shows the old energy. It may rise only when the hearts have flown home,
        // after the window is closed, and the reward button comes back then, too.
        Assert.Equal($"{energy}", game.TextOf("UIResPanel/ButtonHeart"));
        Assert.False(UIMergeTop.Current!.rewardBtnShowed);

        Close(game);
        game.Seconds(2);
        Assert.Equal($"{energy + 20}", game.TextOf("UIResPanel/ButtonHeart"));
        Assert.True(UIMergeTop.Current.rewardBtnShowed);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Quick_taps_close_it_only_when_all_has_come() => Fresh.Game(static game =>
    {
        OpenBoard(game);
        Player.AddMergeExp(12, "", refresh: true);
        game.RunUntil(static () => Windows.IsActive<UILevelUp>());
        // Taps every five frames, far faster than the window builds up, until one of the taps
        // closes it.
        while (Windows.IsActive<UILevelUp>())
        {
            game.Tap(new Vector2(540, 300));
            game.Frame(5);
        }
        // The claim text keeps the size it had when the window closed. Full size shows that no
        // earlier tap was accepted.
        Assert.Equal(1, Windows.Get<UILevelUp>().transform.Object.Find("ClaimText")!.Transform.LocalScale.X, .01f);
    });

    [Fact]
    public void What_a_level_opens_is_seen_when_the_player_comes_back_to_the_board() => Fresh.Game(static game =>
    {
        OpenBoard(game);
        // Takes a cell that waits for a level and makes level 2 open it. The first range of
        // automatic orders gets the same level, so both open together.
        Position locked = BoardGrid.Cells.First(static cell => MergeLogic.Instance!.GetMergeItem(cell) is { openLevel: > 0 });
        MergeLogic.Instance!.GetMergeItem(locked)!.openLevel = AutoTaskSettingData.Instance.taskRanges[0].openLevel = 2;
        Player.AddMergeExp(12, "", refresh: true);
        game.RunUntil(static () => Windows.IsActive<UILevelUp>());
        game.Seconds(1.5f);
        Close(game);
        game.Seconds(1);
        // The cell keeps its lock after the window has closed. It changes from 3 to 1 when the
        // player leaves the board and returns, and the automatic order appears then as well.
        Assert.Equal(3, MergeLogic.Instance.GetGridLockLevel(locked));
        game.Back();
        game.Seconds(1);
        game.OpenBoard();
        Assert.Equal(1, MergeLogic.Instance.GetGridLockLevel(locked));
        Assert.Contains(UIMergeTop.Current!.taskItems, static card => card.taskItem.type == MergeTask.TaskType.Auto);
    });

    [Fact]
    public void It_comes_at_once_with_the_order_that_brings_it() => Fresh.Game(static game =>
    {
        OpenBoard(game);
        // One experience is enough now, so the order's own experience brings the level.
        MergeLevelManager.Instance!.mergeLevel.levelConfigs[0].exp = 1;
        UIMergeTop.UITaskItem card = UIMergeTop.Current!.taskItems[0];
        // Puts the needed item on the board so that the first order can be collected; its id is
        // split into group and level, as 502 would be into 5 and 2.
        int need = card.taskItem.collects[0].mergeId;
        MergeLogic.Instance!.SetMergeItem(MergeLogic.Instance.GetEmptyAreaPos(), need / 100, need % 100);
        game.Seconds(1);
        game.Tap("UIMergeTop/ButtonCollect");
        Assert.Equal(2, Player.MergeLevel);
        game.Frame(2);
        Assert.True(Windows.IsActive<UILevelUp>());
        game.Seconds(3);
        // The order's card has to finish its own end while the window lies over it, and not wait
        // until that is closed.
        Assert.True(card.transform.Destroyed);   // which goes on below it
        Close(game);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void It_tells_where_a_retired_producer_has_its_place() => Fresh.Game(static game =>
    {
        OpenBoard(game);
        ContainerStoreManager store = ContainerStoreManager.Instance!;
        // The first round has a retired producer whose place was just unlocked, and -1 stands for
        // a round without one. The second window must not speak of the store again.
        foreach (int retired in (ReadOnlySpan<int>)[6, -1])
        {
            if (retired > 0)
                store.SetItemState(retired, ContainerStoreManager.ItemState.Unlock);
            // Adds just what the present level asks for, so each round gains one level and brings
            // one window.
            Player.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(Player.MergeLevel), "", refresh: true);
            game.RunUntil(static () => Windows.IsActive<UILevelUp>());
            game.Seconds(1.5f);
            Assert.Equal(retired > 0, SceneObject.FindActive("ItemObj_ContainerStore") != null);
            if (retired > 0)
                Assert.Equal("toolbox_7", game.Find("ItemObj_ContainerStore/Icon").Get<Image>()!.Sprite!.Name);
            Close(game);
            game.Seconds(2);
        }
        // Telling the player has moved the state on from `Unlock`, which is why the second round
        // had nothing to tell.
        Assert.Equal(ContainerStoreManager.ItemState.NewGrid, store.GetItemState(6));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Levels_gained_together_have_one_window() => Fresh.Game(static game =>
    {
        OpenBoard(game);
        // Both levels are gained with no frame between them, from 1 to 3. The one window has to
        // show the last level, and no second one may follow when it closes.
        Player.AddMergeExp(12, "", refresh: true);
        Player.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(2), "", refresh: true);
        game.RunUntil(static () => Windows.IsActive<UILevelUp>());
        game.Seconds(1.5f);
        Assert.Equal($"{Player.MergeLevel}", game.TextOf("UILevelUp/LevelText"));
        Close(game);
        game.Seconds(2);
        Assert.False(Windows.IsActive<UILevelUp>());
    });

    [Fact]
    public void It_takes_the_place_of_another_window_but_not_that_of_rewards() => Fresh.Game(static game =>
    {
        OpenBoard(game);
        Windows.Pop<UIUserInfo>();
        game.Seconds(1);
        Player.AddMergeExp(12, "", refresh: true);
        game.Seconds(1);
        // An ordinary window gives way to the new level.
        Assert.Equal((false, true), (Windows.IsActive<UIUserInfo>(), Windows.IsActive<UILevelUp>()));
        Windows.Pop<UIUserInfo>();   // and it is over when one takes its own
        // Another window that takes its place has to end the performance as well, or this wait
        // would never finish.
        game.RunUntil(static () => !PerformanceManager.HasPerformance());

        GameRewardManager.Instance!.Append(MergeReward.RewardType.Diamond, 5, "").Show(UIWindowManager.WindowMode.Pop);
        // The player is at level 2 by now, hence the experience for that level. The rewards window
        // stays on top, and the new level waits until a tap has closed it.
        Player.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(2), "", refresh: true);
        game.Seconds(2);
        Assert.Equal((true, false), (Windows.IsActive<UINewItem>(), Windows.IsActive<UILevelUp>()));
        game.Tap("UINewItem/Board");
        game.RunUntil(static () => Windows.IsActive<UILevelUp>());
    });

    /// <summary>
    /// Each text lists the amounts of diamond rewards, parted by blanks: an empty one gives no
    /// rewards, and "5 0" gives two, of which one is worth nothing.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("0")]
    [InlineData("5 0")]
    [InlineData("5 5 5 5")]
    public void A_level_with_odd_rewards_locks_nothing(string counts) => Fresh.Game(counts, static (game, counts) =>
    {
        OpenBoard(game);
        List<MergeLevel.LevelConfig> levels = MergeLevelManager.Instance!.mergeLevel.levelConfigs;
        levels[0].rewards = [.. counts.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static count => new MergeReward { type = MergeReward.RewardType.Diamond, count = int.Parse(count) })];
        levels[9].rewards = [];
        Player.AddMergeExp(12, "", refresh: true);
        game.RunUntil(static () => Windows.IsActive<UILevelUp>());
        game.Seconds(1.5f);
        // This is the real check: `Close` returns only if the performance ends, whatever the
        // rewards were.
        Close(game);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_player_can_look_how_far_the_next_level_is_and_what_it_brings() => Fresh.Game(static game =>
    {
        OpenBoard(game);
        // Three of the 12 needed make a quarter, the .25 that both the picture and the slider must
        // show.
        Player.AddMergeExp(3, "", refresh: true);
        Windows.Pop<UIUserInfo>();
        game.Seconds(1);
        game.Tap("UIUserInfo/ButtonLevel");
        game.Frame(2);   // the window still comes, and says all
        Assert.Equal(("Your level", "1", "3/12", "x20", "x2"), (game.TextOf("UIMergeLevel/TextTitle"), game.TextOf("UIMergeLevel/TextLevel"),
            game.TextOf("UIMergeLevel/TextExp"), game.TextOf("UIMergeLevel/Reward1"), game.TextOf("UIMergeLevel/Reward2")));
        Assert.Equal((.25f, .25f), (game.Find("UIMergeLevel/ImageExp").Get<Image>()!.FillAmount, game.Find("UIMergeLevel/Progress").Get<Slider>()!.Value));
        game.Seconds(1);
        game.Tap("UIMergeLevel/ButtonClose");
        game.Seconds(1);
        // The window lay over the player's own, which has to be there again after closing.
        Assert.True(Windows.IsActive<UIUserInfo>());

        bool isOver = false;
        // When opened as full, it shows the level just completed: the player is at 2, the window
        // says 1, and the bar is at its end. The callback has to wait until the window is closed.
        Player.MergeLevel = 2;
        UIMergeLevel.Open(isFull: true, () => isOver = true);
        game.Seconds(2);
        Assert.Equal(("Level complete!", "1", 1f, false), (game.TextOf("UIMergeLevel/TextTitle"), game.TextOf("UIMergeLevel/TextLevel"),
            game.Find("UIMergeLevel/ImageExp").Get<Image>()!.FillAmount, isOver));
        game.Back();
        game.Seconds(1);
        Assert.True(isOver);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_skin_is_explained_to_players_without_cards() => Fresh.Game(static game =>
    {
        // Starts in the village and not on the board, so the window must work there as well.
        game.Login();
        game.EnterVillage();
        LocalUser.Current.MergeLevel = 8;
        UIMergeLevel.Open();
        game.Seconds(2);
        game.Tap("UIMergeLevel/Reward2/ButtonTip");
        game.Seconds(1);
        Assert.Equal("A new view behind the board", game.TextOf("UICardPackageTip/m_textTip"));
        game.Tap("UIMergeLevel/ButtonClose");   // the first touch reaches the window, which nothing darkens
        game.Seconds(1);
        // One tap has to close both, the tip and the window below it.
        Assert.False(Windows.IsActive<UIMergeLevel>() || Windows.IsActive<UICardPackageTip>());
        Assert.Empty(game.ErrorLines);
    });
}
