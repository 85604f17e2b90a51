namespace Pebblewick;

/// <summary>Counts what the player does in a week. There is none yet.</summary>
public sealed class WeekChallengeManager
{
    public static WeekChallengeManager? Instance => null;

    public bool IsActive() => false;
    public void OnMergeItem() { }
    public void OnFinishTask() { }
    public void OnGetStar(int amount) { }
    public void OnUseDiamond(int amount) { }
}
