/*
 * Decides what a tap on an item does, and carries out collecting and the use of special items.
 * DoDoubleClickLogic tries one use after another, and the first that succeeds ends the tap; some
 * uses are tried only on a double tap. CollectItem gives the player the contents through Grant,
 * then takes the item off the board. The methods about orders share HasNeed, which searches the
 * current orders for a range of levels. A running lesson is told what happened, for collected
 * items only when their flight has ended.
 */
namespace Pebblewick;

/// <summary>A tap on the selected item.</summary>
partial class MergeLogic
{
    public void DoDoubleClickLogic(Position position, MergeItem item)
    {
        IBoardLesson? lesson = Lesson;
        // A lesson about holding ignores taps altogether, so nothing is used up during it.
        if (lesson is { TeachesHold: true })
            return;
        // Producing comes first: an item that can produce does so on a single tap, and no later
        // use is tried.
        if (ContainerProduce(position))
        {
            lesson?.OnProduced();
            ShowSelectFrame(position);
            mergeView.ResetHelpPos();
        }
        else if (GiftProduce(position) || MaterialBoxProduce(position) || FactoryProduce(position) || FinishTaskByClick(item) || DoubleClickTranslator(position, item))
            mergeView.ResetHelpPos();
        else if (!IsDoubleTap)
        {
            // A single tap that found nothing to do only selects the item. Collecting, unlocking a
            // gift, growing and the infinite heart come further down and so need a double tap.
            lesson?.OnUsed();
            SetSelectPos(position, hideFrame: false);
            mergeView.PlayBlockClickAnim(position.x, position.y);
            PlaySelectSound(item);
        }
        else if (CollectItem(position) || DoubleClickUnlockGift(position) || DoubleClickGrow(position, item))
        {
            // Takes SelectPos and not position, because CollectItem has usually cleared the
            // selection by now and the frame must not return to the emptied cell.
            ShowSelectFrame(SelectPos);
            mergeView.ResetHelpPos();
        }
        else if (Catalogue.GetSpecialConfig(item.groupId, item.mergeLevel) is { item: MergeData.SpecialGameItem.InfiniteHeart } special && item.mergeLevel >= special.unlockLevel)
        {
            // The item is its own target here. Below its unlockLevel it doesn't get this far and
            // only plays the click of the last branch.
            if (ProcessSpecialItem(position, position, MergeData.SpecialGameItem.InfiniteHeart, item.mergeLevel))
                mergeView.ResetHelpPos();
        }
        else
        {
            lesson?.OnUsed();
            mergeView.PlayBlockClickAnim(position.x, position.y);
            PlaySelectSound(item);
        }
    }

    /// <summary>Turns an item into what it holds.</summary>
    public bool CollectItem(Position position)
    {
        // Items that aren't free or are still in a bubble can't be collected. False lets the
        // caller try the next use.
        if (GetMergeItem(position) is not { IsFree: true, rewardCd: <= 0 } item || Catalogue.GetCollectConfig(item.groupId, item.mergeLevel) is not { } config)
            return false;
        AnalyticsManager.LogEvent<AnalyticsGA>($"ResourceItem:Use:{config.type}:{item.mergeLevel}");
        // Some flights remove the picture themselves when they start. For the others it is removed
        // below, so it has to be done in exactly one of the two places.
        bool goesWithItsFlight = Grant(config, item, position);
        // The item leaves the board data at once, even if its picture waits for the flight, so
        // another tap can't collect it twice.
        RemoveMergeItem(position);
        if (!goesWithItsFlight)
            mergeView.CollectItem(config, position);
        // Battle pass items leave the selection as it is.
        if (config.type != MergeData.CollectType.BP)
            SetSelectPos(Position.UnAvailablePos, hideFrame: false);
        return true;
    }

    /// <summary>Asks the bar of orders to complete one that is ready and needs the item.</summary>
    public bool FinishTaskByClick(MergeItem item) => mergeView.FinishTaskByClick(item.Id);

    /// <summary>Uses a special item on another one, or on itself.</summary>
    public bool ProcessSpecialItem(Position itemPos, Position targetPos, MergeData.SpecialGameItem kind, int itemLevel)
    {
        // A kind without a line here gives false, which means that nothing was used. InfiniteHeart
        // needs no target.
        bool isUsed = kind switch
        {
            MergeData.SpecialGameItem.Refill => ProcessRefill(itemPos, targetPos, itemLevel),
            MergeData.SpecialGameItem.Scissor => ProcessScissor(itemPos, targetPos),
            MergeData.SpecialGameItem.CopyCam => ProcessCopyCam(itemPos, targetPos, itemLevel),
            MergeData.SpecialGameItem.InfiniteHeart => ProcessInfiniteHeart(itemPos),
            MergeData.SpecialGameItem.UniversalCard => ProcessUniversalCard(itemPos, targetPos),
            _ => false,
        };
        // The logged value doubles with each level: 1 for level 0, 8 for level 3.
        if (isUsed)
            AnalyticsManager.LogEvent<AnalyticsGA>($"SpecialItem:Use:{kind}", 1L << itemLevel);
        return isUsed;
    }

    // Whether an order needs it.

