namespace Pebblewick;

partial class UIMergeTop
{
    /// <summary>The card of an order: who wants what, and what it brings.</summary>
    public sealed partial class UITaskItem : UIPart<UIMergeTop>
    {
        /// <summary>Villagers who give orders.</summary>
        public const int Roles = 6;

        const int Slots = 3, NoddingNeeds = 2;

        /// <summary>The width of a card's edges, and of each thing on it.</summary>
        const float Edges = 62, NeedWidth = 117, RewardWidth = 82;

        /// <summary>On a high card, where they stand one below the other.</summary>
        const float HighNeedWidth = 105, HighRewardWidth = 176;

        /// <summary>The size of three needs, beside that of one or two.</summary>
        const float ThreeNeeds = .7f;

        /// <summary>That of a single need on a high card.</summary>
        const float HighNeed = 1.25f;

        /// <summary>Seconds between two rewards, and those that the villager needs to take the things.</summary>
        const float RewardPause = .05f, TakeSeconds = .5f;

        /// <summary>From one sign or gift up to the next, when several features have some on the same card.</summary>
        const float FeatureHeight = 116;

        /// <summary>How far the mark of the balloon reaches from its own edge of the card.</summary>
        const float BalloonEdge = 68;

        [Child(".")] public RectTransform transform = null!;
        [Child("ButtonCollect")] public SceneObject buttonCollect = null!;

        [Child(".")] ClipPlayer m_clips = null!;
        [Child("Balloon")] RectTransform m_balloon = null!;
        [Child("Ball")] ClipPlayer m_ball = null!;
        [Child("Effect_Balloon_Close")] ParticleSystem m_ballEffect = null!;
        [Child("Bg")] Image bg = null!;
        [Child("Seal")] Image m_seal = null!;
        [Child("NPC_{1..6}_Template")] TaskRoleAnim[] m_npcAnim = null!;
        [Child("Npc")] TaskRoleAnim m_npc = null!;
        [Child("Npc/Body")] Image m_npcPicture = null!;
        [Child("Collect")] RectTransform m_panelCollect = null!;
        [Child("CollectItem{1..3}")] UICollectItem[] collectItems = null!;
        [Child("Reward")] RectTransform m_panelReward = null!;
        [Child("RewardItem{1..3}")] UIRewardItem[] rewardItems = null!;
        [Child("TaskDailyReward")] TaskDailyReward[] m_gifts = null!;
        [Child("OrderSign")] OrderSign[] m_signs = null!;
        [Child("Locked")] SceneObject m_panelLocked = null!;
        [Child] Label m_textLevel = null!;
        [Child("IDTrans")] SceneObject idTrans = null!;
        [Child("IDText")] Label idText = null!;
        [Child("ValueText")] Label valueText = null!;

        /// <summary>What features single it out for.</summary>
        List<OrderMark> m_marks = [];

        /// <summary>The card was asked for its end, and shows nothing new from then on.</summary>
        bool m_collected;

        /// <summary>The card has told that it is ready.</summary>
        bool m_playFinish;

        /// <summary>The order was served, and the things are on their way to it.</summary>
        public bool AwaitsThings { get; set; }

        public MergeTask.TaskItem taskItem { get; private set; } = null!;

        /// <summary>The villager who gives it; -1 for somebody on the map.</summary>
        public int m_npcIndex { get; private set; } = -1;

        (string Card, string? Seal) Kind => KindOf(taskItem.type);

        /// <summary>The card of an order, and the seal that says the same without a colour.</summary>
        public static (string Card, string? Seal) KindOf(MergeTask.TaskType type) => type switch
        {
            MergeTask.TaskType.Sub => ("c_task_sub_bg", "order-seal-side"),
            MergeTask.TaskType.SpContainer => ("c_task_spcontainer_bg", "order-seal-special"),
            MergeTask.TaskType.MapMission => ("c_task_elite_bg", "order-seal-mission"),
            _ => ("c_task_bg", null),
        };

        TaskRoleAnim Villager => m_npcIndex < 0 ? m_npc : m_npcAnim[m_npcIndex];

