/*
 * Plays the board one move at a time. Act tries the kinds of move in a fixed order and stops at
 * the first that reports success; false from all of them means that nothing is left to do. Each
 * move looks at the board anew and keeps no plan from one call to the next. Room and KeptRoom hold
 * back moves that fill cells, while ProducerAt, OpenOrders and IsKept tie producing and merging to
 * what the orders want.
 */
namespace Pebblewick.TestHost;

/// <summary>What it does on the board.</summary>
partial class StoryPlayer
{
    /// <summary>Cells that it likes to keep empty.</summary>
    const int KeptRoom = 3;

    /// <summary>The dearest energy that it buys, in diamonds; who has many pays up to such a part of them.</summary>
    const int MostDiamonds = 15, Thrift = 5;

    bool Act()
    {
        // Next(100) gives 0 to 99, so Slips is a percentage. A slip ignores what orders wait for;
        // if it finds no move, the usual order below still applies.
        if (m_dice.Next(100) < m_kind.Slips && (Merge(careless: true) || Produce(careless: true)))
            return true;
        // The order is the priority. Merging comes before producing because it frees cells, and
        // MakeRoom and BuyEnergy come last, for when Produce has failed on a full board or for
        // want of energy.
        return Serve() || TakeReward() || Use() || UseSpecial() || TakeOutOfBag() || FillCart() || Merge(careless: false) || Produce(careless: false) || MakeRoom() || BuyEnergy();
    }

    bool Serve()
    {
        // Needs for the same item are added up first: entries of 1 and 2 ask for 3 together, while
        // two lying there would satisfy each entry by itself.
        if (OpenOrders.FirstOrDefault(static order =>
            order.collects.GroupBy(static need => need.mergeId).All(static needs => Board.GetAreaItemCount(needs.Key) >= needs.Sum(static need => need.count))) is not { } ready)
            return false;
        Board.FinishTaskNoAnim(ready);
        // An order that stayed open would be found ready again at the next move, without end, so
        // this stops the run.
        if (Orders.Contains(ready))
            throw new InvalidOperationException($"Order {ready.id} can't be served.");
        if (ready.type == MergeTask.TaskType.Main)
            Day.Story++;
        else
            Day.MadeUp++;
        First("order served");
        return true;
    }

    static bool TakeReward() => Board.GetRewardItemCount() > 0 && Room() > KeptRoom && Board.AddRewardToArea();

