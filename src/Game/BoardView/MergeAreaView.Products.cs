/*
 * Shows producers at work and items arriving on the board. RefreshProduce and MergeReward create a
 * view on the target cell and let it fly there, while AddItemToMergeArea flies only a picture and
 * draws the item on landing. Await and EndLanding hold a producer's kind back through m_landing
 * until its arrivals are over, and EndLandings releases them all at once. The remaining methods
 * play the cooldown, gift and idle effects.
 */
namespace Pebblewick;

/// <summary>Producers, and what comes onto the board.</summary>
partial class MergeAreaView
{
    /// <summary>Seconds until a producer that wakes up has its colours back: the length of "Effect_ContainerCdEnd".</summary>
    const float WakeSeconds = 1.25f;

    /// <summary>Producers that wait until one of their kind has landed.</summary>
    readonly List<MergeData.ContainerItem> m_landing = [];

    /// <summary>
    /// Without a view and item at the start, or with an empty basket, it ends before a product is
    /// made and calls neither callback.
    /// </summary>
    public override void RefreshProduce(Position from, Position to, Action? onFinish, Action? onFirstFinish)
    {
        if (GetBlock(from) is not { mergeItem: { } item } producer)
            return;
        producer.Refresh();
        producer.PlayAnimation("Ani_ContainerClick");
        Vibration.Play(Haptic.Light);
        if (ShownItem(item) is not { } shown)
            return;
        bool isBoosted = BlockView.IsBoosted(shown, MergeDataManager.Instance!.GetContainerConfig(shown.groupId, shown.mergeLevel));
        MakeBlockFree(to.x, to.y);
        BlockView? product = CreateBlock(to.x, to.y);
        // A boosted product flies with 1; the first-finish callback sets it to 0 before it calls
        // onFirstFinish.
        product?.Refresh(isBoosted ? 1 : 0);
        GameAudioManager.PlaySound(isBoosted ? "sound_energyboostdrop" : "sound_create");
        // The hat's trail goes before the boost's, so a boosted hat still draws its own.
        string? trail = shown.groupId == Items.Groups.Hat ? "Effect_TailMagichat" : isBoosted ? "Effect_TailViolet" : null;
        product?.MoveFromTo(from, to, onFinish, () =>
        {
            GetBlock(to)?.RefreshItem(0);
            onFirstFinish?.Invoke();
        }, trail);
    }

    /// <summary>A basket produces with the item that it shows; null when it is empty.</summary>
    static MergeItem? ShownItem(MergeItem item) => item.GetMergeItemType() == UserMergeData.MergeItemType.ContainerBag
        ? MergeLogic.Instance!.userMergeData.GetContainerBag(item.containerBagGroupId)?.GetItem()
        : item;

    public override void RefreshProduceCard(Position cell) => GetBlock(cell)?.PlayAnimation("Ani_ContainerClick");

    public override void MergeReward(Position from, Position to)
    {
        MakeBlockFree(to.x, to.y);
        BlockView? reward = CreateBlock(to.x, to.y);
        reward?.Refresh();
        reward?.MoveFromTo(from, to, null, null, null);
    }

    /// <summary>
    /// Await runs before FlyIn, as its argument, so the producer is already held back when the
    /// picture takes off.
    /// </summary>
    public override void AddItemToMergeArea(int mergeId, Position cell) =>
        FlyIn(MergeDataManager.Instance!.GetItemIcon(mergeId), GetGridPos(cell.x, cell.y), Await(cell));

    /// <summary>An item is on its way to its cell. A producer doesn't work until then.</summary>
    /// <returns>To be called when it is there.</returns>
    protected Action Await(Position cell)
    {
        MergeData.ContainerItem? producer = ItemAt(cell) is { } item
            ? MergeDataManager.Instance!.GetContainerConfig(item.groupId, item.mergeLevel)
            : null;
        if (producer != null)
        {
            // The flag sits on the config of a group and level, not on the single item, so it
            // speaks for the whole kind.
            producer.m_bCanWork = false;
            // Added once for each flight, duplicates included, so that the list counts the
            // arrivals still open.
            m_landing.Add(producer);
        }
        return () =>
        {
            RefreshItem(cell);
            GameAudioManager.PlaySound("sound_bufferdrop");
            // The producer is released only when the touchdown effect ends, or at once if the cell
            // has no view to play it.
            if (GetBlock(cell) is { } block)
                block.PlayEffect("Effect_TouchdownPar", isParticle: true, () => EndLanding(producer));
            else
                EndLanding(producer);
        };
    }

    /// <summary>
    /// Removes one entry and frees the kind only when none is left: with two of a kind in flight,
    /// the first landing keeps m_bCanWork false and the second sets it true. A callback that comes
    /// after EndLandings finds no entry and changes nothing.
    /// </summary>
    void EndLanding(MergeData.ContainerItem? producer)
    {
        if (producer != null && m_landing.Remove(producer))
            producer.m_bCanWork = !m_landing.Contains(producer);
    }

    /// <summary>Flies the picture of an item from where it waited to a place on the board.</summary>
    protected abstract void FlyIn(string icon, Vector3 to, Action onComplete);

    protected void EndLandings()
    {
        // The flags must be set before the list is cleared, since the list is the record of which
        // producers were held back.
        m_landing.ForEach(static producer => producer.m_bCanWork = true);
        m_landing.Clear();
    }

    public override void PlayContainerCdStart(int x, int y)
    {
        m_blocks[x, y]?.PlayContainerCdStart();
        GameAudioManager.PlaySound("sound_entercd");
    }

    public override void PlayContainerCdEnd(int x, int y)
    {
        m_blocks[x, y]?.PlayContainerCdEnd();
        // The burst waits for WakeSeconds so that it meets the end of the wake-up effect; if that
        // effect changes length, the constant must follow.
        PlayEffect("Effect_ContainerToGenerate", new(x, y), Vector3.One, delay: WakeSeconds);
        GameAudioManager.PlaySound("sound_cdfinish");
    }

    public override void PlayGiftOpenEnd(int x, int y)
    {
        m_blocks[x, y]?.PlayGiftOpenEnd();
        GameAudioManager.PlaySound("sound_cdfinish");
    }

    public override void PlayContainerIdleEffect()
    {
        foreach (BlockView? block in m_blocks)
        {
            // Passes over empty cells, blocks in motion and views without an item.
            if (block is { isMoving: false, needPlayContainerIdle: true, mergeItem: { } item })
                Stir(block, item);
        }
    }

    /// <summary>
    /// Effect and clip are checked separately, so a running one is not restarted while the other
    /// may still begin. An empty basket gets no lightning and plays "Ani_Container_Tips" instead of
    /// the idle clip.
    /// </summary>
    static void Stir(BlockView block, MergeItem item)
    {
        MergeItem? shown = ShownItem(item);
        if (!block.IsPlayingEffect && shown != null)
            block.PlayEffect(shown.refillProducts.Count > 0 ? "Effect_LightningTipGreen" : "Effect_LightningTip", isParticle: true);
        if (!block.IsPlayingAnimation)
            block.PlayAnimation(shown == null ? "Ani_Container_Tips" : "ContainerIdle");
    }
}
