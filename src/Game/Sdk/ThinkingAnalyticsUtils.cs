/*
 * Tells of each chain, producer and book page once, by keeping lists of known ids in the save.
 * CheckUnlocks takes an item through three checks, and IsNew both answers whether an id is new and
 * records it.
 */
namespace Pebblewick;

/// <summary>Tells once what a player has met: chains, producers and pages of the item book.</summary>
public static class ThinkingAnalyticsUtils
{
    const string ChainKey = "UnlockChainData", ContainerKey = "UnlockContainer", BookKey = "UnlockBook";

    static UnlockChain? unlockChain;
    static UnlockContainer? unlockContainer;
    static UnlockBook? unlockBook;

    public sealed class UnlockChain
    {
        public List<int> m_unlockChainList = [];
    }

    public sealed class UnlockContainer
    {
        public List<int> m_unlockContainerList = [];
    }

    public sealed class UnlockBook
    {
        public List<int> m_unlockBookList = [];
    }

    /// <summary>Tells what the player has just met: a chain, a producer or a page of the item book.</summary>
    public static void CheckUnlocks(int groupId, int mergeId)
    {
        // Leaves before the lists are touched, so nothing is marked as known while nobody listens.
        if (!ShuShuSDK.IsListening || MergeDataManager.Instance is not { } catalogue)
            return;
        // Loaded at the first use and kept from then on; later calls trust the lists in memory.
        unlockChain ??= ArchiveLoader.Load<UnlockChain>(ChainKey);
        unlockContainer ??= ArchiveLoader.Load<UnlockContainer>(ContainerKey);
        unlockBook ??= ArchiveLoader.Load<UnlockBook>(BookKey);
        // IsNew stands last because it records the id: asked first, it would also store groups
        // that aren't normal ones.
        if (catalogue.GetNormalGroups().Contains(groupId) && IsNew(unlockChain.m_unlockChainList, groupId, ChainKey, unlockChain))
            ShuShuSDK.Track_Unlock_chain(groupId);
        // The group decides whether it is a producer, but the list keeps the mergeId. Two
        // producers of one group are thus told separately, their chain only once.
        if (catalogue.IsContainerItem(groupId) && IsNew(unlockContainer.m_unlockContainerList, mergeId, ContainerKey, unlockContainer))
            ShuShuSDK.Track_Unlock_container(groupId, MergeDataManager.GetMergeLevel(mergeId));
        if (IsNew(unlockBook.m_unlockBookList, mergeId, BookKey, unlockBook))
            ShuShuSDK.Track_Unlock_book(mergeId);
    }

    /// <summary>
    /// The archive must be the object that holds the list, since it is what gets saved. That
    /// happens before the caller sends its event, and a known id costs no save.
    /// </summary>
    static bool IsNew<T>(List<int> known, int id, string key, T archive) where T : notnull
    {
        if (known.Contains(id))
            return false;
        known.Add(id);
        ArchiveLoader.Save(key, archive);
        return true;
    }
}
