/*
 * Keeps the item tables in memory and answers questions about items by group and level or by the
 * single id that packs both. The constructor loads the two tables and then sorts the groups into
 * lists by the kind of table they appear in. Those lists are worked out once, so a later change to
 * the tables doesn't reach them until ClassifyGroups runs again. Lookups of an unknown group or
 * item give null, 0, false or "" instead of throwing, and callers rely on that.
 */
namespace Pebblewick;

/// <summary>
/// The catalogue of all items. An item is a level of a group; its id is the group times 100 plus the level.
/// </summary>
public sealed partial class MergeDataManager
{
    public const string TAG = "MergeDataManager";

    /// <summary>
    /// Levels have to stay within 0 to 99: level 100 of group 3 would get the id 400, which is
    /// level 0 of group 4. Ids in the tables are built on this number, so it can't change alone.
    /// </summary>
    const int LevelsOfGroup = 100;

    public MergeData mergeData = new();
    public MergeBagConfig bagConfig = new();

    /// <summary>
    /// Filled by ClassifyGroups from the keys of the tables. A group can be in several of them, as
    /// its levels may have rows in different tables.
    /// </summary>
    public List<int> normalGroups = [], containerGroups = [], collectGroups = [], giftGroups = [], specialGroups = [], factoryGroups = [], translatorGroups = [];

    public MergeDataManager()
    {
        // A second catalogue throws before it loads anything, and the first one stays in place.
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：MergeDataManager");
        // When loading gives null the empty table stays, so lookups find nothing but don't fail.
        mergeData = Load<MergeData>("MergeData") ?? mergeData;
        bagConfig = Load<MergeBagConfig>("MergeBagConfig") ?? bagConfig;
        // Has to come after both loads, as it reads the keys of the loaded tables.
        ClassifyGroups();
    }

    public static MergeDataManager? Instance { get; private set; }

    public static int GetMergeId(int groupId, int mergeLevel) => groupId * LevelsOfGroup + mergeLevel;
    /// <summary>
    /// Whole division drops the level: 1203 gives group 12, and the remainder below gives level 3.
    /// </summary>
    public static int GetMergeGroupId(int mergeId) => mergeId / LevelsOfGroup;
    public static int GetMergeLevel(int mergeId) => mergeId % LevelsOfGroup;
    public static void ParseMergeId(int mergeId, out int groupId, out int mergeLevel) => (groupId, mergeLevel) = (GetMergeGroupId(mergeId), GetMergeLevel(mergeId));
    public static string GetCollectTag(MergeData.CollectType type) => type == MergeData.CollectType.BallExp ? "ball_star" : "";

    public MergeData.MergeGroup? GetMergeGroup(int groupId) => mergeData.groupConfig.GetValueOrDefault(groupId);
    /// <summary>
    /// An unknown group gives 0, just like a group that has only level 0; use GetMergeGroup to tell
    /// them apart.
    /// </summary>
    public int GetGroupMaxLevel(int groupId) => GetMergeGroup(groupId)?.maxLevel ?? 0;

    public bool IsAvailableItem(int mergeId) => IsAvailableItem(GetMergeGroupId(mergeId), GetMergeLevel(mergeId));
    /// <summary>
    /// Levels run from 0 up to and including maxLevel. For an unknown group the comparison with
    /// null is false. An id of -1 splits into group 0 and level -1, so the check for 0 is what
    /// turns it away.
    /// </summary>
    public bool IsAvailableItem(int groupId, int mergeLevel) => mergeLevel >= 0 && GetMergeGroup(groupId)?.maxLevel >= mergeLevel;

    public string GetItemIcon(int mergeId) => GetItemIcon(GetMergeGroupId(mergeId), GetMergeLevel(mergeId));
    /// <summary>
    /// The level is appended to the resource name, so "cup" at level 3 gives "cup3". Only the group
    /// is checked: a level above the highest still gets a name.
    /// </summary>
    public string GetItemIcon(int groupId, int mergeLevel) => GetMergeGroup(groupId) is { } group ? group.resName + mergeLevel : "";

    /// <summary>The key of its name.</summary>
    public string GetItemName(int groupId, int mergeLevel) => GetMergeGroup(groupId) is { } group ? group.name + mergeLevel : "";

    public int GetMergeGroupCount() => mergeData.groupConfig.Count;

    /// <summary>The numbers of all groups, in the order of the table.</summary>
    public List<int> GetMergeGroupList() => [.. mergeData.groupConfig.Keys];

    /// <summary>The lowest number that no group has.</summary>
    public int GetCreateGroupId()
    {
        // Counts up from 0 to the first gap: with groups 0, 1 and 3 it gives 2. Nothing is
        // reserved, so a second call gives the same number until a group is added under it.
        int groupId = 0;
        while (GetMergeGroup(groupId) != null)
            groupId++;
        return groupId;
    }

    public string GetItemNickName(int groupId) => GetMergeGroup(groupId)?.name ?? "";

    // What an item can do besides merging; null when it can't.

