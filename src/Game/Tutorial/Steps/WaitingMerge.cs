namespace Pebblewick;

/// <summary>The player shall merge two items, whichever of them is dragged onto the other.</summary>
public sealed class WaitingMerge : WaitingStep, IBoardLesson
{
    public Position from, to;

    public bool CanMove(Position cell) => cell == from || cell == to;
    public bool CanMerge(Position cell) => CanMove(cell);
    public void DoMerge() => End();

    bool IBoardLesson.LetsTouch(Position cell, MergeItem? item) => CanMove(cell);
    bool IBoardLesson.LetsDrag(Position cell) => CanMove(cell);
    bool IBoardLesson.LetsDrop(Position from, Position to, bool isAtBag) => to != from && CanMove(from) && CanMerge(to);
    void IBoardLesson.OnMerged() => DoMerge();

    /// <summary>Ends the step when nobody can do it.</summary>
    public override void Update()
    {
        if (MergeLogic.Instance is not { } board || board.GetMergeItem(from) is not { } item || board.GetMergeItem(to)?.Id != item.Id)
            End();
    }

    public override string DumpLogic() => $"等待一次合并 from:{from} to:{to}";
}
