namespace Pebblewick;

/// <summary>
/// The main story: chapters of groups of orders. All orders of the open groups stand at a time; a finished group opens others, and when none is
/// left, the next chapter begins.
/// </summary>
public sealed class MainTaskManager
{
    const string TAG = "MergeTaskManager", KEY_USERDATA = "CurrentTasks", BUNDLE_AFTER_STORY = "ui/ui_spcontainer";

    public MergeTask.UserTaskData userTaskData = new();

    public MainTaskManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：MainTaskManager");
        LoadUserData();
        OfferTasks();
    }

    public static MainTaskManager? Instance { get; private set; }

    static List<MergeTask.TaskChapter> Chapters => MergeTaskManager.Instance!.mergeTask.taskChapters;

    MergeTask.TaskChapter? Chapter => Chapters.Find(chapter => chapter.chapterId == userTaskData.chapterId);

    /// <summary>True while the story isn't over.</summary>
    public static bool IsActive() => !LocalUser.Current.FinishMainChapter;

    public void FinishTask(int taskId)
    {
        // Without the table, or once the story is over, there is nothing to note.
        if (!IsActive() || Chapters.Count == 0)
            return;
        if (userTaskData.groups.Find(group => group.tasks.Contains(taskId)) is { } group)
        {
            group.tasks.Remove(taskId);
            if (group.tasks.Count == 0 && !FinishGroup(group))
            {
                EndStory();
                return;
            }
            OfferTasks();
        }
        SaveUserData();
    }

    /// <summary>The group of orders that is finished next, from 1.</summary>
    public int GetCurrentGroupId() => userTaskData.finishGroups.Count + 1;

    public void SaveUserData() => ArchiveLoader.Save(KEY_USERDATA, userTaskData);
    public void Unload() => Instance = null;

    static void ClearUserData() => DB.DeleteKey(KEY_USERDATA);

    void LoadUserData()
    {
        userTaskData = ArchiveLoader.Load<MergeTask.UserTaskData>(KEY_USERDATA);
        if (Chapters.Count == 0)
            return;
        if (userTaskData.chapterId == 0)
        {
            userTaskData.chapterId = 1;
            StartNewChapter();
        }
        else if (Chapter == null || !ForgetLostTasks())
        {
            LocalUser.Current.FinishMainChapter = true;
            ClearUserData();
        }
    }

    /// <summary>Takes out orders that the table has lost. Nobody could serve them, and their group would never end.</summary>
    /// <returns>False when nothing is left of the story.</returns>
    bool ForgetLostTasks()
    {
        foreach (MergeTask.TaskGroup group in userTaskData.groups.ToArray())
        {
            group.tasks.RemoveAll(static id => MergeTaskManager.Instance!.GetTaskItem(id) == null);
            if (group.tasks.Count == 0 && !FinishGroup(group))
                return false;
        }
        return true;
    }

    void OfferTasks()
    {
        if (!IsActive())
            return;
        foreach (MergeTask.TaskGroup group in userTaskData.groups)
            MergeTaskManager.Instance!.AddCurrentTasks(group.tasks, MergeTask.TaskType.Main);
    }

    /// <returns>False when it was the last one of the story.</returns>
    bool FinishGroup(MergeTask.TaskGroup group)
    {
        LogFinishChapterGroupEvent();
        if (!userTaskData.finishGroups.Contains(group.groupId))
            userTaskData.finishGroups.Add(group.groupId);
        userTaskData.groups.Remove(group);
        OpenGroups(next => next.preGroups.Count > 0
            && next.preGroups.TrueForAll(userTaskData.finishGroups.Contains)
            && !userTaskData.finishGroups.Contains(next.groupId)
            && !userTaskData.groups.Exists(open => open.groupId == next.groupId));
        // A chapter that is missing, or has nothing to begin with, must not hold up the story.
        while (userTaskData.groups.Count == 0)
        {
            if (!GoToNextChapter())
                return false;
            StartNewChapter();
        }
        return true;
    }

    bool GoToNextChapter()
    {
        if (userTaskData.chapterId >= Chapters[^1].chapterId)
            return false;
        userTaskData.chapterId++;
        return true;
    }

    void StartNewChapter()
    {
        userTaskData.finishGroups.Clear();
        OpenGroups(static group => group.preGroups.Count == 0);
    }

    /// <summary>Opens groups that come next. One without orders could never be finished, so it stays closed.</summary>
    void OpenGroups(Predicate<MergeTask.TaskGroup> isNext)
    {
        foreach (MergeTask.TaskGroup group in Chapter?.groups ?? [])
        {
            if (group.tasks.Count > 0 && isNext(group))
                userTaskData.groups.Add(new() { groupId = group.groupId, preGroups = [.. group.preGroups], tasks = [.. group.tasks] });
        }
    }

    void EndStory()
    {
        LocalUser.Current.FinishMainChapter = true;
        MergeTaskManager.Instance!.autoTask?.RefreshAutoTask();
        if (!GameBundleManager.ExistInLocal(BUNDLE_AFTER_STORY))
            GameBundleManager.DownloadBundle(BUNDLE_AFTER_STORY).OnComplete(static _ => LoadBundleAfterStory()).Start();
        else if (!GameBundleManager.HasLoaded(BUNDLE_AFTER_STORY))
            LoadBundleAfterStory();
        ClearUserData();
    }

    static void LoadBundleAfterStory() => GameBundleManager.LoadBundle(BUNDLE_AFTER_STORY, autoLoadAtlas: true).Start();

    void LogFinishChapterGroupEvent()
    {
        int chapter = userTaskData.chapterId, group = GetCurrentGroupId();
        string message = $"FinishChapter{chapter}:Group{group}";
        GameDebug.Log(TAG, $"FirbaseEvent: chapter :{chapter} ,groupCount:{group}");
        AnalyticsManager.LogEvent<AnalyticsGA>(message);
        GameDebug.Log(TAG, message);
    }
}
