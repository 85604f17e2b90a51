namespace Pebblewick;

/// <summary>What the player could do next.</summary>
partial class MergeLogic
{
    /// <summary>Hints at producers for orders look at so many groups.</summary>
    const int HintedGroups = 3;

    /// <summary>Up to this level the game hints at items that can be merged into a web.</summary>
    const int WebHintLevel = 5;

    // Cells to tap.

    /// <param name="onlyTask">Only producers of what the first orders lack.</param>
    public Queue<Position> GetContainerHelpPos(bool onlyTask)
    {
        Queue<Position> cells = new();
        if (!HeartManager.CanUseHeart(1))
            return cells;
        HashSet<int>? wanted = onlyTask ? GetWantedGroups() : null;
        HashSet<int> hinted = [];
        foreach (Position cell in BoardGrid.Cells)
        {
            if (userMergeData[cell] is { IsFree: true } item && item.products.Count + item.refillProducts.Count > 0
                && (wanted == null || ProducesAny(item, wanted)) && hinted.Add(item.Id))
                cells.Enqueue(cell);
        }
        return cells;
    }

    public Queue<Position> GetGiftHelpPos() => new(Find(item =>
        item.IsFree && item.giftCd <= 0 && !(item.giftLock && HasUnlockingGift) && Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) != null && HasEmptyPos()));

    public Queue<Position> GetMaxLevelResourcePos() => new(Find(static item =>
        item.IsFree && item.giftCd <= 0 && IsHighest(item.Id) && Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) != null));

    // Cells to drag from and to.

    /// <summary>Free items with their like: for beginners first the ones in webs, then free ones. What an order needs is left alone.</summary>
    public Queue<(Position From, Position To)> GetMergeItemPos(bool onlyContainer)
    {
        Queue<(Position From, Position To)> pairs = new();
        HashSet<int> paired = [];
        List<int> kinds = [.. Find(static item => item.IsCounted).Select(cell => GetMergeItem(cell)!.Id).Distinct()];
        bool CanHint(int mergeId) => !IsHighest(mergeId) && !IsPlant(mergeId) && !CanCollect(mergeId) && !CanFinishTask(mergeId)
            && (!onlyContainer || IsContainerGroup(MergeDataManager.GetMergeGroupId(mergeId)));

        if (Player.MergeLevel <= WebHintLevel)
        {
            foreach (int mergeId in kinds)
            {
                if (CanHint(mergeId)
                    && FindAllItemPos(mergeId) is [var free, ..]
                    && Find(item => item.Id == mergeId && item.GetLockType() == UserMergeData.LockType.WeakLock && !IsUnlockedGift(item)) is [var webbed, ..])
                {
                    pairs.Enqueue((free, webbed));
                    paired.Add(mergeId);
                }
            }
        }
        foreach (int mergeId in kinds)
        {
            if (!paired.Contains(mergeId) && CanHint(mergeId)
                && Find(item => item.Id == mergeId && item.IsFree && !IsUnlockedGift(item)) is [var first, var second, ..])
                pairs.Enqueue((first, second));
        }
        return pairs;
    }

    /// <summary>An item in a web, and a bubble with one that the player hasn't.</summary>
    public Queue<(Position From, Position To)> GetOpenBubbleTipPos() =>
        PairWithBubble(UserMergeData.LockType.WeakLock, bubble => GetAreaItemCount(bubble.rewardFromId) == 0);

    /// <summary>A free item, and a bubble with another one that brings an order further.</summary>
    public Queue<(Position From, Position To)> GetMergeBubbleTipPos() => PairWithBubble(UserMergeData.LockType.Normal, bubble =>
        GetAreaItemCount(bubble.rewardFromId) > 0
        && IsTaskGroupItem(MergeDataManager.GetMergeGroupId(bubble.rewardFromId), MergeDataManager.GetMergeLevel(bubble.rewardFromId)));

    /// <summary>Where to go on to get an item: its producers and what can be merged into it, else what becomes its producer, and so on up the chain.</summary>
    public List<Position> GetTipPosition(int mergeId)
    {
        HashSet<int> asked = [];
        while (GetFromContainer(mergeId) is >= 0 and var producer && asked.Add(producer))
        {
            List<Position> cells = [.. GetCanProductPos(producer), .. GetLowerItemPos(mergeId)];
            if (cells.Count == 0)
                cells = GetLockContainerPos(producer);
            if (cells.Count > 0)
                return cells;
            mergeId = MergeDataManager.GetMergeId(producer, 0);
        }
        return [];
    }

    /// <summary>The producer of an item; -1 when there is none.</summary>
    public int GetFromContainer(int mergeId)
    {
        MergeDataManager.ParseMergeId(mergeId, out int groupId, out int mergeLevel);
        return Catalogue.GetFromList(groupId, mergeLevel, skipGift: true) is [var producer, ..] ? MergeDataManager.GetMergeGroupId(producer) : -1;
    }

    /// <summary>Producers of a group that the player can use, the highest first, and baskets with some.</summary>
    public List<Position> GetCanProductPos(int groupId)
    {
        List<Position> baskets = Find(item => IsBasket(item) && item.containerBagGroupId == groupId
            && userMergeData.GetContainerBag(groupId)?.mergeItemList.Exists(IsProducer) == true);
        List<Position> producers = Find(item => item.groupId == groupId && item.IsFree && IsProducer(item));
        return [.. producers.OrderByDescending(cell => GetMergeItem(cell)!.mergeLevel), .. baskets];
    }

    /// <summary>Items that would become a producer if they were merged.</summary>
    public List<Position> GetLockContainerPos(int groupId)
    {
        List<Position> cells = [];
        uint worth = 0;
        for (int level = Catalogue.GetGroupMaxLevel(groupId); level >= 0; level--)
        {
            List<Position> found = GetMergeItemPos(groupId, level).FindAll(cell => GetMergeItem(cell)!.containerCdPart.Count == 0);
            cells.AddRange(found);
            worth += (uint)found.Count << level;
        }
        bool produces = worth > 0 && Catalogue.GetContainerConfig(groupId, BitOperations.Log2(worth)) is { } producer
            && (producer.times > 0 || producer.autoTimes > 0 || producer.products.Count > 0 || producer.autoProducts.Count > 0);
        return produces ? cells : [];
    }

    /// <summary>The first producer with so much in stock.</summary>
    public Position GetPressContainerPos(int productCount) =>
        Find(item => item.IsFree && item.products.Count >= productCount && IsProducer(item)) is [var first, ..] ? first : Position.UnAvailablePos;

    static bool IsProducer(MergeItem item) => Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) != null;

    /// <summary>Whether it is open or opening, and so no longer to be merged.</summary>
    static bool IsUnlockedGift(MergeItem item) => !item.giftLock && Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) != null;

    static bool ProducesAny(MergeItem item, HashSet<int> groups) =>
        Catalogue.GetContainerConfig(item.groupId, item.mergeLevel)?.products.Exists(product => groups.Contains(MergeDataManager.GetMergeGroupId(product.mergeId))) == true;

    /// <summary>Groups of what the first orders lack. Of each order only what comes before the first need that is met.</summary>
    HashSet<int> GetWantedGroups()
    {
        HashSet<int> groups = [];
        foreach (MergeTask.TaskItem task in MergeTaskManager.Instance?.currentTasks ?? [])
        {
            if (groups.Count >= HintedGroups)
                break;
            foreach (MergeTask.CollectItem need in task.collects.TakeWhile(need => GetAreaItemCount(need) < need.count))
                groups.Add(MergeDataManager.GetMergeGroupId(need.mergeId));
        }
        return groups;
    }

    /// <summary>Lower items of the same group, as far as two of a level can be merged.</summary>
    List<Position> GetLowerItemPos(int mergeId)
    {
        MergeDataManager.ParseMergeId(mergeId, out int groupId, out int mergeLevel);
        List<Position> lower = [];
        for (int level = 0; level < mergeLevel; level++)
        {
            List<Position> cells = GetMergeItemPos(groupId, level);
            if (cells.Count >= 2 && cells.Exists(cell => GetMergeItem(cell)!.IsFree))
                lower.AddRange(cells);
        }
        return lower;
    }

    /// <summary>The first item with that lock of which a wanted bubble holds another one.</summary>
    Queue<(Position From, Position To)> PairWithBubble(UserMergeData.LockType lockType, Predicate<MergeItem> isWanted)
    {
        List<Position> bubbles = Find(item => item.GetMergeItemType() == UserMergeData.MergeItemType.Bubble && isWanted(item));
        foreach (Position cell in BoardGrid.Cells)
        {
            if (userMergeData[cell] is { } item && item.GetLockType() == lockType
                && bubbles.FindIndex(bubble => GetMergeItem(bubble)!.rewardFromId == item.Id) is >= 0 and var index)
                return new([(cell, bubbles[index])]);
        }
        return new();
    }
}
