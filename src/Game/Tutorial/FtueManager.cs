namespace Pebblewick;

/// <summary>
/// Runs the tutorials of <see cref="FtueSettingData"/>: the first one that the player hasn't met and whose triggers all hold, one step
/// after another. One that is broken off by the end of the game begins anew, since nothing is saved while it runs.
/// </summary>
public sealed partial class FtueManager
{
    /// <summary>Something that has to hold before a tutorial starts. It is asked in every frame.</summary>
    [HasKinds]
    public interface IFtueTrigger
    {
        bool Validate();

        /// <summary>A line for developers.</summary>
        string DumpLogic();
    }

    /// <summary>
    /// A step of a tutorial. Some also decide what the player may do on the boards, which tell them when it is done. The objects are those
    /// of the table and serve every run.
    /// </summary>
    [HasKinds]
    public interface IFtueBehaviour : IBoardLesson
    {
        /// <param name="goOn">Called once, now or later, when the step is over.</param>
        void Execute(Action goOn);

        /// <summary>Any tap on the screen while it is the current step.</summary>
        void OnTap(Finger finger);

        /// <summary>Every frame until the tutorial is over.</summary>
        void Update();

        /// <summary>Seconds; 0 stands for no end.</summary>
        float GetTimeOut();

        /// <summary>The step took too long, and the tutorial was ended for it.</summary>
        void OnTimeOut();

        /// <summary>A line for developers.</summary>
        string DumpLogic();
    }

    const string Tag = nameof(FtueManager), FinishedKey = "FtueFinishedList", PointsKey = "FtueLogicPoint";

    readonly FlowManager flowManager = new("FTUE_FlowManager");
    readonly List<Ftue> m_ftues = [];
    List<int> m_finishedIdList = [];

    /// <summary>Those that took too long. They count as met until the game is started again.</summary>
    readonly HashSet<int> m_putOff = [];

    List<string> m_logicPoins = [];
    Ftue? m_currentFtue;
    bool m_listens, m_toldEmpty;

    public FtueManager()
    {
        Instance ??= this;
        MergeBoard.FindLesson = static () => Instance is { IsRunning: true } ? GetCurrentBehaviour() : null;
    }

    public static FtueManager? Instance { get; private set; }

    public event Action? OnFtueStart;
    public event Action? OnFtueComplete;

    /// <summary>A tutorial has ended before its last step, and what it has darkened or locked must be let go.</summary>
    public event Action? OnFtueBroken;

    /// <summary>Whether a tutorial may start now. Without an answer none does.</summary>
    public event Func<bool>? OnFtueCanStart;

    public bool IsRunning => m_currentFtue is { IsRuning: true };

    /// <summary>A tutorial was chosen and is about to start.</summary>
    public bool HasCharge => m_currentFtue is { IsRuning: false };

    public bool CanStart => OnFtueCanStart?.Invoke() == true;

    /// <summary>The step at which the player is; an empty one when no tutorial runs.</summary>
    public static IFtueBehaviour GetCurrentBehaviour() => Instance?.m_currentFtue?.GetCurrentBehaviour() ?? Sys_EmptyBehaviour.Empty;

    public Ftue? getCurrentFtue() => m_currentFtue;

    /// <summary>Takes the tutorials from their table, and what the player has met from the save.</summary>
    public void LoadData()
    {
        m_ftues.Clear();
        foreach (FtueSettingData.FtueSetting group in FtueSettingData.Instance?.ftueSettings ?? [])
            m_ftues.AddRange(group.Ftues);
        m_logicPoins = DB.GetList<string>(PointsKey);
        ReloadOnSyncToClient();
        if (m_listens)
            return;
        m_listens = true;
        TouchEventManager.OnTouchTap += finger =>
        {
            if (!UIMessageBox.IsThere)   // or an answer to a message would be one to the lesson, too
                m_currentFtue?.OnTap(finger);
        };
    }

    /// <summary>The save has been replaced by another one. It may be older than some tutorials, whose matters the player has found out himself.</summary>
    public void ReloadOnSyncToClient() =>
        m_finishedIdList = [.. DB.GetIntArray(FinishedKey).Union(m_putOff).Union(m_ftues.Where(static ftue => ftue.knownFrom > 0 && LocalUser.Current.MergeLevel >= ftue.knownFrom).Select(static ftue => ftue.id))];

    public void Update()
    {
        flowManager.Update();
        if (IsRunning)
            m_currentFtue!.Update();
        else
            TryStart();
    }

    void TryStart()
    {
        if (!CanStart)
            return;
        m_currentFtue ??= Choose();
        if (m_currentFtue == null || GameApp.Instance is not { Flow: GameApp.AppFlow.Normal, CurentState: not null } app)
            return;
        app.SaveGame(false);   // it goes on from here when the game is closed before the end
        if (m_currentFtue.Validate())
            Play(m_currentFtue);
        else
            m_currentFtue = null;   // something has changed while it waited for the game
    }

    Ftue? Choose()
    {
        if (m_ftues.Count == 0 && !m_toldEmpty)
        {
            m_toldEmpty = true;
            GameDebug.LogError(Tag, "m_ftue.Count = 0");
        }
        foreach (Ftue ftue in m_ftues)
        {
            if (!IsFinishedFTUE(ftue.id) && !IsPassLogicPoint(ftue.knownAfter) && ftue.Validate())
                return ftue;
        }
        return null;
    }

    /// <summary>Starts a tutorial, whatever its triggers say.</summary>
    public void Play(Ftue ftue)
    {
        m_currentFtue = ftue;
        OnFtueStart?.Invoke();
        m_finishedIdList.Add(ftue.id);
        StoreFinished();
        ftue.Start(flowManager, End, () => OnFtueBroken?.Invoke(), () => PutOff(ftue.id));
    }

    /// <summary>Lets a tutorial that took too long come again after the next start. Who had left the room has learnt nothing.</summary>
    void PutOff(int id)
    {
        m_putOff.Add(id);
        StoreFinished();
    }

    void End()
    {
        m_currentFtue = null;
        m_ftueParas.Clear();
        OnFtueComplete?.Invoke();
        GameApp.Instance?.SaveGame(false);
    }

    /// <summary>Whether the player has met a tutorial; one that runs counts, too.</summary>
    public bool IsFinishedFTUE(int id) => m_finishedIdList.Contains(id);

    /// <summary>Lets the player meet a tutorial again.</summary>
    public void Restart(int id)
    {
        m_finishedIdList.RemoveAll(finished => finished == id);
        m_putOff.Remove(id);
        StoreFinished();
    }

    void StoreFinished()
    {
        int[] finished = [.. m_finishedIdList.Except(m_putOff)];
        if (finished.Length > 0)
            DB.SetIntArray(FinishedKey, finished);
        else
            DB.DeleteKey(FinishedKey);
    }

    /// <summary>The player has come to a point for which tutorials wait.</summary>
    public void PassLogicPoint(string logicPoint)
    {
        if (logicPoint.Length == 0 || IsPassLogicPoint(logicPoint))
            return;
        m_logicPoins.Add(logicPoint);
        DB.SetList(PointsKey, m_logicPoins);
    }

    /// <summary>Never for a blank name, which is what a tutorial has that waits for no point.</summary>
    public bool IsPassLogicPoint(string logicPoint) => logicPoint.Length > 0 && m_logicPoins.Contains(logicPoint);
}
