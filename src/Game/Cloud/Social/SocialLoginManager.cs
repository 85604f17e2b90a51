using System.Globalization;

namespace Pebblewick;

public enum SocialLoginState { UnLogin, Failed, LoginingToSDK, LoginingToCloud, Success }

/// <summary>
/// Lets players log in with the account that they have on some platform, and writes its name into their account of the game, by which the
/// team finds it again. The game doesn't offer that yet: who wants it makes one of these and opens <see cref="UISaveProgress"/>.
/// </summary>
public sealed class SocialLoginManager
{
    const string Tag = nameof(SocialLoginManager), TypeKey = "SocialLoginType", StateKey = "SocialLoginState";
    const int NoPlatform = -1;

    /// <summary>Seconds for the way to the account of the game.</summary>
    const float BindPatience = 40;

    SocialLoginAdapter m_curLoginAdapter;
    SocialLoginState m_state;
    Action? m_loginSucFunc, m_loginFailedFunc;

    /// <summary>The name is on its way into the account of the game.</summary>
    bool m_needWaittingKii;

    float m_curLoginStateStartTime, m_pauseTime;

    /// <summary>Counts the logins, so that an answer that comes late isn't taken for that of the next one.</summary>
    internal int LoginNumber { get; private set; }

    public SocialLoginManager()
    {
        if (Instance != null)
            throw new InvalidOperationException("重复的单例!");
        Instance = this;
        const string kept = SocialStore.Facebook;
        SocialStore.MoveFromSave(TypeKey, StateKey, kept + "_Id", kept + "_NickName", kept + SocialStore.HeadUrlEnding);
        m_curLoginAdapter = AdapterLogined == (int)SocialPlatform.Facebook ? new FBLoginAdapter() : new EmptyAdapter();
        GameDebug.Log(Tag, $"m_curLoginAdapter:{m_curLoginAdapter}");
        MyInfo = new(SocialStore.Get(KeyOf("_NickName")), SocialStore.Get(KeyOf("_Id")), SocialStore.Get(KeyOf(SocialStore.HeadUrlEnding)));
    }

    /// <param name="PlatformHeadUrl">The address of the picture. It may hold a token.</param>
    public sealed record SDKUser(string NickName, string Id, string PlatformHeadUrl);

    /// <summary>Null as long as the game doesn't offer it.</summary>
    public static SocialLoginManager? Instance { get; private set; }

    public event Action? OnLoginSuccess;

    public SDKUser MyInfo { get; private set; }
    public SocialLoginState CurrentLoginState => m_state;

    /// <summary>Whether the last login has succeeded.</summary>
    public bool AdapterLoginResult { get; private set; }

    /// <summary>The platform of the last successful login, or -1.</summary>
    public static int AdapterLogined => Preferences.GetInt(TypeKey, NoPlatform);

    /// <summary>The platform of the login that goes on, or -1.</summary>
    public int AdapterLogining { get; private set; } = NoPlatform;

    public bool HasCreatedSocialLoginAdapter => m_curLoginAdapter is not EmptyAdapter;
    public bool HasLogined => HasCreatedSocialLoginAdapter && m_curLoginAdapter.IsAuthorizedValid();
    public SocialLoginAdapter GetCurrentAdapter() => m_curLoginAdapter;
    public string GetSocialLoginID() => m_curLoginAdapter.GetSocialLoginID();
    public void CancelSDKLogin() => m_curLoginAdapter.CancelAuthorize();

    /// <summary>Brings <see cref="SocialDatas.Me"/> up to date.</summary>
    public Task RefreshMyInfo() => m_curLoginAdapter.RefreshHead();

    /// <param name="platform">A <see cref="SocialPlatform"/>, or -1 for that of the last time.</param>
    /// <exception cref="InvalidOperationException">The game can't log in there.</exception>
    public void Login(Action? sucFunc, Action? failedFunc, int platform = NoPlatform)
    {
        if (platform < 0)
            AdapterLogining = AdapterLogined;
        else if (platform == (int)SocialPlatform.Google)
            AdapterLogining = platform;
        else if (platform == (int)SocialPlatform.Facebook)
            (m_curLoginAdapter, AdapterLogining) = (new FBLoginAdapter(), platform);
        if (m_curLoginAdapter is EmptyAdapter)
            throw new InvalidOperationException($"错误的SocialLoginAdapter:{m_curLoginAdapter}");
        GameDebug.Log(Tag, $"[socialLogin]CurrentLoginState = {m_state}");
        if (m_state is SocialLoginState.LoginingToSDK or SocialLoginState.LoginingToCloud or SocialLoginState.Success && AdapterLogining == AdapterLogined)
        {
            (m_state == SocialLoginState.Success ? sucFunc : failedFunc)?.Invoke();
            return;
        }
        (m_loginSucFunc, m_loginFailedFunc, m_needWaittingKii) = (sucFunc, failedFunc, false);
        ChangeSDKState(SocialLoginState.LoginingToSDK);
    }

