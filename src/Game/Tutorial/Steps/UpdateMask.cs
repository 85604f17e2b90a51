/*
 * Execute registers the step as a dynamic parameter, passes each list that isn't empty to the
 * overlay, and goes on at once.
 */
namespace Pebblewick;

/// <summary>Lifts other things above the darkness. Of the three lists the last one that isn't empty counts.</summary>
public class UpdateMask : FtueStep
{
    public List<Position> itemPosList = [];
    public List<string> uiItemPahtList = [];
    public List<int> itemMergeIdList = [];

    public override void Execute(Action goOn)
    {
        Tutorials.SetFtueDynamicParameter(this);
        if (itemPosList.Count > 0)
            Overlay.RefreshHighLightGameItems(itemPosList, resetOther: true);
        // The order of these calls decides, as each resets what the others lifted: with cells and
        // paths both filled, only the paths stay up.
        if (uiItemPahtList.Count > 0)
            Overlay.RefreshHighLightUIItem(uiItemPahtList, resetOther: true);
        if (itemMergeIdList.Count > 0)
            Overlay.RefreshHighLightGameItems(itemMergeIdList, resetOther: true);
        goOn();
    }

    protected string Lifted =>
        $"\n需要比遮罩高的 元素坐标:{string.Join('|', itemPosList)}\n需要比遮罩高的 元素ID:{string.Join('|', itemMergeIdList)}\n需要比遮罩高的 UI路径:{string.Join('|', uiItemPahtList)}";

    public override string DumpLogic() => "更新遮罩" + Lifted;
}
