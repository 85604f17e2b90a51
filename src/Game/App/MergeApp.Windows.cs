using static Pebblewick.UIWindowManager;

namespace Pebblewick;

/// <summary>What holds for all windows of the game: their camera, their clicks, and the dimming below them.</summary>
partial class MergeApp
{
    /// <summary>How windows come and go unless their template says otherwise.</summary>
    const string WindowMotion = "20211130022507960UIStage";

    /// <summary>Seconds after a window has come or gone in which the next one belongs to the same row, and is silent.</summary>
    const float RowSeconds = 1;

    /// <summary>When a window last came or was gone.</summary>
    float m_lastWindowTime = -RowSeconds;

    /// <summary>The player was told of damaged content, for which once a run is enough.</summary>
    bool m_toldOfDamage;

    void ConnectWindows(UIWindowManager windows)
    {
        UIWindowAnimation.DefaultAnimation = WindowMotion;
        GlobalVars.uiNormalRenderNode = SceneObject.FindActive("UI/Normal")!;
        GlobalVars.uiPopUpRenderNode = SceneObject.FindActive("UI/PopUp")!;
        windows.SetDefaultRenderCamera(SceneObject.FindActive("UICamera")!.Get<Camera>()!);
        windows.OnWindowButtonBeforeClick += static (_, _) => GameAudioManager.PlaySound(MergeAudioController.DefaultClickSound);
        // A message may come at any time, such as that of a full disk, and nobody else could take it away. Only the bar lies above its darkness.
        windows.OnClickValidate += static window => window is UIMessageBox
            || !EventStateManager.HasState(EventStateManager.EventState.LockUIEvent) && (FtueManager.Instance is not { HasCharge: true } || window is UIFtue)
            && !(window is UIResPanel && UIMessageBox.IsThere);
        windows.OnValidateWindowBackKey += window => StateIsReady && (window is UIMessageBox || !windows.IsActive<UIFtue>())
            && (!window.IsHud || FtueManager.Instance is not { IsRunning: true } && windows.OnClickValidate?.Invoke(window) != false);
        windows.OnWindowStateValidate += _ => CurentState is { IsComplete: true };
        windows.OnWindowStateChange += OnWindowStateChange;
        windows.OnWindowStateChange += PlayShowSound;
        windows.OnWindowBackKeyClose += static window =>
        {
            if (IsDimmed(window))
                GameAudioManager.PlaySound("sound_close");
        };
    }

    /// <summary>A sound that belongs to one window is always heard, but not when it only comes back.</summary>
    void PlayShowSound(UIWindow window)
    {
        if (window.State is not (UIWindowState.Showing or UIWindowState.Hide) || window.ShowSound.Length == 0 || !IsDimmed(window))
            return;
        if (window is { State: UIWindowState.Showing, ComesBack: false } && (window.ShowSound != UIWindow.UsualShowSound || Time.Now - m_lastWindowTime >= RowSeconds))
            GameAudioManager.PlaySound(window.ShowSound);
        m_lastWindowTime = Time.Now;
    }

    /// <summary>What waits until the map can be touched again.</summary>
    static readonly Stack<Action> m_unExceptFlow = [];

    public static void AddUnExpectFlow(Action action) => m_unExceptFlow.Push(action);

    /// <summary>Runs what came last of all that waits until the map can be touched again.</summary>
    public static void ExecUpExceptFlow()
    {
        if (m_unExceptFlow.TryPop(out Action? action))
            action();
    }

    /// <summary>Tells of a newer version. Who can't be led to it hears nothing of it.</summary>
    protected override void OnFindNewVersion()
    {
        if (!Browser.IsPage(Project!.rateUs_Url))
            return;
        MapPopManager.Add(nameof(UINewVersion)).SetPriority(MapPopManager.PopPriority.High).SetOrder(1000)
            .SetCondition(static () => Instance is { CurentState: MapState { IsComplete: true } }).SetPop<UINewVersion>();
        MapPopManager.CheckPopWindow();
    }

    /// <summary>Tells that content is damaged. Without a word it would only be missing, or a button without an answer.</summary>
    protected override void OnPartDamaged()
    {
        if (m_toldOfDamage)
            return;
        m_toldOfDamage = true;
        MapPopManager.Add("DamagedPart").SetPriority(MapPopManager.PopPriority.High).SetOrder(2000)
            .SetCondition(static () => Instance is { CurentState: MapState { IsComplete: true } })
            .SetPop(static () => Windows.Get<UIMessageBox>().SetTitle("").SetTips(LocalizationManager.GetLocalizationStr("UI_PartDamaged")).SetCenterButton(null).ShowMessage());
    }

    static void OnWindowStateChange(UIWindow window)
    {
        if (window.State == UIWindowState.Showing && (window is UINewItem || IsDimmed(window)))
            FingerManager.Instance?.HideAllFinger();
        // A lesson hides the balloon as it begins. Below a pop it waits for that to end.
        if (window is UIFtue { State: UIWindowState.Hiding } && Windows.CurrentPop == null)
            HotAirBalloonManager.Instance?.RebackBalloon();
        if (!IsDimmed(window))
            return;
        if (window.State == UIWindowState.Showing)
        {
            HotAirBalloonManager.Instance?.HideBalloon();
            if (window.Darkens)
                UIMask.Show(window);
            return;
        }
        if (window.State != UIWindowState.Hiding)
            return;
        HotAirBalloonManager.Instance?.RebackBalloon();
        // A question stands beside the pops, and must not let fingers through when one of them goes.
        if (Windows.Find<UIMessageBox>() is { Activite: true } question && question != window)
            UIMask.Show(question);
        else if (Windows.CurrentPop is { } other && other != window && other.Darkens && IsDimmed(other))
            UIMask.Show(other);
        else
            UIMask.Hide();
    }

    /// <summary>
    /// Whether the screen behind a window gets dark. What tells something in passing leaves the player alone. Rewards and tutorials have a
    /// darkness of their own.
    /// </summary>
    static bool IsDimmed(UIWindow window) => window is not (UIGameTips or UINotice or UICardPackageTip or UINewItem or UIFtue) && window.GetTemplateRenderNodePath() == "UI/PopUp";
}