    public void LogOut(Action? done)
    {
        SocialStore.Delete(TypeKey, StateKey);
        m_state = SocialLoginState.UnLogin;
        m_curLoginAdapter.CancelAuthorize();
        done?.Invoke();
    }

    public void ChangeSDKState(SocialLoginState state)
    {
        GameDebug.Log(Tag, string.Create(CultureInfo.InvariantCulture, $"Change to {state} {Time.LocalNow}"));
        if (m_state == SocialLoginState.Failed)
        {
            m_needWaittingKii = false;
            if (state != SocialLoginState.LoginingToSDK)
            {
                GameDebug.Log(Tag, $"[socialLogin]Can only change to LoginingToSDK from failed state{state}");
                return;
            }
            AdapterLoginResult = false;
        }
        else if (m_state == SocialLoginState.Success && state == SocialLoginState.LoginingToCloud)
            return;
        m_state = state;
        switch (state)
        {
            case SocialLoginState.Failed:
                GameDebug.Log(Tag, "[socialLogin]failed!");
                m_curLoginAdapter.CancelAuthorize();
                m_loginFailedFunc?.Invoke();
                break;
            case SocialLoginState.LoginingToSDK:
                GameDebug.Log(Tag, "[socialLogin]Request Authroize");
                Report("Request Login");
                LoginNumber++;
                m_curLoginAdapter.Authorize(AdapterLogining);
                break;
            case SocialLoginState.LoginingToCloud when MyInfo.Id.Length == 0:
                Report("User Data Error");
                ChangeSDKState(SocialLoginState.Failed);
                break;
            case SocialLoginState.LoginingToCloud:
                BindToCloudServer().Forget(Tag);
                break;
            case SocialLoginState.Success:
                GameDebug.Log(Tag, "[socialLogin]Login Suc");
                Preferences.Set(TypeKey, AdapterLogining);
                Preferences.Set(StateKey, 1);
                m_curLoginAdapter.SaveAuthorizeState();
                AdapterLoginResult = true;
                m_loginSucFunc?.Invoke();
                OnLoginSuccess?.Invoke();
                break;
        }
    }

    /// <summary>Takes over who the player is on the platform.</summary>
    public void FillUserData(string nickName, string id, string headUrl)
    {
        MyInfo = new(nickName, id, headUrl);
        LocalUser.Current.SetNickName(nickName);
        SocialStore.Set(KeyOf("_Id"), id);
        SocialStore.Set(KeyOf("_NickName"), nickName);
        SocialStore.Set(KeyOf(SocialStore.HeadUrlEnding), headUrl);
    }

    async Task BindToCloudServer()
    {
        (m_needWaittingKii, m_curLoginStateStartTime) = (true, Time.Now);
        Report("StartBind");
        int login = LoginNumber;
        bool isBound = await GameCloud.Instance!.UploadSocialId(((SocialPlatform)AdapterLogining).ToString(), MyInfo.Id);
        if (!m_needWaittingKii || m_state != SocialLoginState.LoginingToCloud || login != LoginNumber)
            return;   // it took too long, or the player has logged out, and perhaps begun again
        m_needWaittingKii = false;
        ChangeSDKState(isBound ? SocialLoginState.Success : SocialLoginState.Failed);
    }

    public void Update()
    {
        if (m_state != SocialLoginState.LoginingToCloud || !m_needWaittingKii || Time.Now - m_curLoginStateStartTime <= BindPatience)
            return;
        Report("Time out");
        GameDebug.Log(Tag, "[socialLogin]time out!");
        ChangeSDKState(SocialLoginState.Failed);
    }

    public void OnPause() => m_pauseTime = Time.Now;

    /// <summary>The player is back. The time away doesn't count for the login that goes on.</summary>
    public void OnResume()
    {
        float away = Time.Now - m_pauseTime;
        GameDebug.Log(Tag, string.Create(CultureInfo.InvariantCulture, $"[socialLogin]resume time delay {away}"));
        m_curLoginStateStartTime += away;
    }

    internal static void Report(string what) => AnalyticsManager.LogEvent<AnalyticsGA>($"SocialLogin:{what}");

    string KeyOf(string ending) => m_curLoginAdapter.StoredAs + ending;
}
