namespace Pebblewick;

/// <summary>There is a producer to hold, with energy and room for what comes out. Steps find its cell under <see cref="Place"/>.</summary>
public sealed class PressContainerTrigger : FtueTrigger
{
    public const string Place = "PressContainerPos";

    public int level, emptyGridCount;

    public override bool Validate()
    {
        if (LocalUser.Current.MergeLevel < level || Board is not { } board || HeartManager.heartCount < emptyGridCount || Windows.CurrentPop != null
            || UIWindowManager.Instance!.GetUIWindows().Any(static window => window.IsLeaving) || board.GetEmptyAreaCount() < emptyGridCount)
            return false;
        Position producer = board.GetPressContainerPos(emptyGridCount);
        if (!producer.IsAvailable())
            return false;
        FtueManager.Instance!.SetFtueDynamicParameter(Place, producer);
        return true;
    }
}
