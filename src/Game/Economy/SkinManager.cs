namespace Pebblewick;

/// <summary>The looks that the player has: for the board, and for his own picture with its frame.</summary>
public sealed class SkinManager
{
    const string Key = "SkinArchive";

    /// <summary>Everybody has the first ones. They are counted from 0 for boards, and from 1 for pictures and frames.</summary>
    const int FreeSkins = 2, FreeHeads = 12, FreeFrames = 5;

    SkinArchive m_archive = new();

    public SkinManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("SkinManager already exists");
        Init();
    }

    public static SkinManager? Instance { get; private set; }

    static SkinConfig Config => SkinConfig.Instance;

    /// <summary>The save was replaced by that of the cloud.</summary>
    public void ReloadOnSyncToClient() => Init();

    public void SaveUserData() => ArchiveLoader.Save(Key, m_archive);

    // For the board.

    /// <summary>Gives the player a board, which isn't chosen by that.</summary>
    public void AddMergeSkin(int skinId)
    {
        if (!m_archive.mergeSkins.Contains(skinId))
            m_archive.mergeSkins.Add(skinId);
    }

    public List<int> GetMergeSkins() => m_archive.mergeSkins;
    public string GetMergeSkinIcon(int skinId) => Config.GetSkinConfig(skinId).topBg;
    public int GetCurSkinId() => m_archive.mergeSkinId;
    public void SetCurSkinId(int skinId) => m_archive.mergeSkinId = skinId;

    /// <summary>Loads the pictures of a board look. They are large, so only those are there that somebody sees.</summary>
    public static void OpenPictures(int skinId)
    {
        if (BundleStructure.Find(BundleOf(skinId)) != null)   // the first one is always there
            MapState.CheckBundle(BundleOf(skinId));
    }

    public void CloseUnusedPictures()
    {
        foreach (int skinId in GetMergeSkins())
        {
            if (skinId != GetCurSkinId() && GameBundleManager.HasLoaded(BundleOf(skinId)))
                GameBundleManager.UnLoad(BundleOf(skinId));
        }
        LetNarrowLandRest();
    }

    /// <summary>The first look is always open, and a wide screen has a land of its own behind the board.</summary>
    public static void LetNarrowLandRest()
    {
        if (ScreenAdaption.Instance.IsWide)
            Sprite.Named("scenery-top").Rest();
    }

    static string BundleOf(int skinId) => $"ui/ui_skin_{skinId}";

    /// <summary>Whether the player can choose one.</summary>
    public bool IsMergeSkinActive() => true;

    // For the player's picture. One that isn't in the table any more is shown as the first one.

    public int GetHeadId() => m_archive.headSkinId;
    public void SetHeadId(int id) => m_archive.headSkinId = id;
    public List<int> GetHeadList() => m_archive.headSkins;
    public string GetHeadIcon() => GetHeadIcon(GetHeadId());
    public string GetHeadIcon(int id) => (Config.heads.Find(head => head.id == id) ?? Config.heads[0]).head;
    public int GetRandomHeadId() => Config.heads[Dice.Range(0, Config.heads.Count)].id;

    public int GetFrameId() => m_archive.frameSkinId;
    public void SetFrameId(int id) => m_archive.frameSkinId = id;
    public List<int> GetFrameList() => m_archive.frameSkins;
    public string GetFrameIcon() => GetFrameIcon(GetFrameId());
    public string GetFrameIcon(int id) => (Config.frames.Find(frame => frame.id == id) ?? Config.frames[0]).frame;
    public int GetRandomFrameId() => Config.frames[Dice.Range(0, Config.frames.Count)].id;

    void Init()
    {
        m_archive = ArchiveLoader.Load<SkinArchive>(Key);
        Complete(m_archive.mergeSkins, ref m_archive.mergeSkinId, 0, FreeSkins);
        AddSkinsOfLevels();
        Complete(m_archive.headSkins, ref m_archive.headSkinId, 1, FreeHeads);
        m_archive.headSkins.RemoveAll(static id => !Config.heads.Exists(head => head.id == id));
        Complete(m_archive.frameSkins, ref m_archive.frameSkinId, 1, FreeFrames);
        m_archive.frameSkins.RemoveAll(static id => !Config.frames.Exists(frame => frame.id == id));
    }

    /// <summary>Gives the looks of earlier levels. Who came past a level before it brought a look gets that, too.</summary>
    void AddSkinsOfLevels()
    {
        for (int level = 1; level < LocalUser.Current.MergeLevel; level++)
        {
            foreach (MergeReward reward in MergeLevelManager.Instance?.GetLevelReward(level, onlyConfig: true) ?? [])
            {
                if (reward.type == MergeReward.RewardType.Skin)
                    AddMergeSkin(reward.skinId);
            }
        }
    }

    /// <summary>Adds what everybody has. Who had nothing of a kind begins with its first one.</summary>
    static void Complete(List<int> owned, ref int chosen, int first, int count)
    {
        if (owned.Count == 0)
            chosen = first;
        owned.AddRange(Enumerable.Range(first, count).Except(owned).ToList());
    }
}
