namespace Pebblewick;

/// <summary>The table of orders.</summary>
public sealed partial class MergeTask
{
    public List<TaskItem> taskItems = [];

    /// <summary>The main story.</summary>
    public List<TaskChapter> taskChapters = [];

    /// <summary>Nobody offers them: after the story the game makes up its orders.</summary>
    public List<TaskChapter> infiniteTaskGroupsNew = [], eliteTaskGroups = [], spContainerTaskGroups = [];

    /// <summary>Who makes an order, and hears of its end.</summary>
    public enum TaskType { None, Main, Sub, Infinite, SpContainer, MapMission, Auto, Cover, Chain }

    public sealed class TaskGroup
    {
        public int groupId;

        /// <summary>Groups of the same chapter that come before.</summary>
        public List<int> preGroups = [];

        /// <summary>Ids of orders.</summary>
        public List<int> tasks = [];
    }

    public sealed class TaskChapter
    {
        public int chapterId;
        public List<TaskGroup> groups = [];
    }

    /// <summary>How far the player is in the main story.</summary>
    public sealed class UserTaskData
    {
        public int chapterId;

        /// <summary>The open groups, with the orders that are left.</summary>
        public List<TaskGroup> groups = [];

        public List<int> finishGroups = [];
    }
}