    /// <summary>Collects and opens what can't be merged.</summary>
    static bool Use()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (Board.GetMergeItem(cell) is not { IsFree: true, groupId: > 0 } item)
                continue;
            // CollectItem stands last because it acts; the tests before it only look. An item of
            // the Material type has to be known to the material manager as well.
            if (Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) is { } collected
                && (collected.type != MergeData.CollectType.Material || MaterialItemManager.Instance!.IsMaterialItem(item)) && Board.CollectItem(cell))
                return true;
            if (Room() > KeptRoom && Board.MaterialBoxProduce(cell))
                return true;
            // The need for room holds only for pots and easels, since && binds before ||. A plant
            // needs more energy in hand than it takes.
            if (UseWorker(cell, item))
                return true;
            if (Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) == null)
                continue;
            // Opening alone doesn't count as a move: if the gift yields nothing yet, the search
            // goes on with the next cell.
            if (item.giftLock)
                Board.OpenGift(cell);
            if (Board.GiftProduce(cell))
                return true;
        }
        return false;
    }

    /// <summary>Takes what a pot has cooked, brings flowers to an easel, and waters plants.</summary>
    static bool UseWorker(Position cell, MergeItem item) =>
        Room() > KeptRoom && (Board.FactoryProduce(cell) || Board.DoubleClickTranslator(cell, item))
        || Catalogue.GetGrowConfig(item.groupId, item.mergeLevel) is { } plant && HeartManager.heartCount > plant.energy && Board.DoubleClickGrow(cell, item);

    /// <summary>Uses a special item on the first thing that takes it, the best ones first.</summary>
    static bool UseSpecial()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (Board.GetMergeItem(cell) is not { IsFree: true, groupId: > 0 } item || Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel) is not { } special)
                continue;
            if (special.item == MergeData.SpecialGameItem.InfiniteHeart)
            {
                if (item.mergeLevel >= special.unlockLevel && Board.ProcessInfiniteHeart(cell))
                    return true;
                // Goes on to the next cell, so that this kind is never dragged onto other items
                // below.
                continue;
            }
            if (special.item == MergeData.SpecialGameItem.UniversalCard)
            {
                if (RaiseForOrder(cell))
                    return true;
                continue;
            }
            foreach (Position target in BoardGrid.Cells.OrderByDescending(static target => Board.GetMergeItem(target)?.mergeLevel ?? 0))
            {
                // Another group is required, so that two of the same special item aren't merged
                // here. Whether it worked is seen by the item having left its cell.
                if (Room() > 0 && Board.GetMergeItem(target) is { IsFree: true, groupId: > 0 } other && other.groupId != item.groupId
                    && Board.NoExchange(item, other, cell, target, checkTask: false) && Board.GetMergeItem(cell) != item)
                    return true;
            }
        }
        return false;
    }

    /// <summary>Raises the best item that an order wants one level higher, as one does who says yes to the question.</summary>
    static bool RaiseForOrder(Position card)
    {
        // An Id is the group times 100 plus the level, so Id + 1 is the same item one level
        // higher: for an order of 1205 a 1204 will do. UnAvailablePos stands for no match.
        Position target = BoardGrid.Cells.Where(cell => Board.GetMergeItem(cell) is { IsFree: true, groupId: > 0 } item && OpenOrders.Any(order => order.collects.Exists(need => need.mergeId == item.Id + 1)))
            .OrderByDescending(static cell => Board.GetMergeItem(cell)!.mergeLevel).FirstOrDefault(Position.UnAvailablePos);
        if (!target.IsAvailable())
            return false;
        Board.Raise(card, target, Board.GetMergeItem(target)!);
        return true;
    }

    /// <summary>Puts producers and their parts into the cart that takes them.</summary>
    static bool FillCart()
    {
        foreach (Position cart in BoardGrid.Cells)
        {
            if (Board.GetMergeItem(cart) is not { containerBagGroupId: > 0 and var group } holder)
                continue;
            foreach (Position cell in BoardGrid.Cells)
            {
                // The dragged part and its cell come first, the cart and its cell second.
                if (Board.GetMergeItem(cell) is { IsFree: true } part && part.groupId == group && Board.NoExchange(part, holder, cell, cart, checkTask: false))
                    return true;
            }
        }
        return false;
    }

    /// <summary>Frees what lies in webs first, since that opens the boxes beside it.</summary>
    bool Merge(bool careless)
    {
        (Position From, Position To)? best = null;
        foreach (Position from in BoardGrid.Cells)
        {
            // Left out are items at their highest level, plants and, unless careless, what an
            // order waits for.
            if (Board.GetMergeItem(from) is not { IsFree: true, groupId: > 0 } item || item.mergeLevel >= Catalogue.GetGroupMaxLevel(item.groupId) || MergeLogic.IsPlant(item.Id) || (!careless && IsKept(item)))
                continue;
            foreach (Position to in BoardGrid.Cells)
            {
                if (to == from || Board.GetMergeItem(to) is not { openLevel: 0, lockLevel: <= 1, rewardCd: 0 } other || other.Id != item.Id)
                    continue;
                // Of ordinary pairs the first one found stays. One with a target in a web replaces
                // it, and a later such pair replaces an earlier one, as the break leaves only the
                // inner loop.
                if (best == null || other.lockLevel == 1)
                    best = (from, to);
                if (other.lockLevel == 1)
                    break;
            }
        }
        if (best is not var (first, second))
            return false;
        // Taken before the merge but read after it, so the lines below see the group and level
        // that this object has by then.
        MergeItem merged = Board.GetMergeItem(second)!;
        Board.NoExchange(Board.GetMergeItem(first)!, merged, first, second, checkTask: false);
        First("merge");
        if (Catalogue.GetContainerConfig(merged.groupId, merged.mergeLevel) != null)
            First(Catalogue.GetItemIcon(merged.Id));
        return true;
    }

    /// <summary>Whether an open order waits for it and for nothing like it that lies there.</summary>
    static bool IsKept(MergeItem item)
    {
        int needed = OpenOrders.Sum(order => order.collects.Where(need => need.mergeId == item.Id).Sum(static need => need.count));
        // A merge takes two away. With 2 needed and 3 there, only 1 would be left, so they are
        // kept; with 4 there, 2 remain and a merge is allowed. When room is short, nothing is
        // kept.
        return needed > 0 && Board.GetAreaItemCount(item.Id) <= needed + 1 && Room() > KeptRoom;
    }

    bool Produce(bool careless)
    {
        if (Room() == 0)
            return false;
        if (!HeartManager.CanUseHeart(1))
        {
            First(NoEnergy);
            return false;
        }
        List<Position> producers = [.. BoardGrid.Cells.Where(static cell => ProducerAt(cell) != null && ShownAt(cell) is { products.Count: > 0 } or { autoContainerTimes: > 0 } && Board.GetMergeItem(cell)!.containerCd == 0)];
        // Those for one use are preferred with more than 6 cells free, or when more than 3 of them
        // lie about. FindIndex gives -1 if there is none, which leads to the usual choice.
        int once = Room() > 2 * KeptRoom || producers.Count(IsForOnce) > KeptRoom ? producers.FindIndex(IsForOnce) : -1;
        int spent = HeartManager.TotalSpendEnergy;
        // The test for an empty list has to come first, since both ways of choosing below index
        // into it.
        if (producers.Count == 0 || !Board.ContainerProduce(once >= 0 ? producers[once] : careless ? producers[m_dice.Next(producers.Count)] : ChooseProducer(producers)))
            return false;
        Day.Energy += HeartManager.TotalSpendEnergy - spent;
        First("product");
        return true;
    }

    /// <summary>
    /// Only for cells where ProducerAt finds something, as the filter in Produce ensures.
    /// </summary>
    static bool IsForOnce(Position producer) => ProducerAt(producer)!.overType != MergeData.ContainerItem.OverType.CD;

    /// <summary>One that gives what the easiest order lacks; orders of the story and others take turns. What a building waits for comes first.</summary>
    Position ChooseProducer(List<Position> producers)
    {
        bool story = (Day.Story + Day.MadeUp) % 2 == 0;
        // False sorts before true, so the orders whose turn it is come first: after 4 served
        // orders those of the story, after 5 the others. DistinctBy keeps a group from counting
        // twice, as Lacks already adds up all needs of a group.
        foreach (MergeTask.TaskItem order in OpenOrders.Where(IsInReach)
            .OrderByDescending(IsMarked).ThenByDescending(MergeTaskManager.Instance!.IsMaterialTask).ThenBy(order => (order.type == MergeTask.TaskType.Main) != story).ThenBy(static order => order.collects.DistinctBy(GroupOf).Sum(need => Lacks(order, need))))
        {
            // An order that no producer here can help is passed over for the next one; if that
            // holds for all, the first producer is taken.
            int suitable = producers.FindIndex(cell => order.collects.Exists(need => Lacks(order, need) > 0 && Gives(ProducerAt(cell)!, need.mergeId / 100)));
            if (suitable >= 0)
                return producers[suitable];
        }
        return producers[0];
    }

    /// <summary>How many items of the lowest level are missing for all that the order needs of a group.</summary>
    static int Lacks(MergeTask.TaskItem order, MergeTask.CollectItem need)
    {
        int[] levels = [.. order.collects.Where(other => GroupOf(other) == GroupOf(need)).SelectMany(static other => Enumerable.Repeat(other.mergeId % 100, other.count))];
        // Two items make one of the next level, so an item of level n is worth 1 << n of level 0.
        // A wanted level 3 counts 8; with one of level 2 and one of level 1 there, 8 - 4 - 2 = 2
        // are missing. Items above the highest wanted level aren't counted.
        int lacks = levels.Sum(static level => 1 << level);
        for (int level = 0; level <= levels.Max(); level++)
            lacks -= Board.GetAreaItemCount(GroupOf(need) * 100 + level) << level;
        return Math.Max(0, lacks);
    }

    static int GroupOf(MergeTask.CollectItem need) => need.mergeId / 100;

    /// <summary>Puts what can wait into the bag, and sells what nobody asks for.</summary>
    bool MakeRoom()
    {
        // With energy left but no free cell, Produce can't go on; without energy a free cell
        // wouldn't help it.
        if (Room() > 0 || HeartManager.heartCount < 1)
            return false;
        if (PutIntoBag())
            return true;
        Day.FullBoards++;
        Position least = Board.GetMinValueNoTaskPos();
        if (!least.IsAvailable())
            return false;
        // RemoveSelectItem works on the selected cell, so the selection has to come first.
        Board.SetSelectPos(least, hideFrame: true);
        Board.RemoveSelectItem();
        Day.Sold++;
        return true;
    }

    /// <summary>Takes the dearest item, and buys another place when all are full.</summary>
    static bool PutIntoBag()
    {
        ItemBagManager bag = ItemBagManager.Instance!;
        if (!bag.IsItemBagOpen())
            return false;
        // UseDiamond stands last because it spends. At a price of 30 this needs at least 46
        // diamonds, which leaves more than MostDiamonds for energy.
        if (bag.GetEmptyGrid() == null && !bag.IsUnlockAllGrid() && bag.GetGridPrice() is var price && User.Diamond > price + MostDiamonds && User.UseDiamond(price, ""))
            bag.UnlockGrid();
        if (bag.GetEmptyGrid() is not { } place)
            return false;
        // Dearest means of the highest level. Producers and material boxes stay on the board,
        // where they are used.
        Position dearest = BoardGrid.Cells.Where(static cell => Board.GetMergeItem(cell) is { IsFree: true, groupId: > 0, rewardCd: 0 } item
            && ProducerAt(cell) == null && MaterialItemManager.Instance!.GetMaterialBox(item.groupId, item.mergeLevel) == null)
            .MaxBy(static cell => Board.GetMergeItem(cell)!.mergeLevel);
        Board.PushToBag(dearest, place);
        return true;
    }

    /// <summary>Takes out what can be merged now.</summary>
    static bool TakeOutOfBag()
    {
        // Needs a free cell even though a merge will follow, since the item first lies beside its
        // partner. Top levels and plants are left out as in Merge.
        if (Room() == 0 || ItemBagManager.Instance!.GetGrids().Find(static place => place.item is { } item && item.mergeLevel < Catalogue.GetGroupMaxLevel(item.groupId) && !MergeLogic.IsPlant(item.Id)
            && BoardGrid.Cells.Any(cell => Board.GetMergeItem(cell) is { IsFree: true } other && other.Id == item.Id)) is not { } place)
            return false;
        Board.PushToArea(place);
        return true;
    }

    /// <summary>Whether it is no more than such a part of the diamonds.</summary>
    static bool CanSpare(int price) => price <= User.Diamond / Thrift;

    bool BuyEnergy()
    {
        int price = HeartManager.GetBuyPrice();
        // Who buys pays up to 15 or a fifth of the diamonds, whichever is more: 40 of 200, but 15
        // of 50. For others the limit is 0, so they take only free refills, which skip UseDiamond.
        if (HeartManager.heartCount > 0 || price > (m_kind.Buys ? Math.Max(MostDiamonds, User.Diamond / Thrift) : 0) || price > 0 && !User.UseDiamond(price, ""))
            return false;
        HeartManager.AddHeart(HeartManager.GetBuyGetCount(), "", refresh: false);
        HeartManager.OnBuyHeart();
        First($"refill for {price} diamonds");
        return true;
    }

    /// <summary>
    /// Counts anew at each call, so the number is right even after a change within the same move.
    /// </summary>
    static int Room() => BoardGrid.Cells.Count(static cell => Board.GetMergeItem(cell) == null);
}
