namespace Pebblewick;

partial class MergeTask
{
    /// <summary>Something of which an order needs some.</summary>
    public sealed class CollectItem
    {
        [Names("item")] public int mergeId;
        public int count;

        public bool IsEquals(CollectItem? other) => (other?.mergeId, other?.count) == (mergeId, count);
    }

    /// <summary>An order.</summary>
    public sealed class TaskItem
    {
        public int id;

        /// <summary>The level of the player that opens it.</summary>
        public int level;

        public List<MergeReward> rewards = [];
        public List<CollectItem> collects = [];
        public TaskType type;

        /// <summary>An order without needs is how a missing one is stored.</summary>
        public static TaskItem? OrNone(TaskItem? task) => task is { collects.Count: > 0 } ? task : null;

        /// <summary>A copy with lists of its own, which hold the same rewards and needs.</summary>
        public TaskItem Clone()
        {
            var copy = (TaskItem)MemberwiseClone();
            (copy.rewards, copy.collects) = ([.. rewards], [.. collects]);
            return copy;
        }
    }
}
