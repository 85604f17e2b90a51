namespace Pebblewick;

/// <summary>What is written when, and what a new day changes.</summary>
partial class MergeApp
{
    /// <summary>Seconds between two words about a disk that takes nothing.</summary>
    const float WarningPause = 300;

    float m_nextWarning;

    protected override bool OnSaveGame()
    {
        bool isWhole = Features.Save();
        if (!isWhole && TellUnsaved("UI_SaveStopped") is { } message)
            OfferToClose(message);   // waiting won't help: the game itself is at fault
        return isWhole;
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

    /// <summary>Begins a message once, then again after a while: the game tries to save every few seconds. Null in between.</summary>
    UIMessageBox? TellUnsaved(string text)
    {
        if (Time.Now < m_nextWarning || MessageBox is not { Activite: false } message)
            return null;
        m_nextWarning = Time.Now + WarningPause;
        return message.SetTitle("").SetTips(LocalizationManager.GetLocalizationStr(text));
    }

    static void OfferToClose(UIMessageBox message) => message
        .SetLeftButton(null, LocalizationManager.GetLocalizationStr("UI_FurtherSave_Later"))
        .SetRightButton(Host.Current.Quit, LocalizationManager.GetLocalizationStr("UI_FurtherSave_Close"))
        .ShowMessage();

    protected override void OnCloseUnsaved(Action close)
    {
        if (MessageBox is not { } message)
        {
            close();
            return;
        }
        message.SetTitle("").SetTips(LocalizationManager.GetLocalizationStr("UI_CloseUnsaved"))
            .SetLeftButton(null, LocalizationManager.GetLocalizationStr("UIBuild_Back"))
            .SetRightButton(close, LocalizationManager.GetLocalizationStr("UI_Btn_Confirm"))
            .ShowMessage();
    }

    /// <summary>Null while the game has no windows yet.</summary>
    static UIMessageBox? MessageBox => Instance is { CurentState.IsComplete: true } ? Windows.Get<UIMessageBox>() : null;

    protected override void OnPause(int pauseCount)
    {
        GlobalVars.RefreshPlayTime();
        GameDebug.Log(GlobalVars.PlayTimeTag, "Set play time success! OnPause");
        SocialLoginManager.Instance?.OnPause();
        SaveGame(false);
        GameDebug.Log(nameof(MergeApp), nameof(OnPause));
    }

    protected override void OnResume(int resumeCount)
    {
        GlobalVars.RefreshCheckPlayTime();
        GameDebug.Log(GlobalVars.PlayTimeTag, "Set play time success! OnResume");
        GameAudioManager.UnPause(0);
        SocialLoginManager.Instance?.OnResume();
        AnalyticsTenjin.TenjinConnect();
        GameDebug.Log(nameof(MergeApp), nameof(OnResume));
    }

    /// <summary>Ends what still goes on. The last save follows, so nothing may be in its way.</summary>
    protected override void OnQuit()
    {
        if (CurentState is { IsComplete: true } && !Host.Current.Paused)
            Neighbours.Run("Play time", GlobalVars.RefreshPlayTime);   // no pause comes before the end of a window
        Neighbours.Run("Board", static () => MergeLogic.Instance?.LetGo());
        Neighbours.Run("Forced ranking", DevelopTable.OnQuit);
        // The managers were saved before a state began to load, and are only half there now.
        if (!StateIsReady)
            DB.Save();
        Neighbours.Run("Last reports", TellEnd);
    }
}
