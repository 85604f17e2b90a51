namespace Pebblewick;

/// <summary>Somebody from the village says something; see <see cref="UIFtue.ShowDialog"/>.</summary>
public class ShowFtueDialog : FtueStep
{
    [Names("text")] public string content = "";
    public UIFtue.DialogAnchor anchor;

    /// <summary>How far the dialog is moved, in pixels of the design.</summary>
    public Position offset;

    public override void Execute(Action goOn)
    {
        Overlay.ShowDialog(content, anchor, new(offset.x, offset.y));
        goOn();
    }

    public override string DumpLogic() => $"开始对话 {content}";
}
