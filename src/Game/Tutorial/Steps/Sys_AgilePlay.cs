/*
 * Finds a window and a part of it by name, plays the preset there and ends when the part reports
 * completion.
 */
namespace Pebblewick;

/// <summary>Plays a preset on a part of a window.</summary>
public sealed class Sys_AgilePlay : WaitingStep
{
    public string windowName = "", agileTarget = "";
    [Names("preset")] public string agile = "";

    public override void Execute(Action goOn)
    {
        base.Execute(goOn);
        if (UIWindowManager.Instance!.TryGetWindow(windowName) is not { } window)
        {
            GameDebug.LogError("FtueBehaviour", $"找不到Window{windowName}");
            // End isn't called here or for a missing target, so FtueSettingData demands a
            // time-out.
            return;
        }
        if (window.transform.FindComponent<UIAgileObject>(agileTarget) is not { } target)
            return;
        target.OnAllComplete(End);
        target.Play(agile);
    }
}
