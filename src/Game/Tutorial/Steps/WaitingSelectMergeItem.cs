/*
 * LetsTouch accepts a cell only when its item passes both filters, place and id; OnTouched then
 * ends the step.
 */
namespace Pebblewick;

/// <summary>The player shall select an item.</summary>
public sealed class WaitingSelectMergeItem : WaitingStep, IBoardLesson
{
    /// <summary>The cell; below 0: any.</summary>
    public Position pos = new(-1, -1);

    /// <summary>
    /// Below 0: any item. 0 is compared like other ids.
    /// </summary>
    public int id = -1;

    /// <summary>
    /// Only x is checked for "any", so (-1, 5) also allows each cell.
    /// </summary>
    public bool CanClick(Position cell) => pos.x < 0 || cell == pos;
    public bool CanClick(int mergeId) => id < 0 || mergeId == id;
    public void OnSelected() => End();

    bool IBoardLesson.LetsTouch(Position cell, MergeItem? item) => item != null && CanClick(cell) && CanClick(item.Id);
    void IBoardLesson.OnTouched() => OnSelected();

    public override string DumpLogic() => $"等待选中MergeItem pos:{pos} id:{id}";
}
