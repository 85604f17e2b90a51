/*
 * Sets up the board and decides whether a change of its items can be explained by what was done.
 * ExplainDrop, ExplainUse and ExplainHold are called before the act, because they note ids, stocks
 * and possible products while the items are still unchanged. The Explanation that they return is
 * called after it with the ids that are gone and come, and ExplainTime covers what the board does
 * by itself. An id is the group times 100 plus the level, and a bubble has a negative id.
 * Explanations remove entries from the lists they get or hold, so each serves for one check.
 */
namespace Pebblewick.TestHost;

/// <summary>The board on which it plays, and what may come and go there.</summary>
partial class BoardPlayer
{
    /// <summary>
    /// Coin is the id of an item, the coin of level 0; the other four are numbers of groups and
    /// need the factor 100 to become ids.
    /// </summary>
    const int Coin = TestBoard.Coin * 100, Automatic = 10, Turning = 11, Bursting = 13, Distant = 15;

    /// <summary>What a player gets from elsewhere.</summary>
    static readonly int[] s_rewards = [303, 500, 600, 1000, 1100, 1300, 700, 800, 900, 1200, 2400, 3100, 3200, 3201, 5000, 5100, 5101, 5300, 7700];

    /// <summary>
    /// Refuses whatever it is given, even two empty lists.
    /// </summary>
    static readonly Explanation Nothing = static (_, _) => false;

    static MergeDataManager Catalogue => MergeDataManager.Instance!;

    /// <summary>Producers in a clearing of webs and boxes.</summary>
    void StartBoard()
    {
        TestBoard.Start(AddProducers, data =>
        {
            foreach (Position cell in BoardGrid.Cells)
            {
                // Steps from the cell (3, 4) along rows and columns. Up to 2 the cell stays free,
                // at 3 it gets lock level 1, and farther out 2: (0, 4) is 3 steps away and gets 1,
                // (0, 0) is 7 away and gets 2.
                int way = Math.Abs(cell.x - 3) + Math.Abs(cell.y - 4);
                if (way > 2)
                    data.mergeItems[cell.x, cell.y] = new() { groupId = m_dice.Next(4, 6), mergeLevel = m_dice.Next(4), lockLevel = way == 3 ? 1 : 2 };
            }
            // Two equal producers on neighbouring cells, so a merge is possible from the start.
            data.mergeItems[3, 4] = new() { groupId = TestBoard.Producer, mergeLevel = 3 };
            data.mergeItems[3, 3] = new() { groupId = TestBoard.Producer, mergeLevel = 3 };
            data.mergeItems[2, 4] = new() { groupId = TestBoard.Basket, containerBagGroupId = TestBoard.Producer };
            // The group must match containerBagGroupId of the basket above: StockOf and Makes look
            // the bag up by it and rely on finding one.
            data.containerBag.Add(new() { bagGroupId = TestBoard.Producer, mergeItemList = [new() { groupId = TestBoard.Producer, mergeLevel = 4, containerCdPart = [1, 1] }] });
        });
        MergeAppSettingData settings = MergeAppSettingData.Instance;
        (settings.SellLevel, settings.bubbleInitialProbability) = (1, 50);
        settings.closeTaskTipLevel = 0;   // no window asks anything
        MergeCoinSettingData.Instance.openLevel = 1;
        MergeCoinSettingData.Instance.items = [new() { groupId = TestBoard.Product, level = 3 }];
        BubbleSettingData.ConfigGroup bubbles = BubbleSettingData.Instance.config;
        bubbles.canGenBubbleGroup.groups = [TestBoard.Product, TestBoard.Rare];
        bubbles.bubbleExistTime = 1200;
        bubbles.normalUser.configs = [new() { typeProbability = [new() { probability = new() { itemProbability = 1, heartProbability = 1 } }] }];
        LocalUser.Current.AddDiamond(1_000_000, "");
        LocalUser.Current.MergeLevel = 12;   // producers can be sold
        _ = new MergeTaskManager();
    }

