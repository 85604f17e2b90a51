namespace Pebblewick;

/// <summary>
/// Makes the windows of the game and keeps them. There is one of each name, bound to a copy of the template of that name; it is
/// made when it is first asked for.
/// </summary>
public sealed partial class UIWindowManager
{
    public enum UIWindowState { None, Show, Showing, Hide, Hiding, Destory }

    /// <summary>How a window is shown and hidden. What was shown in one way can't be hidden in the other.</summary>
    public enum WindowMode { None, Pop, PopSub, Normal }

    /// <summary>Seconds between two clicks that a window takes.</summary>
    public const float FastClickSpace = .3f;

    static bool s_lockAllEvent;

    readonly List<UIWindow> m_windows = [];
    Camera? m_defaultCamera;
    bool m_pressBackKey;
    int m_backKeyFrame;

    public UIWindowManager()
    {
        if (Instance != null)
            throw new InvalidOperationException("重复的单件UIWindowManager");
        Instance = this;
    }

    public static UIWindowManager? Instance { get; private set; }

    /// <summary>Windows go with their map, and no other opens.</summary>
    public bool IsClosing { get; private set; }

    /// <summary>While it is set, no button of any window reacts, and neither does the back key.</summary>
    public static bool EventLock => s_lockAllEvent;

    /// <summary>May refuse a click; the last answer counts, as in all questions of the manager.</summary>
    public Func<UIWindow, bool>? OnClickValidate;

    /// <summary>Before a click is validated; the place for its sound.</summary>
    public Action<UIWindow, Button>? OnWindowButtonBeforeClick;

    public Action<UIWindow, Button>? OnWindowButtonAfterClick;

    /// <summary>A window begins or ends to show or to hide.</summary>
    public Action<UIWindow>? OnWindowStateChange;

    /// <summary>May keep a change from <see cref="OnWindowStateChange"/>.</summary>
    public Func<UIWindow, bool>? OnWindowStateValidate;

    /// <summary>Whether the back key may reach the current pop. Nobody gets it while nobody answers here.</summary>
    public Func<UIWindow, bool>? OnValidateWindowBackKey;

    /// <summary>The back key has closed a window.</summary>
    public Action<UIWindow>? OnWindowBackKeyClose;

    /// <summary>The back key was pressed, and there is no window for it.</summary>
    public Action? OnFreeBackKey;

    public Action<UIWindow, SceneObject>? OnWindowBeforeCreate;

    public static void SetLockAllEvent(bool isLock)
    {
        s_lockAllEvent = isLock;
        GameDebug.Log(nameof(UIWindowManager), $"All UIWindow click event is {(isLock ? "locked" : "unlock")}!");
    }

    public void SetDefaultRenderCamera(Camera camera) => m_defaultCamera = camera;
    public Camera GetDefaultRenderCamera() => m_defaultCamera ?? throw new InvalidOperationException("m_defaultCamera is null!");

    /// <summary>The name of a class of windows, which is also that of its template.</summary>
    public static string GetWindowName<T>() where T : UIWindow, new() => NameOf<T>.Name;

    /// <summary>A destroyed window is gone at once, though its object stays until the next tick.</summary>
    public UIWindow? TryGetWindow(string name)
    {
        foreach (UIWindow window in m_windows)
        {
            if (window.Name == name && window.State != UIWindowState.Destory)
                return window;
        }
        return null;
    }

    public T Get<T>() where T : UIWindow, new() => Create<T>();
    public T? Get<T>(string name) where T : UIWindow => TryGetWindow(name) as T;
    public IReadOnlyList<UIWindow> GetUIWindows() => m_windows;
    public bool HasLoad<T>() where T : UIWindow, new() => TryGetWindow(GetWindowName<T>()) != null;
    public bool IsActive<T>() where T : UIWindow, new() => TryGetWindow(GetWindowName<T>()) is { Activite: true };

    public Camera? GetRenderCamera<T>() where T : UIWindow, new() =>
        (TryGetWindow(GetWindowName<T>()) ?? throw new InvalidOperationException($"Window:{GetWindowName<T>()} not found!")).WindowCamera;

    /// <summary>Whether nothing but the displays of the game is seen.</summary>
    public bool IsNoUIWindows() => !m_windows.Exists(static window => !window.IsHud && (window.Activite || window.State == UIWindowState.Hiding));

