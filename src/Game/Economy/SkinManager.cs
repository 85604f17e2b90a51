namespace Pebblewick;

/// <summary>The looks that the player has, and which of them he has chosen.</summary>
public sealed class SkinManager
{
    const string ArchiveKey = "SkinArchive";

    /// <summary>What every player has.</summary>
    static readonly int[] s_freeSkins = [0, 1], s_freeHeads = [.. Enumerable.Range(1, 12)], s_freeFrames = [.. Enumerable.Range(1, 5)];

    readonly SkinArchive m_archive = ArchiveLoader.Load(ArchiveKey, static () => new SkinArchive { headSkinId = s_freeHeads[0], frameSkinId = s_freeFrames[0] });

    public SkinManager()
    {
        Instance = Instance == null ? this : throw new InvalidOperationException("SkinManager already exists");
        m_archive.mergeSkins = [.. m_archive.mergeSkins.Union(s_freeSkins)];
        m_archive.headSkins = [.. m_archive.headSkins.Union(s_freeHeads).Where(static id => SkinConfig.Instance.heads.Exists(head => head.id == id))];
        m_archive.frameSkins = [.. m_archive.frameSkins.Union(s_freeFrames).Where(static id => SkinConfig.Instance.frames.Exists(frame => frame.id == id))];
    }

    public static SkinManager? Instance { get; private set; }

    public int GetHeadId() => m_archive.headSkinId;
    public int GetFrameId() => m_archive.frameSkinId;
    public void SetHeadId(int id) => m_archive.headSkinId = id;
    public void SetFrameId(int id) => m_archive.frameSkinId = id;
    public List<int> GetHeadList() => m_archive.headSkins;
    public List<int> GetFrameList() => m_archive.frameSkins;

    public string GetHeadIcon() => GetHeadIcon(GetHeadId());
    public string GetFrameIcon() => GetFrameIcon(GetFrameId());

    /// <summary>The first one when there is none of this id.</summary>
    public static string GetHeadIcon(int id) => (SkinConfig.Instance.heads.Find(head => head.id == id) ?? SkinConfig.Instance.heads[0]).head;

    /// <inheritdoc cref="GetHeadIcon(int)"/>
    public static string GetFrameIcon(int id) => (SkinConfig.Instance.frames.Find(frame => frame.id == id) ?? SkinConfig.Instance.frames[0]).frame;

    public void SaveUserData() => ArchiveLoader.Save(ArchiveKey, m_archive);
}
