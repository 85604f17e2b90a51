namespace Pebblewick;

/// <summary>A step of a tutorial. Its public fields are set by the table, the others belong to one run.</summary>
public abstract class FtueStep : FtueManager.IFtueBehaviour
{
    /// <summary>Seconds after which the whole tutorial is given up; 0: never.</summary>
    public float timeOut;

    protected static FtueManager Tutorials => FtueManager.Instance!;
    protected static UIFtue Overlay => Windows.Get<UIFtue>();

    /// <summary>Presses a button as if no tutorial ran.</summary>
    protected internal static void ClickThroughLocks(Button button)
    {
        EventStateManager.BeginEvent(EventStateManager.EventType.WaitingClick);
        try
        {
            button.Click();
        }
        finally
        {
            EventStateManager.EndEvent(EventStateManager.EventType.WaitingClick);
        }
    }

    public abstract void Execute(Action goOn);
    public virtual void OnTap(Finger finger) { }
    public virtual void Update() { }
    public virtual void OnTimeOut() { }
    public float GetTimeOut() => timeOut;
    public virtual string DumpLogic() => GetType().Name;
}
