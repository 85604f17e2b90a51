namespace Pebblewick;

partial class State
{
    /// <summary>The windows that a state has created; they go with it. A window that another state has created is used, but not taken over.</summary>
    public sealed class StateUI
    {
        readonly HashSet<string> m_uilist = [];

        static UIWindowManager Manager => UIWindowManager.Instance!;

        public UIWindow? CurrentPop => Manager.CurrentPop;

        public T Get<T>() where T : UIWindow, new() => Create<T>(UIWindowManager.GetWindowName<T>());

        /// <summary>A window of a template that has another name than its type.</summary>
        public T Create<T>(string name) where T : UIWindow, new() => Own(isNew: Manager.TryGetWindow(name) == null, Manager.Create<T>(name));

        /// <summary>A window of an object that is there already.</summary>
        public T Create<T>(SceneObject item) where T : UIWindow, new() => Own(isNew: !Manager.HasLoad<T>(), Manager.Create<T>(item));

        T Own<T>(bool isNew, T window) where T : UIWindow
        {
            if (isNew && !window.OutlivesState)
                m_uilist.Add(window.Name);
            return window;
        }

        /// <summary>Whether one of its windows is seen, apart from the displays of the game.</summary>
        public bool HasActiveUI() => m_uilist.Any(static name => Manager.TryGetWindow(name) is { IsHud: false, Activite: true });

        public bool IsActive<T>() where T : UIWindow, new() => Manager.IsActive<T>();

        public void Show<T>() where T : UIWindow, new() => Manager.Show(Get<T>());
        public void Show(UIWindow window) => Manager.Show(window);
        public void ShowWithoutAnim<T>() where T : UIWindow, new() => Manager.ShowWithoutAnim(Get<T>());
        public void Hide<T>() where T : UIWindow, new() => Manager.Hide<T>();
        public void Hide(UIWindow window) => Manager.Hide(window);
        public void HideWithoutAnim<T>() where T : UIWindow, new() => Manager.HideWithoutAnim<T>();

        public T Pop<T>() where T : UIWindow, new()
        {
            T window = Get<T>();
            Manager.Pop(window);
            return window;
        }

        public UIWindow? Pop(UIWindow? window) => Manager.Pop(window);

        public T PopSub<T>() where T : UIWindow, new()
        {
            T window = Get<T>();
            Manager.PopSub(window);
            return window;
        }

        public UIWindow? PopSub(UIWindow? window) => Manager.PopSub(window);
        public void ClosePop() => Manager.ClosePop();

        /// <summary>Forgets the windows that wait below the current one.</summary>
        public void ClearWindowStack() => Manager.ClearWindowStack();

        /// <summary>Destroys the window if it belongs to this state.</summary>
        public void Destory<T>() where T : UIWindow, new()
        {
            if (m_uilist.Remove(UIWindowManager.GetWindowName<T>()))
                Manager.Destory<T>();
        }

        /// <summary>
        /// The state is about to go with its windows, and everything is still there: whoever waits for one of them goes on now. What he wants to
        /// open doesn't open any more.
        /// </summary>
        public void Release() => Manager.Release([.. m_uilist]);

        public void Dispose()
        {
            foreach (string name in m_uilist)
                Manager.TryGetWindow(name)?.DestoryWindow();
            m_uilist.Clear();
        }
    }
}
