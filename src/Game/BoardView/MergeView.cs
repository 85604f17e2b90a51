namespace Pebblewick;

/// <summary>
/// What the board tells those who show it. This one shows nothing: all that would take a time ends at once.
/// </summary>
public abstract class MergeView
{
    /// <summary>Makes the view of a new board. Games without a picture set another one.</summary>
    public static Func<MergeView> Create { get; set; } = static () => new MergeViewNormal();

    public void Init() => OnInit();

    /// <summary>Begins to show the board.</summary>
    public void InitGame()
    {
        RefreshSelectFrame(Position.UnAvailablePos, hideFrame: false);
        OnInitGame();
    }

    public void ClearView() => OnClearView();

    protected virtual void OnInit() { }
    protected virtual void OnInitGame() { }
    protected virtual void OnClearView() { }

    // Going there and away.

    public virtual void ShowView(Action? onComplete) => onComplete?.Invoke();
    public virtual void HideView(bool showHud, Action? onComplete) => onComplete?.Invoke();

    // Redrawing.

    public virtual void RefreshArea() { }
    public virtual void RefreshItem(Position cell) => RefreshItem(cell.x, cell.y);
    public virtual void RefreshItem(int x, int y) { }

    /// <summary>The marks below the items: what an order needs, what opens a locked cell.</summary>
    public virtual void RefreshBg() { }

    public virtual void RefreshSelectFrame(Position cell, bool hideFrame) { }
    public virtual void RefreshRewardItems() { }
    public virtual void RefreshSkin() { }

    /// <summary>The orders may have to be sorted anew.</summary>
    public virtual void OnItemCountChange() { }

    /// <summary>What is left of the timers of a cell.</summary>
    public virtual void UpdateBlockCd(int x, int y, TimeSpan left, TimeSpan autoLeft) { }

    // Orders and the bars.

    public virtual void OnTaskAdd(MergeTask.TaskItem task) { }
    public virtual void OnTaskRemove(MergeTask.TaskItem task) { }

    /// <summary>Lets the cards of removed orders go.</summary>
    public virtual void OnTaskRemoveRefreshTask() { }

    /// <summary>Shows the cards of new orders.</summary>
    public virtual void RefreshNewTaskItem() { }

    public virtual void TrySortItem() { }
    public virtual void PlayTrigger(int groupId, int level) { }

    /// <summary>Flies something that an order needs from its cell, or from the bag, to the order.</summary>
    /// <param name="isLast">The order's rewards come now.</param>
    public virtual void PlayCollect(int needIndex, MergeTask.TaskItem task, Position cell, bool fromBag, bool isLast) { }

    /// <summary>Serves the first order in sight that is ready and needs such an item, as a tap on its button does.</summary>
    public virtual bool FinishTaskByClick(int mergeId) => false;

    /// <summary>Shows the order that comes by car.</summary>
    public virtual void RefreshCar() { }

    /// <summary>Lets the car leave.</summary>
    public virtual void HideCar() { }

    /// <summary>What can be done with the selected item has changed.</summary>
    public virtual void RefreshSelected(Position cell) { }

    // Moving.

    /// <summary>The item follows the finger.</summary>
    public virtual void MoveSelectBlock(Position cell, Vector2 screen) { }

    public virtual void MoveSelectBlock(Position from, Position to) { }

    /// <summary>The item goes back to its cell.</summary>
    public virtual void ResetSelectBlock(Position cell, bool refresh) { }

    public virtual void ExchangeBlock(Position cell1, Position cell2) { }

    /// <summary>Flies a product out of its producer.</summary>
    /// <param name="onFirstFinish">Runs when it first touches down.</param>
    public virtual void RefreshProduce(Position from, Position to, Action? onFinish, Action? onFirstFinish)
    {
        onFirstFinish?.Invoke();
        onFinish?.Invoke();
    }

    /// <summary>Flies an item that a merge has dropped to its cell.</summary>
    public virtual void MergeReward(Position from, Position to) { }

    /// <summary>Flies an item out of the reward box.</summary>
    public virtual void AddItemToMergeArea(int mergeId, Position cell) { }

    // What happens to an item.

    public virtual void MergeItem(Position cell, MergeItem item) { }
    public virtual void CollectItem(MergeData.CollectItem config, Position cell) { }

