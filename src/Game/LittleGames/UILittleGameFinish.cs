namespace Pebblewick;

/// <summary>The player has collected all that there is in a little game.</summary>
public sealed class UILittleGameFinish : LittleGameFeast
{
    /// <summary>Whoever has the end of a chain has all of it, by whatever way he came there.</summary>
    protected override IReadOnlyList<LittleGameCtrl.Collectable> GetItems(LittleGameCtrl game) => game is LittleGameCtrl_MergeChain
        ? [.. game.GetCollectables().Select(static item => item with { IsCollected = true })]
        : game.GetCollectables();

    protected override string ContentOf(LittleGameTheme theme) => theme.GetFinishWindow();
}
