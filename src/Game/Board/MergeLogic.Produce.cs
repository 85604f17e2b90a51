/*
 * Lets a tapped producer give a product and settles what follows. ContainerProduce first checks
 * the item, its cooldown, its stock, the energy and the room, then TakeProduct picks the product.
 * Once that is placed, CountUse may start a cooldown, StartRecharge follows, and EndStock deals
 * with a producer that has nothing left. Energy is spent only when a product is certain or the
 * producer bursts.
 */
namespace Pebblewick;

/// <summary>Producers: what a tap makes them give, and what that costs them.</summary>
partial class MergeLogic
{
    const string EnergySource = "MainGame";

    /// <summary>Makes a producer give one product, which costs energy. False when nothing came of it.</summary>
    public override bool ContainerProduce(Position containerPos)
    {
        // Turns away empty cells, locked items and bubbles, whose rewardCd is above 0.
        if (GetMergeItem(containerPos) is not { IsFree: true, rewardCd: <= 0 } tapped)
            return false;
        if (tapped.containerCd > 0)
            return Refuse("tip_outofcharge", containerPos);
        if (Shown(tapped) is not { } item || Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is not { } producer)
            return false;
        // Automatic producers pass even when empty, since TakeProduct can draw for them as long as
        // they have charges.
        if (IsEmpty(item) && producer.autoProducts.Count == 0)
            return item.containerCdPart.Count > 0 && Refuse("tip_outofcharge", containerPos);

        bool isBase = !producer.isAuto && ChainSettingData.Instance.IsBaseContainer(item.groupId);
        EnergyBoosterManager? booster = isBase && EnergyBoosterManager.Instance is { IsBoosterOpen: true } open ? open : null;
        // If a product costs 1 and the open booster's GetEnergy gives 4, the tap costs 4; without
        // a booster it costs 1.
        int cost = producer.energy * (booster?.GetEnergy() ?? 1);
        if (!HeartManager.CanUseHeart(cost))
        {
            EndSelection();
            mergeView.OfferEnergy();
            return false;
        }
        // On a full board such a producer bursts at once instead of giving one product. This costs
        // its plain energy, without the booster's factor.
        if (producer.overType == MergeData.ContainerItem.OverType.Explode && !HasEmptyPos())
        {
            SpendEnergy(containerPos, EnergySource, producer.energy);
            Scatter(containerPos, producer);
            BreakUp(containerPos, item);
            return true;
        }
        // The room has to be found first: TakeProduct removes the product from the stock, and on a
        // full board it would be lost.
        if (!FindRoom(containerPos, out Position target) || !TakeProduct(item, producer, out int product))
            return false;

        MergeDataManager.ParseMergeId(product, out int group, out int level);
        if (booster != null)
        {
            // Records the level that the producer gave, before the booster's level replaces it;
            // the board gets only the latter.
            SetUserMergedInfo(group, level, Obtained);
            level = booster.GetMergeLevel(group, level);
        }
        AddMergeItem(target, group, level);
        // Counted after the product was taken, so that IsEmpty and autoContainerCd tell what this
        // tap has left.
        CountUse(item, isDry: item.autoContainerCd > 0 || (item.containerCdPart.Count > 0 && IsEmpty(item)));
        int good = producer.GetCommonLevel(group) + (booster == null ? 1 : 2);
        mergeView.RefreshProduce(containerPos, target, () => EndTutorialTap(containerPos), () => PraiseLuck(target, level, good));
        StartRecharge(item, producer);
        if (IsEmpty(item) && item.autoContainerTimes <= 0)
            EndStock(containerPos, item, producer);

        SpendEnergy(containerPos, EnergySource, cost);
        ProcessMagicHat(cost, group, level);
        if (cost < 1)
            GameDebug.LogError(Tag, $"UseHeart = {cost}Container groupid = {item.groupId},level ={item.mergeLevel}");
        if (isBase && EnergyBoosterManager.IsActive())
            AnalyticsManager.LogSumEvent<AnalyticsGA>(booster != null ? "BoostHeart" : "NormalHeart", cost, 20);
        return true;
    }

