namespace Pebblewick;

/// <summary>The player shall tap something that an order needs. The board then shows where to get it, until <see cref="StopTaskLoopAgile"/>.</summary>
public sealed class WaitingClickTask : WaitingClick
{
    /// <summary>Where the board shows the order.</summary>
    public List<Position> pos = [];

    public void KeepData() => Tutorials.SetFtueDynamicParameter(this);
}