        /// <summary>Null for an order that belongs to no mission.</summary>
        MissionConfig_Task.MissionConfig? Mission =>
            taskItem.type == MergeTask.TaskType.MapMission ? GameMapLogic.Instance?.missionTask.GetConfigByTaskId(taskItem.id) : null;

        /// <summary>The picture of who gives it on the map; null for an order of a villager.</summary>
        public string? Giver => Mission is { } mission ? MissionManager_Task.GetRoleIcon(mission) : null;

        /// <summary>The part of its needs that are there, by which the cards are sorted; -1 for locked ones.</summary>
        public float finishedPercent { get; private set; } = -1;

        public bool m_finished { get; private set; }

        /// <summary>Who serves several orders quickly means each tap.</summary>
        protected override void OnCreate() => Window.AddClickEvent(buttonCollect.Get<Button>(), OnClickCollect, isRepeated: true);

        public void SetData(MergeTask.TaskItem task)
        {
            taskItem = task;
            transform.AnchoredPosition = LayoutContainerLine.DEFAULT_POSITION;
            transform.Object.SetActive(false);
            if (Giver is { } giver)
                m_npcPicture.SetSprite(giver);
            else
                m_npcIndex = Window.GetRole(Math.Abs(task.id % Roles));
            m_npc.Object.SetActive(m_npcIndex < 0);
            for (int i = 0; i < Roles; i++)
                m_npcAnim[i].Object.SetActive(i == m_npcIndex);
            m_seal.SetActive(Kind.Seal != null);
            if (Kind.Seal is { } seal)
                m_seal.SetSprite(seal);
            ShowNumbers();
        }

        /// <summary>Things stand in a row, or in a wide window one below the other, where the card is higher.</summary>
        void FitWidth()
        {
            bool isWide = ScreenAdaption.Instance.IsWide;
            int needs = Math.Min(taskItem.collects.Count, Slots), rewards = 0;
            for (int i = 0; i < Slots; i++)
                rewards += ShownReward(i) == null ? 0 : 1;
            float size = needs == Slots ? ThreeNeeds : needs == 1 && isWide ? HighNeed : 1;
            m_panelCollect.LocalScale = new(size, size, 1);
            transform.Width = Edges + (isWide ? HighNeedWidth * size + HighRewardWidth : needs * NeedWidth * size + rewards * RewardWidth);
        }

        MergeReward? ShownReward(int slot) =>
            slot < taskItem.rewards.Count && taskItem.rewards[slot] is { type: not MergeReward.RewardType.RacePoint } reward ? reward : null;

        public void RefreshView()
        {
            transform.Object.SetActive(true);
            FitWidth();
            bool isLocked = MergeTaskManager.IsLocked(taskItem);
            m_panelLocked.SetActive(isLocked);
            m_panelReward.Object.SetActive(!isLocked);
            m_panelCollect.Object.SetActive(!isLocked);
            m_textLevel.Text = $"{taskItem.level}";
            if (!m_collected)
            {
                for (int i = 0; i < Slots; i++)
                    rewardItems[i].Show(ShownReward(i));
                ShowGifts(isLocked ? [] : Features.BonusesOf(taskItem));
            }
            CheckFinished();
            if (!m_collected)
                ShowSigns();
            PlaceBalloon();
            bg.SetSprite(m_marks.Find(static mark => mark.Card != null)?.Card ?? Kind.Card);
            if (!m_finished)
                m_playFinish = false;
            else if (!m_playFinish && MergeLogic.Instance!.IsPlaying)
                PlayFinish();
            Villager.PlayAnim(m_finished ? Villager.canCollect : Villager.idle);
        }

        void ShowGifts(List<OrderBonus> bonuses)
        {
            m_gifts = MakeRoom(m_gifts, bonuses.Count);
            for (int i = 0; i < m_gifts.Length; i++)
                m_gifts[i].Show(bonuses.ElementAtOrDefault(i));
        }

