namespace Pebblewick;

/// <summary>Runs the rankings. There are none yet.</summary>
public sealed class AllLocalRankingManager
{
    /// <summary>The kinds of rankings: A alone, B against others.</summary>
    public enum EActivityType { A1 = 11, A2 = 12, B1 = 21, B2 = 22, B3 = 23 }
}
