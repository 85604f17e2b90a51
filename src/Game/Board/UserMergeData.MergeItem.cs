namespace Pebblewick;

partial class UserMergeData
{
    /// <summary>
    /// What lies in a cell, the bag or a basket. Instants are ticks of <see cref="GameApp.WaitTime"/>; 0 means that nothing runs.
    /// </summary>
    public sealed partial class MergeItem
    {
        /// <summary>-1 for a bubble, and for an empty record.</summary>
        public int groupId = -1;

        public int mergeLevel;

        /// <summary>Above 0: opens when the player reaches this level.</summary>
        public int openLevel;

        /// <summary>0 free, 1 in a web, 2 in a box.</summary>
        public int lockLevel;

        /// <summary>What an automatic producer makes before it recharges.</summary>
        public int autoContainerTimes;

        /// <summary>When the parts of a producer's stock come back, one after another.</summary>
        public List<long> containerCdPart = [];

        /// <summary>When an automatic producer is charged again.</summary>
        public long autoContainerCd;

        /// <summary>A gift that nobody has begun to open.</summary>
        public bool giftLock;

        /// <summary>When a gift opens.</summary>
        public long giftCd;

        /// <summary>The item in a bubble.</summary>
        public int rewardFromId;

        /// <summary>When a bubble bursts.</summary>
        public long rewardCd;

        /// <summary>What it gives, the next one first.</summary>
        public List<int> products = [];

        /// <summary>What a refill has put in; used before <see cref="products"/>.</summary>
        public List<int> refillProducts = [];

        /// <summary>What an automatic producer makes next.</summary>
        public List<int> autoProducts = [];

        /// <summary>Drawn from the producer's pool, and not yet in its stock.</summary>
        public List<int> prepareProducts = [];

        /// <summary>When a magic hat vanishes.</summary>
        public long boosterItemTime;

        public int boosterProgress;

        /// <summary>The basket that a basket's cell shows.</summary>
        public int containerBagGroupId = -1;

        /// <summary>What a material box has given.</summary>
        public int materialTimes;

        /// <summary>When a factory has done its work.</summary>
        public long factoryDelay;

        /// <summary>How often a translator can still translate.</summary>
        public int translateTimes;

        /// <summary>The end of the time in which a producer's uses are counted, and how many there were.</summary>
        public long containerGenCd;

        public int containerGenTimes;

        /// <summary>When a producer has cooled down.</summary>
        public long containerCd;

        /// <summary>Where the developers' automatic merging found it.</summary>
        public int m_nCellX, m_nCellY;

        public int Id => MergeDataManager.GetMergeId(groupId, mergeLevel);

        /// <summary>Whether the player can use it.</summary>
        public bool IsFree => GetLockType() == LockType.Normal;

        /// <summary>Whether it is one of those that the player has of its kind. A bubble is not.</summary>
        public bool IsCounted => IsFree && groupId >= 0;

        /// <summary>As the first board is drawn: "fruit_1", "~fruit_1" in a web, "[fruit_1]" in a box or behind a level, "(fruit_1)" in a bubble.</summary>
        public override string ToString()
        {
            string name = Catalogue.GetItemIcon(rewardFromId > 0 ? rewardFromId : Id);
            return GetLockType() switch
            {
                LockType.Normal => rewardFromId > 0 ? $"({name})" : name,
                LockType.WeakLock => "~" + name,
                _ => $"[{name}]",
            };
        }

        /// <summary>An empty record is how a missing item is stored.</summary>
        public static MergeItem? OrNone(MergeItem? item) => item is { groupId: < 0, rewardFromId: <= 0, rewardCd: <= 0 } ? null : item;

        public LockType GetLockType() => openLevel > 0 ? LockType.LevelLock : (LockType)Math.Min(lockLevel, 2);

        public MergeItemType GetMergeItemType()
        {
            if (groupId == Items.Groups.Handcart)
                return MergeItemType.ContainerBag;
            if (rewardCd > 0 || rewardFromId > 0)
                return MergeItemType.Bubble;
            if (giftLock || giftCd > 0)
                return MergeItemType.Gift;
            if (autoContainerTimes > 0 || autoContainerCd > 0 || containerCdPart.Count + refillProducts.Count + autoProducts.Count + prepareProducts.Count > 0)
                return MergeItemType.Container;
            if (products.Count > 0)
                return Catalogue.GetGiftConfig(groupId, mergeLevel) != null ? MergeItemType.Gift : MergeItemType.Container;
            return Catalogue.GetSpecialConfig(groupId, mergeLevel) != null ? MergeItemType.Booster : MergeItemType.Normal;
        }

        /// <summary>A copy without level lock, work under way and cool-down.</summary>
        public MergeItem Copy() => new()
        {
            groupId = groupId,
            mergeLevel = mergeLevel,
            lockLevel = lockLevel,
            autoContainerTimes = autoContainerTimes,
            containerCdPart = [.. containerCdPart],
            autoContainerCd = autoContainerCd,
            giftLock = giftLock,
            giftCd = giftCd,
            rewardFromId = rewardFromId,
            rewardCd = rewardCd,
            products = [.. products],
            refillProducts = [.. refillProducts],
            autoProducts = [.. autoProducts],
            prepareProducts = [.. prepareProducts],
            boosterItemTime = boosterItemTime,
            boosterProgress = boosterProgress,
            containerBagGroupId = containerBagGroupId,
        };
    }
}
