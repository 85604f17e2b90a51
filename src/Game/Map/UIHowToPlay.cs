namespace Pebblewick;

/// <summary>Explains the game, and lets a new player who does nothing for long see how one builds.</summary>
public sealed class UIHowToPlay : UIWindow
{
    /// <summary>The tutorial after which players are on their own.</summary>
    const int LastLesson = 6;

    static bool m_init, m_needProcessHelp;
    static float m_time;

    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.ClosePop();

    /// <summary>For every frame on a map. Who is new is decided once a run.</summary>
    public static void ProcessPopHelp()
    {
        if (!m_init)
            Init();
        if (!m_needProcessHelp)
            return;
        m_time += Time.Delta;
        if (m_time <= MergeAppSettingData.Instance.popHelpDuration)
            return;
        m_time = 0;
        if (FtueManager.Instance?.IsFinishedFTUE(LastLesson) != true || Windows.CurrentPop != null)
            return;
        MapPopManager.Add("PopUIHowToPlay")
            .SetCondition(static () => true)
            .SetPriority(MapPopManager.PopPriority.High)
            .SetOrder(1000)
            .SetPlace(MapPopManager.PopPlace.AnyWhere)
            .SetPop<UIBuildingHelp>();
    }

    static void Init()
    {
        m_init = true;
        MergeAppSettingData settings = MergeAppSettingData.Instance;
        m_needProcessHelp = settings.popHelpDuration > 0 && LocalUser.Current.MergeLevel < settings.popHelpLevel;
        if (m_needProcessHelp)
            TouchEventManager.OnTouchBegin += static _ => m_time = 0;
    }
}
