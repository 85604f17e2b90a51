namespace Pebblewick;

/// <summary>Orders for what comes of the chains in use, one at each place.</summary>
partial class AutoTaskManager
{
    /// <summary>The first item is of one of so many groups that suit best.</summary>
    const int BestGroups = 3;

    /// <summary>The second item is never lower than this.</summary>
    const int LowestSecondLevel = 2;

    /// <param name="Spare">The value of what the player has of it, less that of what orders need.</param>
    /// <param name="Dearest">The value of the dearest item of it that an order needs.</param>
    readonly record struct Candidate(int Group, int Spare, int Dearest, float Score);

    /// <summary>Makes up an order for an empty place, if its time has come.</summary>
    void CreateTask(int place)
    {
        AutoTaskSettingData.TaskRange range = Settings.taskRanges[place];
        if (!IsTaskActive(range) || range.materialTask && !NeedsMaterials(range))
            return;
        List<MergeTask.CollectItem> needs = ChooseNeeds(place, range);
        if (needs.Count == 0)
        {
            GameDebug.LogError(TAG, "没有生成任务");
            return;
        }
        MergeTask.TaskItem task = new() { id = AUTO_TASK_ID + place, type = MergeTask.TaskType.Auto, collects = needs, rewards = GetRewards(range, needs) };
        m_userData.tasks[place].item = task;
        Offer(task);
    }

    static bool IsTaskActive(AutoTaskSettingData.TaskRange range) =>
        LocalUser.Current.MergeLevel >= range.openLevel && (!range.waitMainTask || LocalUser.Current.FinishMainChapter);

    /// <summary>Asks the map. Games without one may answer themselves.</summary>
    public static Func<bool> BuildingWaitsForMaterials { get; set; } =
        static () => GameMapLogic.Instance is { } map && map.GetNextBuilding()?.OnlyNeedMaterial() == true && map.GetCanUpgradeBuildingCount() == 0;

    /// <summary>Whether the player can't build on for want of materials, and has too few boxes of them.</summary>
    static bool NeedsMaterials(AutoTaskSettingData.TaskRange range) =>
        range.materialConfigs.Count > 0
        && BuildingWaitsForMaterials()
        && MergeLogic.Instance?.IsMaterialBoxEnough() == false;

    /// <summary>One item of a group of which the player has much, and maybe one that leads the player to a group of which too little is there.</summary>
    List<MergeTask.CollectItem> ChooseNeeds(int place, AutoTaskSettingData.TaskRange range)
    {
        List<Candidate> candidates = GetCandidates(place, range);
        if (candidates.Count == 0)
            return [];
        List<Candidate> best = [.. candidates.OrderByDescending(static candidate => candidate.Score).Take(BestGroups)];
        int first = ChooseFirst(best[Dice.Range(0, best.Count)].Group, range);
        int second = ChooseSecond(candidates, range.maxValue - Values.GetDifficultyValue(first));
        return second > 0 ? [NeedOf(first), NeedOf(second)] : [NeedOf(first)];
    }

    List<Candidate> GetCandidates(int place, AutoTaskSettingData.TaskRange range)
    {
        List<Candidate> candidates = [];
        foreach (ChainSettingData.ChainTree tree in ChainSettingData.Instance.GetCurrentTrees().OfType<ChainSettingData.ChainTree>())
        {
            foreach (int group in tree.coverGroupId)
            {
                if (tree.taskIgnoreGroups.Contains(group) || Values.GetDifficultyValue(group, Catalogue.GetGroupMaxLevel(group)) < range.minValue)
                    continue;
                (int spare, int dearest) = GetSpareValue(group, range.maxValue);
                candidates.Add(new(group, spare, dearest, spare - GetPenaltyScore(group, m_userData.tasks[place].lastCollects, tree.coverGroupId)));
            }
        }
        return candidates;
    }

    /// <summary>
    /// What the player has of a group beyond what orders need, and the dearest item that they need. Leaves out single items above
    /// <paramref name="maxValue"/>.
    /// </summary>
    static (int Spare, int Dearest) GetSpareValue(int group, int maxValue)
    {
        int spare = 0, dearest = -1;
        for (int level = 0; level <= Catalogue.GetGroupMaxLevel(group); level++)
        {
            int count = MergeLogic.Instance?.GetAreaItemCount(MergeDataManager.GetMergeId(group, level)) ?? 0;
            if (count == 0)
                continue;
            int value = Values.GetDifficultyValue(group, level);
            if (value > maxValue)
                break;
            spare += count * value;
        }
        foreach (MergeTask.CollectItem need in CurrentTasks.SelectMany(static task => task.collects).Where(need => GroupOf(need) == group))
        {
            int value = Values.GetDifficultyValue(need.mergeId);
            if (value > maxValue)
                continue;
            spare -= value;
            dearest = Math.Max(dearest, value);
        }
        return (spare, dearest);
    }

