namespace Pebblewick;

partial class UserMergeData
{
    /// <summary>An item that waits for room on the board.</summary>
    public sealed class RewardItem
    {
        public int mergeId;

        /// <summary>What it will hold; may be empty.</summary>
        public List<int> products = [];

        public RewardItem Copy() => new() { mergeId = mergeId, products = [.. products] };
    }
}