    /// <summary>Flies what was collected to its counter.</summary>
    public virtual void PlayCollectResEffect(Position cell, MergeReward.RewardType type, int count, Action? onComplete, Action? onStart)
    {
        onStart?.Invoke();
        onComplete?.Invoke();
    }

    public virtual void PlayUnlockGrid(Position cell) { }
    public virtual void PlayUnlockLevel(int x, int y) { }
    public virtual void PlayContainerCdStart(int x, int y) { }
    public virtual void PlayContainerCdEnd(int x, int y) { }
    public virtual void PlayGiftOpenEnd(int x, int y) { }
    public virtual void PlayChangeContainerBagItem(int x, int y) { }
    public virtual void RefreshProduceCard(Position cell) { }
    public virtual void PlayBlockClickAnim(int x, int y) { }
    public virtual void PlayBlockAnimation(int x, int y, string clip) { }
    public virtual void SetMergeItemAlpha(int x, int y, float alpha) { }

    /// <summary>Plays an effect on the ground of a cell.</summary>
    public virtual void PlayEffect(string effect, Position cell, Vector3 scale, float delay) { }

    /// <summary>Plays an effect on the item of a cell.</summary>
    public virtual void PlayBlockEffect(int x, int y, string effect, bool above, bool asAnimation, Action? onComplete) => onComplete?.Invoke();

    public virtual void HideBlockEffect(int x, int y) { }

    /// <summary>Whether nothing of the map is seen any more.</summary>
    public virtual bool CoversMap => true;

    // The bag.

    public virtual bool IsInBagBtnArea(Vector2 screen) => false;
    public virtual void OnPushToBag(bool success) { }

    /// <summary>Shows how an item that was let go over the bag falls into it.</summary>
    public virtual void PlayIntoBag(string icon, Vector2 screen) { }

    public virtual void OnAreaFull() { }
    public virtual void OnAreaNotFull() { }

    // Questions and offers.

    /// <summary>Asks whether an item shall be merged away that an order needs.</summary>
    public virtual void AskToMerge(Action yes, Action no) => yes();

    /// <summary>Asks whether a card shall raise an item.</summary>
    public virtual void AskToRaise(int cardId, int mergeId, Action yes) => yes();

    /// <summary>Offers energy in any way that is open to the player.</summary>
    public virtual void OfferEnergy() { }

    /// <summary>Offers energy for diamonds, and nothing else.</summary>
    public virtual void OfferRefill() { }

    /// <summary>Shows the producers that were put away.</summary>
    public virtual void ShowStore() { }

    // Tips and help.

    /// <param name="key">Of the text.</param>
    public virtual void ShowTips(string key) { }

    /// <summary>Says how a cell opens.</summary>
    /// <param name="openLevel">The player's level that it waits for, or 0.</param>
    public virtual void ExplainLock(int openLevel) { }

    /// <param name="blockAnimation">Null for none, as the sound.</param>
    public virtual void ShowBlockTips(string icon, Position cell, string? blockAnimation, string? sound) { }

    /// <summary>Points to the material that a translator needs.</summary>
    public virtual void ShowTranslatorTip(Position cell, int materialId) { }

    /// <summary>Marks the cell under a finger that would merge.</summary>
    public virtual void PlayMergeTipEffect(Finger finger) { }

    public virtual void PlayMergeTipEffect(Position cell) { }
    public virtual void StopMergeTipEffect() { }

    /// <summary>The player did something, so help can wait again.</summary>
    public virtual void ResetHelpTime() { }

    public virtual void ResetHelpPos() { }

    /// <summary>For every frame in which help may come.</summary>
    public virtual void ProcessHelp() { }

    public virtual void HideHelp() { }

    public virtual void PlayContainerHelp(int x, int y, bool loop) { }
    public virtual void StopBlockAgile(int x, int y) { }

    /// <summary>The producers stir for a moment.</summary>
    public virtual void PlayContainerIdleEffect() { }

    public virtual void SetMergeMaskActive(bool active) { }

    /// <param name="area">What the mask covers, in the world.</param>
    public virtual void FitMergeMask(Rect area) { }

    // Places.

    /// <summary>Null for an empty cell.</summary>
    public virtual BlockView? GetMergeTransform(Position cell) => null;

    /// <summary>Where a cell is in the world.</summary>
    public virtual Vector3 GetGridPos(int x, int y) => default;

    public virtual Vector3 GetAreaMaskOffset() => default;
    public virtual Vector3 GetAreaLocalPosition() => default;
}