    /// <summary>Takes the next product out of a producer, from what a refill brought first. False when it has none.</summary>
    static bool TakeProduct(MergeItem item, MergeData.ContainerItem producer, out int product)
    {
        product = -1;
        // Products from a refill go first, for automatic producers too, and use up no charge.
        if (item.refillProducts.Count > 0)
            product = TakeFirst(item.refillProducts);
        else if (producer.autoProducts.Count == 0)
            product = TakeFirst(item.products);
        else if (item.autoContainerTimes > 0)
        {
            product = Draw(producer.autoProducts);
            UseCharge(item, producer);
        }
        // Ids begin at 0, so the -1 from above means that there was nothing to take.
        return product >= 0;
    }

    /// <summary>Takes a charge of an automatic producer, which recharges after the last one.</summary>
    static void UseCharge(MergeItem item, MergeData.ContainerItem producer)
    {
        // Going from 2 charges to 1 starts nothing; going from 1 to 0 sets the recharge time.
        if (--item.autoContainerTimes <= 0)
            item.autoContainerCd = After(producer.autoCd);
    }

    /// <summary>Makes a producer cool down that was used too often within some time.</summary>
    /// <param name="isDry">It has to recharge anyway.</param>
    static void CountUse(MergeItem item, bool isDry)
    {
        // A group without a rule never cools down from use.
        if (ContainerCdSettingData.Instance.GetCdConfig(item.groupId) is not { } rule)
            return;
        // Here 0 means that no span is being counted; this use begins one.
        if (item.containerGenCd == 0)
            item.containerGenCd = After(rule.enterCdInterval);
        // A use after the span has ended begins a new one with the count at 0. Within it, a dry
        // producer has cooldown and count cleared, so it doesn't rest twice. Otherwise uses add
        // up: with enterCdTimes 3, the third use of a first span starts the cooldown and clears
        // the count.
        if (IsOver(item.containerGenCd))
            (item.containerGenCd, item.containerGenTimes) = (After(rule.enterCdInterval), 0);
        else if (isDry)
            (item.containerCd, item.containerGenCd, item.containerGenTimes) = (0, 0, 0);
        else if (++item.containerGenTimes >= rule.enterCdTimes)
            (item.containerCd, item.containerGenCd, item.containerGenTimes) = (After(rule.cdDuration), 0, 0);
    }

    /// <summary>A producer has given all it had.</summary>
    void EndStock(Position cell, MergeItem item, MergeData.ContainerItem producer)
    {
        switch (producer.overType)
        {
            // Scatters first, while the producer still holds its cell; BreakUp then clears it.
            case MergeData.ContainerItem.OverType.Explode:
                Scatter(cell, producer);
                BreakUp(cell, item);
                break;
            case MergeData.ContainerItem.OverType.Destory:
                BreakUp(cell, item);
                break;
            case MergeData.ContainerItem.OverType.BecomeNew:
                BreakUp(cell, item, producer.overItem.mergeId);
                break;
            // The only case here that leaves the producer on the board.
            case MergeData.ContainerItem.OverType.CD:
                ShowRest(cell, item);
                break;
        }
    }

    protected override void BreakUp(Position cell, MergeItem item, int nextId = -1)
    {
        // The default -1 names no item, so the cell is cleared; BecomeNew passes the id of what
        // takes its place.
        if (Catalogue.IsAvailableItem(nextId))
            SetMergeItem(cell, MergeDataManager.GetMergeGroupId(nextId), MergeDataManager.GetMergeLevel(nextId));
        else
            RemoveMergeItem(cell);
        // Effect and sound go by the item passed in, because the cell no longer holds it.
        mergeView.PlayEffect("Effect_" + Catalogue.GetItemIcon(item.Id), cell, Vector3.One, 0);
        mergeView.RefreshItem(cell);
        if (GameUtils.GetExplodeSound(item.groupId) is not "" and var sound)
            GameAudioManager.PlaySound(sound);
    }

    static void EndTutorialTap(Position cell)
    {
        if (Lesson is { } lesson && lesson.LetsUse(cell))
            lesson.OnUsed();
    }
}
