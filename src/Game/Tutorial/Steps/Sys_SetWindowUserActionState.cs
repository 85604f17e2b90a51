namespace Pebblewick;

/// <summary>Locks or frees the buttons of all windows.</summary>
public sealed class Sys_SetWindowUserActionState : FtueStep
{
    public bool lockAction;

    public override void Execute(Action goOn)
    {
        UIWindowManager.SetLockAllEvent(lockAction);
        goOn();
    }
}
