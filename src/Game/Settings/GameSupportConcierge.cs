using System.Text;

namespace Pebblewick;

/// <summary>
/// The way from the game to the pages on which the team answers players. It belongs to the first scene. Without addresses there are no such
/// pages: nothing opens then, and nobody is asked.
/// </summary>
public sealed class GameSupportConcierge : MBSingleton<GameSupportConcierge>
{
    const string Tag = "GameSupport", OwnAddresses = "support.json", DefaultIdentifier = "default";

    /// <summary>The addresses of the page itself, and of the server that knows whether an answer waits. Without a slash at the end.</summary>
    public string webBaseUrl = "", apiBaseUrl = "";

    /// <summary>The name by which the page leads back into the game.</summary>
    public string customIdentifier = DefaultIdentifier;

    /// <summary>A page has led the player back into the game, by this address.</summary>
    public event Action<string>? onDeepLinkReceived;

    public bool HasPage => Browser.IsPage(webBaseUrl);

    static string UserId => GameCloud.Instance?.GetUserId() ?? "";

    /// <summary>What the links of the page begin with. The program must be registered for it.</summary>
    public static string Scheme(string identifier = DefaultIdentifier) => $"qvgamesupport-{identifier.ToLowerInvariant().Trim()}";

    /// <summary>A developer's machine may have addresses of its own beside the save.</summary>
    protected override void Awake()
    {
        if (OptionalFile.Read<Addresses>(Host.Current.Platform.Data, OwnAddresses) is { } own)
            (webBaseUrl, apiBaseUrl) = (own.webBaseUrl, own.apiBaseUrl);
        Host.Current.LinkOpened += OnDeepLink;
        if (Host.Current.LaunchAddress.Length > 0)
            OnDeepLink(Host.Current.LaunchAddress);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Host.Current.LinkOpened -= OnDeepLink;
    }

    /// <summary>Hands on the address by which a page leads back into the game. The log keeps no more of it than what can't be secret.</summary>
    void OnDeepLink(string link)
    {
        Log.Info($"[{Tag}] 收到 Deep Link 跳转: {link.Split('?', '#')[0]}");
        onDeepLinkReceived?.Invoke(link);
    }

    /// <summary>Opens the page for this player, who reads the answers there.</summary>
    public void OpenSupport()
    {
        if (!HasPage)
            return;
        MarkAsRead(UserId, static _ => UISetting.LookForReply());
        Browser.Open($"{webBaseUrl}/?data={Uri.EscapeDataString(GenerateDataParam(Describe(LocalUser.Current)))}");
    }

    SupportPayload Describe(LocalUser player) => new()
    {
        uid = UserId,
        user_name = UserId,
        role_name = player.NickName,
        level = player.MergeLevel,
        app_id = $"{GameApp.Instance?.Project?.code}",
        lt = GameApp.LT,
        revenue_ad = (float)DB.GetDouble(AdsAdapter.RevenueKey),
        ad_watch_count = DB.GetInt(AdsAdapter.VideoCountKey),
        packageName = GamePluginSetting.GetPackageName(),
        app_version = GameApp.Version,
        return_url = $"{Scheme(customIdentifier)}://",
        ts = new DateTimeOffset(Time.UtcNow).ToUnixTimeSeconds(),
        nonce = Guid.NewGuid().ToString()[..8],
    };

    /// <summary>What the page is told, in the form in which it takes it.</summary>
    public static string GenerateDataParam(SupportPayload player) => "mock_" + Convert.ToBase64String(Encoding.UTF8.GetBytes(EngineJson.Write(player)));

    /// <summary>Asks for this player whether an answer waits.</summary>
    public void CheckForReply(Action<bool> onResult) => CheckForReply(UserId, onResult);

    public async void CheckForReply(string uid, Action<bool> onResult)
    {
        bool hasReply = uid.Length > 0 && apiBaseUrl.Length > 0 && await HasReply(uid);
        if (this.Alive())
            onResult(hasReply);
    }

    async Task<bool> HasReply(string uid)
    {
        using var request = WebRequest.Get($"{apiBaseUrl}/api/player/check-reply?uid={Uri.EscapeDataString(uid)}");
        await request.Send();
        if (request.Outcome != WebOutcome.Success)
        {
            Log.Warning("[GameSupport] 检查回复状态失败: " + request.Error);
            return false;
        }
        try
        {
            return EngineJson.Read<ReplyCheckResponse>(request.Bytes) is { hasReply: true };
        }
        catch (InvalidDataException)
        {
            return false;
        }
    }

    /// <summary>Tells the server that the player has seen the answers.</summary>
    public async void MarkAsRead(string uid, Action<bool>? onComplete)
    {
        bool isTold = false;
        if (apiBaseUrl.Length > 0)
        {
            using var request = WebRequest.Post($"{apiBaseUrl}/api/player/mark-read?uid={Uri.EscapeDataString(uid)}", []);
            request.SetHeader("Content-Type", "application/x-www-form-urlencoded");
            await request.Send();
            isTold = request.Outcome == WebOutcome.Success;
        }
        onComplete?.Invoke(isTold);
    }

    /// <summary>What the page is told of the player. The names are those of the page.</summary>
    public sealed class SupportPayload
    {
        public string uid = "", user_name = "", role_name = "";
        public int level;
        public string app_id = "";
        public int lt;

        /// <summary>Nobody pays in this game.</summary>
        public float revenue_payment;

        public float revenue_ad;
        public int ad_watch_count;
        public string packageName = "", platform = "android", app_version = "", return_url = "";
        public long ts;
        public string nonce = "";
    }

    public sealed class ReplyCheckResponse
    {
        public bool hasReply;
    }

    public sealed class Addresses
    {
        public string webBaseUrl = "", apiBaseUrl = "";
    }
}
