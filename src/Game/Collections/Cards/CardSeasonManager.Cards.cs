using static Pebblewick.CardSeasonArchive;

namespace Pebblewick;

/// <summary>What windows show of the season, and stars.</summary>
partial class CardSeasonManager
{
    /// <summary>The pictures of all cards. They come when somebody first looks at cards.</summary>
    const string PictureBundle = "ui/ui_cards";

    public IReadOnlyList<CardSeasonConfig.CardGroup> GetCardGroups() => IsActive ? m_config.cardGroups : [];

    public CardSeasonConfig.CardGroup? GetCardGroup(int groupId) => IsActive ? m_config.GetGroup(groupId) : null;
    public CardSeasonConfig.CardPackage? GetCardPackage(int packageId) => IsActive ? m_config.GetCardPackage(packageId) : null;
    public CardSeasonConfig.CardBox? GetCardBox(int index) => IsActive ? m_config.cardBoxes.ElementAtOrDefault(index) : null;
    public MergeRewards? GetSeasonRewards() => IsActive ? m_config.rewards : null;

    /// <summary>A card of the player; null as long as he hasn't got it.</summary>
    public CardItem? GetCard(int groupId, int cardId) => IsActive && m_archive.GetGroup(groupId)?.GetCard(cardId) is { count: > 0 } card ? card : null;

    public int GetCardCount(int groupId) => IsActive ? m_archive.GetGroup(groupId)?.cards.Count ?? 0 : 0;

    /// <summary>The cards of the player and all there are.</summary>
    public (int Owned, int All) GetSeasonProgress() => IsActive ? (m_archive.CardCount, m_config.CardCount) : default;

    public static string GetCardIcon(string groupName, int cardId) => $"card_{groupName}_{cardId}";
    public static string GetCardGroupIcon(string groupName) => $"card_group_{groupName}";
    public static string GetCardPackageIcon(int packageId) => $"card_package_{packageId - 1}";
    public static string GetGroupName(string groupName) => LocalizationManager.GetLocalizationStr(groupName);
    public static string GetCardName(string groupName, int cardId) => LocalizationManager.GetLocalizationStr($"{groupName}_{cardId}");

    /// <summary>What may be in a package.</summary>
    public static string GetCardPackageTip(CardSeasonConfig.CardPackage package) => LocalizationManager.GetLocalizationStr($"CardSeason_PackageTip_{package.packageId}");

    /// <summary>New cards of a group that the player has not looked at, or of all groups.</summary>
    public int GetRemindCount(int groupId = 0)
    {
        int count = 0;
        if (!IsActive)
            return count;
        foreach (CardGroup group in m_archive.cardGroups)
        {
            if (groupId != 0 && group.groupId != groupId)
                continue;
            foreach (CardItem card in group.cards)
                count += card.state == CardState.New ? 1 : 0;
        }
        return count;
    }

    /// <summary>The player has looked at a group.</summary>
    public void RefreshCardState(int groupId)
    {
        if (!IsActive || m_archive.GetGroup(groupId) is not { } group)
            return;
        foreach (CardItem card in group.cards)
            card.state = CardState.Seen;
    }

    /// <summary>0 without a season.</summary>
    public int GetStarCount() => IsActive ? m_archive.StarCount : 0;

    static bool IsFree => GameApp.DevelopMode && DebugSwitch.Instance.CardPackageFree;

    public bool IsEnoughStar(int star) => IsFree || (IsActive && m_archive.IsEnoughStar(star));

    /// <summary>Opens a box of the album, which the caller then shows.</summary>
    /// <returns>False when the stars don't suffice.</returns>
    public bool TryBuyBox(int index)
    {
        if (!IsActive || GetCardBox(index) is not { } box || !(IsFree || m_archive.ConsumeStar(box.price)))
            return false;
        box.rewards.Accept($"CardBox_{index}");
        ShuShuSDK.Track_CardBox(box.boxId);
        GameApp.Instance?.SaveSoon();
        return true;
    }

    /// <summary>Lets the pictures come. Cards can be shown meanwhile.</summary>
    public void LoadPictures()
    {
        if (IsActive && !GameBundleManager.HasLoaded(PictureBundle) && !GameBundleManager.IsLoading(PictureBundle))
            GameBundleManager.LoadBundle(PictureBundle, autoLoadAtlas: true).Start();
    }

    public static void DropPictures()
    {
        if (GameBundleManager.HasLoaded(PictureBundle))
            GameBundleManager.UnLoad(PictureBundle);
    }
}
