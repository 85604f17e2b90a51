namespace Pebblewick;

/// <summary>A short note without words that rises from something.</summary>
static class BlockTip
{
    public const string BoardIsFull = "tip_boardisfull";

    /// <param name="within">What it belongs to, where the thing itself would cut it off.</param>
    public static void Show(string icon, Transform over, Transform? within = null) => Show(icon, over.Position, within ?? over);

    public static void Show(string icon, Vector3 place, Transform within)
    {
        AnimationEffect tip = EffectManager.Instance!.CreateEffect<AnimationEffect>("Effect_BlockText");
        if (tip.EffectObj == null)
            return;
        tip.EffectObj.Find("Icon")!.Get<SpriteRenderer>()!.SetSprite(icon);
        tip.SetTarget(within, asChild: true).SetPosition(place).SetScale(BoardGrid.BLOCK_SCALE).Play();
    }
}
