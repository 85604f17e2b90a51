/*
 * Draws an item from mergeItem with a fixed set of child renderers that FindPictures looks up
 * once. Refresh is the full path: Reset clears what the last drawing and its motions left,
 * RefreshBg picks the floor, RefreshItem draws the picture and its signs, and the idle clip starts
 * last. RefreshItem hides the overlays and then takes one branch for a lock, a bubble, a basket or
 * any other use, and each branch switches on what it needs. The branches share m_idleClip, m_fg
 * and the grey material, so what one changes another has to set back.
 */
namespace Pebblewick;

/// <summary>What is drawn of an item.</summary>
partial class BlockView
{
    /// <summary>The floor below an item, which tells what it is good for.</summary>
    public enum BgColor { None, Orange, Green, Pink, Blue }

    static readonly Vector3 s_energyPlace = new(.45f, .3f, 0);

    /// <summary>
    /// Shared by all views and loaded when the first picture turns grey.
    /// </summary>
    static Material? s_grey;

    SpriteRenderer m_bg = null!, m_icon = null!, m_fg = null!, m_textLevel = null!, m_energy = null!, m_bubble = null!, m_finishIcon = null!;
    SpriteRenderer m_basketFront = null!, m_basketInside = null!, m_basketInsideAlpha = null!, m_basketArrow = null!, m_basketIcon = null!;
    SpriteRenderer m_materialIcon = null!, m_stockLeft = null!, m_collectIcon = null!;
    SceneObject m_lockIcon = null!, m_maxIcon = null!, m_material = null!, m_stock = null!, m_hatProgress = null!, m_hatTime = null!;
    Label m_countdown = null!, m_hatCountdown = null!;
    RestClock m_rest = null!, m_autoRest = null!;
    /// <summary>
    /// What HideOverlays switches off before each drawing. A sign that is missing here must be set
    /// on every pass, as m_collectIcon is, or it stays from the item before.
    /// </summary>
    SceneObject[] m_overlays = [];
    float m_stockWidth;

    /// <summary>Plays while nothing else does; "" for most.</summary>
    string m_idleClip = "";

    /// <summary>The clock of a producer that rests: a disc with what is left, and a hand.</summary>
    sealed class RestClock
    {
        readonly Transform m_hand;
        /// <summary>
        /// Each clock has its own material, because Show writes the angle into it; with a shared
        /// one all clocks would show the same time.
        /// </summary>
        readonly Material m_sweep = new() { Kind = MaterialKind.Sweep };

        public RestClock(SceneObject disc, SceneObject left, SceneObject hand)
        {
            Object = disc;
            m_hand = hand.Transform;
            left.Get<SpriteRenderer>()!.Material = m_sweep;
        }

        public SceneObject Object { get; }

        /// <param name="left">The share of the time that is left.</param>
        public void Show(float left)
        {
            // With a quarter left the hand stands at 90 degrees and the sweep gets 270. A share of
            // 1.2 counts as 1, which gives 360 and 0.
            float angle = Math.Clamp(left, 0, 1) * 360;
            m_sweep.Angle = 360 - angle;
            m_hand.LocalAngles = new(0, 0, angle);
        }
    }

    /// <summary>A producer that could work now: it may stir.</summary>
    public bool needPlayContainerIdle { get; private set; }

    static MergeDataManager Catalogue => MergeDataManager.Instance!;
    /// <summary>
    /// Null unless a board is being played, so hints that depend on the board drop out elsewhere.
    /// </summary>
    static MergeLogic? Board => MergeLogic.Instance is { IsPlaying: true } board ? board : null;

    /// <summary>
    /// Needs an item in mergeItem. A cell locked by level is refused before the running game is
    /// asked.
    /// </summary>
    bool CanUnlockGrid => mergeItem!.GetLockType() != UserMergeData.LockType.LevelLock
        && GameUtils.Playing?.CanUnlockGrid(mergeItem.Id) == true;

