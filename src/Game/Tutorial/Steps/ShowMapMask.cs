/*
 * Stores itself with the manager when it creates the mask, so that HideMapMask and the clean-up in
 * FtueShell can find it later.
 */
namespace Pebblewick;

/// <summary>Darkens the map but for some labels and panels on it.</summary>
public sealed class ShowMapMask : FtueStep
{
    public List<string> highlightPaths = [];

    MapUI_Mask? m_mapMask;

    public override void Execute(Action goOn)
    {
        Tutorials.SetFtueDynamicParameter(this);
        m_mapMask = new(highlightPaths);
        goOn();
    }

    public void UpdateMask(List<string> paths) => m_mapMask?.UpdateMask(paths);

    public void HideMask()
    {
        m_mapMask?.Destroy();
        // Without the reference, a second HideMask or a late UpdateMask does nothing.
        m_mapMask = null;
    }

    public override string DumpLogic() => $"显示地图遮罩 {string.Join('|', highlightPaths)}";
}
