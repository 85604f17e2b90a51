namespace Pebblewick;

/// <summary>The village at the start. A tap leads into it.</summary>
public sealed class UILogin : UIWindowManager.UIWindow
{
    const float ButtonPause = .8f;

    ClipPlayer m_bgAnim = null!, m_logoAnim = null!;
    Button m_loginBtn = null!;

    public override string GetUIName() => nameof(UILogin);

    protected override void OnCreate()
    {
        m_bgAnim = GetChildComponent<ClipPlayer>("LoadingImg")!;
        m_logoAnim = GetChildComponent<ClipPlayer>("Logo")!;
        m_loginBtn = GetChildComponent<Button>("BtnLogin")!;
        // Not through the window, which listens only once it stands: an early tap counts, too.
        m_loginBtn.Clicked += Enter;
    }

    protected override void OnPreShow()
    {
        m_loginBtn.Interactable = true;
        ShowButton(Find("ImageLogin", transform)!.Object).Forget(nameof(UILogin));
        m_bgAnim.CustomPlay("Ani_Login_Open").OnComplete(() =>
        {
            if (!transform.Alive())
                return;
            m_bgAnim.Play("Ani_Login_Idle_new");
            m_logoAnim.Play("Ani_LogoDesign");
        }).Start();
    }

    static async Task ShowButton(SceneObject button)
    {
        await Wait.Seconds(ButtonPause, button);
        AgileManager.Mode2("ShowLoginBtn", button).Play();
    }

    void Enter()
    {
        m_loginBtn.Interactable = false;
        GameAudioManager.PlaySound(MergeAudioController.DefaultClickSound);
        UIWindowManager.Instance!.Hide(this);
        LocalUser player = LocalUser.Current;
        if (!GameBundleManager.ExistInLocal(MapState.BundleOf(player.LastViewMapId)))
            player.GoToFirstMap();
        GameApp.Instance!.ChangeState(new MapState(player.LastViewMapId, MapState.LoadingType.LoadMap));
        AnalyticsManager.LogEvent<AnalyticsFirebase>("login");
    }
}
