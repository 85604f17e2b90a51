namespace Pebblewick;

partial class State
{
    /// <summary>The windows that a state has created; they go with it. A window that another state has created is used, but not taken over.</summary>
    public sealed class StateUI
    {
        readonly HashSet<string> m_uilist = [];

        static UIWindowManager Manager => UIWindowManager.Instance!;

        public UIWindow? CurrentPop => Manager.CurrentPop;

        public T Get<T>() where T : UIWindow, new()
        {
            bool isNew = !Manager.HasLoad<T>();
            T window = Manager.Get<T>();
            if (isNew && !window.OutlivesState)
                m_uilist.Add(window.Name);
            return window;
        }

        public bool IsActive<T>() where T : UIWindow, new() => Manager.IsActive<T>();

        public void Show<T>() where T : UIWindow, new() => Manager.Show(Get<T>());
        public void Show(UIWindow window) => Manager.Show(window);
        public void Hide<T>() where T : UIWindow, new() => Manager.Hide<T>();
        public void Hide(UIWindow window) => Manager.Hide(window);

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

        public void Dispose()
        {
            foreach (string name in m_uilist)
                Manager.TryGetWindow(name)?.DestoryWindow();
            m_uilist.Clear();
        }
    }
}