    /// <summary>
    /// None has no picture; SetBgColor hides the floor instead of asking for one.
    /// </summary>
    public static string GetBgImgString(BgColor color) => color switch
    {
        BgColor.Orange => "grid_floor_orange",
        BgColor.Green => "grid_floor_green",
        BgColor.Pink => "grid_floor_pink",
        BgColor.Blue => "grid_floor_blue",
        _ => "",
    };

    /// <summary>
    /// Must run before anything is drawn, for the renderers are null until then.
    /// </summary>
    void FindPictures()
    {
        (m_bg, m_icon, m_fg) = (Part<SpriteRenderer>("Bg"), Part<SpriteRenderer>("Icon"), Part<SpriteRenderer>("Fg"));
        (m_textLevel, m_energy, m_bubble) = (Part<SpriteRenderer>("TextLevel"), Part<SpriteRenderer>("Energy"), Part<SpriteRenderer>("Bubble"));
        (m_finishIcon, m_materialIcon) = (Part<SpriteRenderer>("FinishIcon"), Part<SpriteRenderer>("MaterialIcon"));
        (m_basketFront, m_basketInside) = (Part<SpriteRenderer>("BasketFront"), Part<SpriteRenderer>("BasketInside"));
        (m_basketInsideAlpha, m_basketArrow) = (Part<SpriteRenderer>("BasketInsideAlpha"), Part<SpriteRenderer>("BasketArrow"));
        (m_basketIcon, m_stockLeft, m_collectIcon) = (Part<SpriteRenderer>("BasketIcon"), Part<SpriteRenderer>("ProgressBar"), Part<SpriteRenderer>("CollectIcon"));
        (m_countdown, m_hatCountdown) = (Part<Label>("Countdown"), Part<Label>("Countdown_1"));
        SceneObject Find(string name) => transform.Object.Find(name)!;
        (m_lockIcon, m_maxIcon, m_material) = (Find("LockIcon"), Find("MaxIcon"), Find("Material"));
        (m_stock, m_hatProgress, m_hatTime) = (Find("Progress"), Find("HatProgress"), Find("HatTimeBg"));
        m_rest = new(Find("CdBg"), Find("CdIcon"), Find("CdArrow"));
        m_autoRest = new(Find("AutoCdBg"), Find("AutoCdIcon"), Find("AutoCdArrow"));
        // The full width has to be taken now, since SetProgress overwrites the size later.
        m_stockWidth = m_stockLeft.Size.X;
        m_overlays =
        [
            m_fg.Object, m_textLevel.Object, m_energy.Object, m_bubble.Object, m_lockIcon, m_maxIcon, m_material, m_stock, m_hatProgress, m_hatTime,
            m_countdown.Object, m_rest.Object, m_autoRest.Object, m_basketFront.Object, m_basketInside.Object, m_basketInsideAlpha.Object,
            m_basketArrow.Object, m_basketIcon.Object,
        ];
        HideOverlays();
        m_finishIcon.Object.SetActive(false);
    }

    /// <summary>Draws it anew from the saved board.</summary>
    /// <param name="beforeBooster">How many levels lower it still looks, while it flies out of its producer.</param>
    public void Refresh(int beforeBooster = 0)
    {
        if (m_unlock != null)
            return;   // it is drawn anew when its cover has broken
        // The order counts: Reset empties the idle clip and the stir flag, the floor and the item
        // fill them again, and only then can the right clip start. RefreshItem comes after the
        // floor, so its clip wins where both set one.
        Reset();
        if (mergeItem == null)
            return;
        RefreshBg();
        RefreshItem(beforeBooster);
        PlayIdleAnimation();
    }

    void Reset()
    {
        ResetPlaces();
        (needPlayContainerIdle, m_idleClip, m_isFlying) = (false, "", false);
        m_clips.Stop();
        ReturnSpecialIcon();
        // StopEffect starts the idle clip again. m_idleClip is already empty here, so nothing
        // plays; cleared later, the old clip would run on the new item.
        StopEffect();
        StopIdleEffect();
        HideWeakLockEffect();
        SetLayer(BlockLayer.Game);
        SetSortingOrder(BlockOrder.Normal);
        SetEffectOrder(BlockOrder.Normal);
    }

