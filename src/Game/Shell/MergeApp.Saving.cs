namespace Pebblewick;

/// <summary>What is written when, and what a new day changes.</summary>
partial class MergeApp
{
    protected override void OnSaveGame()
    {
        if (!GlobalVars.IsClearingData)
            Features.Save();
    }

    protected override void OnLoginDayChange(int sapceDays)
    {
        if (sapceDays > 0)
            Features.TellNewDay();
    }

    /// <summary>A day that begins while a map is open. Otherwise the map tells it when it has loaded.</summary>
    protected override void OnTodayLogin()
    {
        if (CurentState is MapState { IsComplete: true } map)
            map.TellNewDay();
    }

    protected override void OnPause(int pauseCount)
    {
        GlobalVars.RefreshPlayTime();
        SaveGame(false);
    }

    protected override void OnResume(int resumeCount)
    {
        GlobalVars.RefreshCheckPlayTime();
        GameAudioManager.UnPause(0);
    }

    /// <summary>The save follows. There is no later one, so nothing may be in its way.</summary>
    protected override void OnQuit()
    {
        MergeLogic.Instance?.LetGo();
        // The managers were saved before a state began to load, and are only half there now.
        if (!StateIsReady)
            DB.Save();
    }
}
