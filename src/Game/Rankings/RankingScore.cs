namespace Pebblewick;

/// <summary>Brings points for a ranking. There are none yet.</summary>
public abstract class RankingScore
{
    public enum ESorceType { UseEnergy, FinishTask }
}