    void ResetPlaces()
    {
        // Clips and motions shift, scale and turn these two, and one that was cut short leaves
        // them so.
        foreach (Transform part in (ReadOnlySpan<Transform>)[m_ani.Transform, m_icon.Transform])
            (part.LocalPosition, part.LocalScale, part.LocalAngles) = (default, Vector3.One, default);
        (m_energy.Transform.LocalPosition, m_energy.Transform.LocalScale, m_bg.Transform.LocalScale) = (s_energyPlace, Vector3.One, Vector3.One);
        m_icon.SetAlpha(1);
        m_bg.SetAlpha(1);
    }

    void SetBgColor(BgColor color)
    {
        // In flight the floor stays hidden whatever its colour. Land clears m_isFlying and calls
        // RefreshBg, which brings it up.
        m_bg.Object.SetActive(color != BgColor.None && !m_isFlying);
        if (color != BgColor.None)
            m_bg.SetSprite(GetBgImgString(color));
    }

    /// <summary>
    /// Also runs without Reset when a basket changes its item, so it has to hide old overlays
    /// itself and leaves floor and effects as they are.
    /// </summary>
    public void RefreshItem(int beforeBooster)
    {
        if (mergeItem is not { } item)
            return;
        transform.Object.Name = item.ToString();   // by which scripts and tests find it
        HideOverlays();
        // A bubble is drawn as the item in rewardFromId, and beforeBooster has no effect on it.
        // For others, level 5 with a beforeBooster of 2 looks like level 3, and level 1 stops at
        // 0.
        bool isBubble = item.rewardFromId > 0;
        m_icon.Sprite = GameBundleManager.GetSprite(isBubble
            ? Catalogue.GetItemIcon(item.rewardFromId)
            : Catalogue.GetItemIcon(item.groupId, Math.Max(0, item.mergeLevel - beforeBooster)));
        m_icon.Enabled = true;
        m_bubble.Object.SetActive(isBubble);
        // Grey from an earlier drawing must go first; the branches below put it back where it is
        // due.
        SetGrey(m_icon, false);
        PrepareSpecialIcon(item, isBubble);
        // A lock goes before everything else: a locked item shows its cover and no sign of use,
        // and a locked bubble no countdown.
        UserMergeData.LockType locked = item.GetLockType();
        if (locked != UserMergeData.LockType.Normal)
            DrawLock(item, locked);
        else if (isBubble)
        {
            m_countdown.Object.SetActive(true);
            m_idleClip = "Ani_BubbleFloats";
        }
        else if (item.GetMergeItemType() == UserMergeData.MergeItemType.ContainerBag)
            DrawBasket(item);
        else
            DrawUse(item);
        // LockType.Lock hides the item wholly behind its cover; the other locks leave it visible.
        m_icon.Object.SetActive(locked != UserMergeData.LockType.Lock);
        MergeDataManager.ParseMergeId(isBubble ? item.rewardFromId : item.Id, out int group, out int level);
        MergeData.CollectItem? held = Catalogue.GetCollectConfig(group, level);
        // The two marks exclude each other. If the group ends at level 8, an item of level 8 gets
        // the max mark, even in a bubble or under a lock, and one of level 7 gets the tag of its
        // type only while it is free.
        bool isHighest = level == Catalogue.GetGroupMaxLevel(group), isFree = !isBubble && locked == UserMergeData.LockType.Normal;
        m_maxIcon.SetActive(held != null && isHighest);
        m_collectIcon.SetSprite(held == null || isHighest || !isFree ? "" : MergeDataManager.GetCollectTag(held.type));
    }

    void HideOverlays()
    {
        foreach (SceneObject overlay in m_overlays)
            overlay.SetActive(false);
    }

