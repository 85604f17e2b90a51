namespace Pebblewick;

/// <summary>Pays for energy: once within so much of it, one never knows when.</summary>
public sealed class RankingScoreUseEnergy(LocalRankingManager ranking) : RankingScore(ranking)
{
    int useCount;

    /// <summary>The energy at which this cycle pays; -1 before it is drawn.</summary>
    int sendIndex = -1;

    /// <summary>This cycle has paid.</summary>
    bool sendRound;

    public override void AddListener() => MergeLogic.OnUseEnergy += OnUseEnergy;
    public override void RemoveListener() => MergeLogic.OnUseEnergy -= OnUseEnergy;

    /// <returns>The points that this energy brings.</returns>
    public int GetScoreByEnergy(int count)
    {
        useCount += count;
        if (useCount >= Table.useEnergy)
            (useCount, sendIndex, sendRound) = (0, -1, false);
        else if (sendRound)
            return 0;
        if (sendIndex < 0)
            sendIndex = Dice.Range(0, Table.useEnergy);
        if (useCount < sendIndex)
            return 0;
        sendRound = true;
        return Dice.Range(Table.minEnergyScore, Table.maxEnergyScore + 1);
    }

    void OnUseEnergy(Position cell, int energy)
    {
        if (!Ranking.CanAddScore || GetScoreByEnergy(energy) is not (> 0 and var score))
            return;
        int place = Ranking.Place;
        Ranking.AddScore(score);
        UIMergeTop.Current?.PlayRankingScore(Ranking, cell, score, place);
    }
}
