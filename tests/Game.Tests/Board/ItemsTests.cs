/*
 * Checks that the constants in Items and Items.Groups match the catalogue, and that a container
 * makes its breaking sound when its stock runs out. Both tests enter the board before they read
 * the catalogue.
 */
using System.Reflection;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>What the catalogue says of the items that the code knows, and how they sound.</summary>
public class ItemsTests
{
    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    /// <summary>
    /// GetRawConstantValue reads compile-time constants, so a public static field that isn't a
    /// const int would make this throw.
    /// </summary>
    static Dictionary<string, int> NumbersOf(Type names) =>
        names.GetFields(BindingFlags.Public | BindingFlags.Static).ToDictionary(static field => field.Name, static field => (int)field.GetRawConstantValue()!);

    [Fact]
    public void Code_and_catalogue_mean_the_same_by_a_number() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Assert.All(NumbersOf(typeof(Items.Groups)), static group => Assert.Equal($"{group.Key}_", Catalogue.GetMergeGroup(group.Value)?.resName, ignoreCase: true));
        Assert.All(NumbersOf(typeof(Items)), static item => Assert.True(Catalogue.IsAvailableItem(item.Value), $"There is no item {item.Value}."));
    });

    [Fact]
    public void What_is_used_up_breaks_with_the_sound_of_its_group() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        MergeLogic board = MergeLogic.Instance!;
        Position cell = board.GetEmptyAreaPos();
        // The key is group * 100 + level, so 1203 would split into group 12 and level 3 below.
        int bottle = Catalogue.mergeData.containerConfig.First(static pair => pair.Value.overType == MergeData.ContainerItem.OverType.BecomeNew).Key;
        board.AddMergeItem(cell, bottle / 100, bottle % 100);
        List<int> stock = board.GetMergeItem(cell)!.products;
        // Two products stay, so the first ContainerProduce leaves one and must be silent, while
        // the second empties the stock and must sound. With fewer than two products this would
        // throw.
        stock.RemoveRange(2, stock.Count - 2);
        Assert.True(board.ContainerProduce(cell));
        Assert.False(game.Host.Sounds.IsPlaying("sound_crystalbreak"));
        Assert.True(board.ContainerProduce(cell));
        Assert.True(game.Host.Sounds.IsPlaying("sound_crystalbreak"));
    });
}
