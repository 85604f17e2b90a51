namespace Pebblewick;

/// <summary>What comes due on the board with time.</summary>
partial class MergeLogic
{
    /// <summary>Some gift is opening, and only one can at a time.</summary>
    bool HasUnlockingGift { get; set; }

    void SecondUpdate() { }
}
