namespace Pebblewick;

/// <summary>Which chains the player uses, and which have retired.</summary>
public sealed class ChainManager
{
    public enum UserChainState : byte { None, Using, Freeze, WaitDisuse, Disused }

    public sealed class UserChain
    {
        /// <summary>Of its producer.</summary>
        public int groupId;

        public UserChainState state;

        /// <summary>The factor on the values of its items.</summary>
        public float difficulty = 1;
    }

    public sealed class UserChainData
    {
        public List<UserChain> userChains = [];
    }

    public UserChainData userData = new();

    public ChainManager() => Instance = Instance == null ? this : throw new InvalidOperationException("重复的单例：NewChainManager");

    public static ChainManager? Instance { get; private set; }

    /// <summary>Comes just before the player's level rises.</summary>
    public void OnLevelUp() => throw new NotImplementedException();

    /// <summary>The player has got something of a group.</summary>
    public void CheckChainState(int groupId) => throw new NotImplementedException();

    /// <summary>The player has merged a higher producer than ever before.</summary>
    public void OnContainerLevelUp(int groupId) => throw new NotImplementedException();

    /// <summary>The producers of the chains in use.</summary>
    public List<int> GetCurrentChains()
    {
        if (GroupsIn(UserChainState.Using) is { Count: > 0 } groups)
            return groups;
        GameDebug.LogError("容错处理", "没有当前正活跃的链,检查等级或配置是否正确");
        return GroupsIn(UserChainState.None);
    }

    /// <summary>1 for a group that is no producer.</summary>
    public float GetDifficultScore(int groupId) => throw new NotImplementedException();

    /// <summary>Whether a group belongs to a chain that has retired.</summary>
    public bool IsDisusedItem(int groupId) => throw new NotImplementedException();

    public void SaveUserData() => throw new NotImplementedException();
    public void UnLoad() => Instance = null;

    List<int> GroupsIn(UserChainState state) => [.. userData.userChains.Where(chain => chain.state == state).Select(static chain => chain.groupId)];
}
