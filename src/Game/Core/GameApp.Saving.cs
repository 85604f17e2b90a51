namespace Pebblewick;

partial class GameApp
{
    const float SaveInterval = 300, RetryPause = 5;
    const int SavesPerUpload = 3;

    /// <summary>Seconds after which what <see cref="SaveSoon"/> and <see cref="SaveLater"/> were told of is on the disk.</summary>
    const float SoonPause = 3, LaterPause = 20;

    int m_saveRequestCount, m_runtimeSaveCount;
    float m_saveTime, m_retryTime, m_soonTime;

    /// <summary>The next of those saves also goes to the cloud.</summary>
    bool m_soonToCloud;

    /// <summary>The last save was not whole, or the disk didn't take it.</summary>
    static bool s_isUnsaved;

    /// <summary>The player knows it, and closes the game all the same.</summary>
    bool m_closesUnsaved;

    /// <summary>Everything is written, and the window on its way out.</summary>
    bool m_isClosed;

    /// <summary>Saves now, or as soon as the game allows it and the disk takes it. The game goes on meanwhile.</summary>
    /// <param name="syncToCloud">The change must reach the cloud at once.</param>
    public async void SaveGame(bool syncToCloud)
    {
        m_saveRequestCount++;
        if (!CanSaveGame())
            return;
        m_saveTime = Time.Now;
        m_saveRequestCount = 0;
        try
        {
            if (!await Write())
            {
                TryAgain();
                return;
            }
            if (syncToCloud || m_runtimeSaveCount > 0 && m_runtimeSaveCount % SavesPerUpload == 0)
                UploadSaves().Forget(nameof(UploadSaves));
            m_runtimeSaveCount++;
            GameDebug.Log("GameApp", "<color=orange>call local Saved Game!</color>");
        }
        catch (Exception error)
        {
            TryAgain();
            GameDebug.LogError("GameApp", $"SaveGame Error:{error.Message}{error.StackTrace}");
        }
    }

    /// <summary>
    /// Something has happened that a player would miss, such as an order that was served. It is saved in a moment, together with what else
    /// happens until then. That changes nothing about the rhythm of the other saves, and of uploads.
    /// </summary>
    /// <param name="syncToCloud">It is worth an upload, too.</param>
    public void SaveSoon(bool syncToCloud = false)
    {
        m_soonToCloud |= syncToCloud;
        SaveWithin(SoonPause);
    }

    /// <summary>As <see cref="SaveSoon"/>, for what happens all the time, such as a merge: when the game is killed, only seconds of it are lost.</summary>
    public void SaveLater() => SaveWithin(LaterPause);

    void SaveWithin(float pause)
    {
        if (m_soonTime == 0 || m_soonTime > Time.Now + pause)
            m_soonTime = Time.Now + pause;
    }

    /// <summary>Saves now, whatever the game's own condition says.</summary>
    public void ForceSave() => SaveAtOnce(syncToCloud: false).Forget(nameof(ForceSave));

    async Task SaveAtOnce(bool syncToCloud)
    {
        m_soonTime = 0;
        if (!await Write())
            TryAgain();
        if (syncToCloud)
            UploadSaves().Forget(nameof(UploadSaves));
        GameDebug.Log("GameApp", "<color=orange>force call local Saved Game!</color>");
    }

    void TryAgain() => (m_saveRequestCount, m_retryTime) = (m_saveRequestCount + 1, Time.Now + RetryPause);

    void SaveWhenDue()
    {
        if (m_soonTime > 0 && Time.Now >= m_soonTime && CanSaveGame())
        {
            SaveAtOnce(m_soonToCloud).Forget(nameof(SaveAtOnce));
            m_soonToCloud = false;
        }
        bool due = m_saveRequestCount > 0 ? Time.Now >= m_retryTime : Time.Now - m_saveTime > SaveInterval;
        if (due && CanSaveGame())
            SaveGame(false);
    }

    Task<bool> Write()
    {
        KeepWaits();
        KeepUntoldDays();   // only now: what the new day has changed is saved together with it
        s_isUnsaved = DB.IsHalf = !OnSaveGame();
        return DB.SaveBeside();   // whoever listens to faults knows that it is unsaved
    }

    void OnDiskFault(IOException error)
    {
        s_isUnsaved = true;
        OnSaveIOError(error);
    }

    void OnRightsFault(UnauthorizedAccessException error)
    {
        s_isUnsaved = true;
        OnSaveSecurityError(error);
    }

    /// <summary>Whether the window may close now, as the player wants. What the disk doesn't take would be lost without a word.</summary>
    bool MayClose()
    {
        if (m_closesUnsaved)
            return true;
        Quit();
        if (!s_isUnsaved || s_loader.HasFailed)   // then nothing answers a question
            return m_isClosed = true;
        OnCloseUnsaved(() =>
        {
            m_closesUnsaved = true;
            Host.Current.Quit();
        });
        return false;
    }
}
