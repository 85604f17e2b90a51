namespace Pebblewick;

/// <summary>The cards of a season with their packages, and what they bring. A card is known across the season by <see cref="CardId"/>.</summary>
public sealed partial class CardSeasonConfig
{
    const int GroupStep = 100;

    public int seasonId;
    public List<CardGroup> cardGroups = [];
    public List<CardPackage> cardPackages = [];

    /// <summary>The package that introduces the cards.</summary>
    public FtuePackage ftuePackage = new();

    /// <summary>What stars buy.</summary>
    public List<CardBox> cardBoxes = [];

    /// <summary>The rewards for all cards.</summary>
    public MergeRewards rewards = new();

    readonly Dictionary<int, CardGroup> m_groupMap = [];
    readonly Dictionary<int, List<int>> m_starCardMap = [];

    public sealed class CardItem
    {
        /// <summary>The card's number, from 0 to 99 within its group.</summary>
        public int cardId;

        /// <summary>How rare it is, and what a second one is worth.</summary>
        public int star = 1;
    }

    public sealed class CardGroup
    {
        public int groupId;

        /// <summary>The key of its name, and part of the names of its texts and pictures.</summary>
        [Names("key")] public string groupName = "";

        /// <summary>The look of its cards.</summary>
        public int themeId = 1;

        public List<CardItem> cards = [];

        /// <summary>The rewards for all cards of the group; no packages.</summary>
        public MergeRewards rewards = new();

        readonly Dictionary<int, CardItem> m_cardMap = [];

        public CardItem? GetCard(int cardId) => m_cardMap.GetValueOrDefault(cardId);

        internal void Init()
        {
            m_cardMap.Clear();
            foreach (CardItem card in cards)
            {
                if (card.cardId is < 0 or >= GroupStep || !m_cardMap.TryAdd(card.cardId, card))
                    throw new InvalidDataException($"Group {groupId} can't have a card {card.cardId}, or has another one.");
            }
        }
    }

    public sealed class CardBox
    {
        public int boxId;

        /// <summary>Stars.</summary>
        public int price;

        public MergeRewards rewards = new();
    }

    /// <summary>How many cards all groups have.</summary>
    public int CardCount { get; private set; }

    public static int CardId(int groupId, int cardId) => groupId * GroupStep + cardId;
    public static (int GroupId, int CardId) Split(int card) => (card / GroupStep, card % GroupStep);

    /// <summary>Once, after the text is read.</summary>
    /// <exception cref="InvalidDataException">Two cards or groups have one number.</exception>
    public void Init()
    {
        CardCount = 0;
        m_groupMap.Clear();
        m_starCardMap.Clear();
        foreach (CardGroup group in cardGroups)
        {
            group.Init();
            if (!m_groupMap.TryAdd(group.groupId, group))
                throw new InvalidDataException($"There are two groups {group.groupId}.");
            CardCount += group.cards.Count;
            foreach (CardItem card in group.cards)
            {
                if (!m_starCardMap.TryGetValue(card.star, out List<int>? cards))
                    m_starCardMap.Add(card.star, cards = []);
                cards.Add(CardId(group.groupId, card.cardId));
            }
        }
    }

    public CardGroup? GetGroup(int groupId) => m_groupMap.GetValueOrDefault(groupId);
    public CardPackage? GetCardPackage(int packageId) => cardPackages.Find(package => package.packageId == packageId);

    /// <summary>The cards by their stars. The lists may be changed.</summary>
    public Dictionary<int, List<int>> CopyStarCardMap() => m_starCardMap.ToDictionary(static star => star.Key, static star => star.Value.ToList());
}
