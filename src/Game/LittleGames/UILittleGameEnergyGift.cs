namespace Pebblewick;

/// <summary>The offer of hearts.</summary>
public sealed class UILittleGameEnergyGift : UILittleGameOffer
{
    protected override LittleGameOffer? Offer => Game?.EnergyGift;
}
