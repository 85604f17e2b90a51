namespace Pebblewick;

/// <summary>
/// What the board of the map and those of little games have in common, whatever lies on them: where they are, what lies in their cells and
/// where there is room, which cell is selected, and what a finger does there. Their rules are their own.
/// </summary>
public abstract partial class MergeBoard(MergeView view)
{
    /// <summary>Where the board is: far from all else in the world.</summary>
    static readonly Vector3 s_areaOffset = new(100000, 100000, 0);

    public MergeView mergeView { get; } = view;

    /// <summary>The selected cell.</summary>
    public Position SelectPos { get; private set; } = Position.UnAvailablePos;

    protected static MergeDataManager Catalogue => MergeDataManager.Instance!;
    protected static MergeAppSettingData Settings => MergeAppSettingData.Instance;

    /// <summary>The middle of the board in the world.</summary>
    public Vector3 GameAreaOffset => s_areaOffset + mergeView.GetAreaLocalPosition();

    /// <summary>What lies on the board, as it is saved.</summary>
    protected abstract SerializableArray<MergeItem?> Cells { get; }

    /// <summary>Null in an empty cell and off the board. A hole is neither empty nor has it an item.</summary>
    public MergeItem? GetMergeItem(Position position) =>
        position.IsAvailable() && Cells[position.x, position.y] is { lockLevel: >= 0 } item ? item : null;

    public MergeItem? GetMergeItem(int x, int y) => GetMergeItem(new Position(x, y));

    /// <summary>What works in the cell of an item: usually the item itself.</summary>
    public virtual MergeItem? Shown(MergeItem item) => item;

    /// <summary>Whether the item, which is not of the highest level, would merge with the one in that cell.</summary>
    public abstract bool CanMergeItem(MergeItem item, Position targetPosition);

    /// <summary>Makes a producer give one product. False when nothing came of it.</summary>
    public abstract bool ContainerProduce(Position containerPos);

    /// <summary>Ends what the selected producer waits for now.</summary>
    public abstract void SkipCd(int cost);

    /// <summary>The ground of a cell in the world.</summary>
    public Vector3 GetGridPos(int x, int y) => mergeView.GetGridPos(x, y);

    /// <param name="hideFrame">Selects without the frame.</param>
    public void SetSelectPos(Position position, bool hideFrame)
    {
        SelectPos = position;
        mergeView.RefreshSelectFrame(position, hideFrame);
    }

    public bool IsSelectPos(int x, int y) => SelectPos == new Position(x, y);
    public void ShowSelectFrame(Position position) => mergeView.RefreshSelectFrame(position, hideFrame: false);

    public void RefreshArea() => mergeView.RefreshArea();
    public void PlayContainerHelp(Position pos, bool loop) => mergeView.PlayContainerHelp(pos.x, pos.y, loop);
    public void StopBlockAgile(Position pos) => mergeView.StopBlockAgile(pos.x, pos.y);
    public void SetFtueMaskActive(bool active) => mergeView.SetMergeMaskActive(active);

    /// <summary>Puts an item into a cell as it is, or empties it.</summary>
    protected void Put(Position cell, MergeItem? item)
    {
        Cells[cell.x, cell.y] = item;
        OnItemCountChange();
    }

    /// <summary>Lets two cells change what lies there.</summary>
    public void ExchangeMergeItem(Position one, Position other)
    {
        MergeItem? item = GetMergeItem(one);
        Put(one, GetMergeItem(other));
        Put(other, item);
        mergeView.ExchangeBlock(one, other);
    }

    protected void PutBack(Position cell)
    {
        mergeView.ResetSelectBlock(cell, refresh: true);
        SetSelectPos(cell, hideFrame: false);
    }

    /// <summary>Praises the player for a product of a level that few have.</summary>
    /// <param name="good">The lowest of these levels.</param>
    protected void PraiseLuck(Position cell, int level, int good)
    {
        if (level >= good)
            mergeView.ShowBlockTips(level == good ? "tip_magic" : "tip_solucky", cell, null, null);
    }

    /// <summary>A producer has to rest.</summary>
    protected void ShowRest(Position cell, MergeItem producer)
    {
        if (cell == SelectPos)
            mergeView.RefreshSelected(cell);
        string name = Catalogue.GetItemNickName(producer.groupId);
        AnalyticsManager.LogEvent<AnalyticsGA>("ContainerCD:" + name);
        AnalyticsManager.LogEvent<AnalyticsFirebase>("ContainerCD_" + name);
        mergeView.PlayContainerCdStart(cell.x, cell.y);
    }

    /// <summary>Takes diamonds, or offers some when there are too few.</summary>
    protected static bool SpendDiamonds(int cost, string source)
    {
        if (LocalUser.Current.UseDiamond(cost, source))
        {
            LocalUser.Current.RefreshUseDiamond(cost);
            return true;
        }
        ShopPopManager.OfferDiamonds();
        PiggyBankManager.ResetPopFull();
        return false;
    }

    protected static int DifficultyOf(int mergeId) => ItemValueManager.Instance?.GetDifficultyValue(mergeId) ?? 0;
}