    /// <summary>Whether the player has a window before him that wants an answer: a pop, or one that keeps others out. One on its way out counts, too.</summary>
    public bool IsAnythingOpen => CurrentPop != null || m_windows.Exists(static window => window.IsLeaving || window is { KeepsOthersOut: true, Activite: true });

    /// <exception cref="InvalidOperationException">The loaded bundles have no template of that name.</exception>
    public T Create<T>(string name = "") where T : UIWindow, new()
    {
        if (string.IsNullOrEmpty(name))
            name = GetWindowName<T>();
        if (TryGetWindow(name) is { } known)
            return (T)known;
        var window = new T();
        window.BeforeCreate();
        SceneObject copy = SceneObjectPool.Instance.CreateTemplate(name, null, SceneObjectPool.CacheLevel.NoRelease, logError: true)
            ?? throw new InvalidOperationException($"Window:{name}不存在!请检查资源文件!");
        try
        {
            return Add(window, copy, name);
        }
        catch
        {
            SceneObjectPool.Instance.FreeToDispose(copy);
            throw;
        }
    }

    /// <summary>Makes a window on an object that is there already.</summary>
    public T Create<T>(SceneObject item) where T : UIWindow, new()
    {
        string name = GetWindowName<T>();
        if (TryGetWindow(name) is { } known)
            return (T)known;
        var window = new T();
        window.BeforeCreate();
        return Add(window, item, name);
    }

    T Add<T>(T window, SceneObject item, string name) where T : UIWindow
    {
        OnWindowBeforeCreate?.Invoke(window, item);
        window.Bind(item, name, m_defaultCamera);
        m_windows.Add(window);
        return window;
    }

    public void Destory<T>() where T : UIWindow, new() => TryGetWindow(GetWindowName<T>())?.DestoryWindow();

    /// <summary>Lets those go on who wait for the end of windows that are about to go with their map.</summary>
    public void Release(IEnumerable<string> names)
    {
        IsClosing = true;
        foreach (string name in names)
            TryGetWindow(name)?.Release();
        IsClosing = false;
    }

    /// <summary>Runs twice in most frames, so it measures time but never counts calls.</summary>
    public void Update()
    {
        for (int i = 0; i < m_windows.Count; i++)
        {
            UIWindow window = m_windows[i];
            if (window.State == UIWindowState.Hide && window.transform.Object.ActiveSelf)
            {
                window.transform.Object.SetActive(window.IsTestMode);
                continue;
            }
            window.Update();
            if (window.State == UIWindowState.Destory)
                m_windows.RemoveAt(i--);
        }
        UpdateBackKey();
    }

    /// <summary>A press is kept for the next tick, so that a window which opens in this frame can't take it.</summary>
    void UpdateBackKey()
    {
        if (m_pressBackKey && !EventLock)
            PressBackKey();
        m_pressBackKey = false;
        if (Keys.WentDown(Key.Back) && m_backKeyFrame != Time.Frame)
        {
            m_backKeyFrame = Time.Frame;
            m_pressBackKey = true;
        }
    }

    void PressBackKey()
    {
        UIWindow? window = TopListener();
        if (window == null)
            OnFreeBackKey?.Invoke();
        else if (window.State == UIWindowState.Show && OnValidateWindowBackKey?.Invoke(window) == true)
        {
            window.TriggerBackKey();
            if (!window.Activite && !IsWaiting(window))
                OnWindowBackKeyClose?.Invoke(window);
        }
    }

    /// <summary>The window for the back key: of the current pop and those that hear the key before it, the one that lies on top.</summary>
    UIWindow? TopListener()
    {
        UIWindow? top = CurrentPop;
        foreach (UIWindow window in m_windows)
        {
            if (window is { BackKey: UIWindow.BackKeyTurn.AmongPops, Activite: true } && !(top?.transform.Index > window.transform.Index))
                top = window;
        }
        return top ?? m_windows.FindLast(static window => window is { BackKey: UIWindow.BackKeyTurn.BelowPops, Activite: true });
    }

    void WindowStateChange(UIWindow window)
    {
        if (OnWindowStateValidate?.Invoke(window) != false)
            OnWindowStateChange?.Invoke(window);
    }

    static class NameOf<T> where T : UIWindow, new()
    {
        public static readonly string Name = new T().GetUIName();
    }
}
