namespace Pebblewick;

/// <summary>Does the work of several steps at once, without waiting for any of them.</summary>
public sealed class Sys_SameFrameLogic : FtueStep
{
    public List<FtueManager.IFtueBehaviour> logics = [];

    public override void Execute(Action goOn)
    {
        try
        {
            foreach (FtueManager.IFtueBehaviour step in logics)
                step.Execute(static () => { });
        }
        catch (Exception error)
        {
            GameDebug.LogError("SameFrameLogic", error.Message + error.StackTrace);
        }
        goOn();
    }
}
