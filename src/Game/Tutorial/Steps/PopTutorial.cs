/*
 * Splits the item's number into group and level, but hands the window an item only for the type
 * Item; other types get null.
 */
namespace Pebblewick;

/// <summary>Opens the window that explains a kind of item.</summary>
public sealed class PopTutorial : FtueStep
{
    public UITutorial.TutorialType type;
    public int itemId;

    public override void Execute(Action goOn)
    {
        MergeDataManager.ParseMergeId(itemId, out int group, out int level);
        UITutorial.Open(type, type == UITutorial.TutorialType.Item ? new MergeItem { groupId = group, mergeLevel = level } : null);
        goOn();
    }

    public override string DumpLogic() => "展示教程UI";
}
