namespace Pebblewick;

/// <summary>Paying with stars, most of which are double cards.</summary>
partial class CardSeasonArchive
{
    /// <summary>No card is worth more, so that the cards to give up are never worth more than the price and this.</summary>
    const int MostOver = 100;

    public bool IsEnoughStar(int star) => star >= 1 && StarCount >= star;

    /// <summary>
    /// Pays with the free stars and then with double cards, so that as little as possible is left over; that becomes free stars. Of equal
    /// ways it takes the one with the rarest cards.
    /// </summary>
    /// <returns>False, and nothing is paid, when there are too few.</returns>
    public bool ConsumeStar(int star)
    {
        if (!IsEnoughStar(star))
            return false;
        if (overStar >= star)
        {
            overStar -= star;
            return true;
        }
        int need = star - overStar;
        List<CardItem> doubles = [.. m_groupMap.Values.SelectMany(static group => group.cards).Where(static card => card is { count: > 1, Star: > 0 })
            .OrderBy(static card => card.Star).ThenByDescending(static card => card.count)];
        bool[][] reachable = Sums(doubles, need + MostOver);
        int sum = Array.IndexOf(reachable[^1], true, need);
        if (sum < 0)
            return false;
        overStar = sum - need;
        m_currentStar -= sum;
        for (int i = doubles.Count - 1; sum > 0; i--)
        {
            int given = Copies(doubles[i], sum, reachable[i]).FirstOrDefault(count => count > 0);
            doubles[i].count -= given;
            sum -= given * doubles[i].Star;
        }
        return true;
    }

    /// <summary>For each number of cards from the start of the list: which sums their copies can make.</summary>
    static bool[][] Sums(List<CardItem> cards, int highest)
    {
        bool[][] reachable = [.. Enumerable.Range(0, cards.Count + 1).Select(_ => new bool[highest + 1])];
        reachable[0][0] = true;
        for (int i = 0; i < cards.Count; i++)
        {
            for (int sum = 0; sum <= highest; sum++)
                reachable[i + 1][sum] = reachable[i][sum] || Copies(cards[i], sum, reachable[i]).Any();
        }
        return reachable;
    }

    /// <summary>How many copies of a card can go so that the cards before it make up the rest. One copy stays.</summary>
    static IEnumerable<int> Copies(CardItem card, int sum, bool[] rest)
    {
        for (int count = 1; count < card.count && count * card.Star <= sum; count++)
        {
            if (rest[sum - count * card.Star])
                yield return count;
        }
    }
}
