namespace Pebblewick;

/// <summary>Special items, which are used on others.</summary>
partial class MergeLogic
{
    /// <summary>The groups of a battle pass.</summary>
    static readonly int[] s_passGroups = [Items.Groups.Medal, Items.Former.Medal];

    // False when it can't be used there.

    /// <summary>Adds to the stock of a producer.</summary>
    public bool ProcessRefill(Position item, Position target, int level)
    {
        if (!UseRefill(item, target, level))
            return false;
        ShowRefilled(target);
        return true;
    }

    /// <summary>Adds to the stock of a producer with an item that still flies there; <see cref="ShowRefilled"/> comes with its arrival.</summary>
    public bool UseRefill(Position item, Position target, int level)
    {
        if (GetMergeItem(target) is not { } dropped || Shown(dropped) is not { } producer || !CanRefill(producer))
            return false;
        producer.FillContainerByItem(PowerOf(level, Settings.refillItemConfig));
        UseUp(item);
        return true;
    }

    public void ShowRefilled(Position producer)
    {
        mergeView.PlayBlockEffect(producer.x, producer.y, "Effect_AddMergeAfter", above: true, asAnimation: false, () => mergeView.RefreshItem(producer));
        GameAudioManager.PlaySound("sound_useadd");
    }

    /// <summary>Cuts an item into two of the level below.</summary>
    public bool ProcessScissor(Position item, Position target)
    {
        if (GetMergeItem(target) is not { mergeLevel: > 0 } whole)
            return false;
        UseUp(item);
        Position other = GetNearestEmptyPos(target);
        RemoveMergeItem(target);
        AddMergeItem(other, whole.groupId, whole.mergeLevel - 1);
        AddMergeItem(target, whole.groupId, whole.mergeLevel - 1);
        KeepProducerParts(ProducerPartsIn(whole), GetMergeItem(target)!);
        mergeView.RefreshItem(target);
        mergeView.RefreshProduce(target, other, null, null);
        GameAudioManager.PlaySound("sound_usekscissors");
        return true;
    }

    public bool ProcessCopyCam(Position item, Position target, int level)
    {
        if (GetMergeItem(target) is not { } original || IsBasket(original) || !CanCopy(original, level))
            return false;
        UseUp(item);
        Position copy = GetNearestEmptyPos(target);
        AddMergeItem(copy, original.groupId, original.mergeLevel);
        mergeView.RefreshItem(target);
        mergeView.RefreshProduce(target, copy, null, null);
        ShowDoubled(target);
        return true;
    }

    public bool ProcessInfiniteHeart(Position item)
    {
        if (GetMergeItem(item) == null)
            return false;
        UseUp(item);
        mergeView.PlayEffect("Effect_infinity_energy_3", item, Vector3.One, 0);
        GameAudioManager.PlaySound("sound_useadd");
        HeartManager.StartInfiniteEnergy();
        return true;
    }

    /// <summary>Offers to raise an item by one level.</summary>
    public bool ProcessUniversalCard(Position item, Position target)
    {
        if (GetMergeItem(item) is not { } card || GetMergeItem(target) is not { } raised || IsBasket(raised) || !IsPlain(raised)
            || raised.mergeLevel >= Catalogue.GetGroupMaxLevel(raised.groupId) || MaterialItemManager.Instance?.IsMaterialGroup(raised.groupId) == true)
            return false;
        mergeView.ResetSelectBlock(item, refresh: true);   // it waits in its cell for the answer
        mergeView.AskToRaise(card.Id, raised.Id, yes: () =>
        {
            if (GetMergeItem(item) == card && GetMergeItem(target) == raised)
                Raise(item, target, raised);
        });
        return true;
    }

    /// <summary>Hats copy what a producer has made, for the energy that it took.</summary>
    public void ProcessMagicHat(int cost, int groupId, int mergeLevel)
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (userMergeData[cell] is not { boosterItemTime: > 0 } hat)
                continue;
            for (int i = 0; i < cost; i++)
                StirHat(hat, cell, groupId, mergeLevel);
        }
    }

    /// <summary>Clears away the items of a battle pass that is over, also those in bubbles.</summary>
    public void ClearBattlePassItem()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (userMergeData[cell] is { } item && s_passGroups.Contains(item.rewardFromId > 0 ? MergeDataManager.GetMergeGroupId(item.rewardFromId) : item.groupId))
                UseUp(cell);
        }
        foreach (ItemBagArchive.BagGrid grid in ItemBagManager.Instance?.GetGrids() ?? [])
        {
            if (grid.item is { } item && s_passGroups.Contains(item.groupId))
                TakeOut(grid);
        }
        userMergeData.rewardItems.RemoveAll(static reward => s_passGroups.Contains(MergeDataManager.GetMergeGroupId(reward.mergeId)));
        if (IsPlaying)
            mergeView.RefreshRewardItems();
    }

    void UseUp(Position cell)
    {
        RemoveMergeItem(cell);
        mergeView.RefreshItem(cell);
    }

    /// <summary>The item itself, or the one that a basket shows.</summary>
    public override MergeItem? Shown(MergeItem item) => IsBasket(item) ? userMergeData.GetContainerBag(item.containerBagGroupId)?.GetItem() : item;

    /// <summary>Uses a joker up for an item, after the player has said yes.</summary>
    public void Raise(Position card, Position target, MergeItem raised)
    {
        UseUp(card);
        SetMergeItem(target, raised.groupId, raised.mergeLevel + 1);
        mergeView.RefreshItem(target);
        mergeView.RefreshProduceCard(target);
        ShowDoubled(target);
    }

    void ShowDoubled(Position cell)
    {
        mergeView.PlayBlockEffect(cell.x, cell.y, "Effect_CopyCamera_Collect", above: true, asAnimation: false, null);
        GameAudioManager.PlaySound("sound_useduplicate");
    }

    void StirHat(MergeItem hat, Position cell, int groupId, int mergeLevel)
    {
        if (hat.boosterProgress < Settings.magicHatEnergy)
        {
            hat.boosterProgress++;
            mergeView.RefreshItem(cell);
            mergeView.PlayBlockAnimation(cell.x, cell.y, "Ani_Magichat_shake");
            return;
        }
        hat.boosterProgress = 0;
        Position copy = GetNearestEmptyPos(cell);
        SetMergeItem(copy, groupId, mergeLevel);
        if (copy.IsAvailable())
            mergeView.RefreshProduce(cell, copy, null, null);
        mergeView.RefreshItem(cell);
        mergeView.PlayEffect("Effect_MagicHatGlow", cell, Vector3.One, 0);
        mergeView.PlayBlockAnimation(cell.x, cell.y, "Ani_Magichat_jump");
    }
}
