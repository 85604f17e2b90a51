/*
 * Keeps two separate lists: views that can be found by name, and views now showing. Showing and
 * hiding touch only the second and don't ask whether a view was appended.
 */
namespace Pebblewick;

/// <summary>Views that steps find by the names of their classes.</summary>
partial class FtueManager
{
    /// <summary>How a view looks at a step.</summary>
    [HasKinds]
    public interface IFtueViewSetting;

    public interface IFtueView
    {
        void CreateView();
        void ShowView();
        void HideView();
        IFtueViewSetting? GetViewData();
        void SetViewData(IFtueViewSetting? data);

        /// <param name="goOn">Ends the step that asked.</param>
        void Execute(Action goOn);
    }

    readonly List<IFtueView> m_ftueViews = [], m_currentViews = [];

    public void AppendView(IFtueView view)
    {
        if (!m_ftueViews.Contains(view))
            m_ftueViews.Add(view);
    }

    /// <summary>
    /// Only ends the lookup; a view that is showing stays so until HideView.
    /// </summary>
    public void RemoveView(IFtueView view) => m_ftueViews.Remove(view);

    /// <summary>
    /// Compares the class name without its namespace. The first match wins, and null means none was
    /// appended.
    /// </summary>
    public IFtueView? GetView(string viewName) => m_ftueViews.Find(view => view.GetType().Name == viewName);

    public int GetShowViewCount() => m_currentViews.Count;

    public void ShowView(IFtueView view)
    {
        if (m_currentViews.Contains(view))
            throw new InvalidOperationException($"当前已经有一个{view.GetType().Name}在显示了!");
        m_currentViews.Add(view);
        view.ShowView();
    }

    public void HideView(IFtueView view)
    {
        // Hiding a view that isn't showing does nothing, so a repeated call does no harm.
        if (m_currentViews.Remove(view))
            view.HideView();
    }
}
