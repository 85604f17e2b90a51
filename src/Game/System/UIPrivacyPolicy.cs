/*
 * Shows links to two texts and, when m_isGdpr is set, takes consent: accepting stores 1 under the
 * consent key and closes, while ButtonClose closes and stores nothing.
 */
namespace Pebblewick;

/// <summary>Shows what players agree to. Where the law wants it, they are asked whether ads may know them.</summary>
public sealed class UIPrivacyPolicy : UIWindow
{
    const string Consent = "AdsGdpr";

    [Child] SceneObject? ButtonClose = null;

    string m_urlService = "", m_urlPrivacy = "";
    bool m_isGdpr;

    /// <summary>
    /// Call it before the window is shown, since OnPreShow reads isGdpr for the close button; the
    /// links are read only when clicked.
    /// </summary>
    public void SetPrivacyPolicy(bool isGdpr, string urlService, string urlPrivacy) => (m_isGdpr, m_urlService, m_urlPrivacy) = (isGdpr, urlService, urlPrivacy);

    protected override void OnPreShow() => ButtonClose?.SetActive(m_isGdpr);

    [Click("ButtonService")]
    void OnClickService() => Browser.Open(m_urlService);

    [Click("ButtonPrivacy")]
    void OnClickPrivacy() => Browser.Open(m_urlPrivacy);

    [Click("ButtonAccept")]
    void OnClickAccept()
    {
        if (!m_isGdpr)
            return;
        DB.SetInt(Consent, 1);
        Windows.ClosePop();
    }

    [Click("ButtonClose")]
    protected override void OnBackKey()
    {
        if (m_isGdpr)
            Windows.ClosePop();
    }
}
