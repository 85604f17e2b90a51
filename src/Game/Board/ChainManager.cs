namespace Pebblewick;

/// <summary>Which chains the player uses, and which have retired. It lives from one map to the next.</summary>
public sealed partial class ChainManager
{
    const string TAG = "NewChainManager", KEY_USER_DATA = "UserChainData", KEY_COUNT = "UnlockChainCount";

    public enum UserChainState : byte { None, Using, Freeze, WaitDisuse, Disused }

    public sealed class UserChain
    {
        /// <summary>The group of the chain's producer.</summary>
        public int groupId;

        public UserChainState state;

        /// <summary>The factor on the values of its items. It falls as the producer rises.</summary>
        public float difficulty = 1;
    }

    public sealed class UserChainData
    {
        public List<UserChain> userChains = [];
    }

    public UserChainData userData = new();

    public ChainManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：NewChainManager");
        LoadData();
    }

    public static ChainManager? Instance { get; private set; }

    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    static MergeLogic Board => MergeLogic.Instance!;

    public void LoadData()
    {
        userData = ArchiveLoader.Load<UserChainData>(KEY_USER_DATA);
        RefreshChainState(LocalUser.Current.MergeLevel);
        ContainerStoreManager.Instance?.CheckDisuseItem(GroupsIn(UserChainState.Disused));
    }

    /// <summary>Finds out how each chain of the table stands at a level of the player.</summary>
    public void RefreshChainState(int level)
    {
        foreach (ChainSettingData.ChainTree tree in ChainSettingData.Instance.chainTree)
        {
            if (Find(tree.containerGroupId) is not { } chain)
                userData.userChains.Add(chain = new() { groupId = tree.containerGroupId });
            if (chain.state == UserChainState.Disused)
                continue;
            UserChainState state = GetState(tree, level);
            if (state != chain.state && state is UserChainState.WaitDisuse or UserChainState.Freeze)
                Report("Start", chain.groupId, state.ToString());
            chain.state = state;
        }
        DB.SetInt(KEY_COUNT, GetUnlockChainCount());
    }

    /// <summary>Comes just before the player's level rises.</summary>
    public void OnLevelUp()
    {
        RefreshChainState(LocalUser.Current.MergeLevel + 1);
        TryDisuse();
        ContainerStoreManager.Instance?.TryUnlockStoreGrid();
    }

    /// <summary>Retires the first chain that waits for it, has a producer of the highest level, and is needed by no order.</summary>
    public void TryDisuse()
    {
        UserChain? chain = userData.userChains.Find(static chain => chain.state == UserChainState.WaitDisuse
            && MergeTaskManager.Instance?.HasDisuseTask(chain.groupId) != true
            && Board.GetMaxInfoLevel(chain.groupId) >= Catalogue.GetGroupMaxLevel(chain.groupId));
        if (chain == null)
            return;
        chain.state = UserChainState.Disused;
        ContainerStoreManager.Instance?.SetItemState(chain.groupId, ContainerStoreManager.ItemState.Disused);
        Report("Finish", chain.groupId, "");
        Board.ReuseBaskets();
        UIMaxContainer.Announce(chain.groupId);
    }

    /// <summary>The player has got something of a group.</summary>
    public void CheckChainState(int groupId)
    {
        if (Find(groupId) is not { state: UserChainState.None } chain)
            return;
        chain.state = UserChainState.Using;
        if (ChainSettingData.Instance.GetTree(groupId) is { } tree)
            MergeTaskManager.Instance?.autoTask?.TryCreateChainTask(tree);
    }

    /// <summary>The producers of the chains in use.</summary>
    public List<int> GetCurrentChains()
    {
        if (GroupsIn(UserChainState.Using) is { Count: > 0 } groups)
            return groups;
        GameDebug.LogError("容错处理", "没有当前正活跃的链,检查等级或配置是否正确");
        return GroupsIn(UserChainState.None);
    }

    /// <summary>How many chains the player has met.</summary>
    public int GetUnlockChainCount() => userData.userChains.Count(static chain => chain.state != UserChainState.None);

    /// <summary>The producer of the chain that a group of goods belongs to; -1 for none.</summary>
    public static int GetContainerId(int groupId) =>
        ChainSettingData.Instance.chainTree.Find(tree => tree.coverGroupId.Contains(groupId))?.containerGroupId ?? -1;

    /// <summary>Whether a group belongs to a chain that has retired.</summary>
    public bool IsDisusedItem(int groupId) => userData.userChains.Exists(chain => chain.state == UserChainState.Disused
        && (chain.groupId == groupId || ChainSettingData.Instance.GetTree(chain.groupId)?.coverGroupId.Contains(groupId) == true));

    public void SaveUserData() => ArchiveLoader.Save(KEY_USER_DATA, userData);
    public void UnLoad() => Instance = null;

    static UserChainState GetState(ChainSettingData.ChainTree tree, int level)
    {
        if (tree.disuseLevel >= 1 && tree.disuseLevel <= level)
            return UserChainState.WaitDisuse;
        if (tree.freezeGroupId >= 0 && Board.GetUserMergedInfo(tree.freezeGroupId, 0) >= MergeLogic.Seen)
            return UserChainState.Freeze;
        return Board.GetUserMergedInfo(tree.containerGroupId, 0) >= MergeLogic.Obtained ? UserChainState.Using : UserChainState.None;
    }

    static void Report(string step, int groupId, string state)
    {
        AnalyticsManager.LogEvent<AnalyticsGA>(state == "" ? $"{step}Disuse:{groupId}" : $"{step}Disuse:{groupId}:{state}");
        ShuShuSDK.Track_disuse_tree(groupId, step, state);
    }

    UserChain? Find(int groupId) => userData.userChains.Find(chain => chain.groupId == groupId);
    List<int> GroupsIn(UserChainState state) => [.. userData.userChains.Where(chain => chain.state == state).Select(static chain => chain.groupId)];
}
