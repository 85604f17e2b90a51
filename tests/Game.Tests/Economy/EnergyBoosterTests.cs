/*
 * Checks the energy booster, which makes producers take more energy and give an item one level
 * higher, along with its switch, its explanation and its daily reminder. Start builds a small
 * board with its own data for the rules. The other tests enter the whole game, set or earn the
 * level that opens the booster, and go through the windows by tapping. EnergyBoosterManager holds
 * the state they share, partly in static members that outlive an instance.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class EnergyBoosterTests
{
    static readonly Position s_cell = new(3, 4);

    /// <summary>
    /// Read anew at each use, because one test unloads the manager and makes another; a kept
    /// reference would still point to the old one.
    /// </summary>
    static EnergyBoosterManager Booster => EnergyBoosterManager.Instance!;

    /// <summary>A player of this level, before a map with the small catalogue.</summary>
    static void Start(int level, Action<MergeData>? change = null)
    {
        TestBoard.Start(change);
        TestBoard.Publish(new ModuleSwitch { EnergyBooster = new() { cloudKey = "EnergyBooster", state = true } });
        TestBoard.Publish(new EnergyBoosterSettingData());
        LocalUser.Current.MergeLevel = level;
        // Made last, when switch, settings and level are in place. It makes itself the Instance,
        // so the object isn't kept here.
        _ = new EnergyBoosterManager();
    }

    /// <summary>
    /// The first row is the full effect: 2 energy, and 401 in place of 400. At the top of the chain
    /// the cost is still 2. One level too low, an automatic producer or a rare one leaves cost and
    /// item as they were.
    /// </summary>
    [Theory]
    [InlineData(22, TestBoard.Producer, false, 400, 2, 401)]
    [InlineData(22, TestBoard.Producer, false, 408, 2, 408)]   // there is nothing higher
    [InlineData(21, TestBoard.Producer, false, 400, 1, 400)]
    [InlineData(22, TestBoard.Producer, true, 400, 1, 400)]
    [InlineData(22, TestBoard.Rare, false, 400, 1, 400)]
    public void Producers_of_a_chain_take_more_energy_for_higher_items(int level, int group, bool isAuto, int planned, int cost, int given) =>
        Fresh.Game((level, group, isAuto, planned, cost, given), static (_, row) =>
        {
            // An energy of 1 is the ordinary cost, so 2 in a row means that the booster was at
            // work.
            Start(row.level, data => data.containerConfig[row.group * 100 + 3] = new() { energy = 1, times = 10, isAuto = row.isAuto, products = [new() { mergeId = 400, value = 1 }] });
            MergeItem producer = TestBoard.Put(s_cell.x, s_cell.y, row.group * 100 + 3);
            // Sets what comes next, so chance plays no part. There are two, so that the second
            // attempt has an item left and can fail only for lack of energy.
            producer.products = [row.planned, row.planned];
            int energy = HeartManager.heartCount;
            Assert.True(TestBoard.Board.ContainerProduce(s_cell));
            Assert.Equal([row.given], TestBoard.Items().Where(id => id != producer.Id));
            Assert.Equal(energy - row.cost, HeartManager.heartCount);

            // Leaves one less than the cost. At a cost of 2 that is 1, enough without the booster,
            // and still nothing may be produced at the lower price.
            HeartManager.UseHeart("", HeartManager.heartCount - row.cost + 1, refresh: false);
            Assert.False(TestBoard.Board.ContainerProduce(s_cell));
        });

    [Fact]
    public void What_it_brings_sparkles_only_on_its_way() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        LocalUser.Current.MergeLevel = EnergyBoosterSettingData.Instance.openLevel;
        // The level was set directly, without a rise in level, so the manager has to be told to
        // look at it again.
        EnergyBoosterManager.DetectActive();
        Booster.IsBoosterOpen = true;
        Position basket = BoardGrid.Cells.First(static cell => MergeLogic.Instance!.GetMergeItem(cell) is { groupId: 3, mergeLevel: 3 });
        // Noted before producing; the one of these cells that is filled afterwards holds the
        // product.
        HashSet<Position> empty = [.. BoardGrid.Cells.Where(static cell => MergeLogic.Instance!.GetMergeItem(cell) == null)];
        Assert.True(MergeLogic.Instance!.ContainerProduce(basket));
        BlockView product = MergeLogic.Instance.mergeView.GetMergeTransform(empty.First(static cell => MergeLogic.Instance!.GetMergeItem(cell) != null))!;
        // After .3 seconds the item is still on its way, and two seconds later it has landed.
        game.Seconds(.3f);
        Assert.True(Sparkles(product));
        game.Seconds(2);
        Assert.False(Sparkles(product));

        static bool Sparkles(BlockView item)
        {
            List<ParticleSystem> particles = [];
            item.transform.Object.All(particles);
            // A particle system that is there but inactive or stopped doesn't count.
            return particles.Exists(static system => system is { ActiveAndEnabled: true, IsPlaying: true });
        }
    });

    [Fact]
    public void Who_switched_it_off_is_reminded_once_a_day() => Fresh.Game(static _ =>
    {
        Start(level: 22);
        // Begins a new day for the reminder. While the booster is on there is nothing to remind
        // of, so the day alone opens no window.
        EnergyBoosterManager.PerDayLogic();
        Assert.False(Booster.NeedPopWindow());
        Booster.IsBoosterOpen = false;
        Assert.True(Booster.NeedPopWindow());
        // Marks today's reminder as given. The mark and the switch must both survive the change of
        // manager below; only the next day clears the mark.
        EnergyBoosterManager.IsBoosterPop = true;
        Booster.Unload();
        Assert.False(new EnergyBoosterManager().NeedPopWindow());
        Assert.False(Booster.IsBoosterOpen);
        EnergyBoosterManager.PerDayLogic();
        Assert.True(Booster.NeedPopWindow());
    });

    [Fact]
    public void It_is_explained_with_the_level_that_opens_it_and_has_a_switch_above_the_board() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        LocalUser player = LocalUser.Current;
        // Below the level the button isn't there at all, and Find throws for what it can't find.
        Assert.Throws<ArgumentException>(() => game.Find("ButtonEnergyBooster"));
        player.MergeLevel = EnergyBoosterSettingData.Instance.openLevel - 1;
        // Exactly the experience that is missing, so the player rises by one level to the one that
        // opens the booster.
        player.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(player.MergeLevel) - player.MergeExp, "Test", refresh: true);
        game.RunUntil(static () => UIWindowManager.Instance!.IsActive<UILevelUp>());
        game.Seconds(1.5f);
        game.Tap(game.ScreenPoint("UILevelUp/ClaimText"));
        game.Seconds(3);
        // The explanation doesn't come on the board. It waits until the player is back on the map.
        Assert.Null(UIWindowManager.Instance!.CurrentPop);
        game.Tap("UIMergeBottom/m_buttonBack");
        // Waits for Show and not just for the window, so that the tap below meets one that has
        // finished opening.
        game.RunUntil(static () => UIWindowManager.Instance!.CurrentPop is UIEnergyBoosterInfo { State: UIWindowManager.UIWindowState.Show });
        Assert.True(Booster.IsBoosterOpen);

        game.Tap("UIEnergyBoosterInfo/Continue");
        game.Seconds(1);
        game.Tap("UIEnergyBooster/m_buttonSwitch");
        game.Seconds(1);
        Assert.False(Booster.IsBoosterOpen);
        game.Tap("UIEnergyBooster/m_buttonClose");
        game.Seconds(1);
        game.AnswerPop();   // the map reminds of it
        game.Seconds(1);
        game.OpenBoard();
        Assert.Equal("btn_booster_off", game.Find("ButtonEnergyBooster").Get<Image>()!.Sprite!.Name);

        game.Tap("ButtonEnergyBooster");
        game.Seconds(1);
        game.Tap("UIEnergyBooster/m_buttonSwitch");
        // The button behind the window has to change along with the switch, while the window is
        // still open.
        Assert.Equal("btn_booster_on", game.Find("ButtonEnergyBooster").Get<Image>()!.Sprite!.Name);
    });

    [Fact]
    public void Who_rises_to_it_on_the_board_can_switch_it_off_there() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        int last = LocalUser.Current.MergeLevel = EnergyBoosterSettingData.Instance.openLevel - 1;
        // FindActive gives null for a missing button, where Find would throw.
        Assert.Null(SceneObject.FindActive("ButtonEnergyBooster"));
        LocalUser.Current.AddMergeExp(MergeLevelManager.Instance!.GetLevelExp(last), "", refresh: true);
        // No frame runs in between, so gaining the experience has to bring up the button itself.
        Assert.NotNull(SceneObject.FindActive("ButtonEnergyBooster"));
    });

    [Fact]
    public void Who_leaves_the_game_open_is_reminded_on_each_day() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        LocalUser.Current.MergeLevel = EnergyBoosterSettingData.Instance.openLevel;
        Booster.IsBoosterOpen = false;
        EnergyBoosterManager.DetectActive();
        MapState.TryLoadBundle();
        game.Tap("UIMergeBottom/m_buttonBack");
        // Two days, because a reminder that came on the first day alone would pass with one.
        for (int day = 0; day < 2; day++)
        {
            game.Platform.Clock.UtcNow += TimeSpan.FromDays(1);
            game.AnswerUntil(static () => Windows.CurrentPop is UIEnergyBooster { State: UIWindowManager.UIWindowState.Show });
            // Has to be closed, or the same window would meet the condition at once on the next
            // day.
            game.Tap("UIEnergyBooster/m_buttonClose");
            game.Seconds(1);
        }
    });
}
