namespace Pebblewick;

/// <summary>Waits until rewards and the like have been shown.</summary>
public sealed class WaitIfGlobalFlowRunning : WaitingStep
{
    public override void Update()
    {
        if (!GameApp.Instance!.GlobalFlowManager.IsRunning())
            End();
    }

    public override string DumpLogic() => "等GlobalFlow结束继续";
}
