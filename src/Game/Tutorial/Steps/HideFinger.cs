/*
 * Stores itself with the manager, then hides the overlay's fingers and goes on at once.
 */
namespace Pebblewick;

/// <summary>Takes the fingers away.</summary>
public sealed class HideFinger : FtueStep
{
    public override void Execute(Action goOn)
    {
        Tutorials.SetFtueDynamicParameter(this);
        Overlay.HideFinger();
        goOn();
    }

    public override string DumpLogic() => "隐藏手指";
}
