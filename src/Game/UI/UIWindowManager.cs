/*
 * Declares how windows are reached and steered, either by their class or by an instance, together
 * with their states and the delegates that observe or validate what they do. The generic forms
 * need a window class with a public parameterless constructor; the others take a window that
 * exists. Instance can be null and is set only from within this class, so callers must check it.
 */
namespace Pebblewick;

/// <summary>Makes, shows, stacks and hides the windows of the game.</summary>
public sealed partial class UIWindowManager
{
    /// <summary>
    /// None is zero and so the state of a new window. UIWindow.Activite tests for Show and Showing
    /// by name, so a new state counts as inactive until it is added there.
    /// </summary>
    public enum UIWindowState { None, Show, Showing, Hide, Hiding, Destory }

    public enum WindowMode { None, Pop, PopSub, Normal }

    public static UIWindowManager? Instance { get; private set; }

    /// <summary>
    /// These are plain delegate fields, not events: assigning with = drops the handlers already
    /// there, and each is null while nobody has joined. Where several handlers share a Func,
    /// invoking it returns only the last one's answer.
    /// </summary>
    public Func<UIWindow, bool>? OnClickValidate;
    public Action<UIWindow, Button>? OnWindowButtonBeforeClick;
    public Action<UIWindow, Button>? OnWindowButtonAfterClick;
    public Action<UIWindow>? OnWindowStateChange;
    public Func<UIWindow, bool>? OnWindowStateValidate;
    public Func<UIWindow, bool>? OnValidateWindowBackKey;

    public UIWindow? CurrentPop { get; set; }

    /// <summary>The name of a class of windows, which is also that of its template.</summary>
    public static string GetWindowName<T>() where T : UIWindow, new() => throw new NotImplementedException();

    public static void SetLockAllEvent(bool isLock) => throw new NotImplementedException();
    public void Update() => throw new NotImplementedException();
    /// <summary>
    /// The result may be null, unlike that of Get by its signature.
    /// </summary>
    public UIWindow? TryGetWindow(string name) => throw new NotImplementedException();
    public T Get<T>() where T : UIWindow, new() => throw new NotImplementedException();
    public T Create<T>(string name = "") where T : UIWindow, new() => throw new NotImplementedException();
    public bool HasLoad<T>() where T : UIWindow, new() => throw new NotImplementedException();
    public bool IsActive<T>() where T : UIWindow, new() => throw new NotImplementedException();
    public bool IsNoUIWindows() => throw new NotImplementedException();
    public void Destory<T>() where T : UIWindow, new() => throw new NotImplementedException();
    public void Show<T>() where T : UIWindow, new() => throw new NotImplementedException();
    public void Show(UIWindow window) => throw new NotImplementedException();
    public void Hide<T>() where T : UIWindow, new() => throw new NotImplementedException();
    public void Hide(UIWindow window) => throw new NotImplementedException();
    public T Pop<T>() where T : UIWindow, new() => throw new NotImplementedException();
    /// <summary>
    /// Takes and may return null, so the result needs a check that the generic form does not ask
    /// for.
    /// </summary>
    public UIWindow? Pop(UIWindow? window) => throw new NotImplementedException();
    public T PopSub<T>() where T : UIWindow, new() => throw new NotImplementedException();
    public UIWindow? PopSub(UIWindow? window) => throw new NotImplementedException();
    public void ClosePop() => throw new NotImplementedException();
    public void ClearWindowStack() => throw new NotImplementedException();
}
