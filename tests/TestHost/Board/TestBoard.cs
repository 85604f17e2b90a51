using System.Text;
using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>
/// A board without a picture, with a small catalogue: 3 produces 4 and 5, 6 is a gift, and so on as <see cref="Catalogue"/> tells. All
/// tables have their defaults; a test sets what it needs. Managers that a test doesn't make are missing, as they are between maps.
/// </summary>
public static class TestBoard
{
    public const int Producer = 3, Product = 4, Rare = 5, Gift = 6, LockedGift = 7, Factory = 8, Translator = 9, Plant = 12;
    public const int Energy = 24, Scissors = 31, Refill = 32, InfiniteHeart = 50, Camera = 51, Coin = 52, Hat = 53, Basket = 54, MaterialBox = 77, Material = 80;

    public static MergeLogic Board => MergeLogic.Instance!;
    public static RecordingMergeView View => (RecordingMergeView)Board.mergeView;

    /// <summary>Makes the catalogue and an empty board, which is open. Items of some cells can be set before.</summary>
    /// <param name="change">Changes the catalogue.</param>
    public static MergeLogic Start(Action<MergeData>? change = null, Action<UserMergeData>? first = null)
    {
        Publish(new MergeAppSettingData { refillItemConfig = [5, 10], copyCamConfig = [4, 8], infiniteEnergyDuration = 60, magicHatDuration = 60 });
        Publish(new ModuleSwitch());
        Publish(new HeartConfig());
        Publish(new EnergyABTestConfig());
        Publish(new ABTestSettingData());
        HeartManager.LoadHeart();
        Publish(new ChainSettingData { chainTree = [new() { containerGroupId = Producer, coverGroupId = [Product, Rare] }] });
        Publish(new ContainerCdSettingData());
        Publish(new AutoTaskSettingData());
        Publish(new BubbleSettingData());
        Publish(new HotAirBloonSettingData());
        Publish(new MergeCoinSettingData { openLevel = 100 });
        Publish(new MergeItemSortSettingData { atlasRewards = [new() { rewards = [new() { type = MergeReward.RewardType.Diamond }] }] });
        Publish(new ItemBagConfig { openLevel = 1, capacity = 5, freeCount = 3, priceList = [10, 20] });
        Publish(new MaterialItemConfig { materials = [Material], materialBoxes = [new() { itemId = 7700, productTimes = 3 }], productLevels = [0, 0, 1] });
        Publish(new TileMatchConfig { taskCoinRatio = 1 });
        MergeData data = Catalogue();
        change?.Invoke(data);
        var board = new UserMergeData();
        first?.Invoke(board);
        OpenTexts(
            ("MergeData", data),
            ("MergeBagConfig", new MergeBagConfig()),
            ("MergeAreaData", board),
            ("MergeLevel", new MergeLevel { levelConfigs = [.. Enumerable.Range(1, 12).Select(static level => new MergeLevel.LevelConfig { exp = 10 * level })] }),
            ("MergeTask", new MergeTask()));
        _ = new GameRewardManager();
        _ = new MergeDataManager();
        _ = new MergeLevelManager();
        MergeView.Create = static () => new RecordingMergeView();
        return Open();
    }

    /// <summary>Saves the board and loads it again, as on the way to another map.</summary>
    public static MergeLogic Reload()
    {
        Board.SaveUserData();
        Board.UnloadGame();
        ProduceManager.Instance!.SaveUserData();
        ProduceManager.Instance.Unload();
        ItemBagManager.Instance!.SaveUserData();
        ItemBagManager.Instance.Unload();
        return Open();
    }

    /// <summary>Puts a new item on the board, as if it had just come.</summary>
    public static MergeItem Put(int x, int y, int mergeId)
    {
        Board.SetMergeItem(new(x, y), MergeDataManager.GetMergeGroupId(mergeId), MergeDataManager.GetMergeLevel(mergeId));
        return Board.GetMergeItem(x, y)!;
    }

    /// <summary>The ids on the board in the order of its cells, without empty ones.</summary>
    public static List<int> Items() => [.. BoardGrid.Cells.Select(Board.GetMergeItem).OfType<MergeItem>().Select(static item => item.Id)];

    public static void Publish(DataSetting table) => table.SetInstance(table);

    /// <summary>Opens a bundle with texts.</summary>
    public static void OpenTexts(params (string Name, object Content)[] texts) => AssetBundle.Open("datas/board", new("datas/board",
        BundleArchive.Write(texts.Select(static text => (text.Name + ".json", (ReadOnlyMemory<byte>)Encoding.UTF8.GetBytes(EngineJson.Write(text.Content)))))));

    static MergeLogic Open()
    {
        _ = new ProduceManager();
        _ = new ItemBagManager();
        var board = new MergeLogic();
        board.InitGame();
        board.ShowMergeArea();
        View.Calls.Clear();
        return board;
    }

    /// <summary>Every kind of item once. Groups have levels 0 to 8.</summary>
    static MergeData Catalogue()
    {
        var data = new MergeData();
        foreach (int group in (ReadOnlySpan<int>)[Producer, Product, Rare, Gift, LockedGift, Factory, Translator, Plant, Energy, Scissors, Refill, InfiniteHeart, Camera, Coin, Hat, Basket, MaterialBox, Material])
            data.groupConfig.Add(group, new() { maxLevel = 8, name = $"group{group}_", resName = $"icon{group}_" });
        for (int level = 3; level <= 8; level++)
        {
            data.containerConfig.Add(Producer * 100 + level, new()
            {
                energy = 1, times = 10, cd = 3600, cdPart = 2, products = [new() { mergeId = 400, value = 4 }, new() { mergeId = 500, value = 1 }],
            });
        }
        data.giftConfig.Add(600, new() { type = MergeData.ProductType.ByCount, products = [new() { mergeId = 400, value = 2 }, new() { mergeId = 500, value = 1 }] });
        data.giftConfig.Add(700, new() { times = 3, lockTime = 600, products = [new() { mergeId = 400, value = 3 }, new() { mergeId = 500, value = 1 }] });
        data.factoryConfig.Add(800, new() { delay = 60, count = 5, products = [new() { mergeId = 400, value = 1 }], becomeItem = new() { mergeId = 500, value = 1 } });
        data.translatorConfig.Add(900, new() { times = 1, material = new() { mergeId = 400 }, count = 2, products = [new() { mergeId = 501, value = 1 }] });
        data.growConfig.Add(1200, new() { energy = 5 });
        data.collectConfig.Add(2400, new() { type = MergeData.CollectType.Energy, count = 5 });
        data.collectConfig.Add(5200, new() { type = MergeData.CollectType.Star, count = 1 });
        for (int level = 0; level <= 8; level++)
        {
            foreach ((int group, MergeData.SpecialGameItem kind) in (ReadOnlySpan<(int, MergeData.SpecialGameItem)>)
            [
                (Refill, MergeData.SpecialGameItem.Refill), (Scissors, MergeData.SpecialGameItem.Scissor), (Camera, MergeData.SpecialGameItem.CopyCam),
                (InfiniteHeart, MergeData.SpecialGameItem.InfiniteHeart), (Hat, MergeData.SpecialGameItem.MagicHat),
            ])
                data.specialConfig.Add(group * 100 + level, new() { item = kind });
        }
        return data;
    }
}
