namespace Pebblewick;

/// <summary>Shows what players agree to. Where the law wants it, they are asked whether ads may know them.</summary>
public sealed class UIPrivacyPolicy : UIWindow
{
    const string Consent = "AdsGdpr";

    [Child("ButtonAccept")] SceneObject m_accept = null!;

    string m_urlService = "", m_urlPrivacy = "";
    bool m_isGdpr;

    /// <param name="isGdpr">There is a question to answer, not only something to read.</param>
    public void SetPrivacyPolicy(bool isGdpr, string urlService, string urlPrivacy) => (m_isGdpr, m_urlService, m_urlPrivacy) = (isGdpr, urlService, urlPrivacy);

    protected override void OnPreShow() => m_accept.SetActive(m_isGdpr);

    [Click("ButtonService")]
    void OnClickService() => Browser.Open(m_urlService);

    [Click("ButtonPrivacy")]
    void OnClickPrivacy() => Browser.Open(m_urlPrivacy);

    [Click("ButtonAccept")]
    static void OnClickAccept()
    {
        DB.SetBool(Consent, true);
        GameApp.Ads?.SendAcceptGdpr();
        Windows.ClosePop();
    }

    [Click("ButtonClose")]
    protected override void OnBackKey() => Windows.ClosePop();
}
