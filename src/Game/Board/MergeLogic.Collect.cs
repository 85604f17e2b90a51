namespace Pebblewick;

/// <summary>A tap on the selected item.</summary>
partial class MergeLogic
{
    public void DoDoubleClickLogic(Position position, MergeItem item) => throw new NotImplementedException();
    public bool CollectItem(Position position) => throw new NotImplementedException();
    public bool FinishTaskByClick(MergeItem item) => throw new NotImplementedException();

    /// <summary>Uses a special item on another one, or on itself.</summary>
    public bool ProcessSpecialItem(Position itemPos, Position targetPos, MergeData.SpecialGameItem kind, int itemLevel) => throw new NotImplementedException();

    // Whether an order needs it.

    public bool IsTaskItem(int groupId, int mergeLevel) => throw new NotImplementedException();
    public bool IsTaskGroupItem(int groupId, int mergeLevel) => throw new NotImplementedException();
    public bool IsTaskNeedItem(int groupId, int mergeLevel, bool containsLowLevel) => throw new NotImplementedException();
    public bool CheckItemIsTaskNeed(MergeItem item) => throw new NotImplementedException();
}
