namespace Pebblewick;

/// <summary>
/// Shows windows: beside others, or as the one pop that the player has to answer. A pop takes the place of the one before it; a
/// sub-pop only covers it, and closing it brings the covered one back.
/// </summary>
partial class UIWindowManager
{
    Stack<UIWindow> m_stackPopWindows = [];

    /// <summary>The open pop. One that has gone with its map is none: nobody could close it, and the board waits for that.</summary>
    public UIWindow? CurrentPop { get => field is { State: UIWindowState.Destory } ? null : field; set; }

    /// <summary>How many pops wait below the current one.</summary>
    public int WaittingToPopCount => m_stackPopWindows.Count;

    /// <summary>Whether it will come back when the pops over it are closed.</summary>
    public bool IsWaiting(UIWindow window) => m_stackPopWindows.Contains(window);

    /// <summary>The names of the waiting pops, the one covered last first.</summary>
    public string GetCurrentPopPath() => string.Join('_', m_stackPopWindows.Select(static window => window.Name));

    public void Show<T>() where T : UIWindow, new() => Show(Create<T>());
    public void Show(UIWindow window) => Show(window, withAnim: true);
    public void ShowWithoutAnim<T>() where T : UIWindow, new() => ShowWithoutAnim(Create<T>());
    public void ShowWithoutAnim(UIWindow? window) => Show(window, withAnim: false);
    public void Hide<T>() where T : UIWindow, new() => Hide(TryGetWindow(GetWindowName<T>()), withAnim: true);
    public void Hide(UIWindow window) => Hide(window, withAnim: true);
    public void HideWithoutAnim<T>() where T : UIWindow, new() => HideWithoutAnim(TryGetWindow(GetWindowName<T>()));
    public void HideWithoutAnim(UIWindow? window) => Hide(window, withAnim: false);

    public T Pop<T>() where T : UIWindow, new()
    {
        T window = Create<T>();
        Pop(window);
        return window;
    }

    public UIWindow? Pop(UIWindow? window)
    {
        if (window is not { CanShow: true })
            return window;
        UIWindow? before = Other(window);
        before?.Hide(WindowMode.Pop);
        MakeCurrent(window, before, WindowMode.Pop);
        before?.TellGone();
        return window;
    }

    public T PopSub<T>() where T : UIWindow, new()
    {
        T window = Create<T>();
        PopSub(window);
        return window;
    }

    public UIWindow? PopSub(UIWindow? window)
    {
        if (window is not { CanShow: true })
            return window;
        UIWindow? before = Other(window);
        if (before != null)
        {
            m_stackPopWindows.Push(before);
            before.Hide(WindowMode.PopSub);
        }
        MakeCurrent(window, before, WindowMode.PopSub);
        return window;
    }

    /// <summary>Goes back to the pop that waits below the current one.</summary>
    public void ClosePop()
    {
        if (CurrentPop is not { } closed)
            return;
        closed.Hide(m_stackPopWindows.Count == 0 ? WindowMode.Pop : WindowMode.PopSub);
        if (CurrentPop == closed && !closed.Activite)   // else it has opened the next one itself, or stays
            ComeBack();
        closed.TellGone();
    }

    /// <summary>Shows the pop that waits below the one that was closed.</summary>
    void ComeBack()
    {
        CurrentPop = NextWaiting();
        if (CurrentPop is not { } next)
            return;
        WindowMode mode = m_stackPopWindows.Count == 0 ? WindowMode.Pop : WindowMode.PopSub;
        if (next.CanShow)
        {
            next.ComesBack = true;
            next.Show(mode);
        }
        else
            next.SetShowMode(mode);   // it was opened in another way meanwhile, and is closed as a pop from now on
    }

    /// <summary>Forgets the pops that wait below the current one.</summary>
    public void ClearWindowStack()
    {
        UIWindow[] forgotten = [.. m_stackPopWindows];
        m_stackPopWindows.Clear();
        foreach (UIWindow window in forgotten)
            window.TellGone();
    }

    /// <summary>The next pop that waits and still has something to show. One that was destroyed meanwhile could never be closed.</summary>
    UIWindow? NextWaiting()
    {
        while (m_stackPopWindows.TryPop(out UIWindow? window))
        {
            if (window.State != UIWindowState.Destory && !window.IsOutdated)
                return window;
            window.TellGone();
        }
        return null;
    }

    /// <summary>The current pop, unless it is this window itself, which was hidden in another way.</summary>
    UIWindow? Other(UIWindow window) => CurrentPop == window ? null : CurrentPop;

    void MakeCurrent(UIWindow window, UIWindow? before, WindowMode mode)
    {
        if (IsWaiting(window))   // it would come back once more when it is closed
            m_stackPopWindows = new(m_stackPopWindows.Where(waiting => waiting != window).Reverse());
        CurrentPop = window;
        window.PopFrom = before;
        window.Show(mode);
    }

    static void Show(UIWindow? window, bool withAnim)
    {
        if (window is { CanShow: true })
            window.Show(WindowMode.Normal, withAnim);
    }

    static void Hide(UIWindow? window, bool withAnim)
    {
        if (window is { Activite: true })
        {
            window.Hide(WindowMode.Normal, withAnim);
            window.TellGone();
        }
    }
}
