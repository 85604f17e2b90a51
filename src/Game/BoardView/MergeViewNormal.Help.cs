namespace Pebblewick;

/// <summary>Hints for players who don't go on: one at a time, the most useful first.</summary>
partial class MergeViewNormal
{
    /// <summary>Kinds of hints, from the last that is tried to the first.</summary>
    public enum HelpPriority
    {
        Min, Resource, ClickContainer, ClickGift, MergeItem, ClickTaskContainer, MergeContainer, ClickUITaskGift, FinishTask, CanBuild, UnlockRoom, Max,
    }

    /// <summary>From this level on only pairs are hinted at, and without a finger.</summary>
    const int ExperiencedLevel = 10;

    const float DefaultHelpInterval = 10, NudgeLength = 20;

    /// <summary>What is left to hint at, so that each is shown in turn.</summary>
    Queue<Position> resourcePos = [], containerPos = [], rewardPos = [], taskContainerPos = [];

    Queue<(Position From, Position To)> mergeItemPos = [], mergeContainerPos = [];

    HelpPriority m_curHelp = HelpPriority.Max;
    float m_HelpTime;

    /// <summary>Hints at bubbles have a time of their own.</summary>
    float m_helpTimeOpenBubble, m_helpTimeMergeBubble;

    bool m_playingHelp;

    static MergeLogic Board => MergeLogic.Instance!;
    static bool IsExperienced => LocalUser.Current.MergeLevel >= ExperiencedLevel;

    /// <summary>Seconds without a touch until a hint comes.</summary>
    public static float HelpInterval
    {
        get
        {
            List<MergeAppSettingData.HelpInterval> intervals = MergeAppSettingData.Instance.helpIntervals;
            return intervals.Count == 0 ? DefaultHelpInterval
                : intervals.Find(static step => step.level >= LocalUser.Current.MergeLevel) is { interval: > 0 } found ? found.interval
                : intervals[^1].interval;
        }
    }

    public override void ResetHelpTime() => m_HelpTime = 0;

    public override void ResetHelpPos()
    {
        m_curHelp = HelpPriority.Max;
        resourcePos.Clear();
        containerPos.Clear();
        rewardPos.Clear();
        taskContainerPos.Clear();
        mergeItemPos.Clear();
        mergeContainerPos.Clear();
        ResetHelpTime();
    }

    /// <summary>Whoever touches anything needs no hint. Its end may not have been told, if the tutorial took its finger.</summary>
    void OnTouchBegin(Finger finger)
    {
        HideHelp();
        EndHelp();
    }

    public override void HideHelp() => FingerManager.Instance?.HideAllFinger();

    /// <summary>Looks for one kind of hint a frame. The kind that was found is tried again the next time.</summary>
    public override void ProcessHelp()
    {
        if (m_playingHelp || CheckOpenBubble() || CheckMergeBubble())
            return;
        if (m_HelpTime < HelpInterval)
            m_HelpTime += Time.Delta;
        else if (m_curHelp == HelpPriority.Min)
            ResetHelpPos();
        else
        {
            if (m_curHelp == HelpPriority.Max)
                m_curHelp = HelpPriority.UnlockRoom;
            if (!Check(m_curHelp))
                m_curHelp--;
        }
    }

    bool Check(HelpPriority kind) => kind switch
    {
        HelpPriority.MergeItem => CheckPairs(ref mergeItemPos, static () => Board.GetMergeItemPos(onlyContainer: false)),
        _ when IsExperienced => false,
        HelpPriority.FinishTask => CheckFinishTask(),
        HelpPriority.ClickUITaskGift => Board.HasEmptyPos() && CheckUITaskGift(),
        HelpPriority.MergeContainer => CheckPairs(ref mergeContainerPos, static () => Board.GetMergeItemPos(onlyContainer: true)),
        HelpPriority.ClickTaskContainer => Board.HasEmptyPos() && CheckCells(ref taskContainerPos, static () => Board.GetContainerHelpPos(onlyTask: true)),
        HelpPriority.ClickGift => CheckCells(ref rewardPos, static () => Board.GetGiftHelpPos()),
        HelpPriority.ClickContainer => Board.HasEmptyPos() && CheckCells(ref containerPos, static () => Board.GetContainerHelpPos(onlyTask: false)),
        HelpPriority.Resource => CheckCells(ref resourcePos, static () => Board.GetMaxLevelResourcePos()),
        _ => false,
    };

