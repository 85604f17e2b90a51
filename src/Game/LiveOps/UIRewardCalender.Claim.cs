namespace Pebblewick;

/// <summary>
/// The moment of the day: its gift is shown, a stamp comes down in its place, a second print flies to the sun of the month, the bar runs on,
/// and the chests that it reaches open. All of it belongs to the player since the tap, so it may be cut short anywhere.
/// </summary>
partial class UIRewardCalender
{
    const float BarSeconds = 1, LastBarSeconds = .2f;

    /// <summary>So long the reveal needs to cover the chest that has flown to its place.</summary>
    const float CoverSeconds = .2f;

    [Child("SignImage")] ClipPlayer m_signImage = null!;
    [Child("Spark")] SceneObject m_spark = null!;

    /// <summary>The chests that are still to be opened before the player's eyes.</summary>
    readonly List<(int Place, RewardReveal Gift)> m_opening = [];

    /// <summary>A claim is on its way; the player wanted to leave with it; and a chest was opened, so that he stays after all.</summary>
    bool m_claimed, m_clickClose, m_hasOpened;

    void Claim(bool forAd)
    {
        bool isFirst = !Manager.IsClaimToday();
        if (m_claimed || Manager.Claim(forAd) is not { } claimed)
            return;
        m_claimed = true;
        m_opening.Clear();
        m_opening.AddRange(claimed.Chests);
        m_buttons.SetActive(false);
        m_chestTip.SetActive(false);
        SevenRewardItem day = m_days[Manager.CurrentDay];
        day.ShowEmpty();
        claimed.Gift.onComplete = () => Stamp(day, isFirst ? () => FlyPrint(day) : Finish);
        GameRewardManager.Instance!.Show(claimed.Gift, UIWindowManager.WindowMode.Normal);
    }

    void Stamp(SevenRewardItem day, Action next)
    {
        if (!Activite)
            return;
        day.Refresh(Manager.CurrentDay, Manager.CurrentDay, isTaken: true);
        day.PlayStamp(next);
    }

    void FlyPrint(SevenRewardItem day)
    {
        if (!Activite)
            return;
        if (GameApp.Instance!.CurentState!.Pool.CreateTemplate("Effect_SevenSign", SceneObjectPool.CacheLevel.NoRelease, logError: true) is not { } print)
        {
            FillBar();
            return;
        }
        AgileManager.Mode1("UI_GetSevenReward").Object(print).MoveFromTo(day.Object.Transform.Position, m_signImage.Transform.Position).OnAllComplete(() =>
        {
            m_signImage.Play("Ani_GetSeven_Sign");
            GameAudioManager.PlaySound("sound_collect");
            FillBar();
        }).Play();
    }

    void FillBar()
    {
        if (!Activite)
            return;
        RefreshChests();
        m_spark.SetActive(true);
        GameAudioManager.PlaySound("sound_battlepass_progress");
        float seconds = Manager.CurrentData.m_totalSignDays == RewardCalenderManager.MonthDays ? LastBarSeconds : BarSeconds;
        Tween.To(m_process, static bar => bar.Value, (bar, value) =>
        {
            bar.Value = value;
            RectTransform room = (RectTransform)bar.Fill!.Parent!;
            m_spark.Transform.Position = room.ToWorld(new(room.Width * (value - .5f), 0, 0));
        }, MonthProgress, seconds).OnComplete(() =>
        {
            m_spark.SetActive(false);
            OpenChest();
        }).Play();
    }

    /// <summary>Opens the next chest, until there are no more: its picture flies to where the reveal has its box.</summary>
    void OpenChest()
    {
        if (!Activite)
            return;
        if (m_opening.Count == 0)
        {
            Finish();
            return;
        }
        (int place, RewardReveal gift) = m_opening[0];
        SceneObject box = m_chests[place].Unlock();
        GameAudioManager.PlaySound("sound_dailychestbreak");
        AgileManager.Mode2("TargetGoTo1", box).MoveFromTo(box.Transform.Position, Windows.Get<UINewItem>().GetRewardBoxPos()).BanOriginal().OnAllComplete(() =>
        {
            Timer.AddDelayFunc(CoverSeconds, box.Destroy);
            if (!Activite)
                return;
            m_hasOpened = true;
            m_opening.RemoveAt(0);
            gift.onComplete = OpenChest;
            GameRewardManager.Instance!.Show(gift, UIWindowManager.WindowMode.Normal);
            RefreshChests();
        }).Play();
    }

    /// <summary>The calendar leaves unless there is something more to take, or to look at.</summary>
    void Finish()
    {
        if (!Activite)
            return;
        if (m_hasOpened || !m_clickClose && Manager.GetRewardCount() > 0)
            Refresh();
        else
            Windows.ClosePop();
    }
}
