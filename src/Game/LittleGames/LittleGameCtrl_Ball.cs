namespace Pebblewick;

/// <summary>
/// One merges until there is a ball. It clears the board, and what it brings on its way to the goal is collected. All else waits meanwhile in the
/// bubble, which otherwise makes new things.
/// </summary>
public sealed class LittleGameCtrl_Ball(LittleGameConfig_Ball config) : LittleGameCtrl_Levels(config)
{
    const string Tag = nameof(LittleGameCtrl_Ball);

    protected override LittleGameArchive_Ball Archive { get; } = LoadArchive<LittleGameArchive_Ball>(config);
    protected override UIBallMenu Menu => Windows.Get<UIBallMenu>();
    protected override string GiftSource => "BallGift";

    /// <summary>How far the ball is on its way to the goal; 0 while there is none.</summary>
    public int GoalStep => Archive.goalStep;

    public int GoalTimes => Archive.goalTimes;

    public override IReadOnlyList<int> GetGiftHints() => [config.balls[0], config.balls[0]];

    public override IReadOnlyList<Collectable> GetCollectables() =>
    [
        .. from level in Enumerable.Range(0, MergeDataManager.Instance!.GetGroupMaxLevel(config.collectGroupId) + 1)
           let item = MergeDataManager.GetMergeId(config.collectGroupId, level)
           select new Collectable(item, Archive.collectItems.Contains(item)),
    ];

    /// <summary>The producer beside the board. Null, and it is told, when the table names none.</summary>
    public MergeItem? GetContainer()
    {
        MergeItem? container = MergeItem.OrNone(Archive.container);
        if (container == null)
        {
            MergeDataManager.ParseMergeId(config.containerId, out int group, out int level);
            Archive.container = container = new() { groupId = group, mergeLevel = level };
        }
        if (MergeDataManager.Instance!.GetContainerConfig(container.groupId, container.mergeLevel) is not { } producer)
        {
            GameDebug.LogError(Tag, "球类容器配置错误，Id:" + config.containerId);
            return null;
        }
        if (container.products.Count == 0)
            container.products = MergeDataManager.Instance.GetContainerProducts(container.groupId, container.mergeLevel, producer.times);
        return container;
    }

    /// <summary>What comes out next: what was put there last, or else something new.</summary>
    public override int GetBubbleItem() => base.GetBubbleItem() is >= 0 and var waiting ? waiting : GetContainer() is { products: [var next, ..] } ? next : -1;

    public override bool OpenBubble()
    {
        if (!config.balls.Exists(static ball => LittleMergeLogic.Instance!.GetAreaItemCount(ball) > 0))
            Archive.goalStep = 0;   // without a ball there would never be a goal
        if (GoalStep == 0)
            return LittleMergeLogic.Instance!.OpenBallBubble(GetContainer());
        Windows.Tip("UI_BallBubbleCantGen");
        return true;
    }

    public override void OnAddItem(Position position, MergeItem mergeItem)
    {
        int item = mergeItem.Id, step = config.balls.IndexOf(item) + 1;
        if (item == config.ballContainer)
            Archive.mergeTimes++;
        else if (mergeItem.groupId == config.collectGroupId)
            NoteCollected(mergeItem);
        else if (step > 0)
        {
            if (step == 1 && GoalStep == 0)
            {
                GameAudioManager.PlaySound("sound_begin");
                LittleMergeLogic.Instance!.SweepIntoBubble(mergeItem).Forget(Tag);
            }
            SetGoalStep(step);
        }
        RefreshMenuWindow();
    }

    void NoteCollected(MergeItem item)
    {
        if (Archive.collectItems.Contains(item.Id))
            return;
        Archive.collectItems.Add(item.Id);
        if (item.mergeLevel == MergeDataManager.Instance!.GetGroupMaxLevel(item.groupId))
            PopFinishWindow();
    }

    void SetGoalStep(int step)
    {
        Archive.goalStep = step;
        if (Windows.CanOpen && GameScreens.Current == GameScreen.LittleGame)
            Menu.PlayBall();
    }

    /// <summary>The ball is in the goal.</summary>
    public override void OnExplode(Position cell)
    {
        GameAudioManager.PlaySound("sound_goal");
        Archive.goalTimes++;
        SetGoalStep(0);
        OnCollectExp(cell, config.goalExp);
    }

    public override void OnCollectExp(Position cell, int count)
    {
        if (AddExp(count) is { } gain)
            Perform(Windows.CanOpen ? Menu.PlayAddExp(gain, cell, count) : static onComplete => onComplete());
    }
}
