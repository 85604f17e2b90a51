/*
 * Execute checks that the window can make the wanted move and starts it; Update then compares the
 * window's state with the goal and ends the step. They share m_window, and while it is null Update
 * matches nothing, which leaves the end to OnTimeOut.
 */
using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>Opens or closes a window, and waits until it stands or is gone.</summary>
public sealed class Sys_WindowView : WaitingStep
{
    public enum ActionMode { Pop, Show, Hide }

    const string Tag = "Ftue";

    public string WindowName = "";
    public ActionMode action;

    UIWindow? m_window;

    static UIWindowManager Manager => UIWindowManager.Instance!;

    public override void Execute(Action goOn)
    {
        base.Execute(goOn);
        m_window = Manager.TryGetWindow(WindowName);
        if (m_window == null)
        {
            GameDebug.LogError(Tag, $"找不到{WindowName}");
            return;
        }
        // A window on its way in or out is refused, and so is one already at its goal: Show with
        // Pop gives true != false. None passes with any action.
        if (m_window.State is not (UIWindowState.None or UIWindowState.Show or UIWindowState.Hide)
            || m_window.State == UIWindowState.Show != (action == ActionMode.Hide) && m_window.State != UIWindowState.None)
        {
            GameDebug.LogError(Tag, $"{WindowName}的状态为{m_window.State} 无法触发FTUE!");
            // Otherwise Update would take a refused Pop on a window in state Show for done and end
            // the step.
            m_window = null;
            return;
        }
        switch (action)
        {
            case ActionMode.Pop:
                Manager.Pop(m_window);
                break;
            case ActionMode.Show:
                Manager.Show(m_window);
                break;
            case ActionMode.Hide when m_window.ShowMode == WindowMode.Normal:
                Manager.Hide(m_window);
                break;
            case ActionMode.Hide when m_window.ShowMode == WindowMode.Pop:
                Manager.ClosePop();
                break;
        }
    }

    public override void Update()
    {
        if (m_window?.State == (action == ActionMode.Hide ? UIWindowState.Hide : UIWindowState.Show))
            End();
    }
}
