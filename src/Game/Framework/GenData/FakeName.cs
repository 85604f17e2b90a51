namespace Pebblewick.GenData;

/// <summary>The name of a player that the game plays itself.</summary>
public sealed class FakeName
{
    public int ID;
    public string robot_name = "";
}
