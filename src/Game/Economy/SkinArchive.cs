namespace Pebblewick;

/// <summary>The looks that a player has, each kind with the chosen one, as the save holds them.</summary>
public sealed class SkinArchive
{
    public int mergeSkinId;
    public List<int> mergeSkins = [];
    public int headSkinId;
    public List<int> headSkins = [];
    public int frameSkinId;
    public List<int> frameSkins = [];
}