    void DrawLock(MergeItem item, UserMergeData.LockType locked)
    {
        string cover = Catalogue.GetLockIcon(item.lockLevel);
        m_fg.SetSprite(cover);
        // DrawWaitingReward leaves the same renderer at half strength, so a lock must set it back
        // to full.
        m_fg.SetAlpha(1);
        m_fg.Object.SetActive(true);
        if (locked != UserMergeData.LockType.LevelLock)
            return;
        // The number is part of the picture: openLevel 12 asks for the cover's name followed by
        // _12.
        m_textLevel.SetSprite($"{cover}_{item.openLevel}");
        m_textLevel.SetAlpha(1);
        m_textLevel.Object.SetActive(true);
    }

    /// <summary>What tells how an item can be used now.</summary>
    void DrawUse(MergeItem item)
    {
        (int group, int level) = (item.groupId, item.mergeLevel);
        // The first case that fits wins, so a waiting reward hides all other signs, and a producer
        // with times above 0 isn't looked at as a gift or a translator.
        MergeData.ContainerItem? producer = Catalogue.GetContainerConfig(group, level);
        if (item.rewardCd > 0)
            DrawWaitingReward(item);
        else if (producer is { times: > 0 })
        {
            // Grey exactly when DrawStock says it can't produce, so the clock and the grey come
            // together.
            SetGrey(m_icon, !DrawStock(item, producer, isResting: item.containerCd != 0));
            // Only producers that end by changing or vanishing get the bar. 3 products of 12 times
            // give .25; without the cast the whole numbers would divide to 0.
            if (producer.overType is MergeData.ContainerItem.OverType.BecomeNew or MergeData.ContainerItem.OverType.Destory)
                SetProgress((float)item.products.Count / producer.times);
        }
        else if (item.autoContainerTimes > 0 || item.autoContainerCd > 0)
        {
            bool isEmpty = item.autoContainerTimes <= 0;
            m_autoRest.Object.SetActive(isEmpty || item.containerCd > 0);
            // A rest greys any item here, but an empty one turns grey only if it is a producer
            // with autoProducts.
            SetGrey(m_icon, isEmpty && producer is { autoProducts.Count: > 0 } || item.containerCd > 0);
        }
        else if (item.factoryDelay > 0)
            m_rest.Object.SetActive(true);
        else if (item.products.Count > 0 && Catalogue.GetGiftConfig(group, level) is { } gift)
        {
            // A gift shows its clock while it counts and its lock while locked. The open picture
            // needs both to be over, a lockTime in its config and a sprite with that name.
            m_rest.Object.SetActive(item.giftCd > 0);
            m_lockIcon.SetActive(item.giftLock);
            if (item.giftLock)
                m_idleClip = "Ani_PromptUnlock";
            else if (item.giftCd == 0 && gift.lockTime > 0 && GameBundleManager.GetSprite(Catalogue.GetItemIcon(group, level) + "_open") is { } open)
                m_icon.Sprite = open;
        }
        else if (item.boosterItemTime > 0)
        {
            m_hatProgress.SetActive(true);
            m_hatTime.SetActive(true);
            m_hatCountdown.Object.SetActive(true);
            // The children light up in their order: a boosterProgress of 2 shows the first two and
            // hides the rest.
            for (int i = 0; i < m_hatProgress.Transform.Count; i++)
                m_hatProgress.Transform[i].Object.SetActive(i < item.boosterProgress);
        }
        else if (item.translateTimes > 0 && item.products.Count == 0 && Catalogue.GetTranslatorConfig(group, level) is { } translator)
        {
            // Shows the material it still wants; once it holds products this case no longer
            // applies.
            m_material.SetActive(true);
            m_materialIcon.SetSprite(Catalogue.GetItemIcon(translator.material.mergeId));
        }
        else if (Catalogue.GetGrowConfig(group, level) != null)
            ShowEnergy("icon_energy_charged");
    }

