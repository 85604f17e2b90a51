/*
 * Plays the opening of the start screen and turns one tap into the change to the map state. The
 * button is wired at creation and works from then on, while the clips and the button's entrance
 * run beside it without holding it up. Enter picks a map that is on the device and hands over to
 * MapState.
 */
namespace Pebblewick;

/// <summary>The village at the start. A tap leads into it.</summary>
public sealed class UILogin : UIWindow
{
    const float ButtonPause = .8f;

    [Child("LoadingImg")] ClipPlayer m_bgAnim = null!;
    [Child("Logo")] ClipPlayer m_logoAnim = null!;
    [Child("BtnLogin")] Button m_loginBtn = null!;
    [Child("ImageLogin")] SceneObject m_loginImage = null!;

    [Child("HelpBtn")] SceneObject m_help = null!;

    // Not through the window, which listens only once it stands: an early tap counts, too.
    protected override void OnCreate() => m_loginBtn.Clicked += Enter;

    protected override void OnPreShow()
    {
        // Enter switches the button off, so each showing has to switch it on again.
        m_loginBtn.Interactable = true;
        m_help.SetActive(MergeApp.SupportConcierge is { HasPage: true });
        ShowButton(m_loginImage).Forget(nameof(UILogin));
    }

    /// <summary>A clip can be seen only when the window is there.</summary>
    protected override Task OnPreShowAsync()
    {
        m_bgAnim.CustomPlay("Ani_Login_Open").OnComplete(() =>
        {
            // The clip can end after the window was destroyed, and its players must not be touched
            // then.
            if (!transform.Alive())
                return;
            m_bgAnim.Play("Ani_Login_Idle_new");
            m_logoAnim.Play("Ani_LogoDesign");
        }).Start();
        return Task.CompletedTask;
    }

    /// <summary>
    /// Nobody awaits this, so the pause of .8 seconds delays the animation only.
    /// </summary>
    static async Task ShowButton(SceneObject button)
    {
        await Wait.Seconds(ButtonPause, button);
        AgileManager.Mode2("ShowLoginBtn", button).Play();
    }

    [Click("HelpBtn")]
    static void OnClickHelp() => MergeApp.SupportConcierge?.OpenSupport();

    void Enter()
    {
        // Off before the rest, so that a second tap can't start another state change.
        m_loginBtn.Interactable = false;
        Windows.Hide<UILogin>();
        LocalUser player = LocalUser.Current;
        // Without the map's bundle on the device, the first map is chosen instead. The id is read
        // again for the new state, so that this choice counts.
        if (!GameBundleManager.ExistInLocal(MapState.BundleOf(player.LastViewMapId)))
            player.GoToFirstMap();
        GameApp.Instance!.ChangeState(new MapState(player.LastViewMapId, MapState.LoadingType.LoadMap));
        AnalyticsManager.LogEvent<AnalyticsFirebase>("login");
        ShuShuSDK.Track_first_click_enter();
    }
}
