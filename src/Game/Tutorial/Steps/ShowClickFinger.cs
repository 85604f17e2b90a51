namespace Pebblewick;

/// <summary>A finger that taps something, again and again.</summary>
public sealed class ShowClickFinger : FtueStep
{
    /// <summary>An item on the board, by its number or, without one, by its place; else an object.</summary>
    public bool forMergeArea;

    public Position pos = new(-1, -1);
    public int id = -1;
    public string aimObjPath = "";

    /// <summary>How far from the object the finger points, in pixels of the design.</summary>
    public Position offSet;

    public bool doubleClick;

    public override void Execute(Action goOn)
    {
        Tutorials.SetFtueDynamicParameter(this);
        if (forMergeArea && id < 1)
            Overlay.PlayClickFinger(pos, doubleClick);
        else if (forMergeArea)
            Overlay.PlayClickFinger(id, doubleClick);
        else if (Overlay.Find(aimObjPath) is { } aim)
            Overlay.PlayClickFinger(aim.Transform, new(offSet.x, offSet.y), doubleClick);
        else
            GameDebug.LogError(nameof(ShowClickFinger), $"id:{Tutorials.getCurrentFtue()?.id.ToString() ?? "unknow"},未找到物件,路径:{aimObjPath}");
        goOn();
    }

    public override string DumpLogic() => $"显示点击手指 pos:{pos}";
}
