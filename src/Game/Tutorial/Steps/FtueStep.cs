namespace Pebblewick;

/// <summary>A step of a tutorial. Its public fields are set by the table, the others belong to one run.</summary>
public abstract class FtueStep : FtueManager.IFtueBehaviour
{
    /// <summary>Seconds after which the whole tutorial is given up; 0: never.</summary>
    public float timeOut;

    protected static FtueManager Tutorials => FtueManager.Instance!;
    protected static UIFtue Overlay => Windows.Get<UIFtue>();

    public abstract void Execute(Action goOn);
    public virtual void OnTap(Finger finger) { }
    public virtual void Update() { }
    public virtual void OnTimeOut() { }
    public float GetTimeOut() => timeOut;
    public virtual string DumpLogic() => GetType().Name;
}
