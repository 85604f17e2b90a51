namespace Pebblewick;

/// <summary>Looks for the board, and for the player's picture and its frame: the chosen one, and all that he has.</summary>
public sealed class SkinArchive
{
    public int mergeSkinId;
    public List<int> mergeSkins = [];
    public int headSkinId;
    public List<int> headSkins = [];
    public int frameSkinId;
    public List<int> frameSkins = [];
}
