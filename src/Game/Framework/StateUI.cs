namespace Pebblewick;

partial class State
{
    /// <summary>The windows that a state has created; they go with it.</summary>
    public sealed class StateUI
    {
        public T Get<T>() where T : UIWindowManager.UIWindow, new() => throw new NotImplementedException();
        public void Show<T>() where T : UIWindowManager.UIWindow, new() => throw new NotImplementedException();
        public void Hide<T>() where T : UIWindowManager.UIWindow, new() => throw new NotImplementedException();
        public T Pop<T>() where T : UIWindowManager.UIWindow, new() => throw new NotImplementedException();
        public T PopSub<T>() where T : UIWindowManager.UIWindow, new() => throw new NotImplementedException();
        public void ClosePop() => throw new NotImplementedException();
        public void Dispose() => throw new NotImplementedException();
    }
}
