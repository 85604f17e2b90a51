namespace Pebblewick;

/// <summary>Marks where the orders have been sorted. They do so by themselves.</summary>
public sealed class SortUIMergeTask : FtueStep
{
    public override void Execute(Action goOn) => goOn();
    public override string DumpLogic() => "UIMergeTask排序";
}
