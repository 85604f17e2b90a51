/*
 * Turns stocked products into items on the board, either when the player taps or when the timers
 * call the Process methods. A tap hands out one product and needs a place from FindRoom first; the
 * timed path goes through Spread, which fills the empty cells around in one go. Both take from the
 * item's own products list, so a tap leaves less for the next timed call. A translator without
 * products sends for its material, and m_awaiting holds it from the start of that flight until
 * Arrive runs.
 */
namespace Pebblewick;

/// <summary>Factories, translators, plants and boxes of building materials.</summary>
partial class MergeLogic
{
    /// <summary>The factories to which a material flies.</summary>
    readonly HashSet<MergeItem> m_awaiting = [];

    // Taps. False when nothing came of it.

    /// <summary>A box gives what was put into it, or else so many materials.</summary>
    public bool MaterialBoxProduce(Position boxPos)
    {
        if (GetMergeItem(boxPos) is not { IsFree: true } item || MaterialItemManager.Instance is not { } materials
            || materials.GetMaterialBox(item.groupId, item.mergeLevel) is not { } box || !FindRoom(boxPos, out Position target))
            return false;
        bool isFilled = item.products.Count > 0;
        // Without a stock of its own the box asks for a product; a negative answer ends the tap
        // before it is counted.
        int product = isFilled ? TakeFirst(item.products) : materials.ProductItemId();
        if (product < 0)
            return false;
        Give(boxPos, target, product, () => EndTutorialTap(boxPos));
        // A filled box lasts until its stock is empty, and its taps leave materialTimes alone.
        // Otherwise each product counts: with productTimes at 3, the counter goes 1, 2, 3 and the
        // third tap breaks the box up.
        if (isFilled ? item.products.Count == 0 : ++item.materialTimes >= box.productTimes)
            BreakUp(boxPos, item);
        return true;
    }

    public bool FactoryProduce(Position factoryPos)
    {
        if (GetMergeItem(factoryPos) is not { IsFree: true, factoryDelay: <= 0, products.Count: > 0 } item
            || Catalogue.GetFactoryConfig(item.groupId, item.mergeLevel) == null || !FindRoom(factoryPos, out Position target))
            return false;
        Give(factoryPos, target, TakeFirst(item.products));
        return true;
    }

    /// <summary>Takes a product out of a translator, or brings it its material from elsewhere on the board.</summary>
    public bool DoubleClickTranslator(Position translatorPos, MergeItem? translatorItem)
    {
        // A translator already waiting for a material is refused, so a second double tap can't
        // send another one after it.
        if (translatorItem is not { IsFree: true } item || m_awaiting.Contains(item) || (item.translateTimes <= 0 && item.products.Count == 0)
            || Catalogue.GetTranslatorConfig(item.groupId, item.mergeLevel) is not { } config)
            return false;
        if (item.products.Count == 0)
            return FetchMaterial(translatorPos, item, config.material.mergeId);
        if (FindRoom(translatorPos, out Position target))
        {
            Give(translatorPos, target, TakeFirst(item.products));
            mergeView.RefreshItem(translatorPos);
            GameAudioManager.PlaySound("sound_popmusic");
        }
        return true;
    }

    /// <summary>Raises a plant by a level, for energy.</summary>
    public bool DoubleClickGrow(Position position, MergeItem? item)
    {
        if (item is not { IsFree: true } || Catalogue.GetGrowConfig(item.groupId, item.mergeLevel) is not { } plant)
            return false;
        // Asked before anything changes, so a plant the player can't pay for keeps its level.
        if (!HeartManager.CanUseHeart(plant.energy))
        {
            EndSelection();
            mergeView.OfferRefill();
            return false;
        }
        SpendEnergy(position, "GrowItem", plant.energy);
        SetMergeItem(position, item.groupId, item.mergeLevel + 1);
        mergeView.RefreshItem(position);
        return true;
    }

    // What goes on by itself, for the timers.

    public void ProcessFactoryItem(int x, int y, MergeItem item, MergeData.FactoryItem config)
    {
        var cell = new Position(x, y);
        if (item.factoryDelay > 0)
        {
            if (!IsOver(item.factoryDelay))
                mergeView.UpdateBlockCd(x, y, Left(item.factoryDelay), default);
            else
            {
                // Zero marks the wait as over. The products stay inside for now, as this call
                // returns; the next one spreads them.
                item.factoryDelay = 0;
                mergeView.RefreshItem(cell);
            }
            return;
        }
        Spread(cell, item);
        // When the cells around are full, some products remain and the factory stays for a later
        // call.
        if (item.products.Count == 0)
            BreakUp(cell, item, NextOf(config.becomeItem));
    }

    public void ProcessTranslatorItem(int x, int y, MergeItem item, MergeData.TranslatorItem config)
    {
        var cell = new Position(x, y);
        Spread(cell, item);
        // An empty stock isn't enough here: while translateTimes is above 0, the translator can
        // still take material.
        if (item is { products.Count: 0, translateTimes: <= 0 })
            BreakUp(cell, item, NextOf(config.becomeItem));
    }

    static int NextOf(MergeData.ProductItem becomes) => becomes.value == 1 ? becomes.mergeId : -1;

    /// <summary>Puts products into the empty cells around.</summary>
    void Spread(Position cell, MergeItem item)
    {
        bool hasGiven = false;
        foreach (Position target in EmptyCellsAround(cell))
        {
            if (item.products.Count == 0)
                break;
            Give(cell, target, TakeFirst(item.products));
            hasGiven = true;
        }
        // One refresh and one sound for the whole batch, and none when no cell was free.
        if (hasGiven)
            ShowGiven(cell);
    }

    IEnumerable<Position> EmptyCellsAround(Position cell) => BoardGrid.Around(cell).Where(HasRoom);

    void ShowGiven(Position cell)
    {
        mergeView.RefreshItem(cell);
        GameAudioManager.PlaySound("sound_popmusic");
    }

    bool FetchMaterial(Position translatorPos, MergeItem translator, int materialId)
    {
        if (FindAllItemPos(materialId) is not [var materialPos, ..])
        {
            mergeView.ShowTranslatorTip(translatorPos, materialId);
            return false;
        }
        MergeItem material = GetMergeItem(materialPos)!;
        // Must come before the flight, since without a view Arrive runs at once and takes the
        // translator out again.
        m_awaiting.Add(translator);
        if (mergeView.GetMergeTransform(materialPos) is { } view)
            view.MoveFromTo(materialPos, translatorPos, Arrive, null, null);
        else
            Arrive();
        return true;

        void Arrive()
        {
            // Released before the outcome is known, so a refused material doesn't leave the
            // translator blocked.
            m_awaiting.Remove(translator);
            if (!TranslateItem(material, translator, materialPos, translatorPos))
                mergeView.ResetSelectBlock(materialPos, refresh: true);
        }
    }
}
