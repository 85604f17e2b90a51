namespace Pebblewick;

/// <summary>A building of the map. There is none yet.</summary>
public class MapItem_Building
{
    /// <summary>Whether the player has the stars for its next step, but not the materials.</summary>
    public virtual bool OnlyNeedMaterial() => false;
}
