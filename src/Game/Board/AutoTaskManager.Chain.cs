namespace Pebblewick;

/// <summary>The orders of a chain: the steps of its table, one after another, each once.</summary>
partial class AutoTaskManager
{
    /// <summary>Offers the first order of a chain that has come into use.</summary>
    public void TryCreateChainTask(ChainSettingData.ChainTree tree)
    {
        if (tree.taskItem.Count == 0 || m_userData.chainTasks.ContainsKey(tree.containerGroupId))
            return;
        ChainTask chain = new();
        m_userData.chainTasks.Add(tree.containerGroupId, chain);
        OfferStep(tree, chain);
    }

    void RefreshChainTask(MergeTask.TaskItem finished)
    {
        int producer = finished.id / CHAIN_TASK_ID;
        if (!m_userData.chainTasks.TryGetValue(producer, out ChainTask? chain) || chain.item != finished)
            return;
        chain.index++;
        chain.item = null;
        if (ChainSettingData.Instance.GetTree(producer) is { } tree && chain.index < tree.taskItem.Count)
            OfferStep(tree, chain);
    }

    static void OfferStep(ChainSettingData.ChainTree tree, ChainTask chain)
    {
        MergeTask.TaskItem step = tree.taskItem[chain.index];
        chain.item = new()
        {
            id = tree.containerGroupId * CHAIN_TASK_ID + chain.index, type = MergeTask.TaskType.Chain, collects = [.. step.collects], rewards = [.. step.rewards],
        };
        Offer(chain.item);
        MergeLogic.Instance?.mergeView.RefreshNewTaskItem();
    }
}
