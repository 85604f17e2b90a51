namespace Pebblewick;

/// <summary>Plays an entry of a building's story.</summary>
public sealed class ShowDialog : FtueStep
{
    public int groupId, index;

    public override void Execute(Action goOn) => DialogManager.Instance!.ShowFtueDialog(groupId, index, goOn);
    public override string DumpLogic() => $"显示剧情对话 groupId:{groupId} index:{index}";
}