    /// <summary>One that works by itself, one that bursts, one that turns into another, and one whose parts come only in gifts.</summary>
    static void AddProducers(MergeData data)
    {
        // Distant has the levels 0 to 5, ids 1500 to 1505; the other three have level 0 only.
        foreach (int group in (ReadOnlySpan<int>)[Automatic, Turning, Bursting, Distant])
            data.groupConfig.Add(group, new() { maxLevel = group == Distant ? 5 : 0, name = $"group{group}_", resName = $"icon{group}_" });
        data.containerConfig.Add(Automatic * 100, new() { energy = 1, isAuto = true, autoTimes = 3, autoCd = 600, autoProducts = [new() { mergeId = 400, value = 1 }] });
        data.containerConfig.Add(Bursting * 100, new()
        {
            energy = 1, times = 2, overType = MergeData.ContainerItem.OverType.Explode, products = [new() { mergeId = 400, value = 2 }, new() { mergeId = 501, value = 1 }],
        });
        data.containerConfig.Add(Turning * 100, new()
        {
            energy = 1, times = 3, overType = MergeData.ContainerItem.OverType.BecomeNew, products = [new() { mergeId = 500, value = 1 }], overItem = new() { mergeId = 501 },
        });
        // Only the top level, id 1505, gives anything, and it does so by the settings of the
        // ordinary producer of level 5. Those must be in the data already, or the lookup throws.
        data.containerConfig.Add(Distant * 100 + 5, data.containerConfig[TestBoard.Producer * 100 + 5]);
        data.groupConfig[TestBoard.Gift].maxLevel = 2;
        // Levels 1 and 2 take the settings of level 0, since gifts can now be merged up to level 2
        // and each id needs an entry.
        for (int level = 1; level <= 2; level++)
            data.giftConfig.Add(TestBoard.Gift * 100 + level, data.giftConfig[TestBoard.Gift * 100]);
    }

    /// <summary>Whether that is what has changed, after all that came and went of a kind is settled.</summary>
    static bool IsNet(List<int> gone, List<int> come, List<int> wasGone, List<int> hasCome)
    {
        (List<int> netGone, List<int> netCome) = BoardAccount.Compare(wasGone, hasCome);
        // Compare returns sorted lists and SequenceEqual minds the order, so gone and come must be
        // in rising order, too. An id on both sides cancels out: 500 gone and 500 come is no
        // change.
        return gone.SequenceEqual(netGone) && come.SequenceEqual(netCome);
    }