    /// <summary>Draws something that can't be had before its time is over.</summary>
    void DrawWaitingReward(MergeItem item)
    {
        if (Catalogue.IsAvailableItem(item.rewardFromId))
            m_icon.SetSprite(Catalogue.GetItemIcon(item.rewardFromId));
        m_fg.SetSprite("fg_reward_wait");
        m_fg.SetAlpha(.5f);
        m_fg.Object.SetActive(true);
        m_countdown.Object.SetActive(true);
    }

    /// <summary>The energy that a producer takes, or the clock while it has nothing to give.</summary>
    /// <returns>Whether it can produce.</returns>
    bool DrawStock(MergeItem item, MergeData.ContainerItem producer, bool isResting)
    {
        // A rest blocks it even with stock. Otherwise either list is enough: 0 products and 2
        // refillProducts can still produce.
        bool canProduce = !isResting && item.products.Count + item.refillProducts.Count > 0;
        // The first match picks the sprite: boosted energy, then refilled stock, then the look of
        // the little board, then the common one.
        if (canProduce)
            ShowEnergy(IsBoosted(item, producer) ? "icon_energy_chargedpurple" : item.refillProducts.Count > 0 ? "icon_energy_chargedgreen" : GameUtils.Playing is LittleMergeLogic ? "icon_energy_charged_little" : "icon_energy_charged");
        m_rest.Object.SetActive(!canProduce);
        return canProduce;
    }

    /// <summary>Whether it takes more energy for higher items.</summary>
    public static bool IsBoosted(MergeItem item, MergeData.ContainerItem? producer) =>
        EnergyBoosterManager.Instance is { IsBoosterOpen: true } && producer is { isAuto: false } && ChainSettingData.Instance.IsBaseContainer(item.groupId);

    void ShowEnergy(string sprite)
    {
        m_energy.SetSprite(sprite);
        m_energy.Object.SetActive(true);
    }

    void DrawBasket(MergeItem item)
    {
        // The basket is put together from its own renderers, so the main picture stays empty.
        m_icon.Sprite = null;
        m_basketFront.Object.SetActive(true);
        int group = item.containerBagGroupId;
        // Without a board or a saved bag nothing but the front is drawn.
        if (MergeLogic.Instance is not { } board || board.userMergeData.GetContainerBag(group) is not { } bag)
            return;
        // An empty basket shows a pale picture of its group and an arrow instead of contents.
        if (bag.GetItem() is not { } shown)
        {
            m_basketInsideAlpha.SetSprite(Catalogue.GetItemIcon(group, board.GetMaxInfoLevel(group)));
            m_basketInsideAlpha.SetAlpha(.5f);
            m_basketInsideAlpha.Object.SetActive(true);
            m_basketArrow.Object.SetActive(true);
            return;
        }
        m_basketInside.SetSprite(Catalogue.GetItemIcon(shown.groupId, shown.mergeLevel));
        m_basketInside.Object.SetActive(true);
        m_basketIcon.SetSprite(ChainManager.Instance?.IsDisusedItem(group) == true ? "basket_max" : "basket_tag");
        m_basketIcon.Object.SetActive(true);
        // The grey goes on the item inside, since m_icon has no picture here.
        if (Catalogue.GetContainerConfig(shown.groupId, shown.mergeLevel) is { times: > 0 } producer)
            SetGrey(m_basketInside, !DrawStock(shown, producer, isResting: false));
    }

    /// <summary>How much of its stock is left, for a producer that is used up some day.</summary>
    public void SetProgress(float percent)
    {
        m_stock.SetActive(true);
        float width = m_stockWidth * Math.Clamp(percent, 0, 1);
        m_stockLeft.Size = m_stockLeft.Size with { X = width };
        // The bar shrinks around its middle, so it is moved left by half of what it lost. A full
        // width of 2 at .25 leaves .5 and a shift of -.75, which keeps the left edge at -1.
        m_stockLeft.Transform.LocalPosition = new((width - m_stockWidth) / 2, 0, 0);
    }

    static void SetGrey(SpriteRenderer picture, bool on) =>
        picture.Material = on ? s_grey ??= GameBundleManager.GetAsset<Material>("SpriteGrayMaterial") : null;
}
