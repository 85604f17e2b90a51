/*
 * Hides the overlay's dialog and goes on in the same call.
 */
namespace Pebblewick;

/// <summary>The speaker goes.</summary>
public sealed class HideFtueDialog : FtueStep
{
    public override void Execute(Action goOn)
    {
        Overlay.HideDialog();
        goOn();
    }

    public override string DumpLogic() => "隐藏对话";
}
