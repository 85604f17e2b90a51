namespace Pebblewick;

/// <summary>A step that waits for something, mostly for the player.</summary>
public abstract class WaitingStep : FtueStep
{
    [NonSerialized] public Action? m_goOn;

    public override void Execute(Action goOn) => m_goOn = goOn;

    public override void OnTimeOut() => End();

    /// <summary>Ends the step. Only the first call counts.</summary>
    protected void End() => SafeCall.Call(ref m_goOn);
}
