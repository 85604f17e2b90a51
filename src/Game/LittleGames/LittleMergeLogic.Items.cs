/*
 * Runs gifts, bubbles and collectable items on the board. A gift goes from locked to waiting to
 * open: StartUnlockGift sets an end time in giftCd, and OpenGift clears it when the timers find it
 * over, or sooner through OpenGiftNow or ReduceGiftTime. A bubble has a rewardCd above zero and
 * ends in EndBubble, as a coin or as its item. The gift methods work on the selected cell, except
 * OpenGift, which is given its cell like the rest.
 */
namespace Pebblewick;

/// <summary>Gifts, bubbles, and what one collects.</summary>
partial class LittleMergeLogic
{
    /// <summary>Begins to open the selected gift, unless another one is opening.</summary>
    public bool StartUnlockGift()
    {
        if (GetMergeItem(SelectPos) is not { giftLock: true } item || Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) is not { } gift)
            return false;
        // One opening gift holds up the others, so the whole board is searched before lock and
        // time change.
        if (BoardGrid.Cells.Any(cell => IsOpening(GetMergeItem(cell))))
        {
            mergeView.ShowBlockTips("tip_waitforotrherchest", SelectPos, "ContainerNotGenerate", null);
            return false;
        }
        (item.giftLock, item.giftCd) = (false, After(gift.lockTime));
        ShuShuSDK.Track_LittleGame_UnlockGift(item.Id);
        mergeView.PlayContainerCdStart(SelectPos.x, SelectPos.y);
        return true;
    }

    void OpenGift(Position cell)
    {
        if (GetMergeItem(cell) is not { } item || Catalogue.GetGiftConfig(item.groupId, item.mergeLevel) is not { } gift)
            return;
        (item.giftLock, item.giftCd) = (false, 0);
        // At level 0 the products drawn when the gift came are kept, unless none are left; from
        // level 1 on they are drawn anew.
        if (item.mergeLevel > 0 || item.products.Count == 0)
            item.products = GetGiftProducts(gift);
        mergeView.PlayGiftOpenEnd(cell.x, cell.y);
    }

    /// <summary>Opens the selected gift at once.</summary>
    /// <param name="cost">In diamonds.</param>
    public void OpenGiftNow(int cost)
    {
        // The wait is checked before the payment, so that a gift that isn't waiting costs nothing.
        if (GetMergeItem(SelectPos) is { giftCd: > 0 } && SpendDiamonds(cost, GameCtrl.Name + "OpenGiftItem"))
            OpenGift(SelectPos);
    }

    /// <summary>Makes the wait for a gift shorter, after an ad.</summary>
    public void ReduceGiftTime(int minute)
    {
        const int Short = 30;

        if (GetMergeItem(SelectPos) is not { giftCd: > 0 } gift)
            return;
        // giftCd is an end time in ticks, so taking minutes off brings the end nearer. With 45
        // minutes left and 20 taken off, 25 remain; with 30 or less left the gift opens at once,
        // whatever the minutes.
        if (Left(gift.giftCd).TotalMinutes <= Short)
            OpenGiftNow(0);
        else
            gift.giftCd -= minute * TimeSpan.TicksPerMinute;
    }

    /// <summary>Turns an item into what it holds.</summary>
    public bool CollectItem(Position cell)
    {
        if (GetMergeItem(cell) is not { IsFree: true, rewardCd: <= 0 } item || Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) is not { } held)
            return false;
        const string source = "CollectItem_Little";
        AnalyticsManager.LogEvent<AnalyticsGA>($"ResourceItem:Use:{held.type}:{item.mergeLevel}");
        // The item goes before its worth is paid; the level and count needed below were read
        // already.
        RemoveMergeItem(cell);
        switch (held.type)
        {
            case MergeData.CollectType.Diamond:
                LocalUser.Current.AddDiamond(held.count, source);
                Fly(MergeReward.RewardType.Diamond);
                break;
            case MergeData.CollectType.Exp:
                LocalUser.Current.AddMergeExp(held.count, source, refresh: false);
                Fly(MergeReward.RewardType.Exp);
                break;
            case MergeData.CollectType.Energy:
                HeartManager.AddHeart(held.count, "EnergyItem_Little", refresh: false);
                Fly(MergeReward.RewardType.Heart);
                break;
            case MergeData.CollectType.Star:
                LocalUser.Current.AddStar(held.count, source, refresh: false);
                Fly(MergeReward.RewardType.Star);
                break;
            case MergeData.CollectType.BallExp:
                GameCtrl.OnCollectExp(cell, held.count);
                break;
        }
        mergeView.CollectItem(held, cell);
        SetSelectPos(Position.UnAvailablePos, hideFrame: false);
        return true;

        void Fly(MergeReward.RewardType type) => mergeView.PlayCollectResEffect(cell, type, held.count, null, null);
    }

    /// <summary>The player doesn't want it, or its time is over: a coin stays.</summary>
    public void BreakBubble(Position cell)
    {
        if (GetMergeItem(cell) is { rewardCd: > 0 })
            EndBubble(cell, Items.Coin);
    }

    /// <summary>Opens a bubble. If it burst during an ad, its item takes the place of the coin.</summary>
    /// <param name="cost">0 after an ad.</param>
    public void BuyBubble(Position cell, int itemId, int cost)
    {
        // A coin is accepted only with cost 0. With a price, the bubble must still hold the item,
        // and this is settled before diamonds are spent.
        if (GetMergeItem(cell) is { } there && (there.rewardFromId == itemId || cost == 0 && there.Id == Items.Coin) && SpendDiamonds(cost, GameCtrl.Name + "BuyBubble"))
            EndBubble(cell, itemId);
    }

    void EndBubble(Position cell, int itemId)
    {
        // This goes through AddMergeItem, so the coin or item is noted as obtained, which the
        // bubble itself wasn't.
        SetMergeItem(cell, itemId);
        mergeView.RefreshItem(cell);
        mergeView.PlayBlockEffect(cell.x, cell.y, "Effect_Bubble", above: true, asAnimation: true, null);
        GameAudioManager.PlaySound("sound_bubblebreak");
    }
}
