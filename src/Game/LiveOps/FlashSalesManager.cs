using static Pebblewick.CountDownManager;

namespace Pebblewick;

/// <summary>
/// Sells some items for diamonds for a time: a little less than what orders ask for, and boosters. It lives from one map to the next.
/// </summary>
public sealed class FlashSalesManager
{
    const string KEY_ARCHIVE = "FlashSalesArchive", KEY_COUNTDOWN = "FlashSalesCountdown", Source = "FlashSale";

    readonly FlashSalesArchive m_archive;
    bool m_isActive;

    public FlashSalesManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：FlashSalesManager");
        m_archive = ArchiveLoader.Load<FlashSalesArchive>(KEY_ARCHIVE);
        if (CountDownManager.Instance!.HasCountDown(KEY_COUNTDOWN, CountDownType.Local))
            CountDownManager.Instance.OnComplete(KEY_COUNTDOWN, CountDownType.Local, Renew);
        DetectActive();
    }

    public static FlashSalesManager? Instance { get; private set; }

    static FlashSalesSettingData Config => FlashSalesSettingData.Instance;

    public sealed class FlashItem
    {
        public int itemId = -1;

        /// <summary>How many are left.</summary>
        public int count;

        /// <summary>Diamonds for one.</summary>
        public int price;
    }

    public sealed class FlashSalesArchive
    {
        /// <summary>How often the player has had others for nothing, ever.</summary>
        public int freeRefreshTimes;

        public List<FlashItem> items = [];
    }

    public void Unload() => Instance = null;
    public void SaveUserData() => ArchiveLoader.Save(KEY_ARCHIVE, m_archive);
    public bool IsActive() => m_isActive;

    /// <summary>Opens the sale when the player has come far enough, and there are orders from which to choose.</summary>
    public void DetectActive()
    {
        m_isActive = ModuleSwitch.Instance.FlashSales.IsActive() && LocalUser.Current.MergeLevel >= Config.openLevel;
        if (!m_isActive)
            return;
        if (!CountDownManager.Instance!.HasCountDown(KEY_COUNTDOWN, CountDownType.Local))
        {
            RefreshFlashItems();
            CountDownManager.Instance.StartCountDown(KEY_COUNTDOWN, Config.duration * 60, CountDownType.Local);
            CountDownManager.Instance.OnComplete(KEY_COUNTDOWN, CountDownType.Local, Renew);
        }
        m_isActive = m_archive.items.Count >= Config.materialGrids.Count + Config.boosterGrids.Count;
    }

    /// <summary>Time is up, and other items come. The next countdown begins on the next map, or with the next level.</summary>
    void Renew()
    {
        if (Instance != this)
            return;   // it went with its map
        RefreshFlashItems();
        MessageCenter.SendMessage(MessageName.ON_FLASHSALE_REFRESH);
    }

    public string GetCountDownStr() => CountDownManager.Instance!.GetCountDownTimeSpan(KEY_COUNTDOWN, CountDownType.Local).GetCountdownStr();

    /// <summary>What stands at a place of the board. Null when nothing does.</summary>
    public FlashItem? GetFlashItem(int index) => m_archive.items.ElementAtOrDefault(index);

    /// <summary>Diamonds for other items.</summary>
    public int GetRefreshPrice() => m_archive.freeRefreshTimes < Config.freeRefreshTimes ? 0 : Config.refreshPrice;

    public void ReduceFreeTimes() => m_archive.freeRefreshTimes++;

    /// <summary>Whether it is on the way to what an order asks for.</summary>
    public static bool IsWanted(FlashItem item) => MergeTaskManager.Instance?.currentTasks.Exists(order => order.type != MergeTask.TaskType.Sub
        && order.collects.Exists(need => need.mergeId >= item.itemId && MergeDataManager.GetMergeGroupId(need.mergeId) == MergeDataManager.GetMergeGroupId(item.itemId))) == true;

    /// <summary>The picture of something for sale that is worth a look: what an order can use, or else a booster. Blank when there is none.</summary>
    public string GetTipIcon()
    {
        List<FlashItem> items = m_archive.items.FindAll(static item => item.count > 0 && IsWanted(item));
        if (items.Count == 0)
            items = [.. m_archive.items.TakeLast(2).Where(static item => item.count > 0)];
        return items.Count == 0 ? "" : MergeDataManager.Instance!.GetItemIcon(items[Dice.Range(0, items.Count)].itemId);
    }

    /// <summary>What the sale has of an item; null when it isn't for sale.</summary>
    public FlashItem? GetFlashItemById(int itemId) => m_isActive ? m_archive.items.Find(item => item.itemId == itemId && item.count > 0) : null;

    /// <summary>Whether something is for sale that leads to an item by merging.</summary>
    public bool HasGroupItem(int itemId) => m_isActive && m_archive.items.Exists(item => item.count > 0 && item.itemId < itemId
        && MergeDataManager.GetMergeGroupId(item.itemId) == MergeDataManager.GetMergeGroupId(itemId));

    /// <summary>Sells one of an item, which then lies in the reward box.</summary>
    /// <returns>False when the player has too few diamonds.</returns>
    public bool Buy(FlashItem item)
    {
        if (item.count < 1 || !LocalUser.Current.UseDiamond(item.price, Source))
            return false;
        new MergeReward { type = MergeReward.RewardType.MergeItem, count = 1, mergeId = item.itemId }.Accept(Source);
        GameRewardManager.Instance!.Finished();
        OnBuySuccess(item);
        if (GameUtils.Playing is LittleMergeLogic)
            Windows.Tip("UIMergeItemInfo_InVillage", sound: "");   // the reward box is not to be seen from there
        return true;
    }

    /// <summary>One of an item was paid for and is with the player.</summary>
    public void OnBuySuccess(FlashItem item)
    {
        item.count--;
        DB.SetInt("TotalFlashSales", DB.GetInt("TotalFlashSales") + 1);
        ShuShuSDK.SetUser_bug_flash_sale_times(DB.GetInt("TotalFlashSales"));
        ShuShuSDK.Track_get_item_source("FlashSales", item.itemId, ItemValueManager.Instance!.GetDifficultyValue(item.itemId) * item.count);
    }

    /// <summary>Takes what the most valuable orders ask for first.</summary>
    /// <returns>False when there are no orders, which changes nothing.</returns>
    public bool RefreshFlashItems()
    {
        MergeTaskManager tasks = MergeTaskManager.Instance!;
        List<MergeTask.TaskItem> orders = [.. tasks.currentTasks.Where(static order => order.collects.Count > 0).OrderByDescending(tasks.GetTaskValue)];
        if (orders.Count == 0)
            return false;
        m_archive.items.Clear();
        for (int i = 0; i < Config.materialGrids.Count; i++)
            m_archive.items.Add(OnTheWayTo(orders[i % orders.Count].collects[0].mergeId, Config.materialGrids[i]));
        foreach (FlashSalesSettingData.BoosterGrid grid in Config.boosterGrids)
        {
            FlashSalesSettingData.BoosterItem item = grid.items[Dice.Range(0, grid.items.Count)];
            m_archive.items.Add(new() { itemId = item.itemId, count = grid.count, price = item.price });
        }
        return true;
    }

    static FlashItem OnTheWayTo(int mergeId, FlashSalesSettingData.MaterialGrid grid)
    {
        MergeDataManager.ParseMergeId(mergeId, out int group, out int level);
        int item = MergeDataManager.GetMergeId(group, Math.Max(0, level - Dice.Range(grid.minOffset, grid.maxOffset + 1)));
        return new() { itemId = item, count = grid.count, price = (int)MathF.Ceiling(Config.flashRatio * MergeDataManager.Instance!.GetItemSellValue(item)) };
    }
}
