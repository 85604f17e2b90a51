namespace Pebblewick;

/// <summary>A finger that drags an item, again and again.</summary>
public sealed class ShowDragFinger : FtueStep
{
    public Position from, to;

    public override void Execute(Action goOn)
    {
        Tutorials.SetFtueDynamicParameter(this);
        Overlay.PlayDragFinger(from, to);
        goOn();
    }

    public override string DumpLogic() => $"显示拖拽手指 from:{from} to:{to}";
}
