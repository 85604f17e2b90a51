namespace Pebblewick;

/// <summary>A flight of several pictures, each with a preset of its own. The first carries the others.</summary>
public sealed class AgileComplex
{
    public string name = "";
    public List<AgileComplexData> datas = [];
}

public sealed class AgileComplexData
{
    public string agileName = "";

    /// <summary>Pictures of one group travel beside each other, on the first of the group before.</summary>
    public int group;

    public string img = "";
    public int depth;
    public Vector2 size;
}
