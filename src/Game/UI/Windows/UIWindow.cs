namespace Pebblewick;

partial class UIWindowManager
{
    /// <summary>
    /// Base of every window. It is bound once to a copy of the template of its name and then shown and hidden any number of times.
    /// Its buttons react from the end of a show to the beginning of the next hide.
    /// </summary>
    public abstract partial class UIWindow : IHearsClicks
    {
        /// <summary>When the back key reaches an open window: a display while there is no pop, a question like a pop, if it lies on top.</summary>
        public enum BackKeyTurn { OnlyAsPop, BelowPops, AmongPops }

        public const string UsualShowSound = "sound_window_show";

        const float LongestHiding = 2;

        static readonly Dictionary<string, Transform> s_renderNodes = [];

        readonly Dictionary<UIWindowState, Action> m_customerCallBacks = [];
        UIWindowAnimation m_windowAnimation = null!;
        AdaptationWindow? m_room;
        float m_startActiveTime, m_endActiveTime, m_startHidingTime;
        bool m_lockEvent;

        /// <summary>Counts the shows, so that one that had to wait sees whether another has overtaken it.</summary>
        int m_showNumber;

        /// <summary>It was opened, and <see cref="OnGone"/> has not run since.</summary>
        bool m_isAwaited;

        public Transform transform = null!;

        public UIWindowState State { get; private set; }
        public WindowMode ShowMode { get; private set; }
        public WindowMode HideMode { get; private set; }

        /// <summary>How often it was shown to the end.</summary>
        public int ShowCount { get; private set; }

        public string Name { get; private set; } = "";
        public int Id { get; private set; }
        public Camera? WindowCamera { get; private set; }

        /// <summary>The pop that was current when this one opened.</summary>
        public UIWindow? PopFrom { get; internal set; }

        public bool Activite => State is UIWindowState.Show or UIWindowState.Showing;

        /// <summary>How long it has been open, or was open the last time.</summary>
        public float ActiveDuration => (Activite ? Time.Now : m_endActiveTime) - m_startActiveTime;

        /// <summary>Whether it is on its way out. One whose way never ends doesn't count for long, so that others can come.</summary>
        public bool IsLeaving => State == UIWindowState.Hiding && Time.Now - m_startHidingTime < LongestHiding;

        public bool IsTestMode => m_windowAnimation.IsTestMode;

        internal bool CanShow => State is UIWindowState.None or UIWindowState.Hide or UIWindowState.Hiding;

        /// <summary>The window's name, which is also that of its template.</summary>
        public virtual string GetUIName() => GetType().Name;

        /// <summary>While the window is open, nothing opens by itself; so it is with every pop.</summary>
        public virtual bool KeepsOthersOut => false;

        /// <summary>As a pop it darkens all that lies below it.</summary>
        public virtual bool Darkens => true;

        /// <summary>A display of the game itself, which doesn't count as an open window.</summary>
        public virtual bool IsHud => false;

        /// <summary>Stays for the whole run, and doesn't go with the map that first asked for it.</summary>
        public virtual bool OutlivesState => false;

        /// <summary>Heard as it opens. Empty for one that has something else to say, or nothing.</summary>
        public virtual string ShowSound => UsualShowSound;

        /// <summary>What it shows is over, so that it doesn't come back from below other pops.</summary>
        public virtual bool IsOutdated => false;

        /// <summary>It was covered by another pop that has gone.</summary>
        public bool ComesBack { get; internal set; }

        public virtual BackKeyTurn BackKey => BackKeyTurn.OnlyAsPop;

        /// <summary>Where in the scene the window stands.</summary>
        public virtual string GetTemplateRenderNodePath() => "UI/PopUp";

        /// <summary>Null: the camera of all windows.</summary>
        public virtual Camera? GetRenderCamera() => null;

        protected internal virtual void BeforeCreate() { }

        /// <summary>Once, while the window is still inactive.</summary>
        protected virtual void OnCreate() { }

        protected virtual void OnPreShow() { }

        /// <summary>The window stands still and open until this is done.</summary>
        protected virtual Task OnPreShowAsync() => Task.CompletedTask;

        /// <summary>The show is over, also when a hide cuts it short.</summary>
        protected virtual void OnShowOver() { }

        protected virtual void OnPreHide() { }

        /// <summary>The hide is over, also when a show cuts it short.</summary>
        protected virtual void OnHideOver() { }

