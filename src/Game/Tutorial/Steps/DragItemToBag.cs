namespace Pebblewick;

/// <summary>The player shall put an item into the bag.</summary>
public sealed class DragItemToBag : WaitingStep, IBoardLesson
{
    /// <summary>Where the item lies.</summary>
    [NonSerialized] public Position m_pos;

    public override void Execute(Action goOn)
    {
        base.Execute(goOn);
        m_pos = Overlay.RefreshHighLightBagFtueObject();
    }

    public bool CanMove(Position cell) => cell == m_pos;
    public void OnDragEnd() => End();

    bool IBoardLesson.LetsTouch(Position cell, MergeItem? item) => CanMove(cell);
    bool IBoardLesson.LetsDrag(Position cell) => CanMove(cell);
    bool IBoardLesson.LetsDrop(Position from, Position to, bool isAtBag) => isAtBag;
    void IBoardLesson.OnBagged() => OnDragEnd();

    /// <summary>Ends the step when the item has left its cell. Some things go elsewhere when they are dropped on the bag.</summary>
    public override void Update()
    {
        if (MergeLogic.Instance?.GetMergeItem(m_pos) == null)
            End();
    }

    public override string DumpLogic() => "显示Mask并且等待拖东西进包包";
}
