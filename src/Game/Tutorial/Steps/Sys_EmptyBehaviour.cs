namespace Pebblewick;

/// <summary>Stands for no step, as in the moment before the first one. What the tutorial is about stays where it is then.</summary>
public sealed class Sys_EmptyBehaviour : FtueStep, IBoardLesson
{
    public static readonly Sys_EmptyBehaviour Empty = new();

    bool IBoardLesson.LetsTouch(Position cell, MergeItem? item) => false;
    bool IBoardLesson.LetsDrop(Position from, Position to, bool isAtBag) => false;

    public override void Execute(Action goOn) => throw new NotSupportedException("This step only stands for no step.");
}
