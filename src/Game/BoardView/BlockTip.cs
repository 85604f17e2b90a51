namespace Pebblewick;

/// <summary>A short note without words that rises from something.</summary>
static class BlockTip
{
    public const string BoardIsFull = "tip_boardisfull";

    const int AboveAll = 160;

    /// <param name="within">What it belongs to, where the thing itself would cut it off.</param>
    public static void Show(string icon, Transform over, Transform? within = null) => Show(icon, over.Position, within ?? over);

    /// <param name="order">0 keeps it below the windows that open over what it belongs to.</param>
    public static void Show(string icon, Vector3 place, Transform within, int order = AboveAll)
    {
        AnimationEffect tip = EffectManager.Instance!.CreateEffect<AnimationEffect>("Effect_BlockText");
        if (tip.EffectObj == null)
            return;
        tip.EffectObj.Get<SortingGroup>()!.Order = order;
        tip.EffectObj.Find("Icon")!.Get<SpriteRenderer>()!.SetSprite(icon);
        tip.SetTarget(within, asChild: true).SetPosition(place).SetScale(BoardGrid.BLOCK_SCALE).Play();
    }
}