    public bool IsTaskItem(int groupId, int mergeLevel) => HasNeed(groupId, mergeLevel, mergeLevel);

    /// <summary>Whether an order needs a higher item of the group.</summary>
    public bool IsTaskGroupItem(int groupId, int mergeLevel) => HasNeed(groupId, mergeLevel + 1, int.MaxValue);

    /// <param name="containsLowLevel">Also when it could be merged into one that is needed.</param>
    public bool IsTaskNeedItem(int groupId, int mergeLevel, bool containsLowLevel) => HasNeed(groupId, mergeLevel, containsLowLevel ? int.MaxValue : mergeLevel);

    /// <summary>Whether the item is needed by an order that is open to the player.</summary>
    public bool CheckItemIsTaskNeed(MergeItem item) => IsNeeded(item.Id);

    /// <summary>
    /// Both ends of the range count. If an order needs 305, IsTaskItem is true for group 3 only at
    /// level 5, IsTaskGroupItem for levels below 5, and IsTaskNeedItem with containsLowLevel for
    /// levels up to 5.
    /// </summary>
    static bool HasNeed(int groupId, int lowest, int highest)
    {
        // Without a task manager or a list of orders there is nothing to search, and the answer is
        // false.
        foreach (MergeTask.TaskItem task in MergeTaskManager.Instance?.currentTasks ?? [])
        {
            foreach (MergeTask.CollectItem need in task.collects)
            {
                MergeDataManager.ParseMergeId(need.mergeId, out int group, out int level);
                if (group == groupId && level >= lowest && level <= highest)
                    return true;
            }
        }
        return false;
    }

    /// <summary>Gives the player what a collected item holds.</summary>
    /// <returns>Whether its picture goes when the flight begins, and not now.</returns>
    bool Grant(MergeData.CollectItem config, MergeItem item, Position cell)
    {
        const string source = "CollectItem";
        int count = config.count;
        switch (config.type)
        {
            // This type is no longer in use: it is logged as an error and gives nothing, though
            // CollectItem still removes the item.
            case MergeData.CollectType.Coin:
                GameDebug.LogError(Tag, "配置错误，收集元素出现了弃用的金币类型");
                return false;
            case MergeData.CollectType.Diamond:
                Player.AddDiamond(count, source);
                FlyToCounter(MergeReward.RewardType.Diamond);
                return false;
            case MergeData.CollectType.Exp:
                Player.AddMergeExp(count, source, refresh: false);
                FlyToCounter(MergeReward.RewardType.Exp);
                return false;
            case MergeData.CollectType.Energy:
                HeartManager.AddHeart(count, "EnergyItem", refresh: false);
                FlyToCounter(MergeReward.RewardType.Heart);
                return false;
            case MergeData.CollectType.Star:
                Player.AddStar(count, source, refresh: false);
                FlyToCounter(MergeReward.RewardType.Star);
                return false;
            // A missing or finished pass fails this condition and ends in the default case: no
            // points are given, and the item goes all the same.
            case MergeData.CollectType.BP when BattlePassManager.Instance is { } pass && !pass.FinishPass():
                pass.OnGetExp(count);
                // Asked again because the points just added may have finished the pass; then
                // nothing flies.
                if (!pass.FinishPass())
                    FlyToCounter(MergeReward.RewardType.BP);
                return false;
            // Without a current mission this too ends in the default case, with no score.
            case MergeData.CollectType.MissionScore when GameMapLogic.Instance?.missionCollect is { } mission && mission.GetCurrentMission() != null:
                mission.AddMissionScore(count);
                FlyToCounter(MergeReward.RewardType.MissionScore, takesPicture: true);
                return true;
            case MergeData.CollectType.Material:
                // Adds one piece, known by the group and level of the item itself; the count of
                // the table only goes to the flight.
                MaterialItemManager.Instance?.AddMaterial(item.groupId, item.mergeLevel, 1);
                FlyToCounter(MergeReward.RewardType.Material, takesPicture: true);
                return true;
            case MergeData.CollectType.Gold:
                Player.AddGold(count, source);
                FlyMedal(MergeReward.RewardType.Gold);
                return false;
            case MergeData.CollectType.Silver:
                Player.AddSilver(count, source);
                FlyMedal(MergeReward.RewardType.Silver);
                return false;
            case MergeData.CollectType.Copper:
                Player.AddCopper(count, source);
                FlyMedal(MergeReward.RewardType.Copper);
                return false;
            // Reached by types without a case and by those whose condition failed. False makes
            // CollectItem remove the picture at once.
            default:
                return false;
        }

        // Medals fly like the rest and also show a tip over the cell they came from.
        void FlyMedal(MergeReward.RewardType type)
        {
            FlyToCounter(type);
            mergeView.ShowBlockTips("tip_amazing", cell, null, null);
        }

        // The lesson is looked up when the flight ends, not when it starts, so the one running at
        // that moment is told. Without takesPicture there is no onStart, and CollectItem removes
        // the picture.
        void FlyToCounter(MergeReward.RewardType type, bool takesPicture = false) => mergeView.PlayCollectResEffect(
            cell, type, count,
            onComplete: static () => Lesson?.OnUsed(),
            onStart: takesPicture ? () => mergeView.CollectItem(config, cell) : null);
    }
}