        void ShowSigns()
        {
            List<OrderMark> signs = m_marks.FindAll(static mark => mark.Sign != null);
            m_signs = MakeRoom(m_signs, signs.Count);
            for (int i = 0; i < m_signs.Length; i++)
                m_signs[i].Show(signs.ElementAtOrDefault(i));
        }

        /// <summary>The mark of the balloon stands at the right, or at the left beside a gift, whose time it would hide.</summary>
        void PlaceBalloon()
        {
            bool isLeft = m_gifts[0].Object.ActiveSelf && !m_signs[0].Object.ActiveSelf;
            m_balloon.AnchoredPosition = new(isLeft ? BalloonEdge - transform.Width : 0, 0);
        }

        /// <summary>The card has a place for one of each, and further ones stand above it.</summary>
        T[] MakeRoom<T>(T[] places, int count) where T : UIPart, new()
        {
            while (places.Length < count)
            {
                T place = Window.MakePart<T>(places[0].Object.Copy());
                place.Object.Rect.AnchoredPosition += new Vector2(0, FeatureHeight * places.Length);
                places = [.. places, place];
            }
            return places;
        }

        void PlayFinish()
        {
            m_playFinish = true;
            AgileManager.Mode2("UIMergeTask_Complete", transform.Object).BanOriginal().Sound("sound_collect_finished").Play();
            ParticleEffect glow = EffectManager.Instance!.CreateEffect<ParticleEffect>("Effect_TaskComplete");
            if (glow.EffectObj != null)
                glow.SetTarget(transform, asChild: true).SetLocalPosition(default).SetScale(BoardGrid.BLOCK_SCALE).Play();
            Window.MoveScroll(0);
            MessageCenter.SendMessage(MessageName.ON_FINISH_TASK, this);
        }

        /// <summary>
        /// Moves the countdown of its gift, and takes away the mark of a balloon that is gone. That stays while a window is open, so that one
        /// sees it go.
        /// </summary>
        public void Update()
        {
            foreach (TaskDailyReward gift in m_gifts)
                gift.Update();
            if (HasBalloon || !m_ball.Object.ActiveSelf || Windows.CurrentPop != null)
                return;
            m_ball.Object.SetActive(false);
            m_ballEffect.Play();
        }

        /// <summary>Looks anew at what is there for it.</summary>
        public void CheckFinished()
        {
            if (m_collected)
                return;
            (m_finished, finishedPercent) = (false, -1);
            m_marks = Features.MarksOf(taskItem);
            if (MergeTaskManager.IsLocked(taskItem))
            {
                buttonCollect.SetActive(false);
                return;
            }
            int finished = 0;
            for (int i = 0; i < Slots; i++)
            {
                if (i >= taskItem.collects.Count)
                    collectItems[i].SetActive(false);
                else if (collectItems[i].RefreshView(taskItem.collects[i], CountFor(i), taskItem.type))
                    finished++;
            }
            m_finished = finished == taskItem.collects.Count;
            buttonCollect.SetActive(m_finished);
            float part = (float)finished / taskItem.collects.Count;
            finishedPercent = HasBalloon ? .9f : m_finished ? 1 : m_marks.Exists(static mark => mark.IsAhead) ? .99f : IsAwaited() ? 1 - part : part;
            if (HasBalloon && !m_ball.IsPlaying())
                ShowBall();
        }

        bool HasBalloon => m_marks.Exists(static mark => mark.HasBalloon);

        /// <summary>Whether the next building waits for nothing but the materials that this order brings. After the story it then stands before others.</summary>
        bool IsAwaited() => LocalUser.Current.FinishMainChapter && MergeTaskManager.Instance!.IsMaterialTask(taskItem) && AutoTaskManager.BuildingWaitsForMaterials();

        void ShowBall()
        {
            m_ball.Object.SetActive(true);
            m_ball.Play("Ani_TaskItem_Ball", () => m_ball.Play("Ani_TaskItem_Ball_Idle"));
        }

