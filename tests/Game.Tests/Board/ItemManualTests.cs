/*
 * Checks the item manual, which counts the items a player has had and holds a reward for each
 * until it is claimed. Begin gives the board a record of items, switches the manual's rewards on
 * or off, and makes the manager after that. The tests then put new items on the board, claim, or
 * publish another table and call Init again to rebuild the pages.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class ItemManualTests
{
    static ItemManualManager Book => ItemManualManager.Instance!;

    /// <summary>A board whose player has had eight items, and taken the rewards of three.</summary>
    static void Begin(bool givesRewards = true)
    {
        // Levels 0 to 4 of group 4 are stored as 2, with the reward still waiting, and levels 5 to
        // 7 as 3, with it taken. The 501 stored as 1 and the energy item are there to be left out,
        // hence 8 collected and 5 to claim.
        TestBoard.Start(first: static board =>
        {
            for (int level = 0; level < 8; level++)
                board.mergedInfos.Add(400 + level, level < 5 ? 2 : 3);
            board.mergedInfos.Add(501, 1);
            board.mergedInfos.Add(TestBoard.Energy * 100, 2);
        });
        TestBoard.Publish(new ModuleSwitch { ManualReward = new() { cloudKey = "Book", state = givesRewards } });
        _ = new ItemManualManager();
        Book.LoadData();
    }

    [Fact]
    public void Rewards_wait_until_they_are_taken() => Fresh.Game(static game =>
    {
        Begin();
        Assert.Equal((8, 5, 5), (Book.CollectCount, Book.TotalCount, Book.NormalCount));
        int changes = 0;
        Book.OnClaimDataChange += () => changes++;
        TestBoard.Put(0, 0, 303);
        // A new producer raises both counts, shows up under the containers and fires the event
        // once.
        Assert.Equal((9, 6, 1, 1), (Book.CollectCount, Book.TotalCount, Book.ContainerCount, changes));

        int diamonds = LocalUser.Current.Diamond;
        Book.ClaimAllRewards();
        Book.ClaimAllRewards();
        // The six rewards fire the event six times, 1 + 6 = 7, and the second call adds nothing.
        // The items stay collected, and their record goes from 2 to 3.
        Assert.Equal((9, 0, 0, 7), (Book.CollectCount, Book.TotalCount, Book.ContainerCount, changes));
        Assert.Equal((diamonds + 6, 3), (LocalUser.Current.Diamond, TestBoard.Board.GetUserMergedInfo(303)));
    });

    [Fact]
    public void Without_rewards_nothing_is_counted() => Fresh.Game(static game =>
    {
        Begin(givesRewards: false);
        TestBoard.Put(0, 0, 303);
        // The record is the same as in the other tests; only the switch brings the counts down to
        // zero.
        Assert.Equal((0, 0), (Book.CollectCount, Book.TotalCount));
    });

    [Fact]
    public void A_page_has_the_groups_of_its_table_or_else_of_the_catalogue() => Fresh.Game(static game =>
    {
        Begin();
        Assert.Equal(MergeDataManager.Instance!.normalGroups, Book.NormalGroups);
        Assert.Equal([TestBoard.Gift, TestBoard.LockedGift], Book.GiftGroups);
        Assert.Empty(Book.LittleGameGroups);
        // A page that the table fills is taken as it stands, in the table's order and not sorted
        // by group.
        TestBoard.Publish(new MergeItemSortSettingData { item = [5, 4] });
        Book.Init();
        Assert.Equal([5, 4], Book.NormalGroups);
        // This table leaves the normal page empty, so it comes from the catalogue again, without
        // the groups of little games.
        TestBoard.Publish(new MergeItemSortSettingData { littleGame = [77] });
        Book.Init();
        Assert.Equal(MergeDataManager.Instance!.normalGroups.Except([77, 80]), Book.NormalGroups);   // nor what a little game has without showing it
    });
}
