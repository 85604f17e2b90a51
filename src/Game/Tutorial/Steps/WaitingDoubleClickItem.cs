namespace Pebblewick;

/// <summary>The player shall use an item with a second tap.</summary>
public sealed class WaitingDoubleClickItem : WaitingStep, IBoardLesson
{
    /// <summary>Items.</summary>
    public List<int> id = [];

    /// <summary>Where the items lie when the step begins.</summary>
    [NonSerialized] public List<Position> m_pos = [];

    public override void Execute(Action goOn)
    {
        base.Execute(goOn);
        m_pos = MergeLogic.Instance!.GetMergeBlock(id);
    }

    public bool CanClick(Position cell) => m_pos.Contains(cell);
    public void CallBack() => End();

    bool IBoardLesson.LetsTouch(Position cell, MergeItem? item) => item != null && CanClick(cell);
    bool IBoardLesson.LetsDrag(Position cell) => false;
    bool IBoardLesson.LetsUse(Position cell) => CanClick(cell);
    void IBoardLesson.OnUsed() => CallBack();

    public override string DumpLogic() => "等待一次双击元素";
}
