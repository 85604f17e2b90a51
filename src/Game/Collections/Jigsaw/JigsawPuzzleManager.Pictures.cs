using static Pebblewick.JigsawPuzzleSettingData;

namespace Pebblewick;

/// <summary>Paintings are large, so they are there only while somebody looks at them.</summary>
partial class JigsawPuzzleManager
{
    readonly HashSet<string> m_pictures = [];

    const string Album = "jigsaw/album";

    public static string SmallSpriteOf(PuzzleConfig config) => $"{config.source}_small";
    public static string SpriteOf(PuzzleConfig config, int block) => $"{config.source}_{block}";

    static string BundleOf(PuzzleConfig config) => $"jigsaw/{config.source}";

    /// <summary>Fetches a painting with its pieces.</summary>
    public void LoadPicture(PuzzleConfig config) => Load(BundleOf(config));

    /// <summary>Fetches the small copies of all paintings.</summary>
    public void LoadAlbum() => Load(Album);

    /// <summary>Whether the small copies are there. If not, they are on their way now.</summary>
    bool HasAlbum()
    {
        LoadAlbum();
        return GameBundleManager.HasLoaded(Album);
    }

    void Load(string bundle)
    {
        if (m_pictures.Add(bundle))
            GameBundleManager.LoadBundle(bundle, autoLoadAtlas: true).Start();
    }

    /// <param name="kept">One that is still looked at, and with it the small copies: the invitation that led to it shows one until it is gone.</param>
    public void DropPictures(PuzzleConfig? kept = null) => m_pictures.RemoveWhere(bundle =>
    {
        if (kept != null && (bundle == Album || bundle == BundleOf(kept)))
            return false;
        GameBundleManager.UnLoad(bundle);
        return true;
    });
}