    public MergeData.ContainerItem? GetContainerConfig(int groupId, int mergeLevel) => mergeData.containerConfig.GetValueOrDefault(GetMergeId(groupId, mergeLevel));
    public MergeData.CollectItem? GetCollectConfig(int groupId, int mergeLevel) => mergeData.collectConfig.GetValueOrDefault(GetMergeId(groupId, mergeLevel));
    public MergeData.SpecialItem? GetSpecialConfig(int groupId, int mergeLevel) => mergeData.specialConfig.GetValueOrDefault(GetMergeId(groupId, mergeLevel));
    public MergeData.FactoryItem? GetFactoryConfig(int groupId, int mergeLevel) => mergeData.factoryConfig.GetValueOrDefault(GetMergeId(groupId, mergeLevel));
    public MergeData.TranslatorItem? GetTranslatorConfig(int groupId, int mergeLevel) => mergeData.translatorConfig.GetValueOrDefault(GetMergeId(groupId, mergeLevel));
    public MergeData.GrowItem? GetGrowConfig(int groupId, int mergeLevel) => mergeData.growConfig.GetValueOrDefault(GetMergeId(groupId, mergeLevel));

    public MergeData.GiftItem? GetGiftConfig(int groupId, int mergeLevel)
    {
        int mergeId = GetMergeId(groupId, mergeLevel);
        // While the energy test has an item of its own for this id, that one takes the place of
        // the table row. In all other cases the table decides, and null means that the item is no
        // gift.
        return EnergyABTestConfig.Instance is { } energy && energy.energyItemId == mergeId && energy.GetEnergyItem() is { } tested
            ? tested
            : mergeData.giftConfig.GetValueOrDefault(mergeId);
    }

    /// <summary>
    /// True as soon as one level of the group has a container row; a given level may still have
    /// none.
    /// </summary>
    public bool IsContainerItem(int groupId) => containerGroups.Contains(groupId);

    // The lists themselves, not copies.

    public List<int> GetNormalGroups() => normalGroups;
    public List<int> GetContainerGroups() => containerGroups;
    public List<int> GetCollectGroups() => collectGroups;
    public List<int> GetSpecialGroups() => specialGroups;
    public List<int> GetFactoryGroups() => factoryGroups;
    public List<int> GetTranslatorGroups() => translatorGroups;

    /// <param name="skipNoPoke">Whether to take those along that the item book leaves out.</param>
    public List<int> GetGiftGroups(bool skipNoPoke) =>
        skipNoPoke ? giftGroups : giftGroups.FindAll(group => GetGiftConfig(group, 0) is { noPoke: false });

    /// <summary>
    /// Reading can change the table: a cell without a lock gets a new default one, which is stored
    /// so that later calls return the same object.
    /// </summary>
    public MergeBagConfig.LockItem GetBagLockItem(int x, int y) => bagConfig.lockItems[x, y] ??= new();

    /// <summary>A picture of what opens the cell; "" when nothing has to.</summary>
    public string GetBagLockIcon(int x, int y) => GetBagLockItem(x, y) switch
    {
        { unlockType: MergeBagConfig.UnlockType.ByItem, mergeId: var mergeId } => GetItemIcon(mergeId),
        { unlockType: MergeBagConfig.UnlockType.ByMoney } => "c_diamond_1",
        { unlockType: MergeBagConfig.UnlockType.ByCoin } => "c_coin_1",
        { unlockType: MergeBagConfig.UnlockType.ByAds } => "c_ads",
        _ => "",
    };

    /// <summary>
    /// The theme of the board decides only while a board is being played; otherwise the name is
    /// fixed, such as "grid_lock_2" for level 2.
    /// </summary>
    public string GetLockIcon(int lockLevel) =>
        LittleMergeLogic.Instance is { IsPlaying: true } board ? board.Theme.GetLockIcon(lockLevel) : "grid_lock_" + lockLevel;

    static T? Load<T>(string name) where T : class => ConfigLoader.Load<T>(name, TAG, "没有找到Merge配置数据，请在编辑器配置Merge数据！");

    void ClassifyGroups()
    {
        containerGroups = GroupsOf(mergeData.containerConfig.Keys);
        collectGroups = GroupsOf(mergeData.collectConfig.Keys);
        giftGroups = GroupsOf(mergeData.giftConfig.Keys);
        specialGroups = GroupsOf(mergeData.specialConfig.Keys);
        factoryGroups = GroupsOf(mergeData.factoryConfig.Keys);
        translatorGroups = GroupsOf(mergeData.translatorConfig.Keys);
        // What is left of the group table after four kinds are taken out. Factory and translator
        // groups aren't taken out, so they count as normal too unless one of the four lists has
        // them.
        normalGroups = [.. mergeData.groupConfig.Keys.Except([.. containerGroups, .. collectGroups, .. giftGroups, .. specialGroups])];
    }

    /// <summary>
    /// Several levels of a group come down to one entry: the ids 301, 302 and 405 give 3 and 4.
    /// </summary>
    static List<int> GroupsOf(IEnumerable<int> mergeIds) => [.. mergeIds.Select(GetMergeGroupId).Distinct()];
}
