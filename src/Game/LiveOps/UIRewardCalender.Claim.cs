namespace Pebblewick;

/// <summary>
/// The moment of the day: its gift leaps out, a stamp comes down in its place, a second print flies to the sun of the month, the bar runs on,
/// and the chests that it reaches open. All of it belongs to the player since the tap, so it may be cut short anywhere.
/// </summary>
partial class UIRewardCalender
{
    /// <summary>How long the gift, and what was in a chest, can be looked at.</summary>
    const float GiftSeconds = .55f, ChestSeconds = .9f;

    /// <summary>When the stamp meets the page, in its clip.</summary>
    const float StampSeconds = .12f;

    const float BarSeconds = 1, LastBarSeconds = .2f;

    /// <summary>The last word stands so long before the calendar leaves.</summary>
    const float GoodbyeSeconds = 1.4f;

    [Child("Stamp")] ClipPlayer m_stamp = null!;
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
        claimed.Gift.leapFrom = day.Gifts;
        claimed.Gift.restSeconds = GiftSeconds;
        claimed.Gift.onComplete = () => WhenLanded(isFirst ? () => Stamp(day) : Finish);
        GameRewardManager.Instance!.Show(claimed.Gift, UIWindowManager.WindowMode.Normal);
        day.ShowEmpty();
    }

    /// <summary>Goes on when everything has landed. What flies in a swarm reports before the last of it is home.</summary>
    static void WhenLanded(Action next) => Timer.AddDelayFunc(static () => !Windows.Get<UIResPanel>().IsCollecting(), next);

    void Stamp(SevenRewardItem day)
    {
        if (!Activite)
            return;
        m_stamp.SetActive(true);
        m_stamp.Transform.Position = day.Object.Transform.Position;
        m_stamp.Play("calendar_stamps");
        Timer.AddDelayFunc(StampSeconds, () =>
        {
            if (!Activite)
                return;
            GameAudioManager.PlaySound("sound_stamp");
            Vibration.Play(Haptic.Light);
            day.Refresh(Manager.CurrentDay, Manager.CurrentDay, isTaken: true);
            day.Bounce();
            Timer.AddDelayFunc(StampSeconds * 2, () => FlyPrint(day));
        });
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
        m_stamp.SetActive(false);
        m_opening.ForEach(chest => m_chests[chest.Place].Rattle());
        m_spark.SetActive(true);
        GameAudioManager.PlaySound("sound_battlepass_progress");
        float seconds = Manager.CurrentData.m_totalSignDays == Config.monthSignTargetDays[^1] ? LastBarSeconds : BarSeconds;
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

    /// <summary>Opens the next chest, until there are no more.</summary>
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
        (gift.boxType, gift.flyBox, gift.boxSound, gift.restSeconds) = (1, m_chests[place].Box, "sound_dailychestbreak", ChestSeconds);
        gift.onComplete = () => WhenLanded(OpenChest);
        m_hasOpened = true;
        GameRewardManager.Instance!.Show(gift, UIWindowManager.WindowMode.Normal);
        m_opening.RemoveAt(0);
        RefreshChests();
    }

    /// <summary>Everything has landed. The calendar leaves unless there is something more to take, or to look at.</summary>
    void Finish()
    {
        if (!Activite)
            return;
        (bool isLeaving, bool hasOpened) = (m_clickClose, m_hasOpened);
        Refresh();
        if (hasOpened)
            return;
        if (isLeaving)
            Windows.ClosePop();
        else if (Manager.GetRewardCount() == 0)
            Timer.AddDelayFunc(GoodbyeSeconds, () =>
            {
                bool isDone = !m_claimed && Manager.GetRewardCount() == 0;   // midnight may have brought another one
                if (isDone && Windows.CurrentPop == this && State == UIWindowManager.UIWindowState.Show && !m_chestTip.ActiveSelf)
                    Windows.ClosePop();
            });
    }
}
