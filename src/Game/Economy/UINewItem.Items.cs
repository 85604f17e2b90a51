namespace Pebblewick;

/// <summary>The rewards in their rows.</summary>
partial class UINewItem
{
    const int MostInRow = 5, FewInRow = 4, FewRows = 3;

    /// <summary>Few rewards are shown larger, and one or two like a prize.</summary>
    const float LargestScale = 1.2f, PrizeScale = 1.7f;

    /// <summary>Few rows have room to grow so much more where the screen is wider than the game. Above a box they don't.</summary>
    const float WideScale = 1.4f;

    [Child("Items")] Transform itemBoard = null!;
    [Child("HorLayOut_{0..4}")] SceneObject[] m_horGroup = null!;
    [Child("ItemObj")] NewItemObj defaultObject = null!;
    [Child("AimObj")] SceneObject defauleAimObject = null!;

    readonly List<NewItemObj> m_items = [];

    /// <summary>The places in the rows, one for each reward.</summary>
    readonly List<SceneObject> m_aimObj = [];

    bool m_nextFrameRebuild;

    void CreateItems(List<MergeReward> rewards)
    {
        State.StateObjectPool pool = CurrentState.Pool;
        foreach (MergeReward reward in rewards)
        {
            NewItemObj item = MakePart<NewItemObj>(pool.CreateObject(defaultObject.Object, SceneObjectPool.CacheLevel.NoRelease));
            item.Show(reward);
            m_items.Add(item);
            m_aimObj.Add(pool.CreateObject(defauleAimObject, SceneObjectPool.CacheLevel.NoRelease));
        }
        List<int> rows = GetRows(rewards.Count);
        for (int row = 0, next = 0; row < m_horGroup.Length; row++)
        {
            m_horGroup[row].SetActive(row < rows.Count);
            for (int i = 0; row < rows.Count && i < rows[row]; i++)
                m_aimObj[next++].Transform.SetParent(m_horGroup[row].Transform, keepWorld: false);
        }
        float wide = rows.Count <= FewRows && m_reveal!.boxId < 1 ? Math.Clamp(transform.Object.Rect.Width / ScreenAdaption.Instance.GameWidth, 1, WideScale) : 1;
        itemBoard.LocalScale = new(wide * (rewards.Count <= 2 ? PrizeScale : Math.Min(LargestScale, MostInRow / (float)rows.Max())));
        m_nextFrameRebuild = true;
    }

    /// <summary>Shows equal rewards as one, and what everybody knows first.</summary>
    public static List<MergeReward> Arrange(List<MergeReward> rewards) => [.. MergeReward.Merged(rewards).OrderBy(GetRewardOrder)];

    /// <summary>Experience, energy, diamonds and stars, then the rest as their types count.</summary>
    static int GetRewardOrder(MergeReward reward) => reward.type <= MergeReward.RewardType.Exp
        ? MergeReward.RewardType.Exp - reward.type
        : (int)reward.type + 100;

    /// <summary>How many stand in each row: as equal as can be, the longer ones above. What is too much for five rows stands in the last.</summary>
    public static List<int> GetRows(int count)
    {
        int placed = Math.Min(count, MostInRow * MostInRow), inRow = count > FewRows * FewInRow ? MostInRow : FewInRow;
        int rows = (placed + inRow - 1) / inRow;
        List<int> lengths = [];
        for (int i = 0; i < rows; i++)
            lengths.Add(placed / rows + (i < placed % rows ? 1 : 0));
        lengths[^1] += count - placed;
        return lengths;
    }

    void PlaceItems()
    {
        transform.ForceRebuildLayout();
        for (int i = 0; i < m_items.Count; i++)
            m_items[i].trans.Position = m_aimObj[i].Transform.Position;
        if (m_reveal is not { boxId: < 1 })
            return;
        foreach (NewItemObj item in m_items)
            AgileManager.Mode2("UI_Btn_Show", item.trans.Object).Play();
    }

    void DisposeItems()
    {
        foreach (NewItemObj item in m_items)
            CurrentState.Pool.Dispose(item.trans.Object);
        foreach (SceneObject place in m_aimObj)
            CurrentState.Pool.Dispose(place);
        m_items.Clear();
        m_aimObj.Clear();
    }
}
