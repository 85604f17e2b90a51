using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>
/// The one way to open and close windows. They go with the map that opened them, unless they say otherwise. A game without a screen, as
/// in tests of its rules, has none: then nothing opens. So it is while a map goes.
/// </summary>
public static class Windows
{
    const string Refusal = "sound_genfail";

    static UIWindowManager? Manager => UIWindowManager.Instance is { IsClosing: false } manager ? manager : null;

    public static bool CanOpen => Manager != null;

    /// <summary>The window that the player has to answer.</summary>
    public static UIWindow? CurrentPop => Manager?.CurrentPop;

    public static bool IsActive<T>() where T : UIWindow, new() => Manager?.IsActive<T>() == true;

    /// <summary>The window of this class, which is made when it is first asked for.</summary>
    public static T Get<T>() where T : UIWindow, new() => GameApp.Instance?.CurentState?.UI.Get<T>() ?? UIWindowManager.Instance!.Get<T>();

    /// <summary>The window of this class; null when nobody has asked for it yet.</summary>
    public static T? Find<T>() where T : UIWindow, new() => Manager?.Get<T>(GetWindowName<T>());

    /// <summary>Opens a window in place of the current pop.</summary>
    /// <param name="prepare">Tells the window what it is about.</param>
    public static void Pop<T>(Action<T>? prepare = null) where T : UIWindow, new() => Manager?.Pop(Prepared(prepare));

    /// <param name="popSub">Over the current pop, which comes back afterwards.</param>
    public static void Pop<T>(bool popSub) where T : UIWindow, new()
    {
        if (popSub)
            PopSub<T>();
        else
            Pop<T>();
    }

    public static void Pop(UIWindow window) => Manager?.Pop(window);

    /// <summary>Opens a window over the current pop, which comes back afterwards.</summary>
    public static void PopSub<T>(Action<T>? prepare = null) where T : UIWindow, new() => Manager?.PopSub(Prepared(prepare));

    public static void PopSub(UIWindow window) => Manager?.PopSub(window);

    public static void ClosePop() => Manager?.ClosePop();

    /// <summary>Opens a window beside all others.</summary>
    public static void Show<T>(Action<T>? prepare = null) where T : UIWindow, new() => Manager?.Show(Prepared(prepare));

    public static void Show(UIWindow window) => Manager?.Show(window);

    public static void Hide<T>() where T : UIWindow, new() => Manager?.Hide<T>();
    public static void Hide(UIWindow window) => Manager?.Hide(window);

    /// <summary>Says a few words that leave by themselves.</summary>
    /// <param name="sound">Most say why something can't be done. Empty for good news.</param>
    public static void Tip(string key, string sound = Refusal)
    {
        if (!CanOpen)
            return;
        GameAudioManager.PlaySound(sound);
        Get<UIGameTips>().ShowLocalizationTips(key);
    }

    /// <summary>Says in words that were put together why something can't be done.</summary>
    public static void Refuse(string text)
    {
        if (!CanOpen)
            return;
        GameAudioManager.PlaySound(Refusal);
        Get<UIGameTips>().ShowTextTips(text);
    }

    static T Prepared<T>(Action<T>? prepare) where T : UIWindow, new()
    {
        T window = Get<T>();
        prepare?.Invoke(window);
        return window;
    }
}
