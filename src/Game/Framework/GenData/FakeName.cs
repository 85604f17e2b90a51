namespace Pebblewick.GenData;

/// <summary>Somebody from across the bay, with whom players compete.</summary>
public sealed class FakeName
{
    /// <summary>The number by which saves know him, above 0.</summary>
    public int ID;

    public string robot_name = "";
    [Names("sprite")] public string head = "";
}
