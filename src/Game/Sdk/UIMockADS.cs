namespace Pebblewick;

/// <summary>The ad of <see cref="StandInAds"/>: postcards from the village. Whoever closes it before they were all there hasn't watched it.</summary>
public sealed class UIMockADS : UIWindow
{
    const int Postcards = 3;
    const float SecondsEach = 1.5f;

    [Child("MockMsg")] Label m_mockMsg = null!;
    [Child("Postcard")] Image m_postcard = null!;
    [Child("Left")] Slider m_left = null!;

    Action? m_onShown;
    Action<bool>? m_onHidden;
    float m_start;
    int m_shown;

    /// <summary>Two maps may lie between its beginning and its end.</summary>
    public override bool OutlivesState => true;

    public override bool KeepsOthersOut => true;

    /// <summary>The window that has asked for it waits below.</summary>
    public override BackKeyTurn BackKey => BackKeyTurn.AmongPops;

    bool IsOver => Time.Now - m_start >= Postcards * SecondsEach;

    /// <param name="onHidden">Told whether it was watched.</param>
    internal void Play(Action onShown, Action<bool> onHidden) => (m_onShown, m_onHidden) = (onShown, onHidden);

    protected override void OnPreShow()
    {
        GameAudioManager.Pause(0);
        m_start = Time.Now;
        m_shown = 0;
        OnUpdate();
    }

    protected override void OnShowOver() => SafeCall.Call(ref m_onShown);

    protected override void OnUpdate()
    {
        int due = Math.Min(Postcards, 1 + (int)((Time.Now - m_start) / SecondsEach));
        if (due != m_shown)
            m_postcard.SetSprite($"l_base{m_shown = due}");
        m_left.Value = Math.Min(1, (Time.Now - m_start) / (Postcards * SecondsEach));
        string key = IsOver ? "UIMockADS_Over" : "UIMockADS_Plays";
        m_mockMsg.Text = LocalizationManager.GetLocalizationStr(key);
    }

    [Click("CancelBtn")]
    protected override void OnBackKey() => Windows.Hide<UIMockADS>();

    protected override void OnGone()
    {
        GameAudioManager.UnPause(0);
        SafeCall.Call(ref m_onHidden, IsOver);
    }
}
