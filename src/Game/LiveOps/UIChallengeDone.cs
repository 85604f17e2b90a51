/*
 * Tell puts a finished step into a static queue and opens the window unless it is already telling.
 * Each step stays for a fixed time; OnUpdate then takes the next one, or hides the window when the
 * queue is empty.
 */
using static Pebblewick.WeekChallengeSettingData;

namespace Pebblewick;

/// <summary>Tells in passing that something on Emil's board is done, and lets fly what it brings. Several come one after another.</summary>
public sealed class UIChallengeDone : UIWindow
{
    const float Seconds = 2.2f;

    /// <summary>Steps that are still to be told, each with the gift of the week that came with it.</summary>
    static readonly Queue<(ChallengeItem Step, WeekItem? Gift)> s_waiting = [];

    [Child("Text")] Label m_text = null!;
    [Child("Reward")] UIRewardItemModule m_reward = null!;
    [Child("Gift")] UIRewardItemModule m_gift = null!;
    [Child("Coins")] Label m_coins = null!;
    float m_end;
    bool m_isTelling;

    static WeekChallengeManager Manager => WeekChallengeManager.Instance!;

    public static void Tell(ChallengeItem step, WeekItem? gift)
    {
        // A step that comes when no window can open, or before the bundle is loaded, is dropped
        // and not told later.
        if (!Windows.CanOpen || !GameBundleManager.HasLoaded("ui/ui_weekchallenge"))
            return;
        s_waiting.Enqueue((step, gift));
        UIChallengeDone window = Windows.Get<UIChallengeDone>();
        // A window that is telling finds the new step in the queue by itself.
        if (!window.m_isTelling)
            window.Show();
    }

    protected override void OnPreShow()
    {
        m_isTelling = true;
        ShowNext();
    }

    /// <summary>
    /// The first rewards fly only when the window has finished opening. Later steps find it open,
    /// so OnUpdate lets theirs fly at once.
    /// </summary>
    protected override void OnShowOver() => FlyRewards();

    protected override void OnUpdate()
    {
        // The flag also keeps Hide from being called again on the frames after the last step.
        if (!m_isTelling || Time.Now < m_end)
            return;
        if (s_waiting.Count > 0)
        {
            ShowNext();
            FlyRewards();
            return;
        }
        m_isTelling = false;
        Hide();
    }

    void ShowNext()
    {
        m_end = Time.Now + Seconds;
        if (!s_waiting.TryDequeue(out (ChallengeItem Step, WeekItem? Gift) done))
            return;
        m_text.Text = UIWeekChallenge.TextOf(done.Step);
        m_coins.Text = $"{Manager.weekData.weekCoin}";
        m_reward.Refresh(done.Step.rewards.mergeRewards[0]);
        m_gift.SetActive(done.Gift != null);
        if (done.Gift != null)
            m_gift.Refresh(done.Gift.rewards.mergeRewards[0]);
    }

    void FlyRewards()
    {
        GameAudioManager.PlaySound("sound_collect_finished");
        Windows.Get<UIResPanel>().FlyHome([m_reward, m_gift]);
    }
}
