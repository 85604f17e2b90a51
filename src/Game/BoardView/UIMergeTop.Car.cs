namespace Pebblewick;

/// <summary>The order that stands on a car, and not on a card.</summary>
partial class UIMergeTop
{
    [Child("SubTaskCarTemplate")] UISubTaskCar car = null!;
    [Child("SubTaskBoard")] UISubTaskBoard carBoard = null!;

    /// <summary>The car stands there, comes or leaves.</summary>
    public bool ShowsCar => car.Object.ActiveSelf;

    static bool IsOnCar(MergeTask.TaskItem task) => task.type == MergeTask.TaskType.Sub;

    /// <summary>Shows the order that there is now. A car that nobody has seen yet drives in.</summary>
    public void RefreshCar()
    {
        if (SubTaskManager.Instance?.subTaskData is not { taskItem: { } task } side)
            car.SetActive(false);
        else
        {
            car.SetData(task);
            if (Activite && !side.PlayedEnter)
                car.PlayShow();
            else
                car.PlayIdle();
        }
        RefreshCarBoard();
    }

    /// <summary>Lets the car leave as soon as all has arrived there.</summary>
    public void HideCar() => Timer.AddDelayFunc(() => m_deliveries.Count == 0 || transform.Destroyed, () =>
    {
        if (transform.Alive())
            car.PlayHide(RefreshCarBoard);
    });

    void RefreshCarBoard()
    {
        carBoard.Refresh();
        TrySortItem();
    }
}
