/*
 * Checks that a player who is already past some levels finds their producers waiting, and that
 * GiveMissedProducers adds nothing twice. The expected groups come from the level table, the
 * actual ones from the waiting rewards, and both are reduced to sorted, distinct container groups.
 * The level has to be set after the login and before the village is entered.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class LevelRewardTests
{
    const int Past = 27;

    static MergeLogic Board => MergeLogic.Instance!;

    /// <summary>Producers that came or wait, by their groups.</summary>
    static int[] Waiting() => [.. Board.GetRewardItems().SelectMany(static item => item.products.Append(item.mergeId)).Select(MergeDataManager.GetMergeGroupId)
        .Where(static group => MergeDataManager.Instance!.IsContainerItem(group)).Distinct().Order()];

    [Fact]
    public void Whoever_is_past_a_level_gets_the_producer_that_it_gives_and_only_once() => Fresh.Game(static game =>
    {
        game.Login();
        LocalUser.Current.MergeLevel = Past;
        game.EnterVillage();
        // The range counts Past - 1 levels from 1, so it ends at 26 and leaves out the level that
        // the player is on. Producers packed inside a reward count like the reward item itself.
        int[] given = [.. Enumerable.Range(1, Past - 1).SelectMany(static level => MergeLevelManager.Instance!.GetLevelReward(level, onlyConfig: true))
            .Where(static reward => reward.type == MergeReward.RewardType.MergeItem)
            .SelectMany(static reward => reward.products.Select(static product => product.mergeId).Append(reward.mergeId)).Select(MergeDataManager.GetMergeGroupId)
            .Where(static group => MergeDataManager.Instance!.IsContainerItem(group)).Distinct().Order()];
        // Keeps the next check from passing on two empty lists.
        Assert.InRange(given.Length, 10, 20);
        Assert.Equal(given, Waiting());

        int count = Board.GetRewardItemCount();
        Board.GiveMissedProducers();
        Assert.Equal(count, Board.GetRewardItemCount());

        // One that lies in a gift on the board isn't missed, nor one that the player had and gave away.
        Position cell = BoardGrid.Cells.First(static cell => Board.GetMergeItem(cell) is { IsFree: true });
        Board.RemoveMergeItem(cell);
        UserMergeData.RewardItem gift = Board.GetRewardItems()[0];
        Assert.True(Board.AddRewardToArea());
        // Groups that left the queue when the gift moved to the board.
        int[] onBoard = [.. given.Except(Waiting())];
        Board.GiveMissedProducers();
        Assert.Equal(given.Except(onBoard), Waiting());
        Assert.NotEmpty(gift.products);
        Board.GetRewardItems().Clear();
        // The queue is empty now, so the merge record of a group has to be enough to keep its
        // producer away.
        foreach (int group in given)
            Board.SetUserMergedInfo(group, 2, 2);
        Board.GiveMissedProducers();
        Assert.Equal(0, Board.GetRewardItemCount());
        Assert.Empty(game.ErrorLines);
    });
}