        /// <summary>
        /// It begins to leave and will not come back, once for each time that it was opened: the player has closed it, another window took its
        /// place, or its map goes, and then no other window opens. Here belongs what others wait for, and never only in <see cref="OnBackKey"/>
        /// or behind a button.
        /// </summary>
        protected virtual void OnGone() { }

        /// <summary>However it goes, before its hide or its end: the place to let go of what <see cref="OnPreShow"/> listens to.</summary>
        protected virtual void OnLeave() { }

        protected virtual void OnIdleOver() { }

        /// <summary>The motion of the window itself has ended, that of its parts perhaps not yet.</summary>
        protected virtual void OnWindowShowOver() { }

        protected virtual void OnWindowHideOver() { }

        /// <summary>Every tick of the manager while it is open, which is twice in most frames.</summary>
        protected virtual void OnUpdate() { }

        protected virtual void OnDestroy() { }

        /// <summary>The back key was pressed. The window is open, and the current pop or the one below that hears the key.</summary>
        protected virtual void OnBackKey() =>
            Log($"Please overide OnBackKey() in {Name} and delete the code <color=red>base.OnBackKey()</color>");

        public void SetShowMode(WindowMode mode) => ShowMode = mode;
        public void SetHideMode(WindowMode mode) => HideMode = mode;

        public void LockEvent() => m_lockEvent = true;
        public void UnLockEvent() => m_lockEvent = false;

        public void TriggerBackKey()
        {
            if (!m_lockEvent)
                OnBackKey();
        }

        /// <summary>Runs an action once, when the window next comes into a state. A hide that is cut short counts, too.</summary>
        public void SetStateCallBack(UIWindowState state, Action callback)
        {
            if (m_customerCallBacks.ContainsKey(state))
                GameDebug.LogError(nameof(UIWindowManager), $"{Name}  state:{state}callback add more than one times, only the last one available");
            m_customerCallBacks[state] = callback;
        }

        internal void Bind(SceneObject item, string name, Camera? camera)
        {
            WindowCamera = GetRenderCamera() ?? camera;
            transform = item.Transform;
            item.SetActive(true);
            (Id, Name) = (item.Id, name);
            m_windowAnimation = item.Get<UIWindowAnimation>() ?? throw new InvalidOperationException("Please Add script UIWindowAnimation!");
            if (m_windowAnimation.UseDefaultAnimation)
                m_room = AdaptationWindow.Take(item);
            PutInPlace(item, FindRenderNode(GetTemplateRenderNodePath()));
            Children.Bind(this, item, this);
            OnCreate();
            m_windowAnimation.BindWindow(OnWindowAnimationOver);
            m_windowAnimation.OnWindowPlayOver += OnPlayOver;
            m_lockEvent = true;
        }

        Transform FindRenderNode(string path)
        {
            Log($"<color=green>RenderNode:{path}</color>");
            if (!s_renderNodes.TryGetValue(path, out Transform? node) || node.Destroyed)
            {
                node = SceneObject.FindActive(path)?.Transform ?? throw new InvalidOperationException($"Can't find {path} in scene!");
                s_renderNodes[path] = node;
            }
            return node;
        }

        static void PutInPlace(SceneObject item, Transform node)
        {
            item.Transform.SetParent(node, keepWorld: false);
            if (item.Layer == Layers.Default)
                item.SetLayerDeep(node.Object.Layer);
            item.SetActive(false);
        }

        internal void Update()
        {
            try
            {
                if (Activite)
                    OnUpdate();
                else if (State == UIWindowState.Destory)
                    transform.Object.Destroy();
            }
            catch (Exception error)
            {
                LogFailure(error);
            }
        }

        /// <summary>Takes it off the screen at once; the manager removes what is left of it.</summary>
        public void DestoryWindow()
        {
            if (State == UIWindowState.Destory)
                return;
            if (Activite)
                Run(OnLeave);
            State = UIWindowState.Destory;
            transform.Object.SetActive(false);
            CallBack(UIWindowState.Destory);
            Run(OnDestroy);
        }

        /// <summary>Fits the window to the screen again, for one that has become higher or lower while it is open.</summary>
        protected void FitScreen() => m_room?.OnScreenChange();

        protected void Log(string msg) => GameDebug.Log(nameof(UIWindow), $"[{Name}] {msg}");
        protected void LogError(string msg) => GameDebug.LogError(nameof(UIWindow), $"[{Name}] {msg}");
        protected void LogError(Exception error) => LogError(error.Message + error.StackTrace);

        void LogFailure(Exception error) => GameDebug.LogError(nameof(UIWindowManager), Name + error.Message + error.StackTrace);
    }
}
