namespace Pebblewick;

/// <summary>A step that waits for a tap on something of the interface or the map, or on anything.</summary>
public abstract class WaitingTap : WaitingStep
{
    public enum ClickType { ClickAny, ClickObject }

    public ClickType click;
    public string objectPath = "";

    [NonSerialized] public ClickType m_tmpClick;

    public override void Execute(Action goOn)
    {
        base.Execute(goOn);
        m_tmpClick = click;
        if (click == ClickType.ClickAny)
            return;
        if (Overlay.Find(objectPath) is { } target)
        {
            FtueObjectTag.Add(target);
            return;
        }
        m_tmpClick = ClickType.ClickAny;
        GameDebug.LogError("FtueWaitingClick", $"Error catch,can't Find SceneObject path:{objectPath}");
    }

    public override void OnTap(Finger finger)
    {
        if (m_tmpClick == ClickType.ClickAny)
        {
            End();
            return;
        }
        if (FtueObjectTag.At(finger.ScreenPosition) is not { } tag)
        {
            GameDebug.Log("WaitingClick", $"点击区域没有找到 FtueObjectTag , 需要点击物件为:{objectPath}");
            return;
        }
        End();
        Press(tag.Object.Get<Button>());
        tag.Enabled = false;
    }

    /// <summary>Lets this one click through the locks. The handlers still find this step.</summary>
    /// <param name="button">Null when what was tapped is none.</param>
    protected abstract void Press(Button? button);
}