        /// <summary>How many items there are for a need: what the earlier ones leave.</summary>
        int CountFor(int need)
        {
            int mergeId = taskItem.collects[need].mergeId, count = MergeLogic.Instance!.GetAreaItemCount(mergeId);
            for (int i = 0; i < need; i++)
                count -= taskItem.collects[i].mergeId == mergeId ? taskItem.collects[i].count : 0;
            return count;
        }

        public void OnClickCollect()
        {
            CheckFinished();
            if (m_collected || !m_finished || GoToMission())
                return;
            m_collected = true;
            buttonCollect.SetActive(false);
            ShowGifts(Features.BonusesOf(taskItem));
            MergeLogic.Instance!.FinishTask(taskItem);
            m_finished = m_playFinish = false;
        }

        /// <summary>Leads to somebody on this map who has given the order, and takes the things there. False for all other orders.</summary>
        bool GoToMission()
        {
            if (Mission is not { } mission || GameMapLogic.Instance is not { } map || mission.mapId != map.MapId || map.mapView.GetMissionItem_Task(mission.id) is not { } marker)
                return false;
            MergeLogic.Instance!.HideMergeArea(showHud: true, () => map.mapView.ShowMissionInfo_Task(marker));
            return true;
        }

        public void Appear() => m_clips.CustomPlay("Ani_TaskItem_replenish").Start();

        /// <summary>A villager takes the things, and the card goes. What it brings is on its way by itself.</summary>
        public void Vanish(Action onComplete)
        {
            if (m_npcIndex >= 0)
                Villager.PlayAnim(Villager.collect);
            // A delay of the clip itself would hold the one that plays now.
            Timer.AddDelayFunc(m_npcIndex < 0 ? 0 : TakeSeconds, () =>
            {
                if (m_clips.Alive())
                    m_clips.CustomPlay("Ani_TaskItem_complete").OnComplete(onComplete).Start();
            });
        }

        public void Release()
        {
            if (m_npcIndex >= 0)
                Window.ReleaseRole(m_npcIndex);
            transform.Object.Destroy();
        }

        public Vector3 GetCollectPos(int need) => collectItems[need].GetIconPos();

        /// <summary>Something that the order needs has arrived: the card shakes, and its first needs nod.</summary>
        public void OnCollectFlyEnd()
        {
            m_clips.CustomPlay("Ani_TaskItemHit").Start();
            GameAudioManager.PlaySound("sound_hittaskboard");
            for (int i = 0; i < taskItem.collects.Count && i < NoddingNeeds; i++)
                collectItems[i].OnCollectFlyEnd();
        }

        /// <summary>Lets the needs nod to which an item leads.</summary>
        public void PlayTrigger(int groupId, int level)
        {
            if (m_finished || m_collected || MergeTaskManager.IsLocked(taskItem))
                return;
            for (int i = 0; i < taskItem.collects.Count && i < Slots; i++)
                collectItems[i].PlayTrigger(groupId, level);
        }

        /// <summary>Lets the stars that it brings fly to a race, for each reward that has some.</summary>
        public void PlayRaceScore(Vector3 toPos, Action onComplete)
        {
            foreach (UIRewardItem item in rewardItems)
            {
                if (item.HasStars)
                    item.PlayRaceScore(toPos, onComplete);
            }
        }

        /// <summary>Lets all rise that it brings: signs of features first, then the rewards from the last to the first, and gifts.</summary>
        /// <param name="onComplete">The first reward has risen.</param>
        public void PlayTaskReward(Action onComplete)
        {
            AwaitsThings = false;
            float delay = 0;
            foreach (OrderSign sign in m_signs)
                delay = sign.Rise() ? RewardPause : delay;
            int first = Array.FindIndex(rewardItems, static item => item.IsShown);
            for (int i = Slots - 1; i >= 0; i--)
            {
                if (!rewardItems[i].IsShown)
                    continue;
                rewardItems[i].PlayReward(delay, Villager.Object.Transform, i == first ? onComplete : null);
                delay += RewardPause;
            }
            foreach (TaskDailyReward gift in m_gifts)
                gift.FlyHome();
            if (first < 0)
                onComplete();
        }
    }
}
