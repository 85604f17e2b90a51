/*
 * Runs what stands on a merge board through its working life: producers, gifts, factories,
 * translators, plants and timed items give things, run empty, refill, cool down and end. Each test
 * plays in Fresh.Game, calls TestBoard.Start before it touches the board, and then judges by the
 * items, the energy and the calls that TestBoard.View recorded. Put, Tap and much of the rest
 * share the cell s_cell, so a test puts its item there before it taps or waits. An item's id is
 * its group times 100 plus its level, so 303 is group 3, level 3. The lambdas given to Fresh.Game
 * are static and capture nothing, so a theory's values go in as an argument.
 */
using System.Globalization;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class ProductionTests
{
    /// <summary>
    /// Lies inside the board with cells on all sides, because several tests count on free
    /// neighbours such as (2,4), (3,3) and (3,5).
    /// </summary>
    static readonly Position s_cell = new(3, 4);

    /// <summary>Lets time pass, and the board look at its timers.</summary>
    static void Wait(TestGame game, double seconds)
    {
        // The clock jumps over all but the last second, the game plays that one, and the explicit
        // Update makes the board act on timers that are over by then. With 1 second the jump is
        // zero.
        game.Platform.Clock.Advance(seconds - 1);
        game.Seconds(1);
        TestBoard.Board.Update();
    }

    static MergeItem Put(int mergeId) => TestBoard.Put(s_cell.x, s_cell.y, mergeId);

    /// <summary>Taps a producer so often, takes away what came, and counts it.</summary>
    static int Tap(int times = 1)
    {
        // Counts the taps that gave something, so a result below times means that the producer
        // refused some of them.
        int given = 0;
        for (int i = 0; i < times; i++)
        {
            given += TestBoard.Board.ContainerProduce(s_cell) ? 1 : 0;
            // Clears the whole board but for the producer after every tap, even a refused one.
            // Without this, a long row of taps could end at a full board instead of an empty
            // stock. Anything else that a test has placed goes too.
            foreach (Position cell in BoardGrid.Cells)
            {
                if (cell != s_cell)
                    TestBoard.Board.RemoveMergeItem(cell);
            }
        }
        return given;
    }

    /// <summary>
    /// Fills only the empty cells, so the item under test and whatever else is there stay as they
    /// are. To get free cells, a test removes items afterwards.
    /// </summary>
    static void FillBoard()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (TestBoard.Board.GetMergeItem(cell) == null)
                TestBoard.Put(cell.x, cell.y, 402);
        }
    }

    /// <summary>
    /// Answers only for ProduceCountTime, as a percentage, and hands back the caller's default for
    /// other numbers, so that nothing but the refill factor changes.
    /// </summary>
    sealed class Flags(int produceCountTime) : CloudFlagInterface
    {
        public int GetIntFlag(string key, int defaultValue) => key == "ProduceCountTime" ? produceCountTime : defaultValue;
        public string GetStringFlag(string key) => "";
        public void Update() { }
    }

    [Fact]
    public void A_tap_turns_energy_into_a_product_beside_the_producer() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        MergeItem producer = Put(303);
        (Position, int) spent = default;
        MergeLogic.OnUseEnergy += (cell, energy) => spent = (cell, energy);
        // Both values are read before the tap, which takes the first product out of the list and
        // one heart from the energy.
        int next = producer.products[0], before = HeartManager.heartCount;
        Assert.True(board.ContainerProduce(s_cell));
        Assert.Equal((next, 9), (board.GetMergeItem(2, 4)!.Id, producer.products.Count));
        Assert.Equal((before - 1, (s_cell, 1)), (HeartManager.heartCount, spent));

        // Refill products go first: 502 comes out although the stock holds other things, and the
        // stock stays at 9. It lands on (3,3), as the first product still lies on (2,4).
        producer.refillProducts = [502];
        TestBoard.View.Calls.Clear();
        board.ContainerProduce(s_cell);
        Assert.Equal((502, 9), (board.GetMergeItem(3, 3)!.Id, producer.products.Count));
        Assert.Equal(["tip_solucky (3,3)"], TestBoard.View.CallsOf("ShowBlockTips").Select(static call => call.Trim()));

        // The cell is selected only so that the test can see the selection go. Without hearts the
        // tap fails, drops the selection and leaves the stock at 9.
        board.SetSelectPos(s_cell, hideFrame: false);
        HeartManager.UseHeart("", HeartManager.heartCount, refresh: false);
        Assert.False(board.ContainerProduce(s_cell));
        Assert.False(board.SelectPos.IsAvailable());
        Assert.Equal(9, producer.products.Count);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>The producer gives most fruit in level 2 and most dairy in level 1.</summary>
    [Theory]
    [InlineData(401, "")]
    [InlineData(402, "")]
    [InlineData(403, "tip_magic")]
    [InlineData(404, "tip_solucky")]
    [InlineData(501, "")]
    [InlineData(502, "tip_magic")]
    [InlineData(601, "tip_magic")]   // something else, out of a refill
    public void Only_what_is_better_than_usual_is_praised(int product, string praise) => Fresh.Game((product, praise), static (game, given) =>
    {
        // The usual level is found for each group by weight. In group 4 it is level 2 with 19 of
        // 24, so 403 is one above and gets tip_magic, and 404 is two above and gets tip_solucky.
        // In group 5 it is level 1, so 502 is one above. That 501 has the highest weight of all
        // doesn't matter to group 4.
        TestBoard.Start(static data => data.containerConfig[308].products =
            [new() { mergeId = 401, value = 4 }, new() { mergeId = 402, value = 19 }, new() { mergeId = 403, value = 1 }, new() { mergeId = 501, value = 22 }]);
        // A refill with a single product decides what comes out, so the weights serve only for the
        // comparison.
        Put(308).refillProducts = [given.product];
        Assert.True(TestBoard.Board.ContainerProduce(s_cell));
        // Keeps the first word of the tip, which is its name. No tip at all joins to an empty
        // string, which is what the rows without praise expect.
        Assert.Equal(given.praise, string.Concat(TestBoard.View.CallsOf("ShowBlockTips").Select(static call => call.Split(' ')[0])));
    });

    /// <summary>Parts of a stock of 10 that takes an hour: how many there are, the taps, and the minutes after which parts are back.</summary>
    [Theory]
    [InlineData(2, 1, "30")]
    [InlineData(2, 5, "30")]
    [InlineData(2, 6, "30 60")]
    [InlineData(2, 10, "30 60")]
    [InlineData(3, 4, "20")]
    [InlineData(3, 5, "20 40")]
    [InlineData(3, 9, "20 40 60")]
    [InlineData(1, 10, "60")]
    public void Missing_parts_of_a_stock_come_back_one_after_another(int parts, int taps, string minutes) => Fresh.Game((parts, taps, minutes), static (game, given) =>
    {
        TestBoard.Start();
        // Set before the producer is put down and tapped. The rows fit a part of 10 / parts,
        // rounded up: with three parts that is 4, so 4 taps leave one part missing, 5 taps two and
        // 9 taps three.
        MergeDataManager.Instance!.GetContainerConfig(3, 3)!.cdPart = given.parts;
        MergeItem producer = Put(303);
        long now = GameApp.ProtectUTCTime.Ticks;
        Assert.Equal(given.taps, Tap(given.taps));
        // The list holds the moments at which parts are due, as UTC ticks, not durations. Each
        // part waits for the one before it, so with three parts they are due 20, 40 and 60 minutes
        // after the start.
        Assert.Equal(given.minutes, string.Join(' ', producer.containerCdPart.Select(end => (end - now) / TimeSpan.TicksPerMinute)));
    });

    /// <summary>The factor on refills in percent, the taps, the minutes that pass, and what is in stock then.</summary>
    [Theory]
    [InlineData(100, 10, 29, 0)]
    [InlineData(100, 10, 31, 5)]
    [InlineData(100, 10, 61, 10)]
    [InlineData(100, 3, 31, 10)]
    [InlineData(150, 10, 31, 8)]
    [InlineData(150, 10, 61, 10)]
    [InlineData(50, 10, 31, 3)]
    [InlineData(0, 10, 31, 5)]
    public void A_stock_is_refilled_by_parts(int percent, int taps, int minutes, int stock) => Fresh.Game((percent, taps, minutes, stock), static (game, given) =>
    {
        TestBoard.Start();
        MergeItem producer = Put(303);
        Tap(given.taps);
        // Loaded after the taps, so the factor has to count when a part comes back and not when
        // its timer starts. A part of 5 becomes 7.5 at 150 percent and gives 8, and 2.5 at 50
        // percent gives 3. At 0 percent the part stays at 5. The stock stops at 10: 7 left plus a
        // part of 5 is 10, not 12.
        CloudFlag.Load(new Flags(given.percent));
        Wait(game, 60 * given.minutes);
        Assert.Equal(given.stock, producer.products.Count);
        // The end of the wait is shown only for a producer that had run empty, and once, even if
        // two parts came back during the same wait. After 3 taps there was still stock, so nothing
        // is played.
        Assert.Equal(given.taps == 10 && given.stock > 0 ? 1 : 0, TestBoard.View.CallsOf("PlayContainerCdEnd").Count());
    });

    [Fact]
    public void An_empty_producer_says_so_until_it_is_refilled() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        Put(303);
        // Ten of the twelve taps empty the stock. The two left over each show the tip, while the
        // start of the wait is played just once.
        Assert.Equal(10, Tap(12));
        Assert.Equal(["3 4"], TestBoard.View.CallsOf("PlayContainerCdStart"));
        Assert.Equal(2, TestBoard.View.CallsOf("ShowBlockTips").Count(static call => call.StartsWith("tip_outofcharge", StringComparison.Ordinal)));
        // One second more than half an hour brings back the first of two parts, which is 5, so the
        // sixth tap gets nothing.
        Wait(game, 1801);
        Assert.Equal(5, Tap(6));
    });

    /// <summary>Three uses within a minute need two minutes of cooling. The use that finds the minute over begins a new one and doesn't count.</summary>
    [Theory]
    [InlineData("0 0 0")]
    [InlineData("0 29 59")]
    [InlineData("0 61 62 63 64")]
    [InlineData("0 59 61 120 122 123 124 125")]
    public void A_producer_cools_down_after_the_last_of_these_seconds(string seconds) => Fresh.Game(seconds, static (game, seconds) =>
    {
        TestBoard.Start();
        // In the last row the uses at 0 and 59 count. The one at 61 begins a new minute, 120
        // counts in it, and 122 begins another, so only 123, 124 and 125 make three. That row
        // takes 8 products and the final tap a ninth, so the stock of 10 never runs out and a
        // refusal can only be the cooling.
        TestBoard.Publish(new ContainerCdSettingData { configs = [new() { enterCdTimes = 3, enterCdInterval = 60, cdDuration = 120, groups = [3] }] });
        MergeItem producer = Put(303);
        DateTime start = game.Platform.Clock.UtcNow;
        foreach (string second in seconds.Split(' '))
        {
            // Checked before each use, so that cooling which begins too early fails here and not
            // at the end.
            Assert.Equal(0, producer.containerCd);
            // Sets the time counted from the start, not from the use before, because the rows list
            // moments and not pauses.
            game.Platform.Clock.UtcNow = start.AddSeconds(int.Parse(second, CultureInfo.InvariantCulture));
            Assert.Equal(1, Tap());
        }
        Assert.Equal(0, Tap());
        Wait(game, 121);
        Assert.Equal(1, Tap());
    });

    /// <summary>
    /// CD keeps the producer, BecomeNew leaves its overItem, Destory leaves nothing, and Explode
    /// leaves as many of each product as its weight says: four 400 and one 500. The names are
    /// parsed into the enum, so they have to be spelled as they are there.
    /// </summary>
    [Theory]
    [InlineData("CD", "302")]
    [InlineData("BecomeNew", "501")]
    [InlineData("Destory", "")]
    [InlineData("Explode", "400 400 400 400 500")]
    public void What_becomes_of_a_producer_that_is_used_up(string end, string left) => Fresh.Game((end, left), static (game, given) =>
    {
        MergeLogic board = TestBoard.Start(static data => data.containerConfig.Add(302, new()
        {
            energy = 1, times = 4, cd = 60, overItem = new() { mergeId = 501 }, products = [new() { mergeId = 400, value = 4 }, new() { mergeId = 500, value = 1 }],
        }));
        MergeDataManager.Instance!.GetContainerConfig(3, 2)!.overType = Enum.Parse<MergeData.ContainerItem.OverType>(given.end);
        Put(302);
        Assert.Equal(3, Tap(3));
        // The last of the four uses doesn't go through Tap, which would also clear away what the
        // producer leaves behind. The cell (2,4), where a product lands first, is then emptied by
        // hand, so that only the remains are compared.
        Assert.True(board.ContainerProduce(s_cell));
        board.RemoveMergeItem(new(2, 4));
        Assert.Equal(given.left, string.Join(' ', TestBoard.Items().Order()));
        Assert.Equal(given.end == "CD" ? 0 : 1, TestBoard.View.CallsOf("PlayEffect").Count(static call => call.StartsWith("Effect_icon3_2 (3,4)", StringComparison.Ordinal)));
    });

    [Fact]
    public void Nothing_comes_out_on_a_full_board() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        int energy = HeartManager.heartCount;
        // The three kinds take turns on the same cell, each put in place of the last, and have to
        // refuse in the same way: no stock and no energy spent.
        foreach ((int mergeId, Func<Position, bool> produce) in new (int, Func<Position, bool>)[] { (303, board.ContainerProduce), (600, board.GiftProduce), (800, board.FactoryProduce) })
        {
            MergeItem item = Put(mergeId);
            // Cleared so that the full board is the reason for the factory's refusal too.
            item.factoryDelay = 0;
            FillBoard();
            int stock = item.products.Count;
            TestBoard.View.Calls.Clear();
            Assert.False(produce(s_cell));
            Assert.Equal((stock, energy), (item.products.Count, HeartManager.heartCount));
            // Compares the whole record, so an extra call or another order fails as well. The
            // record is emptied after the board is filled, to leave out what the preparation
            // causes.
            Assert.Equal(["ShowBlockTips tip_boardisfull (3,4) ContainerNotGenerate sound_genfail", "OnAreaFull"], TestBoard.View.Calls);
        }
    });

    [Fact]
    public void On_a_full_board_an_exploding_producer_fills_the_reward_box() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        // With this end a tap goes through on a full board, where the same producer would
        // otherwise refuse. One tap costs one heart, removes the producer and sends its five items
        // to the reward box.
        MergeDataManager.Instance!.GetContainerConfig(3, 3)!.overType = MergeData.ContainerItem.OverType.Explode;
        Put(303);
        FillBoard();
        int energy = HeartManager.heartCount;
        Assert.True(board.ContainerProduce(s_cell));
        Assert.Equal((energy - 1, null), (HeartManager.heartCount, board.GetMergeItem(s_cell)));
        Assert.Equal([400, 400, 400, 400, 500], board.GetRewardItems().Select(static reward => reward.mergeId).Order());
    });

    [Fact]
    public void A_basket_produces_like_the_one_that_it_shows_and_refills_all() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start(first: static data =>
        {
            // Two producers of group 3 share the basket, and only the first has a product. The
            // second tap therefore gives nothing.
            data.containerBag.Add(new() { bagGroupId = 3, mergeItemList = [new() { groupId = 3, mergeLevel = 3, products = [400] }, new() { groupId = 3, mergeLevel = 4 }] });
            data.mergeItems[s_cell.x, s_cell.y] = new() { groupId = 54, containerBagGroupId = 3 };
        });
        List<MergeItem> producers = board.userMergeData.GetContainerBag(3)!.mergeItemList;
        // The second producer is never tapped, so it gets a timer by hand. After half an hour both
        // hold a part of 5, which shows that producers inside a basket refill side by side, not
        // just the one in use.
        producers[1].containerCdPart = [GameApp.ProtectUTCTime.AddMinutes(30).Ticks];
        Assert.Equal(1, Tap(2));
        Wait(game, 1801);
        Assert.Equal([5, 5], producers.Select(static producer => producer.products.Count));
        Assert.Equal(1, Tap());
    });

    [Fact]
    public void A_material_box_gives_what_was_put_into_it_and_goes() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        // Created only for what its constructor sets up; the object itself isn't used here.
        _ = new MaterialItemManager();
        Put(7700).products = [8001, 8000];
        Assert.True(board.MaterialBoxProduce(s_cell));
        // Products come out in the order of the list. The box stays while 8000 is still inside and
        // goes with its last product.
        Assert.Equal([8001, 7700], TestBoard.Items());
        Assert.True(board.MaterialBoxProduce(s_cell));
        Assert.Equal([8001, 8000], TestBoard.Items());
    });

    [Fact]
    public void Gifts_open_one_at_a_time_and_go_when_they_are_empty() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        MergeItem first = Put(700), second = TestBoard.Put(0, 0, 700);
        // A gift starts locked and gives nothing. While it opens, giftLock is false and giftCd
        // holds the end; once open, it is false with a giftCd of 0.
        Assert.False(board.GiftProduce(s_cell));
        board.SetSelectPos(s_cell, hideFrame: false);
        Assert.True(board.DoubleClickUnlockGift(s_cell));
        board.SetSelectPos(new(0, 0), hideFrame: false);
        // Both ways to open the second gift fail while the first is opening, but they differ in
        // the selection: StartUnlockGift keeps it, the double click drops it.
        Assert.False(board.StartUnlockGift());
        Assert.True(board.SelectPos.IsAvailable());
        Assert.False(board.DoubleClickUnlockGift(new(0, 0)));
        Assert.False(board.SelectPos.IsAvailable());
        Assert.Equal((true, 0L), (second.giftLock, second.giftCd));

        // The gift takes 600 seconds: it is still shut after 599 and open after 601.
        Wait(game, 599);
        Assert.False(board.GiftProduce(s_cell));
        Wait(game, 2);
        Assert.Equal((false, 0L), (first.giftLock, first.giftCd));
        // The calls run from left to right, and the third takes the last product, with which the
        // gift leaves the board.
        Assert.True(board.GiftProduce(s_cell) && board.GiftProduce(s_cell) && board.GiftProduce(s_cell));
        Assert.Null(board.GetMergeItem(s_cell));

        board.SetSelectPos(new(0, 0), hideFrame: false);
        // One diamond more than the player owns must change nothing. The price of 0 then opens the
        // gift at once, without any wait.
        board.OpenGiftNow(LocalUser.Current.Diamond + 1);
        Assert.True(second.giftLock);
        board.OpenGiftNow(0);
        Assert.True(board.GiftProduce(new(0, 0)));
    });

    /// <summary>
    /// The first gift is removed while it is still opening. If the board went on counting it as the
    /// one in progress, no other gift could be opened.
    /// </summary>
    [Fact]
    public void A_gift_that_opens_and_goes_lets_the_next_one_open() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        Put(700);
        TestBoard.Put(0, 0, 700);
        board.UnlockGift(s_cell);
        Wait(game, 2);
        board.RemoveMergeItem(s_cell);
        board.SetSelectPos(new(0, 0), hideFrame: false);
        Assert.True(board.StartUnlockGift());
    });

    [Fact]
    public void A_factory_works_gives_all_it_made_and_turns_into_something() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        MergeItem factory = Put(800);
        FillBoard();
        Assert.False(board.FactoryProduce(s_cell));
        // Two of the freed cells touch the factory, and (0,0) lies far off. This tells what it
        // hands out by itself from what a tap makes it give.
        foreach ((int x, int y) in (ReadOnlySpan<(int, int)>)[(3, 5), (2, 3), (0, 0)])
            board.RemoveMergeItem(new(x, y));
        Wait(game, 61);
        Assert.Equal(5, factory.products.Count);
        Wait(game, 1);
        // The factory fills only its neighbours on its own, which takes two of the five products.
        // The three others wait until the tap, which reaches (0,0).
        Assert.Equal((3, 400, 400), (factory.products.Count, board.GetMergeItem(3, 5)!.Id, board.GetMergeItem(2, 3)!.Id));
        Assert.True(board.FactoryProduce(s_cell));
        Assert.Equal(400, board.GetMergeItem(0, 0)!.Id);

        // Emptied by hand, so that the next look at the board finds a factory with nothing left,
        // and it becomes 500.
        factory.products.Clear();
        Wait(game, 1);
        Assert.Equal(500, board.GetMergeItem(s_cell)!.Id);
    });

    [Fact]
    public void A_translator_fetches_its_material_and_is_gone_after_its_last_product() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        MergeItem translator = Put(900);
        // Without its material the double click fails and the translator stays. Once a 400 lies
        // anywhere on the board, one double click uses it up and leaves two 501 and no translator.
        Assert.False(board.DoubleClickTranslator(s_cell, translator));
        TestBoard.Put(0, 0, 400);
        Assert.True(board.DoubleClickTranslator(s_cell, translator));
        Assert.Equal([501, 501], TestBoard.Items());
        Assert.Null(board.GetMergeItem(s_cell));
    });

    [Fact]
    public void A_plant_grows_for_energy() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        MergeItem plant = Put(1200);
        int energy = HeartManager.heartCount;
        Assert.True(board.DoubleClickGrow(s_cell, plant));
        // The counts by id have to follow the change of level, as they are kept apart from the
        // cells: 1200 falls to 0 and 1201 rises to 1.
        Assert.Equal((1201, energy - 5, 0, 1), (board.GetMergeItem(s_cell)!.Id, HeartManager.heartCount, board.GetAreaItemCount(1200), board.GetAreaItemCount(1201)));
        Assert.False(board.DoubleClickGrow(s_cell, board.GetMergeItem(s_cell)));

        plant = Put(1200);
        // Leaves 4 hearts, one fewer than growing costs. The plant must stay as it is and the 4
        // hearts must not be spent.
        HeartManager.UseHeart("", HeartManager.heartCount - 4, refresh: false);
        Assert.False(board.DoubleClickGrow(s_cell, plant));
        Assert.Equal((1200, 4), (board.GetMergeItem(s_cell)!.Id, HeartManager.heartCount));
    });

    /// <summary>An automatic producer with its charges, the cells around it that are free, and how many of them it fills.</summary>
    [Theory]
    [InlineData(3, "3,5 4,4 2,4 3,3", 3, "CD")]
    [InlineData(3, "2,3", 1, "CD")]
    [InlineData(3, "", 0, "CD")]
    [InlineData(1, "2,5 4,3", 1, "Destory")]
    [InlineData(9, "3,5 4,4 2,4 3,3 4,5 2,5 4,3 2,3", 5, "CD")]
    public void An_automatic_producer_fills_the_cells_around_it(int charges, string free, int filled, string end) => Fresh.Game((charges, free, filled, end), static (game, given) =>
    {
        MergeLogic board = TestBoard.Start(static data => data.containerConfig.Add(301, new()
        {
            isAuto = true, autoCd = 600, autoProducts = [new() { mergeId = 400, value = 1 }, new() { mergeId = 500, value = 0 }],
        }));
        // Five uses within a minute start the cooling here. This is why the row with 9 charges and
        // 8 free cells stops at 5 filled.
        TestBoard.Publish(new ContainerCdSettingData { configs = [new() { enterCdTimes = 5, enterCdInterval = 60, cdDuration = 120, groups = [3] }] });
        MergeData.ContainerItem config = MergeDataManager.Instance!.GetContainerConfig(3, 1)!;
        (config.autoTimes, config.overType) = (given.charges, Enum.Parse<MergeData.ContainerItem.OverType>(given.end));
        MergeItem producer = Put(301);
        FillBoard();
        Position[] cells = [.. given.free.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static cell => new Position(cell[0] - '0', cell[2] - '0'))];
        foreach (Position cell in cells)
            board.RemoveMergeItem(cell);
        Wait(game, 1);
        // The rows name the free cells in the order in which they are filled, and counting stops
        // at the first empty one. A product beyond a gap would be missed here, but it would show
        // in the charges below.
        Assert.Equal(Enumerable.Repeat(400, given.filled), cells.Select(board.GetMergeItem).TakeWhile(static item => item != null).Select(static item => item!.Id));
        Assert.Equal(given.end == "Destory", board.GetMergeItem(s_cell) == null);
        Assert.Equal(given.charges - given.filled, producer.autoContainerTimes);
        Assert.Equal(given.filled == 5, producer.containerCd > 0);

        Wait(game, 601);
        // After autoCd, 600 seconds, new charges are expected only where all were spent and the
        // producer survived.
        if (given.end == "CD" && given.charges == given.filled)
            Assert.True(producer.autoContainerTimes > 0);
    });

    [Fact]
    public void Bubbles_burst_and_hats_vanish_when_their_time_is_over() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        Put(5300);
        // A bubble is set up by hand and shows the id -100. It ends after 60 seconds, so both
        // items are unchanged after 58 seconds and both are 5200 after 61.
        board.userMergeData[new(0, 0)] = new() { rewardFromId = 404, rewardCd = GameApp.ProtectUTCTime.AddSeconds(60).Ticks };
        Wait(game, 58);
        Assert.Equal([-100, 5300], TestBoard.Items());
        Wait(game, 3);
        Assert.Equal([5200, 5200], TestBoard.Items());
        Assert.Equal(["0 0 Effect_Bubble True True", "3 4 Effect_Magichat_Disappear True True"], TestBoard.View.CallsOf("PlayBlockEffect"));
    });

    [Fact]
    public void Items_that_are_locked_up_do_nothing() => Fresh.Game(static game =>
    {
        MergeLogic board = TestBoard.Start();
        // The items stand in every other cell of the row, so there is free room beside them. If
        // nothing comes out, the lock is the reason and not a lack of space.
        foreach ((int x, int mergeId) in (ReadOnlySpan<(int, int)>)[(0, 800), (2, 900), (4, 303)])
        {
            board.userMergeData[new(x, 0)] = new() { groupId = mergeId / 100, mergeLevel = mergeId % 100, lockLevel = 1 };
            Assert.False(board.ContainerProduce(new(x, 0)));
        }
        Wait(game, 2);
        Assert.Equal([800, 900, 303], TestBoard.Items());
    });
}
