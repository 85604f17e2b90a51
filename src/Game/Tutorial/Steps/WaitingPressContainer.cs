namespace Pebblewick;

/// <summary>The player shall hold a producer until it goes on by itself.</summary>
public sealed class WaitingPressContainer : WaitingStep, IBoardLesson
{
    public void GoOn() => End();

    bool IBoardLesson.TeachesHold => true;
    bool IBoardLesson.LetsTouch(Position cell, MergeItem? item) => false;
    bool IBoardLesson.LetsDrag(Position cell) => false;
    bool IBoardLesson.LetsUse(Position cell) => false;
    void IBoardLesson.OnHeld() => GoOn();

    public override string DumpLogic() => "等待长按容器";
}
