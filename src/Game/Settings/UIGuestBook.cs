namespace Pebblewick;

/// <summary>
/// The inn's guest book, which stands in for the review sheet of a store: whoever gave all stars may sign it. As with such a sheet, nobody
/// learns whether he did, only that he has seen it.
/// </summary>
public sealed class UIGuestBook : UIWindow
{
    /// <summary>Seconds for a look at the own name.</summary>
    const float LookPause = 1.6f;

    [Child("Signature")] Label m_signature = null!;
    [Child("Signature")] Typewriter m_pen = null!;
    [Child("ButtonSign")] Button m_sign = null!;

    Action<bool>? m_onResult;

    /// <param name="onResult">Told when the book is closed.</param>
    public static void Open(Action<bool> onResult) => Windows.Pop<UIGuestBook>(window => window.m_onResult = onResult);

    protected override void OnPreShow()
    {
        m_signature.Text = "";
        m_sign.Interactable = true;
    }

    [Click("ButtonSign")]
    void OnClickSign()
    {
        m_sign.Interactable = false;
        GameAudioManager.PlaySound("sound_tasktip");
        m_pen.OutputText(LocalUser.Current.NickName, _ => Timer.AddDelayFunc(LookPause, () =>
        {
            if (Windows.CurrentPop == this && !m_sign.Interactable)
                OnBackKey();
        }));
    }

    [Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    protected override void OnLeave() => SafeCall.Call(ref m_onResult, true);
}
