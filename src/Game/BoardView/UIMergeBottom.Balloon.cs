namespace Pebblewick;

/// <summary>The way of the balloon across the bar. What it brings and when it comes is the matter of <see cref="HotAirBalloonManager"/>.</summary>
partial class UIMergeBottom
{
    /// <summary>Seconds until it is back at the start without its last balloon, and until the next one may come.</summary>
    const float CrashSeconds = .3f, NextBalloonSeconds = 3;

    [Child("BalloonStart")] Transform m_balloonStart = null!;
    [Child("BalloonEnd")] Transform m_balloonEnd = null!;

    /// <summary>Where this leg begins and ends, as parts of the way. The way itself moves with the bar and with the size of the window.</summary>
    float m_from, m_to;

    /// <summary>Seconds of this leg, and those of them that are over.</summary>
    float duration, startTime;

    bool pauseBalloon, needShowBalloonUI;

    static HotAirBalloonManager Balloon => HotAirBalloonManager.Instance!;

    float Covered => duration > 0 ? float.Lerp(m_from, m_to, Math.Min(1, startTime / duration)) : 0;

    public virtual void StartDownBalloon()
    {
        Fly(0, 1, HotAirBloonSettingData.Instance.duration);
        pauseBalloon = needShowBalloonUI = false;
    }

    /// <summary>One of its balloons has burst.</summary>
    public virtual void SlowDownBalloon() => Fly(Covered, 1, (duration - startTime) * HotAirBloonSettingData.Instance.slowTime);

    /// <summary>The last one has burst. What it carried is offered when it has come down.</summary>
    public virtual void CrashBalloon()
    {
        if (!Balloon.IsPlaying())
            return;   // it was gone before the burst was over
        Fly(Covered, 0, CrashSeconds);
        needShowBalloonUI = true;
        CountDownManager.Instance!.StartCountDown(HotAirBalloonManager.GENERATE_TIME, NextBalloonSeconds, CountDownManager.CountDownType.Local);
    }

    public virtual void PauseBalloon() => pauseBalloon = true;
    public virtual void ContinueBalloon() => pauseBalloon = false;

    void Fly(float from, float to, float seconds) => (m_from, m_to, duration, startTime) = (from, to, seconds, 0);

    void UpdateBalloon()
    {
        if (pauseBalloon || !Balloon.IsPlaying())
            return;
        startTime += Time.Delta;
        if (startTime < duration)
        {
            Vector3 place = Vector3.Lerp(m_balloonStart.Position, m_balloonEnd.Position, Covered);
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
