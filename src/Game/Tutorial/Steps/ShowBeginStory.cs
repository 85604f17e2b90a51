namespace Pebblewick;

/// <summary>Shows the pictures with which the map begins.</summary>
public sealed class ShowBeginStory : FtueStep
{
    public override void Execute(Action goOn) => ShowFirstDialog.Tell(DialogManager.Instance!.ShowBeginStory, goOn);
    public override string DumpLogic() => "显示开始三联图";
}
