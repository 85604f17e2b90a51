using Pebblewick.Engine;

namespace Pebblewick.TestHost;

/// <summary>Lives in the whole game, when that runs: answers the windows that open by themselves, and travels to new villages.</summary>
partial class StoryPlayer
{
    /// <summary>Seconds without a window after which no other comes.</summary>
    const int Calm = 4;

    /// <summary>Seconds after which something waits for ever.</summary>
    const int Patience = 120;

    /// <summary>Windows that opened by themselves since he could last do something.</summary>
    readonly List<string> m_windows = [];

    static bool IsInVillage => GameMapLogic.Instance != null;

    void Settle()
    {
        GameMapLogic map = GameMapLogic.Instance!;
        (m_mapId, m_map, m_buildings) = (map.MapId, map.mapManager, map.buildingManager);
    }

    void GoToBoard()
    {
        if (!IsInVillage)
            return;
        LookAround();
        Day.WindowsAtStart = Math.Max(Day.WindowsAtStart, m_windows.Count);
        AcceptMissions();
        m_windows.Clear();
        Board.ShowMergeArea();
    }

    void GoToVillage()
    {
        if (!IsInVillage)
            return;
        Board.HideMergeArea(showHud: true, null);
        m_windows.Clear();
        LookAround();
        m_windows.Clear();
    }

    /// <summary>Until nothing comes any more.</summary>
    void LookAround()
    {
        for (int quiet = 0, seconds = 0; quiet < Calm; quiet++, seconds++)
        {
            if (seconds > Patience)
                throw new InvalidOperationException($"The village never comes to rest. {string.Join('\n', m_game.ErrorLines)}");
            m_game.Seconds(1);
            AnswerWindows();
            if (PerformanceManager.HasPerformance())
                quiet = 0;
        }
    }

    /// <summary>What the player has to answer before he can do anything else. Rewards may lie over another window, and take its back key.</summary>
    static UIWindowManager.UIWindow? InTheWay() => Windows.IsActive<UINewItem>() ? Windows.Get<UINewItem>()
        : Windows.CurrentPop ?? (Windows.IsActive<UIDialog>() ? Windows.Get<UIDialog>() : null);

    void AnswerWindows()
    {
        UIWindowManager.UIWindow? last = null;
        for (int seconds = 0; InTheWay() is { } window; seconds++)
        {
            if (seconds > Patience)
                throw new InvalidOperationException($"{window.Name} stays. {string.Join('\n', m_game.ErrorLines)}");
            if (window != last)
            {
                m_windows.Add(window.Name);
                if (m_windows.Count > Day.WindowsInARow.Length)
                    Day.WindowsInARow = [.. m_windows];
                First(window.Name);
            }
            last = window;
            if (window is UIDialog && Aim.At("UIDialog/m_buttonSkip") is [var skip, ..])
                m_game.Tap(Aim.PointOf(skip));
            else if (window is UISecondConfirmation)
                m_game.Tap("UISecondConfirmation/SellBtn");
            else if (Windows.IsActive<UIMessageBox>())   // a complete album asks whether it shall begin anew
                m_game.Tap("UIMessageBox/ButtonCenter");
            else if (window is UINewItem)
                m_game.Tap(new System.Numerics.Vector2(540, 300));
            else
                m_game.AnswerPop();
            m_game.Seconds(1);
        }
    }

    void TravelOn()
    {
        GameMapLogic.Instance!.TryUnlockNewMap();
        Board.HideMergeArea(showHud: true, null);
        UIDialog.GoToNewMap();
        m_game.RunUntil(() => GameMapLogic.Instance is { } map && map.MapId != m_mapId && GameWays.IsVillageReady(), 30);
        Settle();
        LookAround();
        Board.ShowMergeArea();
    }

    void AcceptMissions()
    {
        GameMapLogic map = GameMapLogic.Instance!;
        foreach (MissionConfig_Task.MissionConfig mission in ConfigLoader.Load<MissionConfig_Task>(nameof(MissionConfig_Task))!.missions.Values)
        {
            if (mission.mapId == map.MapId && !MergeTaskManager.IsLocked(mission.item) && !map.missionTask.IsFinish(mission.id))
                map.missionTask.AcceptMission(mission.id);
        }
        if (map.missionCollect.IsCollectFinish())
            map.missionCollect.FinishMission();
        if (map.missionCollect.GetCurrentMission() == null
            && ConfigLoader.Load<MissionConfig_Collect>(nameof(MissionConfig_Collect))!.missions.Values.FirstOrDefault(mission =>
                mission.mapId == map.MapId && !map.missionCollect.IsFinish(mission.id) && m_buildings.IsFinish(mission.linkBuildingId)) is { } next)
            map.missionCollect.AcceptMission(next.id);
    }
}
