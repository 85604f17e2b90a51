namespace Pebblewick;

/// <summary>Where there is room, what comes there, and what the player hears when there is none.</summary>
partial class MergeBoard
{
    /// <summary>Puts a new item into a cell, with all that it begins with.</summary>
    public abstract void AddMergeItem(Position position, int mergeId);

    /// <summary>Keeps a product for which the board has no room.</summary>
    protected abstract void PutAside(Position from, int product);

    public void RemoveMergeItem(Position position)
    {
        if (GetMergeItem(position) != null)
            Put(position, null);
    }

    public bool HasEmptyPos() => GetEmptyAreaPos().IsAvailable();

    /// <summary>The first empty cell.</summary>
    public Position GetEmptyAreaPos()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (HasRoom(cell))
                return cell;
        }
        return Position.UnAvailablePos;
    }

    public int GetEmptyAreaCount()
    {
        int count = 0;
        foreach (Position cell in BoardGrid.Cells)
            count += HasRoom(cell) ? 1 : 0;
        return count;
    }

    public Position GetNearestEmptyPos(Position target) => BoardGrid.Nearest(target, HasRoom);

    /// <summary>Whether something can come there. Holes are no cells, and nothing ever does.</summary>
    protected bool HasRoom(Position cell) => Cells[cell.x, cell.y] == null;

    /// <summary>The nearest empty cell. False, and the player is told, when there is none.</summary>
    protected bool FindRoom(Position from, out Position target)
    {
        target = GetNearestEmptyPos(from);
        if (target.IsAvailable())
            return true;
        Refuse(BlockTip.BoardIsFull, from);
        mergeView.OnAreaFull();
        return false;
    }

    /// <summary>Sets what an item gives. A producer is then full.</summary>
    public void SetItemProducts(Position position, List<int> products)
    {
        MergeItem item = GetMergeItem(position)!;
        item.products = products;
        if (Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) != null)
            item.containerCdPart.Clear();
    }

    /// <param name="fixedOrder">Whether they come in the order of the list.</param>
    public void SetItemProducts(Position position, List<MergeData.ProductItem> products, bool fixedOrder) =>
        SetItemProducts(position, Catalogue.GetMergeRewardProducts(products, fixedOrder));

    /// <summary>Makes a product in an empty cell and flies it there.</summary>
    /// <param name="onLand">When it first touches down.</param>
    protected void Give(Position from, Position to, int product, Action? onFinish = null, Action? onLand = null)
    {
        AddMergeItem(to, product);
        mergeView.RefreshProduce(from, to, onFinish, onLand);
    }

    /// <summary>Spreads everything that a producer can make over the board, and puts aside what has no room there.</summary>
    protected void Scatter(Position from, MergeData.ContainerItem producer)
    {
        foreach (int product in Catalogue.GetMergeRewardProducts(producer.products, fixedOrder: true))
        {
            Position target = GetNearestEmptyPos(from);
            if (target.IsAvailable())
                Give(from, target, product);
            else
                PutAside(from, product);
        }
    }

    /// <summary>Tells the player why nothing comes.</summary>
    /// <returns>Always false.</returns>
    protected bool Refuse(string tip, Position cell)
    {
        mergeView.ShowBlockTips(tip, cell, "ContainerNotGenerate", "sound_genfail");
        return false;
    }

    /// <summary>Tells the player why an item can't be dropped there, and puts it back.</summary>
    protected void RefuseDrop(string tip, Position begin, Position target)
    {
        PutBack(begin);
        mergeView.ShowBlockTips(tip, target, "ContainerNotGenerate", "sound_mergefail");
    }

    /// <summary>Selects nothing, and lets the touch that still lasts do nothing.</summary>
    protected void EndSelection()
    {
        SetSelectPos(Position.UnAvailablePos, hideFrame: true);
        TouchBeginPos = Position.UnAvailablePos;
    }
}
