namespace Pebblewick;

/// <summary>One merges until there is a ball, and takes it step by step into the goal.</summary>
public sealed class LittleGameConfig_Ball : LittleGameConfig_Levels
{
    /// <summary>The producer beside the board.</summary>
    [Names("item")] public int containerId;

    /// <summary>The chain that one collects on the way.</summary>
    [Names("group")] public int collectGroupId;

    /// <summary>What a goal counts.</summary>
    public int goalExp;

    /// <summary>What the ball comes out of.</summary>
    [Names("item")] public int ballContainer;

    /// <summary>The ball on its way to the goal. The first one clears the board, and the last one bursts: that is the goal.</summary>
    [Names("item")] public List<int> balls = [];

    public override void Check()
    {
        base.Check();
        Require(goalExp > 0, "has goals that count nothing");
        Require(balls.Count > 0 && balls.Distinct().Count() == balls.Count, "needs a ball for each step, and no two alike");
    }
}
