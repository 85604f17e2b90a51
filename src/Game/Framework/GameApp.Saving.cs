namespace Pebblewick;

partial class GameApp
{
    const float SaveInterval = 300, RetryPause = 5;
    const int SavesPerUpload = 3;

    int m_saveRequestCount, m_runtimeSaveCount;
    float m_saveTime, m_retryTime;

    /// <summary>Saves now, or as soon as the game allows it and the disk takes it.</summary>
    /// <param name="syncToCloud">The change must reach the cloud at once.</param>
    public void SaveGame(bool syncToCloud)
    {
        m_saveRequestCount++;
        if (!CanSaveGame())
            return;
        m_saveTime = Time.Now;
        m_retryTime = Time.Now + RetryPause;
        try
        {
            KeepWaits();
            OnSaveGame();
            if (!DB.Save())
                return;
            if (syncToCloud || m_runtimeSaveCount > 0 && m_runtimeSaveCount % SavesPerUpload == 0)
                GameCloud.Instance!.UploadSaves().Forget(nameof(GameCloud.UploadSaves));
            (m_saveRequestCount, m_retryTime) = (0, 0);
            m_runtimeSaveCount++;
            GameDebug.Log("GameApp", "<color=orange>call local Saved Game!</color>");
        }
        catch (Exception error)
        {
            GameDebug.LogError("GameApp", $"SaveGame Error:{error.Message}{error.StackTrace}");
        }
    }

    /// <summary>Writes the file now, whatever the game's own condition says.</summary>
    public void ForceSave()
    {
        KeepWaits();
        OnSaveGame();
        DB.Save();
        GameDebug.Log("GameApp", "<color=orange>force call local Saved Game!</color>");
    }

    void SaveWhenDue()
    {
        bool due = m_saveRequestCount > 0 ? Time.Now >= m_retryTime : Time.Now - m_saveTime > SaveInterval;
        if (due && CanSaveGame())
            SaveGame(false);
    }
}
