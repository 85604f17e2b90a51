namespace Pebblewick;

/// <summary>The way of the balloon across the bar. What it brings and when it comes is the matter of <see cref="HotAirBalloonManager"/>.</summary>
partial class UIMergeBottom
{
    /// <summary>Seconds until it is back at the start without its last balloon, and until the next one may come.</summary>
    const float CrashSeconds = .3f, NextBalloonSeconds = 3;

    [Child("BalloonStart")] Transform m_balloonStart = null!;
    [Child("BalloonEnd")] Transform m_balloonEnd = null!;

    /// <summary>Within the bar, since a balloon may come while that still opens.</summary>
    Vector3 fromPos, toPos;

    /// <summary>Seconds of this leg, and those of them that are over.</summary>
    float duration, startTime;

    bool pauseBalloon, needShowBalloonUI;

    static HotAirBalloonManager Balloon => HotAirBalloonManager.Instance!;
    Vector3 BalloonPlace => transform.ToLocal(Balloon.GetBalloonPos());

    public virtual void StartDownBalloon()
    {
        Fly(m_balloonStart.LocalPosition, m_balloonEnd.LocalPosition, HotAirBloonSettingData.Instance.duration);
        pauseBalloon = needShowBalloonUI = false;
    }

    /// <summary>One of its balloons has burst.</summary>
    public virtual void SlowDownBalloon() => Fly(BalloonPlace, toPos, (duration - startTime) * HotAirBloonSettingData.Instance.slowTime);

    /// <summary>The last one has burst. What it carried is offered when it has come down.</summary>
    public virtual void CrashBalloon()
    {
        if (!Balloon.IsPlaying())
            return;   // it was gone before the burst was over
        Fly(BalloonPlace, m_balloonStart.LocalPosition, CrashSeconds);
        needShowBalloonUI = true;
        CountDownManager.Instance!.StartCountDown(HotAirBalloonManager.GENERATE_TIME, NextBalloonSeconds, CountDownManager.CountDownType.Local);
    }

    public virtual void PauseBalloon() => pauseBalloon = true;
    public virtual void ContinueBalloon() => pauseBalloon = false;

    void Fly(Vector3 from, Vector3 to, float seconds) => (fromPos, toPos, duration, startTime) = (from, to, seconds, 0);

    void UpdateBalloon()
    {
        if (pauseBalloon || !Balloon.IsPlaying())
            return;
        startTime += Time.Delta;
        if (startTime < duration)
        {
            Vector3 place = transform.ToWorld(Vector3.Lerp(fromPos, toPos, startTime / duration));
            Balloon.SetBalloonPos(place.X, place.Y, place.Z);
            return;
        }
        Balloon.BalloonVanish();
        if (!needShowBalloonUI)
            return;
        needShowBalloonUI = false;
        Balloon.OnClickBalloon();
    }
}
