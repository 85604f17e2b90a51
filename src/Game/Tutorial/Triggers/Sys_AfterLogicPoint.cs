namespace Pebblewick;

/// <summary>The player has passed a point; see <see cref="FtueManager.PassLogicPoint"/>.</summary>
public sealed class Sys_AfterLogicPoint : FtueTrigger
{
    public string LogicPointName = "";

    public override bool Validate() => FtueManager.Instance!.IsPassLogicPoint(LogicPointName);
}