    /// <summary>
    /// Takes the ids now, since a merge can change the items before the explanation is called.
    /// </summary>
    static Explanation ExplainDrop(MergeItem item, MergeItem other)
    {
        (int used, int target) = (item.Id, other.Id);
        // Equal items merge into the next level, and up to two bubbles or coins may come along.
        // These are taken out first, as IsNet wants an exact match: for two 401, come [-402, 402]
        // shrinks to [402] and fits.
        if (used == target)
            return (gone, come) => come.RemoveAll(static mergeId => mergeId is < 0 or Coin) <= 2 && IsNet(gone, come, [used, used], [used + 1]);
        switch (Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel)?.item)
        {
            case MergeData.SpecialGameItem.Refill:
                return (gone, come) => IsNet(gone, come, [used], []);
            case MergeData.SpecialGameItem.Scissor:
                // The target falls apart into two of the level below: 403 becomes 402 and 402.
                return (gone, come) => IsNet(gone, come, [used, target], [target - 1, target - 1]);
            case MergeData.SpecialGameItem.CopyCam:
                return (gone, come) => IsNet(gone, come, [used], [target]);
        }
        // A basket may merge what it holds, so ids cannot be compared, but the worth stays equal:
        // two producers of level 3 are worth 8 each, and one of level 4 is worth 16.
        if (other.groupId == TestBoard.Basket)
            return (gone, come) => gone.Sum(WorthOf) == come.Sum(WorthOf);
        // What is left is feeding a translator. Any item other than its material must change
        // nothing, and with the right one, only the material and the translator itself may go.
        List<int> made = Makes(other);
        return Catalogue.GetTranslatorConfig(other.groupId, other.mergeLevel)?.material.mergeId != used ? Nothing
            : (gone, come) => gone.All(mergeId => mergeId == used || mergeId == target) && come.All(made.Contains);
    }

    static Explanation ExplainUse(MergeItem item)
    {
        (List<int> used, List<int> made) = (UsedUp(item), Makes(item));
        // Each item on the board with booster time left allows one more product for the tap.
        int most = MostProducts(item) + BoardGrid.Cells.Count(static cell => Board.GetMergeItem(cell) is { boosterItemTime: > 0 });
        int stock = StockOf(item);
        // Passing used.Remove lets each noted id account for one lost item only, so a second one
        // of the same id fails. If anything came, the item must have less in stock than before or
        // have left the board; otherwise the products came from nowhere.
        return (gone, come) => gone.TrueForAll(used.Remove) && come.Count <= most && come.TrueForAll(made.Contains)
            && (come.Count == 0 || StockOf(item) < stock || !BoardGrid.Cells.Any(cell => Board.GetMergeItem(cell) == item));
    }

    /// <summary>Meanwhile other things happen, too.</summary>
    static Explanation ExplainHold(MergeItem item)
    {
        (List<int> used, List<int> made) = (UsedUp(item), Makes(item));
        return (gone, come) =>
        {
            // What the held item can make is set aside first. The rest must be explained by time
            // alone, or else after the held item and its material are taken from the gone ones.
            // The order matters, because that second attempt changes the list.
            come.RemoveAll(made.Contains);
            return ExplainTime(gone, come) || (gone.RemoveAll(used.Remove) > 0 && ExplainTime(gone, come))
                || (used.Contains(Coin) && ExplainTime(gone, [.. come, Coin]));   // it was collected while a hat left another one
        };
    }

    /// <summary>Bubbles burst, hats vanish, and what works by itself gives what it has made.</summary>
    static bool ExplainTime(List<int> gone, List<int> come)
    {
        // Each burst bubble and each vanished hat leaves one coin, so the numbers must agree: gone
        // [-402] with one coin come fits, and without the coin it does not. Dividing by 100 gives
        // the group whatever the level.
        int coins = come.Count(static mergeId => mergeId == Coin), ended = gone.Count(static mergeId => mergeId < 0 || mergeId / 100 == TestBoard.Hat);
        // Factories and translators may go without leaving a coin. Besides coins, only the ids
        // 400, 500 and 501 may come.
        return coins == ended
            && gone.All(static mergeId => mergeId < 0 || mergeId / 100 is TestBoard.Hat or TestBoard.Factory or TestBoard.Translator)
            && come.All(static mergeId => mergeId is Coin or 400 or 500 or 501);
    }

    /// <summary>How many products it can still give without anything new.</summary>
    static int StockOf(MergeItem item) => item.groupId == TestBoard.Basket
        ? Board.userMergeData.GetContainerBag(item.containerBagGroupId)!.mergeItemList.Sum(StockOf)
        : item.products.Count + item.refillProducts.Count + item.autoContainerTimes - item.materialTimes
            + item.translateTimes * (Catalogue.GetTranslatorConfig(item.groupId, item.mergeLevel)?.count ?? 0);

    /// <summary>Of one tap.</summary>
    static int MostProducts(MergeItem item) => Catalogue.GetTranslatorConfig(item.groupId, item.mergeLevel) is { } translator ? translator.count
        : Catalogue.GetContainerConfig(item.groupId, item.mergeLevel)?.overType switch
        {
            MergeData.ContainerItem.OverType.Explode => 4,
            MergeData.ContainerItem.OverType.BecomeNew => 2,
            _ => 1,
        };

    /// <summary>In items of the lowest level. A basket merges what is in it.</summary>
    static int WorthOf(int mergeId) => mergeId / 100 == TestBoard.Producer ? 1 << mergeId % 100 : 0;

    /// <summary>What an item can take along when it is used.</summary>
    static List<int> UsedUp(MergeItem item) =>
        Catalogue.GetTranslatorConfig(item.groupId, item.mergeLevel) is { } translator ? [item.Id, translator.material.mergeId] : [item.Id];

    /// <summary>Whether it leaves the board when it is used.</summary>
    static bool IsUsedUp(MergeItem item) =>
        Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) != null || Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel) is { item: MergeData.SpecialGameItem.InfiniteHeart };

    /// <summary>All that can come out of an item, and what it can become.</summary>
    static List<int> Makes(MergeItem item)
    {
        // Starts with the products that already lie ready in the item and adds those its settings
        // allow. Duplicates do no harm, since the explanations only ask whether an id is
        // contained.
        List<int> made = [.. item.products, .. item.refillProducts];
        (int group, int level) = (item.groupId, item.mergeLevel);
        // A basket can give whatever the producers in it can give, so each of them is asked in
        // turn.
        if (group == TestBoard.Basket)
            Board.userMergeData.GetContainerBag(item.containerBagGroupId)!.mergeItemList.ForEach(producer => made.AddRange(Makes(producer)));
        // The checks from here on do not exclude each other: an item with several kinds of
        // settings collects the products of all of them.
        if (Catalogue.GetContainerConfig(group, level) is { } producer)
            made.AddRange([.. Ids(producer.products), .. Ids(producer.autoProducts), producer.overItem.mergeId]);
        if (Catalogue.GetGiftConfig(group, level) is { } gift)
            made.AddRange(Ids(gift.products));
        if (Catalogue.GetFactoryConfig(group, level) is { } factory)
            made.AddRange([.. Ids(factory.products), factory.becomeItem.mergeId]);
        if (Catalogue.GetTranslatorConfig(group, level) is { } translator)
            made.AddRange([.. Ids(translator.products), translator.becomeItem.mergeId]);
        // Growing raises the level by one, and so the id: 402 becomes 403.
        if (Catalogue.GetGrowConfig(group, level) != null)
            made.Add(item.Id + 1);
        // A material box can give nine ids in a row, the levels 0 to 8 of the material group.
        if (MaterialItemManager.Instance?.GetMaterialBox(group, level) != null)
            made.AddRange(Enumerable.Range(TestBoard.Material * 100, 9));
        return made;

        static IEnumerable<int> Ids(List<MergeData.ProductItem> products) => products.Select(static product => product.mergeId);
    }
}