    bool CheckFinishTask()
    {
        if (UIMergeTop.Current?.taskItems.Find(static card => card.m_finished && card.transform.Object.ActiveSelf) is not { } ready)
            return false;
        PlayClickFinger(ready.buttonCollect.Transform.Position);
        return true;
    }

    bool CheckUITaskGift()
    {
        if (Board.GetRewardItemCount() < 1 || UIMergeTop.Current is not { rewardBtnShowed: true } top)
            return false;
        PlayClickFinger(top.GetGiftBtnPos());
        return true;
    }

    bool CheckCells(ref Queue<Position> left, Func<Queue<Position>> find)
    {
        if (left.Count == 0)
            left = find();
        if (!left.TryDequeue(out Position cell))
            return false;
        if (GetBlock(cell) != null)
        {
            m_playingHelp = true;
            FingerManager.Instance!.PlayDoubleClickFinger(GetGridPos(cell.x, cell.y), EndHelp);
        }
        return true;
    }

    bool CheckPairs(ref Queue<(Position From, Position To)> left, Func<Queue<(Position From, Position To)>> find)
    {
        if (left.Count == 0)
            left = find();
        if (!left.TryDequeue(out (Position From, Position To) pair))
            return false;
        if (GetBlock(pair.From) is { } from && GetBlock(pair.To) is { } to)
            PlayDragFinger(from, GetGridPos(pair.From.x, pair.From.y), to, GetGridPos(pair.To.x, pair.To.y));
        return true;
    }

    /// <summary>A bubble that has what would open a web.</summary>
    bool CheckOpenBubble() =>
        CheckBubble(ref m_helpTimeOpenBubble, MergeAppSettingData.Instance.openBubbleHelpInterval, static () => Board.GetOpenBubbleTipPos());

    /// <summary>A bubble that has the like of a free item, of which an order needs more.</summary>
    bool CheckMergeBubble() =>
        CheckBubble(ref m_helpTimeMergeBubble, MergeAppSettingData.Instance.mergeBubbleHelpInterval, static () => Board.GetMergeBubbleTipPos());

    /// <summary>
    /// Shows a hint at a bubble when its time has come. No finger drags anything there, also for beginners: what is in a bubble can't be merged
    /// before it is open. The other hints don't wait for it.
    /// </summary>
    bool CheckBubble(ref float time, float interval, Func<Queue<(Position From, Position To)>> find)
    {
        time += Time.Delta;
        if (time < interval)
            return false;
        time = 0;
        if (!find().TryDequeue(out (Position From, Position To) pair) || GetBlock(pair.From) is not { } item || GetBlock(pair.To) is not { } bubble)
            return false;
        m_playingHelp = true;
        Nudge(item, GetGridPos(pair.From.x, pair.From.y), bubble, GetGridPos(pair.To.x, pair.To.y), () => m_playingHelp = false);
        return true;
    }

    void PlayClickFinger(Vector3 place)
    {
        m_playingHelp = true;
        FingerManager.Instance!.PlayClickFinger(place, EndHelp);
    }

    void PlayDragFinger(BlockView from, Vector3 fromPlace, BlockView to, Vector3 toPlace)
    {
        m_playingHelp = true;
        if (!IsExperienced)
            FingerManager.Instance!.PlayFingerDrag(fromPlace, toPlace, EndHelp);
        Nudge(from, fromPlace, to, toPlace, IsExperienced ? EndHelp : null);
    }

    /// <summary>Two that belong together lean towards each other.</summary>
    static void Nudge(BlockView from, Vector3 fromPlace, BlockView to, Vector3 toPlace, Action? onComplete)
    {
        GameAudioManager.PlaySound("sound_mergetip");
        Vector3 nudge = Vector3.Normalize(toPlace - fromPlace) * NudgeLength;
        from.PlayHelp(fromPlace, fromPlace + nudge, onComplete);
        to.PlayHelp(toPlace, toPlace - nudge, null);
    }

    void EndHelp()
    {
        m_playingHelp = false;
        ResetHelpTime();
    }
}
