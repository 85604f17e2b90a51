/*
 * Shows the day's state on a card, picked by Refresh from the manager's data: the first ladder
 * with its count, the gift box waiting to be collected, the current step of the second ladder, or
 * the finished sign. Nothing is remembered here between calls, so both click handlers change the
 * manager first and then call Refresh to redraw.
 */
using static Pebblewick.WeekChallengeSettingData;

namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>The name of the card of the week challenge.</summary>
    public const string WeekEntry = "UIWeekChallengeItem";

    /// <summary>
    /// What today asks for: how much of the first ladder is done, then its gift, then each step of the second ladder, and at last a tick.
    /// </summary>
    public sealed class UIWeekChallengeItem : UIEntryCard
    {
        const string DayBox = "c_gift_4_close";

        [Child("FirstLadder")] readonly SceneObject firstLadder = null!;
        [Child("SecondLadder")] readonly SceneObject secondLadder = null!;
        [Child("FinishLadder")] readonly SceneObject finishLadder = null!;
        [Child("SecondReward")] readonly Image secondReward = null!;
        [Child("SecondRewardCount")] readonly Label secondRewardCount = null!;
        [Child("ScoreCount")] readonly Label scoreCount = null!;
        [Child("ButtonTest")] readonly SceneObject m_buttonTest = null!;

        static WeekChallengeManager Manager => WeekChallengeManager.Instance!;

        public override void Refresh()
        {
            bool isFirst = Manager.dayData.isFirstLadder, isWaiting = Manager.CanGetDayBox();
            // Stays null during the first ladder and while the box waits, so a null step means
            // "finished" only when both flags are false too.
            ChallengeItem? step = isFirst || isWaiting ? null : Manager.GetPlayingTask().FirstOrDefault();
            m_buttonTest.SetActive(GameApp.DevelopMode);
            ShowCollect(isWaiting);
            ShowIcon(isWaiting ? DayBox : null);
            firstLadder.SetActive(isFirst);
            secondLadder.SetActive(step != null);
            // While the box waits after the first ladder, all three ladder objects are off and
            // only the box icon and collect state tell the story.
            finishLadder.SetActive(!isFirst && !isWaiting && step == null);
            m_progress.Value = Manager.GetDayProgress();
            int all = WeekChallengeManager.Today.ladder1.Count;
            // With 3 of 5 first steps done this reads "3/5"; once that ladder is over and the box
            // waits, "5/5"; "1" when finished, and empty during a second-ladder step.
            m_progressText.Text = isFirst || isWaiting ? $"{(isFirst ? Manager.dayData.finishIndex.Count : all)}/{all}" : step == null ? "1" : "";
            if (step == null)
                return;
            secondReward.SetSprite(step.rewards.GetIconStr());
            secondRewardCount.Text = step.rewards.GetCountStr();
            scoreCount.Text = $"+{step.weekCoinCount}";
        }

        [Click("CollectBtn")]
        void OnClickCollect()
        {
            Manager.GetDailyChallengeRewrad();
            Refresh();
        }

        [Click("ButtonTest")]
        void OnClickTest()
        {
            Manager.OnClickTest();
            Refresh();
        }
    }
}
