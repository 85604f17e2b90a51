using static Pebblewick.MergeData.ContainerItem;

namespace Pebblewick;

/// <summary>Producers: what a tap makes them give, and what that costs.</summary>
partial class LittleMergeLogic
{
    const string HeartSource = "LittleGame";

    /// <summary>Makes a producer give one product, which costs hearts. False when nothing came of it.</summary>
    public override bool ContainerProduce(Position cell)
    {
        if (GetMergeItem(cell) is not { IsFree: true, rewardCd: <= 0 } item || Catalogue.GetContainerConfig(item.groupId, item.mergeLevel) is not { } producer)
            return false;
        if (IsEmpty(item))
            return item.containerCdPart.Count > 0 && Refuse("tip_outofcharge", cell);
        if (!HasHearts(producer.energy) || !FindRoom(cell, out Position target))
            return false;
        PayHearts(producer.energy);   // before what comes of it brings new ones, which are shown later
        int product = TakeFirst(item.refillProducts.Count > 0 ? item.refillProducts : item.products);
        if (GameCtrl.TryCatch(item.Id, product, cell))
            AnswerTap(cell);
        else
            Give(cell, target, product, onLand: () => PraiseLuck(target, MergeDataManager.GetMergeLevel(product), good: 1));
        StartRecharge(item, producer);
        if (IsEmpty(item))
            EndStock(cell, item, producer);
        return true;
    }

    /// <summary>Shows that the producer was used, where nothing comes out of it onto the board.</summary>
    void AnswerTap(Position cell)
    {
        mergeView.RefreshItem(cell);
        mergeView.PlayBlockAnimation(cell.x, cell.y, "Ani_ContainerClick");
        Vibration.Play(Haptic.Light);
        GameAudioManager.PlaySound("sound_create");
    }

    /// <summary>Whether the player has so many hearts. Offers more when there are too few.</summary>
    bool HasHearts(int count)
    {
        if (GameCtrl.Heart.CanUseHeart(count))
            return true;
        EndSelection();
        GameCtrl.PopGetHeartWindow();
        return false;
    }

    void PayHearts(int count)
    {
        if (count > 0)
            GameCtrl.Heart.UseHeart(HeartSource, count, refresh: true);
    }

    /// <summary>A producer has given all it had.</summary>
    void EndStock(Position cell, MergeItem item, MergeData.ContainerItem producer)
    {
        switch (producer.overType)
        {
            case OverType.CD:
                ShowRest(cell, item);
                return;
            case OverType.Explode:
                Scatter(cell, producer);
                break;
        }
        BreakUp(cell, item, producer.overType == OverType.BecomeNew ? producer.overItem.mergeId : -1);
        if (producer.overType == OverType.Explode)
            GameCtrl.OnExplode(cell);
    }

    protected override void PutAside(Position from, int product)
    {
        GameCtrl.AddRewardItem(new() { type = MergeReward.RewardType.LittleGameItem, mergeId = product }, refresh: false, HeartSource);
        GameCtrl.OnAddReward(Catalogue.GetItemIcon(product), GetGridPos(from.x, from.y), null);
    }

    protected override void BreakUp(Position cell, MergeItem item, int nextId = -1)
    {
        if (nextId >= 0)
            SetMergeItem(cell, nextId);
        else
            RemoveMergeItem(cell);
        mergeView.PlayEffect("Effect_" + Catalogue.GetItemIcon(item.Id), cell, Vector3.One, delay: 0);
        mergeView.RefreshItem(cell);
        if (nextId < 0)
            SetSelectPos(Position.UnAvailablePos, hideFrame: true);
        else if (cell == SelectPos)
            mergeView.RefreshSelected(cell);
        if (GameUtils.GetExplodeSound(item.groupId) is not "" and var sound)
            GameAudioManager.PlaySound(sound);
    }
}
