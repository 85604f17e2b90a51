/*
 * Shows one of four panels, for the offer, the wait, success or failure, and starts a login
 * through SocialLoginManager. The callbacks given to Login choose the last panel; retrying goes
 * the same way again.
 */
namespace Pebblewick;

/// <summary>Offers to log in with an account that the player has elsewhere, so that his village can be found again.</summary>
public sealed class UISaveProgress : UIWindow
{
    [Child("PanelLogin")] SceneObject m_panelLogin = null!;
    [Child("PanelLoading")] SceneObject m_panelLoading = null!;
    [Child("PanelSuccess")] SceneObject m_panelSuccess = null!;
    [Child("PanelFailed")] SceneObject m_panelFailed = null!;
    [Child("ButtonApple")] SceneObject m_buttonApple = null!;
    [Child("ButtonGoogle")] SceneObject m_buttonGoogle = null!;

    protected override void OnPreShow()
    {
        Show(m_panelLogin);
        m_buttonApple.SetActive(false);   // the game can't log in there
        m_buttonGoogle.SetActive(true);
    }

    void Show(SceneObject panel)
    {
        foreach (SceneObject each in (SceneObject[])[m_panelLogin, m_panelLoading, m_panelSuccess, m_panelFailed])
            each.SetActive(each == panel);
    }

    [Click("ButtonGoogle")]
    void OnClickGoogle()
    {
        // Has to come before Login, which may call back before it returns, as when the player is
        // already logged in; the loading panel would then cover the result.
        Show(m_panelLoading);
        try
        {
            SocialLoginManager manager = SocialLoginManager.Instance ?? throw new InvalidOperationException("The game offers no login.");
            manager.Login(() => Show(m_panelSuccess), () => Show(m_panelFailed), (int)SocialPlatform.Google);
        }
        catch (InvalidOperationException error)
        {
            // Both a missing manager and a refusal by Login end here. Login refuses before it
            // takes the callbacks, so the panel is set by hand.
            GameDebug.LogError(Name, error.Message);
            Show(m_panelFailed);
        }
    }

    [Click("ButtonRetry")]
    void OnClickRetry()
    {
        OnPreShow();
        OnClickGoogle();
    }

    [Click("ButtonContinue"), Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
