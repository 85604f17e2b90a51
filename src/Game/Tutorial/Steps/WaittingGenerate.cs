namespace Pebblewick;

/// <summary>The player shall let a producer produce.</summary>
public sealed class WaittingGenerate : WaitingStep, IBoardLesson
{
    public Position pos;

    /// <summary>The producer, wherever it lies; without it the one at <see cref="pos"/>.</summary>
    public int id = -1;

    public override void Execute(Action goOn)
    {
        base.Execute(goOn);
        if (id > 0)
            pos = MergeLogic.Instance?.GetMergeBlock([id]) is [var cell, ..] ? cell : Position.UnAvailablePos;
    }

    public bool CanClick(Position cell) => cell == pos;
    public void DoClick() => End();

    bool IBoardLesson.LetsTouch(Position cell, MergeItem? item) => item != null && CanClick(cell);
    bool IBoardLesson.LetsDrag(Position cell) => false;
    bool IBoardLesson.LetsUse(Position cell) => CanClick(cell);
    void IBoardLesson.OnProduced() => DoClick();

    /// <summary>Ends the step when it can't be done: without energy or room, while the producer rests, or away from the board.</summary>
    public override void Update()
    {
        if (MergeLogic.Instance is not { } board || board.GetMergeItem(pos) is not { containerCd: <= 0 } || !board.HasEmptyPos()
            || HeartManager.heartCount == 0 || GameScreens.Current != GameScreen.Board)
            End();
    }

    public override string DumpLogic() => $"等待生成 pos:{pos}";
}
