namespace Pebblewick.GenData;

/// <summary>Somebody from across the bay, with whom players compete.</summary>
public sealed class FakeName
{
    /// <summary>Above 0. Saves know him by this.</summary>
    public int ID;

    public string robot_name = "";
    [Names("sprite")] public string head = "";
}
