namespace Pebblewick;

/// <summary>From a chapter of the story on, an item lies in the reward box.</summary>
public sealed class GameChapterTrigger : FtueTrigger
{
    public int chapterId, id;

    public override bool Validate() =>
        Board is { } board && UIMergeTop.Current is { rewardBtnShowed: true } && MergeTaskManager.Instance!.GetCurrentChapterId() >= chapterId
        && board.GetRewardItems().Exists(reward => reward.mergeId == id);

    public override string DumpLogic() => $"GameChapterTrigger: {chapterId} {id}";
}
