namespace Pebblewick;

/// <summary>The orders of the main story.</summary>
public sealed class MainTaskManager
{
    const string KEY_USERDATA = "CurrentTasks";

    public MergeTask.UserTaskData userTaskData = new();

    public MainTaskManager() => Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：MainTaskManager");

    public static MainTaskManager? Instance { get; private set; }

    /// <summary>While the story isn't over.</summary>
    public static bool IsActive() => !LocalUser.Current.FinishMainChapter;

    public void FinishTask(int taskId) => throw new NotImplementedException();
    public int GetCurrentChapterId() => throw new NotImplementedException();
    public void SaveUserData() => ArchiveLoader.Save(KEY_USERDATA, userTaskData);
    public void Unload() => Instance = null;
}
