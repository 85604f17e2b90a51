namespace Pebblewick;

/// <summary>An animation preset: steps that play one after another.</summary>
public sealed class Agile
{
    public enum Mode { Customer = 1, Window, WindowSub }

    public string Name = "";
    public string Id = "";
    public int animId;
    public Mode type = Mode.Customer;
    public List<AgileData> datas = [];

    /// <summary>The first step of that name.</summary>
    public AgileData? GetData(string dataName) => datas.Find(step => step.name == dataName);
}
