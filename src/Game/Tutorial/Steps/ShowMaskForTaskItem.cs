namespace Pebblewick;

/// <summary>Darkens the screen but for what helps to get the first thing that the first order needs.</summary>
public sealed class ShowMaskForTaskItem : FtueStep
{
    const float Pause = .01f;

    public List<Position> pos = [];

    public override void Execute(Action goOn)
    {
        if (MergeTaskManager.Instance?.currentTasks is [{ collects: [var need, ..] }, ..])
            pos = MergeLogic.Instance!.GetTipPosition(need.mergeId);
        Tutorials.SetFtueDynamicParameter(this);
        Overlay.RefreshAreaMask();
        Timer.AddDelayFunc(Pause, () =>
        {
            if (Windows.IsActive<UIFtue>())
                Overlay.RefreshHighLightGameItems(pos, resetOther: true);
        });
        goOn();
    }

    public override string DumpLogic() => $"更新任务物件遮罩 pos:{string.Join('|', pos)}";
}
