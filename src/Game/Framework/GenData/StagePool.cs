namespace Pebblewick.GenData;

/// <summary>A stage and the pool to which it belongs.</summary>
public sealed class StagePool
{
    public int id, group;
}
