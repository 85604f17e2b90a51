namespace Pebblewick;

partial class UIWindowManager
{
    /// <summary>What a window finds in its template, and how it listens to it.</summary>
    partial class UIWindow
    {
        float m_fastClickTime;

        /// <summary>Listens to a button as long as the window may be used. Two quick clicks count as one.</summary>
        /// <param name="sound">Played besides the usual one.</param>
        /// <param name="isRepeated">Each of several quick clicks counts.</param>
        public void AddClickEvent(Button? button, Action handler, string sound = "", bool isRepeated = false)
        {
            if (!button.Alive())
                LogError("try append click event with null object!");
            else
                button.Clicked += () => Click(button, handler, sound, isRepeated);
        }

        void IHearsClicks.AddClickEvent(Button button, Action handler) => AddClickEvent(button, handler);

        public void AddClickEvent(string childName, Action handler)
        {
            if (Find<Button>(childName) is { } button)
                AddClickEvent(button, handler);
            else
                LogError($"Transform:{childName} not found UIButton script!");
        }

        /// <summary>Listens to any object, whether or not the window may be used.</summary>
        public void AddClickEvent(SceneObject item, Action<PointerEvent> handler) => item.GetOrAdd<PointerTrigger>().Clicked += handler;

        public void AddToggleEvent(Toggle? toggle, Action<bool> handler)
        {
            if (!toggle.Alive())
                LogError("try append click event with null object!");
            else
                toggle.Changed += on => Change(toggle, handler, on);
        }

        /// <summary>Listens to each change of a text.</summary>
        public void AddInputEvent(InputField? input, Action<string> handler)
        {
            if (!input.Alive())
                LogError("try append click event with null object!");
            else
                input.Changed += text => Change(input, handler, text);
        }

        void Click(Button button, Action handler, string sound, bool isRepeated)
        {
            UIWindowManager manager = Instance!;
            if (EventLock || m_lockEvent || (!isRepeated && Time.Now - m_fastClickTime < FastClickSpace))
                return;
            Try("Click Track", button, () => manager.OnWindowButtonBeforeClick?.Invoke(this, button));
            if (manager.OnClickValidate?.Invoke(this) == false)
                return;
            m_fastClickTime = Time.Now;
            if (sound.Length > 0)
                GameAudioManager.PlaySound(sound);
            Try("Click Event", button, handler);
            Try("Click Track", button, () => manager.OnWindowButtonAfterClick?.Invoke(this, button));
        }

        void Change<T>(Control control, Action<T> handler, T value)
        {
            if (!m_lockEvent)
                Try("Click Event", control, () => handler(value));
        }

        void Try(string what, Control control, Action handler)
        {
            try
            {
                handler();
            }
            catch (Exception error)
            {
                LogError($"{what} Error: EventObj:{control.Object.Name} ShowCount:{ShowCount} PopPath:{Instance!.GetCurrentPopPath()} ErrorMsg:{error.Message}{error.StackTrace}");
            }
        }

        /// <summary>The object itself or the first one below it of that name, each branch down to its end before the next.</summary>
        public Transform? Find(string name, Transform root)
        {
            if (root.Object.Name == name)
                return root;
            for (int i = 0; i < root.Count; i++)
            {
                if (Find(name, root[i]) is { } found)
                    return found;
            }
            return null;
        }

        /// <summary>Binds a part to an object that is not in the template, such as a copy.</summary>
        public T MakePart<T>(SceneObject item) where T : UIPart, new() => (T)UIPart.Make(typeof(T), item, this);

        /// <summary>A child that a table names; what the code itself names is bound by a <see cref="ChildAttribute"/>.</summary>
        protected SceneObject Child(string name) => Find(name, transform)?.Object ?? throw new InvalidOperationException($"{Name} has no {name}.");

        public T? Find<T>(string name) where T : class
        {
            if (Find(name, transform) is { } found)
                return found.Object.Get<T>();
            LogError("cloud not found " + name);
            return null;
        }

        public T? GetChildComponent<T>(string name) where T : class => Find<T>(name);

        /// <summary>A part of the window below one object, for names that come more than once; a missing one is not logged.</summary>
        public T? GetChildComponent<T>(string name, Transform root) where T : class => Find(name, root)?.Object.Get<T>();

        /// <summary>All of that kind below the window, or below its child at a path, inactive ones included.</summary>
        public List<T> GetChildComponents<T>(string path = "") where T : class
        {
            List<T> found = [];
            (path.Length == 0 ? transform.Object : transform.Object.At(path))?.All(found);
            return found;
        }

        /// <summary>Whether it is a window of that kind, or was opened from one over any number of others.</summary>
        public bool IsPopFrom<T>() where T : UIWindow, new() =>
            Instance!.TryGetWindow(GetWindowName<T>()) is { } target && GetParent(this, target).Name == target.Name;

        /// <summary>Goes back from a window through those from which it was opened, up to the target. Without it there, the first of them.</summary>
        public static UIWindow GetParent(UIWindow current, UIWindow target)
        {
            while (current.Name != target.Name && current.PopFrom is { } from)
                current = from;
            return current;
        }
    }
}
