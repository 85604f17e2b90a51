namespace Pebblewick;

/// <summary>Has an offer for each day of the week. There is none yet.</summary>
public sealed class WeeklyGiftManager
{
    /// <summary>Each has its own window.</summary>
    public enum WeeklyGift { RefillGift, ScissorGift, MixGift }
}
