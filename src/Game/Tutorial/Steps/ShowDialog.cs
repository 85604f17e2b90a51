/*
 * Plays the entry through ShowFirstDialog.Tell, which holds a WaitingClick event meanwhile; the
 * next step waits until the story reports its end.
 */
namespace Pebblewick;

/// <summary>Plays an entry of a building's story.</summary>
public sealed class ShowDialog : FtueStep
{
    public int groupId, index;

    public override void Execute(Action goOn) => ShowFirstDialog.Tell(onComplete => DialogManager.Instance!.ShowFtueDialog(groupId, index, onComplete), goOn);
    public override string DumpLogic() => $"显示剧情对话 groupId:{groupId} index:{index}";
}
