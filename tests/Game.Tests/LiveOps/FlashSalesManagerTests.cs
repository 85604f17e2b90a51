using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class FlashSalesManagerTests
{
    static FlashSalesManager Sales => FlashSalesManager.Instance!;

    static List<FlashSalesManager.FlashItem> Offers() =>
        [.. MergeDataManager.Instance!.mergeData.groupConfig.SelectMany(static pair => Enumerable.Range(pair.Key * 100, pair.Value.maxLevel + 1))
            .Select(static id => Sales.GetFlashItemById(id)).OfType<FlashSalesManager.FlashItem>()];

    [Fact]
    public void The_sale_opens_with_a_level_and_offers_a_little_less_than_the_dearest_orders_want() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        MergeTaskManager.Instance!.currentTasks.Clear();
        foreach (int mergeId in (ReadOnlySpan<int>)[503, 409])
            MergeTaskManager.Instance.currentTasks.Add(new() { id = mergeId, collects = [new() { mergeId = mergeId, count = 1 }] });
        FlashSalesSettingData table = FlashSalesSettingData.Instance;
        table.flashRatio = .8f;
        table.materialGrids = [new() { minOffset = 1, maxOffset = 1, count = 1 }, new() { minOffset = 5, maxOffset = 5, count = 1 }, new() { minOffset = 3, maxOffset = 3, count = 2 }];
        table.boosterGrids = [new() { count = 1, items = [new() { itemId = 3100, price = 30 }] }];

        LocalUser.Current.MergeLevel = table.openLevel - 1;
        Sales.DetectActive();
        Assert.Empty(Offers());
        LocalUser.Current.MergeLevel = table.openLevel;
        Sales.DetectActive();
        // The third offer begins with the dearest order again. Level k is worth 2 to the k, and costs 0.8 of it.
        Assert.Equal([(406, 2, 52), (408, 1, 205), (500, 1, 1), (3100, 1, 30)], Offers().Select(static item => (item.itemId, item.count, item.price)));

        Sales.OnBuySuccess(Sales.GetFlashItemById(408)!);
        Sales.SaveUserData();
        Sales.Unload();
        _ = new FlashSalesManager();
        Assert.Equal([406, 500, 3100], Offers().Select(static item => item.itemId));

        game.Platform.Clock.Advance(table.duration * 60);
        game.Seconds(2);
        Assert.Equal([406, 408, 500, 3100], Offers().Select(static item => item.itemId));
    });

    [Fact]
    public void Orders_mark_what_is_for_sale_as_soon_as_the_offers_change() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        LocalUser.Current.MergeLevel = FlashSalesSettingData.Instance.openLevel;
        Sales.DetectActive();
        for (int i = 0; Sales.GetFlashItem(i) is { } offer; i++)
            offer.count = 0;
        UIMergeTop.Current!.RefreshAllUsingTaskItem();
        game.Seconds(1);
        Assert.Null(SceneObject.FindActive("FlashSaleBtn"));
        game.Platform.Clock.Advance(FlashSalesSettingData.Instance.duration * 60);
        game.RunUntil(static () => SceneObject.FindActive("FlashSaleBtn") != null, 3);
    });
}
