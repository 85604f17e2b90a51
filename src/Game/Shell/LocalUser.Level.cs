namespace Pebblewick;

/// <summary>Experience, and what happens when it brings a new level.</summary>
partial class LocalUser
{
    /// <summary>From this level on a new one is worth an upload of the save.</summary>
    const int CloudLevel = 6;

    /// <summary>From this level on each tenth of the way to the next is logged.</summary>
    const int LongLevel = 8;

    const string ExpStepKey = "TempLastLogExpStep";

    bool m_levelChange;

    /// <summary>Set only by developers and tests: a level that is earned comes through <see cref="AddMergeExp"/>.</summary>
    public int MergeLevel { get; set; } = 1;

    /// <summary>Experience inside the current level.</summary>
    public int MergeExp { get; private set; }

    void LoadLevel() => (MergeLevel, MergeExp) = (Math.Max(1, DB.GetInt("MergeLevel", 1)), DB.GetInt("MergeExp"));

    /// <summary>All that was ever earned.</summary>
    public int GetCurrentLevelTotalExp()
    {
        int total = MergeExp;
        for (int level = 1; level < MergeLevel; level++)
            total += MergeLevelManager.Instance?.GetLevelExp(level) ?? 0;
        return total;
    }

    /// <summary>Gives the player experience, and as many levels as it allows. Their rewards are handed out together at the end.</summary>
    public void AddMergeExp(int amount, string source, bool refresh)
    {
        Gain(amount, source);
        while (MergeLevelManager.Instance is { } levels && MergeExp >= levels.GetLevelExp(MergeLevel))
        {
            int need = levels.GetLevelExp(MergeLevel);
            RaiseLevel(levels);
            Gain(-need, source);
        }
        MergeLogic.Instance?.SendLevelReward();
        if (MergeLevel >= LongLevel && MergeLevelManager.Instance?.GetLevelExp(MergeLevel) is { } whole)
            LogExpStep((int)(10L * MergeExp / whole));
        if (refresh)
            MessageCenter.SendMessage(MessageName.ON_EXP_CHANGE);
        if (m_levelChange && MergeLevel >= CloudLevel)
            GameApp.Instance?.SaveSoon(syncToCloud: true);   // now the step or order that brought it would be half in it
        m_levelChange = false;
    }

    void Gain(int amount, string source)
    {
        MergeExp = MergeExp.Plus(amount);
        DB.SetInt("MergeExp", MergeExp);
        if (amount > 0)
            ShuShuSDK.Track_resource_change("Exp", source, "Add", amount, GetCurrentLevelTotalExp());
    }

    void RaiseLevel(MergeLevelManager levels)
    {
        ChainManager.Instance?.OnLevelUp();
        List<MergeReward> rewards = levels.GetLevelReward(MergeLevel, onlyConfig: false);
        ShuShuSDK.Track_Force_Commit_resource_change();   // they belong to the level that ends
        m_levelChange = true;
        MergeLevel++;
        DB.SetInt("MergeLevel", MergeLevel);
        LogLevelUp();
        Features.TellLevelUp();
        GameApp.Instance?.SaveSoon();
        MapState.TryLoadBundle();
        UILevelUp.ShowLevelUp(null);
        MergeLogic.Instance?.SaveLevelReward(rewards);
        MessageCenter.SendMessage(MessageName.ON_LEVEL_CHANGE);
    }

    static void LogExpStep(int step)
    {
        int logged = DB.GetInt(ExpStepKey);
        for (int i = step; i > logged; i--)
            GameDebug.Log("Firebase", $"level_expStep{i}");
        if (step != logged)
            DB.SetInt(ExpStepKey, step);
    }

    void LogLevelUp()
    {
        DB.SetInt(ExpStepKey, 0);
        ShuShuSDK.SetUser_curr_level(MergeLevel);
        ShuShuSDK.Track_LevelUp(MergeLevel);
        AnalyticsManager.LogEvent<AnalyticsAF>($"level_{MergeLevel}");
        if (MergeLevel is 3 or 6)
        {
            string milestone = MergeLevel == 3 ? "fb_mobile_tutorial_completion" : "fb_mobile_level_achieved";
            AnalyticsManager.LogEvent<AnalyticsFirebase>($"Level_{MergeLevel}");
            AnalyticsManager.LogEvent<AnalyticsFirebase>(milestone);
            AnalyticsManager.LogEvent<AnalyticsFB>(milestone, MergeLevel == 6 ? new() { ["fb_level"] = 7 } : null);   // so it is known there
            AnalyticsManager.LogEvent<AnalyticsAF>(milestone);
            AnalyticsManager.LogEvent<AnalyticsTenjin>(milestone);
        }
        // Fewer names the higher it goes.
        if (MergeLevel <= 50 || MergeLevel <= 100 && MergeLevel % 5 == 0)
            AnalyticsManager.LogEvent<AnalyticsGA>($"LevelUp:{MergeLevel}");
        else if (MergeLevel > 100)
            AnalyticsManager.LogEvent<AnalyticsGA>("LevelUp:101");
    }
}
