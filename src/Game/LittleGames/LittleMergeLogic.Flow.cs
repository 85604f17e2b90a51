namespace Pebblewick;

/// <summary>What the board is about: usually play, and after that its rewards and its end.</summary>
partial class LittleMergeLogic
{
    public enum GameFlow { Playing, WaitingAction, FinishTask, Win, TimeUp, GetReward, WaitingUnload }

    /// <summary>The box out of which the rewards of the end come.</summary>
    const int EndBox = 3;

    GameFlow m_currentFlow;

    public GameFlow GetFlow() => m_currentFlow;

    /// <summary>Leads the board on. Only while it is played, things happen there by themselves.</summary>
    public void ChangeFlow(GameFlow flow) => m_currentFlow = flow;

    void UpdateFlow()
    {
        switch (m_currentFlow)
        {
            case GameFlow.Playing:
                UpdatePlay();
                break;
            case GameFlow.FinishTask or GameFlow.Win or GameFlow.TimeUp:
                ChangeFlow(GameFlow.WaitingAction);
                break;
            case GameFlow.GetReward:
                ShowEndRewards();
                break;
            case GameFlow.WaitingUnload:
                ChangeFlow(GameFlow.WaitingAction);
                UnloadGame(showHud: true);
                break;
        }
    }

    void ShowEndRewards()
    {
        if (GameRewardManager.Instance is { HasReward: true } rewards)
        {
            ChangeFlow(GameFlow.WaitingAction);
            rewards.BoxId(EndBox).OnAllComplete(() => ChangeFlow(GameFlow.WaitingUnload)).Show(UIWindowManager.WindowMode.Pop);
            return;
        }
        Windows.ClosePop();
        ChangeFlow(GameFlow.WaitingUnload);
    }

    /// <summary>Pays for an order that was completed here.</summary>
    public static void SendTaskRewards(MergeTask.TaskItem task)
    {
        task.rewards.ForEach(reward => reward.Accept(task.type + "Task"));
        GameRewardManager.Instance?.Finished();
    }

    /// <summary>Builds the board anew from what is saved.</summary>
    /// <param name="showView">The player goes on there, and doesn't come back to the map.</param>
    public void RestartGame(bool showView)
    {
        Close(showHud: !showView);
        Open();
        if (showView)
            ShowMergeArea();
    }
}