    /// <summary>What speaks against asking for a group again, or for one of the same chain.</summary>
    static float GetPenaltyScore(int group, List<int> last, List<int> chain)
    {
        float penalty = 0;
        if (last.Contains(group))
            penalty += Settings.penaltyScore_ItemInLast;
        if (chain.Exists(other => other != group && last.Contains(other)))
            penalty += Settings.penaltyScore_ChainInLast;
        if (IsNeeded(group))
            penalty += Settings.penaltyScore_ItemInOther;
        if (chain.Exists(other => other != group && IsNeeded(other)))
            penalty += Settings.penaltyScore_ChainInOther;
        return Math.Max(0, penalty);
    }

    /// <summary>The lowest item that is worth enough, else the highest.</summary>
    static int ChooseFirst(int group, AutoTaskSettingData.TaskRange range)
    {
        int target = range.randomValue ? Dice.Range(range.minValue, range.maxValue + 1) : range.minValue;
        int level = 0, highest = Catalogue.GetGroupMaxLevel(group);
        while (level < highest && Values.GetDifficultyValue(group, level) < target)
            level++;
        return MergeDataManager.GetMergeId(group, level);
    }

    /// <summary>
    /// Where the player is shortest of something, another product of its producer is asked for, so that more of both comes.
    /// </summary>
    /// <returns>-1 for none.</returns>
    static int ChooseSecond(List<Candidate> candidates, int valueLeft)
    {
        foreach (Candidate shortage in candidates.Where(static candidate => candidate.Spare < 0).OrderBy(static candidate => candidate.Spare))
        {
            int other = GetChainOtherGroup(shortage.Group);
            if (other == -1 || IsNeeded(other))
                continue;
            int limit = Math.Min(shortage.Dearest, valueLeft), chosen = -1;
            for (int level = LowestSecondLevel; level <= Catalogue.GetGroupMaxLevel(other) && Values.GetDifficultyValue(other, level) < limit; level++)
                chosen = MergeDataManager.GetMergeId(other, level);
            return chosen;
        }
        return -1;
    }

    /// <summary>
    /// Draws from what else comes from the same producers; -1 when nothing does. They also give parts of producers, and who hands in those may be
    /// left without one; and some give a little of what the player can't make yet.
    /// </summary>
    static int GetChainOtherGroup(int group)
    {
        List<int> others = [];
        List<ChainSettingData.ChainTree?> chains = ChainSettingData.Instance.GetCurrentTrees();
        foreach (int producer in Catalogue.GetFromGroupList(group))
        {
            if (GetProducer(producer) is not { } config)
                return -1;
            others.AddRange((config.isAuto ? config.autoProducts : config.products)
                .Select(static product => MergeDataManager.GetMergeGroupId(product.mergeId)).Where(other => other != group && IsAskedFor(other, chains)));
        }
        return others.Count == 0 ? -1 : others[Dice.Range(0, others.Count)];
    }

    /// <summary>The producer of a group, at the highest level that the player has had, else at the lowest that produces.</summary>
    static MergeData.ContainerItem? GetProducer(int group) =>
        Catalogue.GetContainerConfig(group, MergeLogic.Instance?.GetMaxInfoLevel(group) ?? 0)
        ?? Enumerable.Range(0, Catalogue.GetGroupMaxLevel(group) + 1)
            .Select(level => Catalogue.GetContainerConfig(group, level)).FirstOrDefault(static config => config != null);

    static bool IsAskedFor(int group, List<ChainSettingData.ChainTree?> chains) =>
        chains.Exists(tree => tree?.coverGroupId.Contains(group) == true && !tree.taskIgnoreGroups.Contains(group));

    static bool IsNeeded(int group) => CurrentTasks.Exists(task => task.collects.Exists(need => GroupOf(need) == group));

    static MergeTask.CollectItem NeedOf(int mergeId) => new() { mergeId = mergeId, count = 1 };
}
