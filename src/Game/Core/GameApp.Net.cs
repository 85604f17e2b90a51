namespace Pebblewick;

/// <summary>Looks at the start and whenever the player comes back whether and how the network answers, and how fast.</summary>
partial class GameApp
{
    /// <summary>Seconds after which nobody waits for the sites any more, and for which an answer holds.</summary>
    const float LongestProbe = 30, AnswerHolds = 300;

    const float Never = float.NegativeInfinity;

    /// <summary>When the sites were last asked, and when one last answered.</summary>
    float m_startPingTime, m_lastPingTime = Never;

    float m_pingDuration;
    bool m_isPinging;

    /// <summary>How the machine is connected; <see cref="NetState.Dectect"/> while it is not.</summary>
    public NetState Net { get; private set; }

    /// <summary>Told by the first answer of the network.</summary>
    public NetQuality GetNetQuality() => m_pingDuration switch
    {
        <= 0 => NetQuality.None,
        <= 3 => NetQuality.Good,
        <= 5 => NetQuality.Normal,
        <= 10 => NetQuality.Slow,
        _ => NetQuality.VerySlow,
    };

    /// <summary>
    /// Asks some sites in turn until one answers. With no sites set, the machine's own word has to do. It can be called at any time: nobody is asked
    /// while others still are, or while an answer holds.
    /// </summary>
    public async void DetectNet()
    {
        List<NetProbeSetting.Site> sites = NetProbeSetting.Load().Sites.FindAll(static site => site.url.Length > 0);
        if (sites.Count == 0)
        {
            if (Net != Reached())
                Connect(isFirst: Net == NetState.None);
            return;
        }
        float now = Time.Now;
        if (m_isPinging && now - m_startPingTime < LongestProbe || Net != NetState.Dectect && now - m_lastPingTime < AnswerHolds)
            return;
        (m_startPingTime, m_isPinging) = (now, true);
        foreach (NetProbeSetting.Site site in sites)
            await PingNet(site.url, site.tag);
    }

    /// <summary>Asks one site, unless another has answered already. A failed connection is an answer, too.</summary>
    public async Task PingNet(string url, string pingTag)
    {
        if (!m_isPinging)
            return;
        float asked = Time.Now;
        using var request = WebRequest.Get(url);
        await request.Send();
        if (request.Outcome == WebOutcome.ProtocolError)
            return;
        if (m_isPinging)
        {
            if (m_lastPingTime < m_startPingTime)
                m_pingDuration = Time.Now - m_startPingTime;
            Connect(isFirst: m_lastPingTime == Never);
            m_isPinging = Net == NetState.Dectect;
        }
        OnPing(Net, pingTag, Time.Now - asked);
        m_lastPingTime = Time.Now;
    }

    void Connect(bool isFirst)
    {
        Net = Reached();
        OnConnectNet(Net, isFirst);
    }

    static NetState Reached() => Host.Current.Platform.Device.Reachability switch
    {
        Reachability.Carrier => NetState.Mobile,
        Reachability.LocalNetwork => NetState.Wifi,
        _ => NetState.Dectect,
    };
}
