namespace Pebblewick;

/// <summary>Lifts other things above the darkness on the map.</summary>
public sealed class UpdateMapMask : FtueStep
{
    public List<string> highlightPaths = [];

    public override void Execute(Action goOn)
    {
        Tutorials.GetFtueDynamicParameter<ShowMapMask>()?.UpdateMask(highlightPaths);
        goOn();
    }

    public override string DumpLogic() => $"更新地图遮罩 {string.Join('|', highlightPaths)}";
}
