namespace Pebblewick;

/// <summary>Ties the tutorials to the map: when they may start, and what must be free again after them.</summary>
public static class FtueShell
{
    /// <summary>Once, when the first map is there.</summary>
    public static void Connect()
    {
        FtueManager tutorials = FtueManager.Instance!;
        tutorials.LoadData();
        tutorials.OnFtueCanStart += static () => !LocalUser.Current.CloseFTUE && GameApp.Instance!.CanControl() && !MapPopManager.NeedPopWindow();
        tutorials.OnFtueStart += static () => EventStateManager.BeginEvent(EventStateManager.EventType.Ftue);   // its first step comes a frame later, and a tap could be quicker
        tutorials.OnFtueComplete += ShowSides;
        tutorials.OnFtueBroken += Release;
    }

    /// <summary>Brings the columns of the map back. Panels that open in a tutorial leave them hidden.</summary>
    static void ShowSides()
    {
        if (!EventStateManager.HasEvent(EventStateManager.EventType.FocusMapItem))
            HudManager.Instance?.ShowSide();
    }

    /// <summary>Ends all that a tutorial may have begun. Its last steps would have done so.</summary>
    static void Release()
    {
        foreach (EventStateManager.EventType type in (ReadOnlySpan<EventStateManager.EventType>)[EventStateManager.EventType.Ftue, EventStateManager.EventType.WaitingClick])
        {
            while (EventStateManager.HasEvent(type))
                EventStateManager.EndEvent(type);
        }
        HudManager.Instance?.m_lockFtueEvent = false;
        UIWindowManager.SetLockAllEvent(false);
        FtueManager.Instance!.GetFtueDynamicParameter<ShowMapMask>()?.HideMask();
        if (GameScreens.Current == GameScreen.Map && !Windows.IsActive<UIDialog>())
        {
            Windows.Show<UIResPanel>();
            HudManager.Instance?.Show(null);
        }
        if (!Windows.IsActive<UIFtue>())
            return;
        Windows.Get<UIFtue>().Clear();
        Windows.Hide<UIFtue>();
    }
}
