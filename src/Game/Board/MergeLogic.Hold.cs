namespace Pebblewick;

/// <summary>A held producer goes on producing; and for developers the board merges by itself.</summary>
partial class MergeLogic
{
    /// <summary>Ends both.</summary>
    public void InitAutoData() { }

    void UpdateAutoProduce() { }

    void UpdateAutoMerge() { }
}
