/*
 * Checks how ChainManager moves producer chains between None, Freeze, Using, WaitDisuse and
 * Disused, and what else hangs on those states. Obtain writes the player's record of items had,
 * Begin then publishes a table of two chains and builds a new manager from it, and the tests read
 * the states back through First and Chains. As the managers are reached through static instances,
 * the order within a test matters: the board starts first, and the managers that a step needs are
 * made before that step.
 */
using Pebblewick.TestHost;
using static Pebblewick.ChainManager.UserChainState;

namespace Pebblewick.Tests;

public class ChainTests
{
    const int Other = TestBoard.Plant, Obtained = 2;

    static ChainManager Chains => ChainManager.Instance!;
    /// <summary>
    /// The producer's chain, because Begin puts it first in the table; the plant's chain follows at
    /// index 1.
    /// </summary>
    static ChainManager.UserChain First => Chains.userData.userChains[0];

    /// <summary>The chain of the producer, with these terms, and that of the plant.</summary>
    static void Begin(int disuseLevel = -1, int freezeGroupId = -1)
    {
        // The table goes out before the manager is built, so that the new manager finds these
        // terms. Both chains get the same disuseLevel, but only the first gets a freezeGroupId.
        TestBoard.Publish(new ChainSettingData
        {
            chainTree =
            [
                new()
                {
                    containerGroupId = TestBoard.Producer, coverGroupId = [TestBoard.Product, TestBoard.Rare], disuseLevel = disuseLevel, freezeGroupId = freezeGroupId,
                    taskItem = [new() { collects = [new() { mergeId = 401, count = 1 }], rewards = [new()] }],
                },
                new() { containerGroupId = Other, coverGroupId = [TestBoard.Energy], disuseLevel = disuseLevel },
            ],
        });
        // Drops the manager of an earlier call, so that a test can call Begin once per case; on
        // the first call there may be none, hence the null check.
        ChainManager.Instance?.UnLoad();
        _ = new ChainManager();
    }

    /// <summary>
    /// Splits an id into group and level, so 308 becomes group 3, level 8. It writes only the
    /// record and puts nothing on the board, which lets a test set up a past without placing items.
    /// </summary>
    static void Obtain(int mergeId) => TestBoard.Board.SetUserMergedInfo(mergeId / 100, mergeId % 100, Obtained);

    [Fact]
    public void A_chain_stands_as_its_table_the_level_and_the_items_had_say() => Fresh.Game(static game =>
    {
        (int disuse, int freeze, int[] obtained, ChainManager.UserChainState state)[] cases =
        [
            (0, -1, [], None),
            (2, -1, [], None),
            (1, -1, [], WaitDisuse),
            (-1, 4, [], None),
            (-1, 4, [400], Freeze),
            (1, 4, [], WaitDisuse),
            (0, -1, [300], Using),
            (-1, 4, [], Freeze),
        ];
        // The cases share one game and what was obtained stays obtained, so their order counts.
        // The 400 of the fifth case still stands in the sixth, where WaitDisuse wins over Freeze,
        // and the last case is Freeze although 300 has been had since the seventh.
        TestBoard.Start();
        foreach ((int disuse, int freeze, int[] obtained, ChainManager.UserChainState state) in cases)
        {
            foreach (int mergeId in obtained)
                Obtain(mergeId);
            Begin(disuse, freeze);
            // The terms stand on both sides only so that a failure shows which case broke.
            Assert.Equal((disuse, freeze, state), (disuse, freeze, First.state));
        }
    });

    [Fact]
    public void A_new_level_retires_one_chain_that_nobody_needs() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        Obtain(308);
        Obtain(Other * 100 + 8);
        Begin(disuseLevel: 2);
        _ = new ContainerStoreManager();
        _ = new ItemValueManager();
        var orders = new MergeTaskManager();
        // This order for 501 is what holds the first chain back: on the new level it stops at
        // WaitDisuse, while the plant's chain, which no order needs, goes on to Disused and gets
        // its place in the store unlocked.
        orders.currentTasks = [new() { id = 1, collects = [new() { mergeId = 501, count = 1 }] }];

        Chains.OnLevelUp();
        Assert.Equal([WaitDisuse, Disused], Chains.userData.userChains.Select(static chain => chain.state));
        Assert.Equal(ContainerStoreManager.ItemState.Unlock, ContainerStoreManager.Instance!.GetItemState(Other));

        orders.currentTasks.Clear();
        // With the order gone a plain retry is enough, with no further level. The goods of the
        // chain then count as disused together with its producer, but a gift, which is in neither
        // chain, does not.
        Chains.TryDisuse();
        Assert.Equal(Disused, First.state);
        Assert.Equal((true, true, false), (Chains.IsDisusedItem(TestBoard.Producer), Chains.IsDisusedItem(TestBoard.Rare), Chains.IsDisusedItem(TestBoard.Gift)));

        Chains.SaveUserData();
        Chains.UnLoad();
        // Built directly and not through Begin, so the two Disused states have to come from what
        // was saved.
        _ = new ChainManager();
        Assert.Equal([Disused, Disused], Chains.userData.userChains.Select(static chain => chain.state));
    });

    [Fact]
    public void The_first_producer_brings_the_first_order_of_its_chain() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        Begin();
        _ = new ItemValueManager();
        var orders = new MergeTaskManager();
        Assert.Empty(orders.currentTasks);
        // Placing 303 is what starts the chain, so the value and order managers must exist by now;
        // the order list was still empty one line earlier.
        TestBoard.Put(0, 0, 303);
        Assert.Equal((Using, MergeTask.TaskType.Chain), (First.state, Assert.Single(orders.currentTasks).type));
        Assert.Equal([TestBoard.Producer], Chains.GetCurrentChains());
    });

    [Fact]
    public void Items_lose_value_as_their_producer_rises() => Fresh.Game(static game =>
    {
        TestBoard.Start(static data =>
        {
            data.containerConfig[304].products = [new() { mergeId = 401, value = 4 }, new() { mergeId = 500, value = 1 }];
            data.containerConfig[305].products = [];
        });
        Begin();
        Obtain(303);
        Chains.OnContainerLevelUp(TestBoard.Producer);
        // The score of the producer itself stays at .5 after 303, 304 and 308; only the record
        // changes between the calls, and OnContainerLevelUp has to be called after each change.
        Assert.Equal(.5f, Chains.GetDifficultScore(TestBoard.Producer));

        Obtain(304);
        Chains.OnContainerLevelUp(TestBoard.Producer);
        Assert.Equal(.5f, Chains.GetDifficultScore(TestBoard.Producer));
        Obtain(308);
        Chains.OnContainerLevelUp(TestBoard.Producer);
        Assert.Equal((.5f, 1), (Chains.GetDifficultScore(TestBoard.Producer), Chains.GetDifficultScore(TestBoard.Product)));
    });

    [Fact]
    public void Chains_know_their_goods_and_are_counted_when_the_player_meets_them() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        Begin();
        // Goods lead back to the producer of their chain: Rare to the producer, Energy to the
        // plant. The gift is in neither chain and gives -1.
        Assert.Equal([TestBoard.Producer, Other, -1],
            ((int[])[TestBoard.Rare, TestBoard.Energy, TestBoard.Gift]).Select(ChainManager.GetContainerId));
        Assert.Equal(0, Chains.GetUnlockChainCount());
        Obtain(300);
        Assert.Equal(1, Chains.GetUnlockChainCount());
    });
}
