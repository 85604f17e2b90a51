namespace Pebblewick;

/// <summary>What is written when, and what a new day changes.</summary>
partial class MergeApp
{
    protected override void OnSaveGame()
    {
        if (GlobalVars.IsClearingData)
            return;
        HeartManager.Save();
        SkinManager.Instance?.SaveUserData();
        MergeLogic.Instance?.SaveUserData();
        ProduceManager.Instance?.SaveUserData();
        ChainManager.Instance?.SaveUserData();
        MergeTaskManager.Instance?.SaveUserData();
        ItemBagManager.Instance?.SaveUserData();
        MaterialItemManager.Instance?.SaveUserData();
        ContainerStoreManager.Instance?.SaveUserData();
        FlashSalesManager.Instance?.SaveUserData();
    }

    protected override void OnLoginDayChange(int sapceDays)
    {
        if (sapceDays <= 0)
            return;
        GlobalVars.ResetPlayTimeOfDay();
        HeartManager.PerDayLogic();
        EnergyBoosterManager.PerDayLogic();
        GlobalVars.ResetContainerBagPerDay = false;
        LocalUser.Current.EnergyBubbleGenTimes = 0;
        HotAirBalloonManager.PerDayLogic();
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
