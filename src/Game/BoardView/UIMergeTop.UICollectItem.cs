namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>Something that an order needs.</summary>
    internal sealed class UICollectItem : UIPart
    {
        /// <summary>The player has found out that he can ask what is needed.</summary>
        const string Asked = "OrderItem";

        [Child(".")] ClipPlayer anim = null!;
        [Child("ImageBg")] Image imageBg = null!;
        [Child("ImageIcon")] Image imageIcon = null!;
        [Child("FinishIcon")] SceneObject finishIcon = null!;
        [Child("NeedCount")] Label needCount = null!;
        [Child("FlashSaleBtn")] SceneObject flashSaleIcon = null!;
        [Child("SelectFrame")] SceneObject frame = null!;
        [Child("Effect_CollectItem")] SceneObject effect = null!;
        int m_mergeId;

        /// <summary>A tap lets the board show where it comes from, and only without such a place opens its window.</summary>
        public bool ShowsSources { get; set; }

        /// <param name="type">Special orders and those of a mission have cells of their own colour.</param>
        /// <returns>Whether there is enough of it.</returns>
        public bool RefreshView(MergeTask.CollectItem need, int count, MergeTask.TaskType type)
        {
            bool isThere = count >= need.count;
            m_mergeId = need.mergeId;
            SetActive(true);
            frame.SetActive(false);
            imageIcon.SetSprite(MergeDataManager.Instance!.GetItemIcon(m_mergeId));
            imageBg.SetSprite(isThere ? "c_props_bg1" : CellOf(type));
            finishIcon.SetActive(isThere);
            needCount.SetActive(need.count > 1);
            needCount.Text = $"x{need.count}";
            flashSaleIcon.SetActive(!isThere && IsForSale());
            return isThere;
        }

        /// <summary>What lies below a thing that an order still needs.</summary>
        public static string CellOf(MergeTask.TaskType type) => type switch
        {
            MergeTask.TaskType.SpContainer => "c_props_spcontainer_bg",
            MergeTask.TaskType.MapMission => "c_props_elite_bg",
            _ => "c_props_bg",
        };

        /// <summary>Whether the sale has the item. One that was bought waits in the reward box.</summary>
        bool IsForSale() => FlashSalesManager.Instance is { } sale && !MergeLogic.Instance!.HasRewardItem(m_mergeId)
            && (sale.GetFlashItemById(m_mergeId) != null || sale.HasGroupItem(m_mergeId));

        public Vector3 GetIconPos() => imageIcon.Transform.Position;

        public void OnCollectFlyEnd()
        {
            effect.SetActive(true);
            anim.Play("Ani_TaskItem");
        }

        /// <summary>Nods while it is missing and this item leads to it: the same chain up to its level, or what gives that chain.</summary>
        public void PlayTrigger(int groupId, int level)
        {
            MergeDataManager.ParseMergeId(m_mergeId, out int neededGroup, out int neededLevel);
            if (!finishIcon.ActiveSelf && (groupId == neededGroup ? level <= neededLevel : ChainSettingData.Instance.GetTree(groupId)?.coverGroupId.Contains(neededGroup) == true))
                anim.Play("Ani_TaskItem");
        }

        [Click("ImageBg")]
        void OpenItemInfo()
        {
            var lesson = FtueManager.GetCurrentBehaviour() as WaitingClickTask;
            if (lesson == null && FtueManager.Instance is { IsRunning: true })
                return;
            FingerManager.Instance?.HideAllFinger();
            UIMergeBottom.Current?.SetSelectItem(m_mergeId);
            if (lesson == null)
            {
                frame.SetActive(true);
                FtueManager.Instance?.PassLogicPoint(Asked);
            }
            if (lesson == null && !ShowsSources || !ShowSourcesOnBoard(lesson))
                UIMergeItemInfo.Open(MergeDataManager.GetMergeGroupId(m_mergeId), MergeDataManager.GetMergeLevel(m_mergeId));
        }

        /// <summary>Lets the board show where it comes from, in a lesson until that goes on.</summary>
        /// <returns>Whether there is such a place.</returns>
        bool ShowSourcesOnBoard(WaitingClickTask? lesson)
        {
            MergeLogic board = MergeLogic.Instance!;
            List<Position> cells = board.GetTipPosition(m_mergeId);
            foreach (Position cell in cells)
                board.PlayContainerHelp(cell, loop: lesson != null);
            if (lesson == null)
                return cells.Count > 0;
            lesson.pos = cells;
            lesson.KeepData();
            AnalyticsManager.LogEvent<AnalyticsGA>("ClickTip");
            AnalyticsManager.LogEvent<AnalyticsFirebase>("ClickTip");
            return cells.Count > 0;
        }
    }
}
