namespace Pebblewick;

/// <summary>What the player has collected in a season.</summary>
public sealed partial class CardSeasonArchive
{
    const string Tag = nameof(CardSeasonArchive);

    /// <summary>0 before it belongs to one.</summary>
    public int seasonId;

    /// <summary>When the season begins and ends, in ticks of <see cref="GameApp.CalendarTime"/>; -1 in saves that knew no dates yet.</summary>
    public long startTicks = -1, endTicks = -1;

    /// <summary>The groups of which the player has a card.</summary>
    public List<CardGroup> cardGroups = [];

    /// <summary>Packages that wait to be opened, the oldest first.</summary>
    public List<int> cardPackages = [];

    /// <summary>Stars besides those of double cards.</summary>
    public int overStar;

    /// <summary>The player knows that the season has begun.</summary>
    public bool hasPopOpen;

    /// <summary>The reward for all cards was taken.</summary>
    public bool claimed;

    public bool sendFtuePackage;

    readonly Dictionary<int, CardGroup> m_groupMap = [];

    /// <summary>The stars of double cards.</summary>
    int m_currentStar;

    /// <summary>Whether the player has seen a card that he got.</summary>
    public enum CardState { None, New, Seen }

    public sealed class CardItem
    {
        public int cardId, count;
        public CardState state;

        /// <summary>The card's stars, as the season's table has them.</summary>
        [NonSerialized] public int Star;
    }

    public sealed class CardGroup
    {
        public int groupId;

        /// <summary>The reward for all of its cards was taken.</summary>
        public bool claimed;

        public List<CardItem> cards = [];

        public CardItem? GetCard(int cardId) => cards.Find(card => card.cardId == cardId);
    }

    /// <summary>How many different cards the player has.</summary>
    public int CardCount { get; private set; }

    public int StarCount => overStar + m_currentStar;

    /// <summary>Counts what there is. What the season's table doesn't know stays in the save and counts for nothing.</summary>
    public void Init(CardSeasonConfig config)
    {
        (m_currentStar, CardCount) = (0, 0);
        m_groupMap.Clear();
        foreach (CardGroup group in cardGroups)
        {
            if (config.GetGroup(group.groupId) is not { } known)
            {
                GameDebug.LogError(Tag, "未找到卡组配置，GroupId:" + group.groupId);
                continue;
            }
            m_groupMap.TryAdd(group.groupId, group);
            foreach (CardItem card in group.cards)
            {
                if (known.GetCard(card.cardId) is not { } knownCard)
                {
                    GameDebug.LogError(Tag, $"未找到卡片配置，GroupId:{group.groupId} CardId:{card.cardId}");
                    continue;
                }
                CardCount++;
                card.Star = knownCard.star;
                m_currentStar += card.Star * Math.Max(0, card.count - 1);
            }
        }
    }

    public CardGroup? GetGroup(int groupId) => m_groupMap.GetValueOrDefault(groupId);

    public bool Has(int card)
    {
        (int groupId, int cardId) = CardSeasonConfig.Split(card);
        return GetGroup(groupId)?.GetCard(cardId) is { count: > 0 };
    }

    public CardItem AddCard(int groupId, int cardId, int star)
    {
        if (!m_groupMap.TryGetValue(groupId, out CardGroup? group))
        {
            cardGroups.Add(group = new() { groupId = groupId });
            m_groupMap.Add(groupId, group);
        }
        if (group.GetCard(cardId) is not { } card)
            group.cards.Add(card = new() { cardId = cardId });
        card.count++;
        card.Star = star;
        if (card.count == 1)
            CardCount++;
        else
            m_currentStar += star;
        return card;
    }

    /// <summary>The season begins anew; only the stars stay. Initialise it afterwards.</summary>
    public void ResetData()
    {
        cardGroups.Clear();
        cardPackages.Clear();
        (hasPopOpen, claimed) = (false, false);
        overStar += m_currentStar;
        m_currentStar = 0;
    }
}
