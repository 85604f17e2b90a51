namespace Pebblewick;

/// <summary>Looks once at the start whether and how the network answers, and how fast.</summary>
partial class GameApp
{
    static float s_pingDuration;

    /// <summary>How the machine is connected; <see cref="NetState.Dectect"/> while it is not.</summary>
    public NetState Net { get; private set; }

    /// <summary>Told by the first answer of the network.</summary>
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
        List<NetProbeSetting.Site> sites = NetProbeSetting.Load().Sites.FindAll(static site => site.url.Length > 0);
        if (sites.Count == 0)
            Connect(isFirst: true);

        float start = Time.Now;
        bool isFirst = true;
        foreach (NetProbeSetting.Site site in sites)
        {
            float asked = Time.Now;
            using var request = WebRequest.Get(site.url);
            await request.Send();
            if (request.Outcome == WebOutcome.ProtocolError)
                continue;
            if (isFirst)
                s_pingDuration = Time.Now - start;
            Connect(isFirst);
            OnPing(Net, site.tag, Time.Now - asked);
            isFirst = false;
            if (Net != NetState.Dectect)
                return;
        }
    }

    void Connect(bool isFirst)
    {
        Net = Host.Current.Platform.Device.Reachability switch
        {
            Reachability.Carrier => NetState.Mobile,
            Reachability.LocalNetwork => NetState.Wifi,
            _ => NetState.Dectect,
        };
        OnConnectNet(Net, isFirst);
    }
}
