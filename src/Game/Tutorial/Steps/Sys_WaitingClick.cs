namespace Pebblewick;

/// <summary>Waits for a tap on something, and keeps all other buttons of windows from reacting afterwards.</summary>
public sealed class Sys_WaitingClick : WaitingStep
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
        {
            End();
            UIWindowManager.SetLockAllEvent(false);
            return;
        }
        if (FtueObjectTag.At(finger.ScreenPosition) is not { } tag)
        {
            GameDebug.Log("WaitingClick", $"点击区域没有找到 FtueObjectTag , 需要点击物件为:{objectPath}");
            return;
        }
        End();
        UIWindowManager.SetLockAllEvent(false);
        tag.Object.Get<Button>()?.Click();
        UIWindowManager.SetLockAllEvent(true);
        tag.Enabled = false;
    }

    public override void OnTimeOut() => End();
}
