namespace Pebblewick;

/// <summary>
/// The friendly competitions with the people from across the bay. There are five formats, each with a manager of its own, and of each one
/// ranking at a time.
/// </summary>
public sealed class AllLocalRankingManager
{
    /// <summary>In the A formats the player is alone: on a path of stages, or with a wardrobe. B are a duel, a race and a leaderboard.</summary>
    public enum EActivityType { A1 = 11, A2 = 12, B1 = 21, B2 = 22, B3 = 23 }

    /// <summary>Seconds between two looks at the calendar.</summary>
    const float CheckPause = 1;

    readonly LocalRankingManager[] m_managers = [.. Enum.GetValues<EActivityType>().Select(static type => new LocalRankingManager(type))];
    float m_time;

    public AllLocalRankingManager() => Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：AllLocalRankingManager");

    public static AllLocalRankingManager? Instance { get; private set; }

    /// <summary>The rankings in the order of their formats.</summary>
    public IReadOnlyList<LocalRankingManager> Managers => m_managers;

    public LocalRankingManager GetLocalRankingManager(EActivityType type) => Array.Find(m_managers, manager => manager.ActivityType == type)!;

    public void Update()
    {
        if (Time.Now < m_time)
            return;
        m_time = Time.Now + CheckPause;
        foreach (LocalRankingManager manager in m_managers)
            manager.Update();
    }

    /// <summary>Looks which rankings can open, as one may with a new level of the player.</summary>
    public void DetectActive()
    {
        foreach (LocalRankingManager manager in m_managers)
            manager.DetectActive();
    }

    public void SaveUserData()
    {
        foreach (LocalRankingManager manager in m_managers)
            manager.SaveUserData();
    }

    /// <summary>What marks an order for the first ranking that takes points for orders now; null without one.</summary>
    public RankingScoreFinishTask? GetRankingScoreFinishTask()
    {
        foreach (LocalRankingManager manager in m_managers)
        {
            if (manager.CurrentRankingScore is RankingScoreFinishTask source && manager.CanAddScore)
                return source;
        }
        return null;
    }
}
