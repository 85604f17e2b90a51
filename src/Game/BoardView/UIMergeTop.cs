namespace Pebblewick;

/// <summary>The bar above the board, with the orders and the reward box. It shows nothing yet.</summary>
public class UIMergeTop
{
    /// <summary>Null when there is none, as on the way to a map.</summary>
    public static UIMergeTop? Current { get; set; }

    /// <summary>Makes a card, which comes with the next <see cref="RefreshNewTaskItem"/>.</summary>
    public virtual void OnTaskAdd(MergeTask.TaskItem task, int missionId) { }

    public virtual void OnTaskRemove(MergeTask.TaskItem task) { }

    /// <summary>Lets the cards of removed orders go.</summary>
    public virtual void OnTaskRemoveRefreshTask() { }

    public virtual void RefreshNewTaskItem() { }

    /// <summary>Sorts the cards with its next update.</summary>
    public virtual void TrySortItem() { }

    /// <summary>Completes the first order that is ready and needs this item, as a tap on its button does.</summary>
    public virtual bool FinishTaskByClick(int mergeId) => false;

    /// <summary>Flies an item from its cell, or from the bag, to the order.</summary>
    /// <param name="isLast">The order's rewards come now.</param>
    public virtual void PlayCollect(int needIndex, MergeTask.TaskItem task, Position cell, bool fromBag, bool isLast) { }

    /// <summary>Shows what comes next out of the reward box.</summary>
    public virtual void RefreshGiftBtn(bool hideImg) { }

    /// <summary>Flies the picture of an item out of the reward box to a place on the board.</summary>
    public virtual void OnAddRewardToMergeArea(string icon, Vector3 to, Action onArrive) => onArrive();

    public virtual void MoveScroll(int index) { }
}
