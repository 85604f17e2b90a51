/*
 * Gives windows a common state, a name and overridable steps around their creation, showing,
 * hiding and destruction. A concrete window must supply GetUIName; the other virtual members have
 * defaults that do nothing or return a plain value. The steps are protected internal, so the
 * enclosing manager can call them. State, in contrast, can be set only by UIWindow and classes
 * derived from it, not by the manager.
 */
namespace Pebblewick;

partial class UIWindowManager
{
    /// <summary>Base of every window. Its template has the window's name.</summary>
    public abstract class UIWindow
    {
        /// <summary>
        /// Null until assigned, whatever its type says, so neither a constructor nor a field
        /// initialiser of a window can count on it.
        /// </summary>
        public Transform transform = null!;

        public UIWindowState State { get; protected set; }
        public string Name { get; internal set; } = "";
        /// <summary>
        /// A window in Hiding already counts as inactive, while one in Showing is active before it
        /// reaches Show.
        /// </summary>
        public bool Activite => State is UIWindowState.Show or UIWindowState.Showing;

        public abstract string GetUIName();
        public virtual bool IsHud => false;
        public virtual string GetTemplateRenderNodePath() => "UI/PopUp";
        public virtual Camera? GetRenderCamera() => null;

        protected internal virtual void BeforeCreate() { }
        protected internal virtual void OnCreate() { }
        protected internal virtual void OnPreShow() { }
        /// <summary>
        /// The default task is already completed, so awaiting it adds no wait. An override must
        /// return a task, not null.
        /// </summary>
        protected internal virtual Task OnPreShowAsync() => Task.CompletedTask;
        protected internal virtual void OnShowOver() { }
        protected internal virtual void OnPreHide() { }
        protected internal virtual void OnHideOver() { }
        protected internal virtual void OnIdleOver() { }
        protected internal virtual void OnUpdate() { }
        protected internal virtual void OnDestroy() { }
        protected internal virtual void OnBackKey() { }

        public void AddClickEvent(Button? button, Action handler, string sound = "") => throw new NotImplementedException();
        public void AddClickEvent(string childName, Action handler) => throw new NotImplementedException();
        public void AddToggleEvent(Toggle? toggle, Action<bool> handler) => throw new NotImplementedException();
        public void AddInputEvent(InputField? input, Action<string> handler) => throw new NotImplementedException();
        public T? GetChildComponent<T>(string name) where T : class => throw new NotImplementedException();
        public T? GetChildComponent<T>(string name, Transform root) where T : class => throw new NotImplementedException();
        public Transform? Find(string name, Transform root) => throw new NotImplementedException();
        public void SetStateCallBack(UIWindowState state, Action callback) => throw new NotImplementedException();
        public void LockEvent() => throw new NotImplementedException();
        public void UnLockEvent() => throw new NotImplementedException();
        public void DestoryWindow() => throw new NotImplementedException();
    }
}
