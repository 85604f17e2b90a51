namespace Pebblewick.GenData;

/// <summary>The pool from which a place of the endless stages is drawn.</summary>
public sealed class LoopPool
{
    public int id, group;
}
