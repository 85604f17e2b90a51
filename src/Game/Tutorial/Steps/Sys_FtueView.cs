/*
 * Hands goOn to each view it finds instead of calling it itself, so the step goes on when a view
 * calls it, whether that view is shown or hidden. Settings reach the view before it executes.
 */
namespace Pebblewick;

/// <summary>Shows or hides views of tutorials. Each of them may end the step.</summary>
public sealed class Sys_FtueView : FtueStep
{
    public enum Mode { Show, Hide }

    public sealed class ViewItem
    {
        public Mode mode;
        public string viewName = "";
        public FtueManager.IFtueViewSetting? viewSetting;
    }

    public List<ViewItem> ftueView = [];

    public override void Execute(Action goOn)
    {
        foreach (ViewItem item in ftueView)
        {
            // An unknown name is logged and skipped, so that the views after it still get their
            // turn.
            if (Tutorials.GetView(item.viewName) is not { } view)
            {
                GameDebug.LogError("Ftue", $"找不到View{item.viewName}");
                continue;
            }
            view.SetViewData(item.viewSetting);
            view.Execute(goOn);
            if (item.mode == Mode.Hide)
                Tutorials.HideView(view);
            else
                Tutorials.ShowView(view);
        }
    }
}
