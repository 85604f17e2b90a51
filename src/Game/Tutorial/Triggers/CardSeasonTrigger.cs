namespace Pebblewick;

/// <summary>The next reward in the box is a package of cards, and the player can collect them.</summary>
public sealed class CardSeasonTrigger : FtueTrigger
{
    /// <summary>The package, as an item of the board.</summary>
    [Names("item")] public int cardItemId;

    public override bool Validate() =>
        CardSeasonManager.Instance is { IsActive: true } && Windows.CurrentPop == null && ShowsReward && NextReward?.mergeId == cardItemId;

    public override string DumpLogic() => $"CardSeasonTrigger: {cardItemId}";
}
