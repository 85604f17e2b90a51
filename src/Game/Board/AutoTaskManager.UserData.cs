namespace Pebblewick;

partial class AutoTaskManager
{
    /// <summary>What is saved. Its orders are the very ones that stand.</summary>
    public sealed class UserData
    {
        /// <summary>Ids of orders that take items back are a multiple of this past those of the places, and begin again after so many.</summary>
        const int CoverStep = 10, LastCover = 99;

        public TaskInfo[] tasks = [];

        /// <summary>Counts the orders that take items back.</summary>
        public int taskId;

        public List<MergeTask.TaskItem> coverTasks = [];

        /// <summary>The orders of chains, by the producer of the chain.</summary>
        public SerializableDictionary<int, ChainTask> chainTasks = [];

        public int GetCoverTaskId()
        {
            taskId = taskId % LastCover + 1;
            return AUTO_TASK_ID + CoverStep * taskId;
        }

        /// <summary>
        /// After it was read: gives it so many places at least, takes out what is no order that can be done, and lets chains ask for what their
        /// tables say now.
        /// </summary>
        public void Repair(int places)
        {
            int known = tasks.Length;
            Array.Resize(ref tasks, Math.Max(known, places));
            for (int i = known; i < tasks.Length; i++)
                tasks[i] = new();
            foreach (TaskInfo place in tasks)
            {
                if (!CanBeDone(place.item))
                    place.item = null;
            }
            foreach ((int producer, ChainTask chain) in chainTasks)
            {
                chain.item = MergeTask.TaskItem.OrNone(chain.item);
                if (chain.item != null && ChainSettingData.Instance.GetTree(producer)?.taskItem.ElementAtOrDefault(chain.index) is { } step)
                    (chain.item.collects, chain.item.rewards) = ([.. step.collects], [.. step.rewards]);
            }
            coverTasks.RemoveAll(static task => !CanBeDone(task));
        }

        /// <summary>False for one without needs, and when the catalogue has lost one of its items.</summary>
        static bool CanBeDone(MergeTask.TaskItem? task)
        {
            if (MergeTask.TaskItem.OrNone(task) == null)
                return false;
            if (task!.collects.Find(static need => !Catalogue.IsAvailableItem(need.mergeId)) is not { } lost)
                return true;
            GameDebug.LogError(TAG, $"Order {task.id} is gone, for there is no item {lost.mergeId}.");
            return false;
        }
    }

    /// <summary>A place for an order.</summary>
    public sealed class TaskInfo
    {
        public MergeTask.TaskItem? item;

        /// <summary>The groups that the order before it needed.</summary>
        public List<int> lastCollects = [];
    }

    /// <summary>How far the orders of a chain have come.</summary>
    public sealed class ChainTask
    {
        public int index;

        /// <summary>Null after the last one.</summary>
        public MergeTask.TaskItem? item;
    }
}
