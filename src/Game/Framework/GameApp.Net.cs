namespace Pebblewick;

/// <summary>Looks once at the start whether the network really answers, and how fast.</summary>
partial class GameApp
{
    static float s_pingDuration;

    public NetState Net { get; private set; }

    public NetQuality GetNetQuality() => s_pingDuration switch
    {
        <= 0 => NetQuality.None,
        <= 3 => NetQuality.Good,
        <= 5 => NetQuality.Normal,
        <= 10 => NetQuality.Slow,
        _ => NetQuality.VerySlow,
    };

    /// <summary>Asks some sites in turn until one answers. With no sites set, the machine's own word has to do.</summary>
    async void DetectNet()
    {
        List<NetProbeSetting.Site> sites = NetProbeSetting.Load().Sites.FindAll(site => site.url.Length > 0);
        if (sites.Count == 0)
        {
            Connect();
            return;
        }
        float start = Time.Now;
        foreach (NetProbeSetting.Site site in sites)
        {
            float asked = Time.Now;
            using var request = WebRequest.Get(site.url);
            await request.Send();
            if (request.Outcome == WebOutcome.ProtocolError || !Connect())
                continue;
            s_pingDuration = Time.Now - start;
            OnPing(Net, site.tag, Time.Now - asked);
            return;
        }
    }

    bool Connect()
    {
        Net = Host.Current.Platform.Device.Reachability switch
        {
            Reachability.Carrier => NetState.Mobile,
            Reachability.LocalNetwork => NetState.Wifi,
            _ => NetState.None,
        };
        if (Net == NetState.None)
            return false;
        OnConnectNet(Net, isFirst: true);
        return true;
    }
}
