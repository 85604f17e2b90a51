namespace Pebblewick;

/// <summary>Turns what the player does on the board into points of a ranking.</summary>
public abstract class RankingScore(LocalRankingManager ranking)
{
    public enum ESorceType { UseEnergy, FinishTask }

    protected LocalRankingManager Ranking => ranking;

    protected static LocalRankingSettingData Table => LocalRankingSettingData.Instance;

    public static RankingScore CreateRankingScore(ESorceType type, LocalRankingManager ranking) => type switch
    {
        ESorceType.FinishTask => new RankingScoreFinishTask(ranking),
        _ => new RankingScoreUseEnergy(ranking),
    };

    /// <summary>Listens to the board, from the start of the ranking to its end.</summary>
    public abstract void AddListener();

    public abstract void RemoveListener();
}
