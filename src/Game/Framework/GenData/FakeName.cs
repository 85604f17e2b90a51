namespace Pebblewick.GenData;

/// <summary>The name of somebody from across the bay, with whom players compete.</summary>
public sealed class FakeName
{
    /// <summary>The number by which saves know it, above 0.</summary>
    public int ID;

    public string robot_name = "";
}
