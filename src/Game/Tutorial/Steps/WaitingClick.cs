namespace Pebblewick;

/// <summary>The player shall tap something, which is not on the board.</summary>
public class WaitingClick : WaitingStep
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
        if (SceneObject.FindActive(objectPath) is { } target)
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
            End();
        else if (FtueObjectTag.At(finger.ScreenPosition) is { } tag)
            Press(tag);
        else
            GameDebug.Log(nameof(WaitingClick), $"点击区域没有找到 FtueObjectTag , 需要点击物件为:{objectPath}");
    }

    /// <summary>The locks of the tutorial let this one click through. The handlers still find this step.</summary>
    void Press(FtueObjectTag tag)
    {
        End();
        HudManager.Instance?.m_lockFtueEvent = false;
        if (tag.Object.Get<Button>() is { } button)
        {
            EventStateManager.BeginEvent(EventStateManager.EventType.WaitingClick);
            try
            {
                button.Click();
            }
            finally
            {
                EventStateManager.EndEvent(EventStateManager.EventType.WaitingClick);
            }
        }
        HudManager.Instance?.m_lockFtueEvent = true;
        tag.Enabled = false;
    }

    public override string DumpLogic() => click == ClickType.ClickAny ? "等待点击任意位置" : $"等待点击:{objectPath}";
}
