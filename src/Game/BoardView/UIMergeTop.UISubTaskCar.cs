/*
 * Runs the side order of SubTaskManager as a car and the board before it. SetData spreads the
 * needs over the car's places, PlayShow drives it in, CheckFinished counts what is there and
 * offers the button, and PlayHide drives it away. Both drives go through Drive, whose cover also
 * holds back the counting until the car stands. The board reads its state straight from
 * SubTaskManager and shares nothing with the car.
 */
namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>The car of <see cref="SubTaskManager"/>: it drives in with pictures of what it wants, and leaves with the things.</summary>
    sealed class UISubTaskCar : UIPart<UIMergeTop>
    {
        const int LineLength = 3;

        [Child("Car")] SceneObject m_car = null!;

        /// <summary>Keeps fingers off while it drives.</summary>
        [Child("Cover")] SceneObject cover = null!;

        [Child("ButtonCollect")] SceneObject btn = null!;
        [Child("Line_2")] SceneObject m_secondLine = null!;
        [Child("Line_1/Item_{0..2}")] UICollectItem[] m_first = null!;
        [Child("Line_2/Item_{0..2}")] UICollectItem[] m_second = null!;

        /// <summary>The items that the order needs, by need.</summary>
        UICollectItem[] m_items = [];

        /// <summary>
        /// Null until SetData, which has to come before the other calls that count or collect.
        /// </summary>
        MergeTask.TaskItem taskItem = null!;

        /// <summary>Everything is there.</summary>
        bool finished;

        /// <summary>Up to three things stand in one line, more in two of which the first is the longer one.</summary>
        public void SetData(MergeTask.TaskItem task)
        {
            // Four needs stand 2 and 2, five stand 3 and 2. Six is the limit, since a seventh
            // would ask the first line for a fourth place.
            int count = task.collects.Count, first = count <= LineLength ? count : (count + 1) / 2;
            taskItem = task;
            m_items = [.. m_first[..first], .. m_second[..(count - first)]];
            // Clears both lines, as places used by a former order may be left over; CheckFinished
            // then refreshes those of this one.
            foreach (UICollectItem item in m_first.Concat(m_second))
            {
                item.ShowsSources = true;
                item.SetActive(false);
            }
            m_secondLine.SetActive(count > first);
            btn.SetActive(false);
            cover.SetActive(false);
            SetActive(true);
            CheckFinished();
        }

        /// <summary>
        /// Does nothing while the car is hidden or driving, so finished keeps its last value then.
        /// </summary>
        public void CheckFinished()
        {
            if (!Object.ActiveSelf || cover.ActiveSelf)
                return;
            int present = 0;
            // Goes through all needs without stopping at a missing one, because RefreshView also
            // updates the picture.
            for (int i = 0; i < m_items.Length; i++)
                present += m_items[i].RefreshView(taskItem.collects[i], MergeLogic.Instance!.GetAreaItemCount(taskItem.collects[i]), taskItem.type) ? 1 : 0;
            finished = present == m_items.Length;
            // Asked before the button is switched on, so that its entrance and sound play once and
            // not at each recount.
            if (finished && !btn.ActiveSelf)
                AgileManager.Mode2("UI_Btn_Show", btn).Sound("sound_truckfinish").Play();
            btn.SetActive(finished);
        }

        public void PlayIdle() => AgileManager.Mode2("SubTaskCar_Idle", m_car).Play();

        public void PlayShow()
        {
            SubTaskManager.Instance!.OnPlayedShow();
            btn.SetActive(false);
            Drive("SubTaskCar_Enter", "sound_truckcoming", () =>
            {
                // Catches up on the counts that the cover held back during the drive.
                CheckFinished();
                PlayIdle();
                MergeLogic.Instance?.OnItemCountChange();
            });
        }

        public void PlayHide(Action onComplete) => Drive("SubTaskCar_Leave", "sound_truckleaving", () =>
        {
            SetActive(false);
            onComplete();
        });

        void Drive(string way, string sound, Action onComplete)
        {
            cover.SetActive(true);
            AgileManager.Mode2(way, m_car).Sound(sound).OnAllComplete(() =>
            {
                // A car destroyed on its way drops onComplete, so a caller of PlayHide can't count
                // on being called back.
                if (Object.Destroyed)
                    return;
                // Must come before onComplete, or CheckFinished would return at once.
                cover.SetActive(false);
                onComplete();
            }).Play();
        }

        [Click("ButtonCollect")]
        void OnClickCollect()
        {
            // Counts again, since things may have left the board after the button appeared.
            CheckFinished();
            if (!finished)
                return;
            finished = false;
            btn.SetActive(false);
            MergeLogic.Instance!.FinishTask(taskItem);
        }

        [Click("SkipBtn")]
        static void OnClickSkip() => SubTaskManager.Instance!.SkipTask();

        /// <summary>
        /// The index is that of the need in the order's collects, because m_items joins both lines
        /// in that order.
        /// </summary>
        public Vector3 GetCollectPos(int need) => m_items[need].GetIconPos();

        public void OnCollectFlyEnd()
        {
            foreach (UICollectItem item in m_items)
                item.OnCollectFlyEnd();
        }
    }

    /// <summary>Stands before the car, and tells what it pays or when it comes.</summary>
    sealed class UISubTaskBoard : UIPart
    {
        [Child("ItemAward")] Image firstItem = null!;
        [Child("Next")] SceneObject waitItem = null!;
        [Child("CoinAward")] SceneObject coinItem = null!;
        [Child("Time")] Label time = null!;
        [Child("Count")] Label coinCount = null!;

        public void Refresh()
        {
            SetActive(SubTaskManager.IsActive);
            // Only the first reward counts: none shows the waiting sign, a merge item its icon,
            // and anything else the coins. An order without rewards would throw here.
            MergeReward? reward = SubTaskManager.Instance?.subTaskData.taskItem?.rewards[0];
            bool isItem = reward is { type: MergeReward.RewardType.MergeItem };
            waitItem.SetActive(reward == null);
            firstItem.SetActive(isItem);
            coinItem.SetActive(reward != null && !isItem);
            if (isItem)
                firstItem.SetSprite(reward!.GetRewardIcon());
            coinCount.Text = $"{reward?.count}";
        }

        public void Update()
        {
            if (waitItem.ActiveSelf)
                time.Text = CountDownManager.Instance!.GetCountDownStandardStr(SubTaskManager.Pause, CountDownManager.CountDownType.Local);
        }
    }
}
