namespace Pebblewick;

/// <summary>
/// What boxes give. A few materials come at a time, first of all those that buildings lack. Each brings a pool of levels, and is over when
/// that is empty; the last item of a pool isn't kept waiting.
/// </summary>
partial class MaterialItemManager
{
    const int PRIORITY_TIMES = 3;

    /// <summary>What a box gives next; -1 for nothing.</summary>
    public int ProductItemId()
    {
        TryFillUsingMaterials();
        int priority = m_archive.priorityMaterial;
        if (priority != 0 && GetPool(priority) is [int last, ..] && (++m_archive.priorityTimes >= PRIORITY_TIMES || Dice.Range(0, 2) == 1))
        {
            Finish(priority);
            return MergeDataManager.GetMergeId(priority, last);
        }
        int total = 0;
        foreach (int group in m_archive.usingMaterials)
            total += TryFillItemPool(group).Count;
        int index = Dice.Range(0, total);
        foreach (int group in m_archive.usingMaterials)
        {
            List<int> pool = GetPool(group);
            if (index < pool.Count)
                return Draw(group, pool, index);
            index -= pool.Count;
        }
        return -1;
    }

    int Draw(int group, List<int> pool, int index)
    {
        int level = pool[index];
        pool.RemoveAt(index);
        if (pool.Count == 0)
            Finish(group);
        else if (pool.Count == 1 && m_archive.priorityMaterial == 0)
            SetPriority(group);
        return MergeDataManager.GetMergeId(group, level);
    }

    void Finish(int group)
    {
        GetPool(group).Clear();
        m_archive.usingMaterials.Remove(group);
        if (group == m_archive.priorityMaterial)
            SetPriority(0);
    }

    void SetPriority(int group) => (m_archive.priorityMaterial, m_archive.priorityTimes) = (group, 0);

    void TryFillUsingMaterials()
    {
        while (m_archive.usingMaterials.Count < Config.productTypes && GetNeedMaterial() is > 0 and int needed)
            Use(needed);
        while (m_archive.usingMaterials.Count < Config.productTypes && TryFillAllMaterials())
            Use(m_archive.allMaterials[Dice.Range(0, m_archive.allMaterials.Count)]);
    }

    void Use(int group)
    {
        m_archive.usingMaterials.Add(group);
        m_archive.allMaterials.Remove(group);
    }

    /// <summary>Begins a new round when each has had its turn. False when there are no materials at all.</summary>
    bool TryFillAllMaterials()
    {
        if (m_archive.allMaterials.Count == 0)
            m_archive.allMaterials.AddRange(Config.materials);
        return m_archive.allMaterials.Count > 0;
    }

    List<int> TryFillItemPool(int group)
    {
        List<int> pool = GetPool(group);
        if (pool.Count == 0)
            pool.AddRange(Config.productLevels);
        return pool;
    }

    List<int> GetPool(int group)
    {
        if (!m_archive.itemPool.TryGetValue(group, out MaterialItemArchive.MaterialPool? pool))
            m_archive.itemPool.Add(group, pool = new());
        return pool.items;
    }
}
