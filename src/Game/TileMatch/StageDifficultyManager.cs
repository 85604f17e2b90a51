namespace Pebblewick;

/// <summary>
/// Fits the stages of the tile game to the player. It counts how often each had to be begun; who needs many tries meets fewer colours, and
/// who needs few meets more.
/// </summary>
public sealed class StageDifficultyManager
{
    public enum StageDifficulty { Normal, ADifficulty, BDifficulty, CDifficulty, DDifficulty }

    const string Tag = "GetChangeColorCount", CountKey = "CurStageOpenCount", LastKey = "BeforeTenStageOpenCount";

    /// <summary>The first stages teach, and are the same for everybody.</summary>
    const int FirstStage = 10;

    const int LastStages = 10, MostColors = 18;

    readonly List<int> m_beforeTenOpenCount;
    int m_stageNum, m_curStageOpenCount;
    DateTime m_openTime;
    StageDifficulty m_curStageDifficulty, m_curUserNoob;

    public StageDifficultyManager()
    {
        if (Instance != null)
            throw new InvalidOperationException("重复的单例：StageDifficultyManager");
        Instance = this;
        m_curStageOpenCount = DB.GetInt(CountKey);
        m_beforeTenOpenCount = [.. DB.GetIntArray(LastKey)];
    }

    public static StageDifficultyManager? Instance { get; private set; }

    static DynamicDifficulty Config => DynamicDifficulty.Instance;

    /// <summary>How often the stage of the current pet was begun.</summary>
    public int CurStageOpenCount
    {
        get => m_curStageOpenCount;
        private set => DB.SetInt(CountKey, m_curStageOpenCount = value);
    }

    /// <summary>Counts that a stage is begun, and says with how many colours its last part is played.</summary>
    /// <param name="colors">As its file has it.</param>
    public int GetCurStageColorCount(int stage, int colors)
    {
        AddStageOpenCount();
        return ModuleSwitch.Instance.DynamicDifficulty.IsActive() ? Math.Clamp(colors + GetChangeColorCount(stage, colors), 1, MostColors) : colors;
    }

    /// <summary>Whether the player's stages are fitted to him by now.</summary>
    public bool IsBeCounted() => TileMatchManager.GetStageId() > FirstStage && m_beforeTenOpenCount.Count == LastStages;

    /// <summary>How many tries the last stages took him, from 0 for few to 2; -1 while that is not known.</summary>
    public int GetUserNoob() => (int)m_curUserNoob - 1;

    /// <summary>How many tries this stage takes him, in the same way; 3 when he fails in it again and again.</summary>
    public int GetStageNoob() => (int)m_curStageDifficulty - 1;

    /// <summary>A stage that was lost at once was no real try.</summary>
    public void OnStageFailed()
    {
        if (GameApp.DevelopMode || m_stageNum != TileMatchManager.GetStageId())
            return;
        if ((GameApp.WaitTime - m_openTime).TotalSeconds < Config.failLimit && CurStageOpenCount > 1)
            CurStageOpenCount--;
    }

    void AddStageOpenCount()
    {
        m_openTime = GameApp.WaitTime;
        int stage = TileMatchManager.GetStageId();
        if (m_stageNum == 0 || m_stageNum == stage)
        {
            m_stageNum = stage;
            CurStageOpenCount++;
            return;
        }
        if (m_stageNum < stage)
        {
            if (m_beforeTenOpenCount.Count == LastStages)
                m_beforeTenOpenCount.RemoveAt(0);
            m_beforeTenOpenCount.Add(CurStageOpenCount);
            DB.SetIntArray(LastKey, [.. m_beforeTenOpenCount]);
        }
        m_stageNum = stage;
        CurStageOpenCount = 1;
    }

    int GetChangeColorCount(int stage, int colors)
    {
        if (stage < FirstStage)
            return 0;
        if (m_beforeTenOpenCount.Count < LastStages)
            GameDebug.Log(Tag, "当前不足10关");
        else
        {
            m_curUserNoob = DifficultyOf((float)m_beforeTenOpenCount.Average(), stage);
            m_curStageDifficulty = stage == m_stageNum && CurStageOpenCount > Config.failCount ? StageDifficulty.DDifficulty : m_curUserNoob;
        }
        int change = m_curStageDifficulty switch
        {
            StageDifficulty.ADifficulty => Config.A_DificultyColor,
            StageDifficulty.BDifficulty => Config.B_DificultyColor,
            StageDifficulty.CDifficulty => Config.C_DificultyColor,
            StageDifficulty.DDifficulty => -(Config.FailColorConfigs.Find(row => row.sourceColor == colors)?.changeColor ?? 0),
            _ => 0,
        };
        GameDebug.Log(Tag, $"动态难度调整： 当前重试次数为：{CurStageOpenCount} 前十关的进入次数为：{string.Join('-', m_beforeTenOpenCount)} 当前难度为：{m_curStageDifficulty} "
            + $"初始颜色为：{colors} 改变颜色为：{change} 最终颜色为：{colors + change}");
        return change;
    }

    static StageDifficulty DifficultyOf(float tries, int stage)
    {
        DynamicDifficulty.SingleDificultySection? section = stage > Config.LastDificultySection.StageUpperLimit ? Config.LastDificultySection
            : Config.DificultySections.Find(row => stage > row.StageUpperLimit && stage <= row.StageLowerLimit);
        return tries < (section?.ADifficulty ?? 0) ? StageDifficulty.ADifficulty
            : tries > (section?.CDifficulty ?? 0) ? StageDifficulty.CDifficulty
            : StageDifficulty.BDifficulty;
    }
}
