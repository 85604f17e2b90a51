namespace Pebblewick;

/// <summary>What comes out of a package.</summary>
partial class CardSeasonConfig
{
    const string Tag = nameof(CardSeasonConfig);

    [Flags]
    public enum PackageProperty { None = 1, IncludeNewCard = 2 }

    public sealed class StarCard
    {
        public int star = 1, count;
    }

    public sealed class StarWeight
    {
        public int star = 1, weight;
    }

    public sealed class CardPackage
    {
        public int packageId;
        public int cardCount;

        /// <summary>Whether one of the cards is new as long as there are new ones.</summary>
        public PackageProperty property = PackageProperty.None;

        /// <summary>So many cards have just that many stars.</summary>
        public List<StarCard> starCards = [];

        /// <summary>How likely the stars of all others are.</summary>
        public List<StarWeight> starWeights = [];
    }

    public sealed class FtuePackage
    {
        /// <summary>The item of the board that is the package.</summary>
        [Names("item")] public int packageItemId;

        /// <summary>The number that marks this package; no other has it.</summary>
        public int ftuePackageId;

        /// <summary>The cards that always come.</summary>
        public List<int> cards = [];
    }

    public static int GetRandomStar(CardPackage package) => GetRandomStar(package, []);

    /// <summary>0 when no star is left.</summary>
    public static int GetRandomStar(CardPackage package, HashSet<int> excluded)
    {
        List<StarWeight> left = package.starWeights.FindAll(star => !excluded.Contains(star.star));
        int sum = left.Sum(static star => star.weight);
        if (left.Count == 0 || (sum == 0 && excluded.Count > 0))
            return 0;
        int drawn = Dice.Range(0, sum);
        return (left.Find(star => (drawn -= star.weight) < 0) ?? left[0]).star;
    }

    /// <summary>Draws the cards of a package: the new one first if it promises one, then those whose stars are said, then the others.</summary>
    public List<int> OpenPackage(CardPackage package, CardSeasonArchive archive)
    {
        var draw = new Draw(this);
        int left = package.cardCount;
        if (package.property.HasFlag(PackageProperty.IncludeNewCard) && draw.TakeNew(package, archive))
            left--;
        foreach (StarCard fixedCards in package.starCards)
        {
            if (!draw.Has(fixedCards.star))
                continue;
            left -= fixedCards.count;
            for (int i = 0; i < fixedCards.count; i++)
                draw.Take(fixedCards.star);
        }
        for (; left > 0; left--)
        {
            int star = GetRandomStar(package);
            if (draw.Has(star))
                draw.Take(star);
        }
        return draw.Cards;
    }

    /// <summary>All cards of the first groups that aren't complete, for developers.</summary>
    public List<int> OpenPackageByDev(int groupCount, CardSeasonArchive archive) =>
    [
        .. cardGroups.Where(group => archive.GetGroup(group.groupId)?.cards.Count != group.cards.Count).Take(groupCount)
            .SelectMany(static group => group.cards, static (group, card) => CardId(group.groupId, card.cardId)),
    ];

    /// <summary>The cards that can still be drawn. None comes twice before all of one star are gone.</summary>
    sealed class Draw(CardSeasonConfig config)
    {
        Dictionary<int, List<int>> m_pool = config.CopyStarCardMap();

        public List<int> Cards { get; } = [];

        public bool Has(int star)
        {
            if (m_pool.ContainsKey(star))
                return true;
            GameDebug.LogError(Tag, "未找到星级卡片配置：" + star);
            return false;
        }

        public void Take(int star) => Take(star, Dice.Range(0, m_pool[star].Count));

        void Take(int star, int index)
        {
            Cards.Add(m_pool[star][index]);
            m_pool[star].RemoveAt(index);
            if (m_pool[star].Count == 0)
                m_pool = config.CopyStarCardMap();
        }

        /// <summary>A card that the player hasn't, of any star that the package can have.</summary>
        public bool TakeNew(CardPackage package, CardSeasonArchive archive)
        {
            HashSet<int> tried = [];
            for (int star = GetRandomStar(package); star != 0; star = GetRandomStar(package, tried))
            {
                tried.Add(star);
                if (!Has(star) || m_pool[star].FindAll(card => !archive.Has(card)) is not [_, ..] unknown)
                    continue;
                Take(star, m_pool[star].IndexOf(unknown[Dice.Range(0, unknown.Count)]));
                return true;
            }
            return false;
        }
    }
}
