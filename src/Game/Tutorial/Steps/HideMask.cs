/*
 * Hides the overlay's mask and goes on at once; the map's mask belongs to HideMapMask.
 */
namespace Pebblewick;

/// <summary>Makes everything bright again.</summary>
public sealed class HideMask : FtueStep
{
    public override void Execute(Action goOn)
    {
        Overlay.HideFtueMask();
        goOn();
    }

    public override string DumpLogic() => "删除遮罩";
}
