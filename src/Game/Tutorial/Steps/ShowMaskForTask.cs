namespace Pebblewick;

/// <summary>Darkens the screen but for the first order.</summary>
public sealed class ShowMaskForTask() : ShowMaskExcept("TaskItem(Clone)")
{
    public override string DumpLogic() => "显示任务遮罩";
}
