/*
 * Answers ad requests without a network, as Mode says at the moment of each call. News goes
 * through the callback that Init keeps; before Init it goes nowhere. When ads play, Show opens
 * UIMockADS, whose callbacks tell Displayed and then lead to End.
 */
using static Pebblewick.AdNews;
using static Pebblewick.StandIns;

namespace Pebblewick;

/// <summary>Answers as a network of ads does, in every way that one can.</summary>
sealed class StandInAds : IAdNetwork
{
    const string Network = "Pebblewick", Country = "None";
    const double Revenue = .01;

    Action<AdNews> m_tell = static _ => { };

    public void Init(Action<string> onReady, Action<AdNews> onNews)
    {
        m_tell = onNews;
        onReady(Country);
    }

    /// <summary>
    /// Only Empty fails here. Under Fails the ad still loads, so that the failure comes at Show.
    /// </summary>
    public void Load(AdType type, string adUnitId) => Tell(type, Mode == Answer.Empty ? Kind.LoadFailed : Kind.Loaded, adUnitId);

    public bool IsReady(AdType type, string adUnitId) => Mode != Answer.Empty;

    public void Show(AdType type, string adUnitId)
    {
        // The other modes match no case, so the caller hears nothing at all.
        switch (Mode)
        {
            case Answer.Plays:
                Windows.Show<UIMockADS>(window => window.Play(
                    onShown: () => Tell(type, Kind.Displayed, adUnitId),
                    onHidden: isWatched => End(type, adUnitId, isWatched)));
                break;
            case Answer.Fails:
                Tell(type, Kind.DisplayFailed, adUnitId);
                break;
        }
    }

    /// <summary>
    /// Hidden comes last, so a listener knows by then whether there was a reward. A video closed
    /// after 2 of its 4.5 seconds tells RevenuePaid and Hidden only.
    /// </summary>
    void End(AdType type, string adUnitId, bool isWatched)
    {
        Tell(type, Kind.RevenuePaid, adUnitId);
        if (isWatched && type == AdType.Video)
            Tell(type, Kind.RewardReceived, adUnitId);
        Tell(type, Kind.Hidden, adUnitId);
    }

    void Tell(AdType type, Kind what, string adUnitId) =>
        m_tell(new(type, what, adUnitId, Network, Revenue, what == Kind.DisplayFailed ? "StandIn" : ""));
}
