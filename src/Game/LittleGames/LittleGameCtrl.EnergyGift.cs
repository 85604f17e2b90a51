/*
 * Carries the offer from bought to claimed through two flags in the archive, which EnergyGift
 * shares, so a step taken there counts here too.
 */
namespace Pebblewick;

/// <summary>The offer of hearts. Each game has it once, and whoever took it gets more for nothing.</summary>
partial class LittleGameCtrl
{
    static LittleGameSettingData Table => LittleGameSettingData.Instance;

    public bool HasBuyEnergyGift => Archive.buyEnergyGift;
    public bool HasClaimFreeEnergyGift => Archive.claimFreeEnergyGift;

    /// <summary>
    /// Still true after buying, while the free part waits.
    /// </summary>
    public bool CanShowEnergyGift() => !HasBuyEnergyGift || !HasClaimFreeEnergyGift;

    public void BuyEnergyGift()
    {
        if (HasBuyEnergyGift)
            return;
        // Until the callback runs, nothing is marked or given, and the offer still counts as open.
        GamePurchase.Buy(Table.energyGiftCode, () =>
        {
            Archive.buyEnergyGift = true;
            GamePurchase.Give(Table.energyBuyRewards, "Payment:LittleGameEnergyGift_" + Name);
            RefreshMenuWindow();
        });
    }

    public void ClaimFreeEnergyGift()
    {
        if (!HasBuyEnergyGift || HasClaimFreeEnergyGift)
            return;
        // Marked before the giving, so a further call stops at the check.
        Archive.claimFreeEnergyGift = true;
        GamePurchase.Give(Table.energyFreeRewards, "LittleGameEnergyGiftFree_" + Name);
        RefreshMenuWindow();
    }
}
