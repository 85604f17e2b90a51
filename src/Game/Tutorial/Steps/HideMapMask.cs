/*
 * Fetches the ShowMapMask step stored with the manager and removes its mask; without one it just
 * goes on.
 */
namespace Pebblewick;

/// <summary>Makes the map bright again.</summary>
public sealed class HideMapMask : FtueStep
{
    public override void Execute(Action goOn)
    {
        Tutorials.GetFtueDynamicParameter<ShowMapMask>()?.HideMask();
        goOn();
    }

    public override string DumpLogic() => "删除地图遮罩";
}
