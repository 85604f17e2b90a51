namespace Pebblewick;

/// <summary>Which save is played: that of this machine, or the one that the cloud has.</summary>
partial class GameCloud
{
    const string SaveTable = "UserBigSave", SavedData = "SavedData";

    /// <summary>A further save that an upload would have lost, because the machine that made it came to know of it too late.</summary>
    const string FurtherData = "FurtherData";

    /// <summary>The player's record; null as long as it isn't known whether there is one.</summary>
    CloudObject? m_userSaved;

    /// <summary>What of the cloud is further than the save that is played. It is in no upload's way, and stays beside it.</summary>
    string m_furtherSave = "";

    /// <summary>Real seconds at which the start began to wait.</summary>
    double m_startSyncTime;

    bool m_isAutoSyncTimeOut;

    /// <summary>Whether the start may go on: it is decided which save is played, or it takes too long.</summary>
    /// <param name="timeOut">Seconds from the first call on.</param>
    public bool WaitSyncResult(float timeOut)
    {
        if (AccountRuntimeState is AccountRuntimeLoginState.SignInFailed or AccountRuntimeLoginState.LoginFailed
            || UserSavesSyncState is SyncState.SyncSuccess or SyncState.NotNeedSync or SyncState.Error)
        {
            return true;
        }
        if (m_startSyncTime == 0)
            m_startSyncTime = Time.Real;
        if (!m_isAutoSyncTimeOut && Time.Real - m_startSyncTime > timeOut)
        {
            m_isAutoSyncTimeOut = true;
            GameDebug.Log(Tag, "<color=orange>switch to user choice saves!</color>");
        }
        return m_isAutoSyncTimeOut;
    }

    async Task DownloadSave()
    {
        if (!IsLoggedIn)
            return;
        if (m_syncRule == null)
        {
            GameDebug.Log(Tag, "<color=red>SyncRule is null</color> please call SetSyncRule");
            return;
        }
        UserSavesSyncState = SyncState.DownloadingSave;
        try
        {
            using CloudRequestState reply = await QuerySaves(GetUserId()!, HeadParameters.Current());
            if (reply.Result == WebOutcome.Success)
                TakeRecord(reply);
            else
            {
                UserSavesSyncState = SyncState.Error;   // nothing is decided, and the next upload looks again
                LogError(reply);
            }
        }
        catch
        {
            EndSync(SyncState.Error);   // nobody would end the wait of the start
            throw;
        }
    }

    static Task<CloudRequestState> QuerySaves(string userId, HeadParameters asker) =>
        new CloudBucket(SaveTable, CloudBucket.DataRange.User) { HeadPars = asker }.Query(new CloudQuery(CloudClause.Eq("_owner", userId)));

    void TakeRecord(CloudRequestState reply)
    {
        if (reply.list is not { Count: > 0 } records)
        {
            m_userSaved = new CloudBucket(SaveTable, CloudBucket.DataRange.User).CreateNewObj();
            EndSync(SyncState.NotNeedSync);
            GameDebug.Log(Tag, "<color=orange>no saves found in server</color>");
            UploadSaves().Forget(nameof(UploadSaves));
            return;
        }
        if (records.Exists(record => record.Owner.Length > 0 && record.Owner != GetUserId()))
            throw new InvalidDataException("The backend sent the save of another player.");
        if (IsOutdated || records.Exists(HasNewerSave))
        {
            LeaveNewerSave();
            EndSync(SyncState.NotNeedSync);
            return;
        }
        // There is one, unless the answer to its making got lost and the game made another.
        (string save, m_userSaved) = (FurthestOf(records[0]), records[0]);
        foreach (CloudObject record in records.Skip(1))
        {
            if (SaveProgress.Further(save, FurthestOf(record)) is var further && further != save)
                (save, m_userSaved) = (further, record);
        }
        if (string.IsNullOrWhiteSpace(save))
        {
            EndSync(SyncState.NotNeedSync);
            GameDebug.Log(Tag, "<color=orange>server saves is empty not need sync</color>");
            return;
        }
        Judge(save);
    }

    /// <summary>Lets the rule decide, with the next update.</summary>
    void Judge(string save)
    {
        m_syncRule = m_laterRule;
        m_syncRule!.ReceiveCloudSave(save);
        m_furtherSave = save;
        UserSavesSyncState = SyncState.SaveDownloaded;
        GameDebug.Log(Tag, "<color=orange>SaveDownloaded</color>");
    }

    static bool HasNewerSave(CloudObject record) => SaveProgress.IsNewer(record.Get(SavedData, "")) || SaveProgress.IsNewer(record.Get(FurtherData, ""));

    /// <summary>From here on this run changes nothing in the cloud. The village of this machine is played on, and judged after an update.</summary>
    void LeaveNewerSave()
    {
        m_hasNewerSave = true;
        News = "UI_CloudNewer";
        GameDebug.Log(Tag, "<color=orange>a newer build has saved! use local saves!</color>");
    }

    static string FurthestOf(CloudObject record) => SaveProgress.Further(record.Get(SavedData, ""), record.Get(FurtherData, ""));

    async Task TrySync()
    {
        if (m_syncRule is not { } rule)
        {
            GameDebug.LogError(Tag, "<color=orange>sync rule is null! use local saves!</color>");
            EndSync(SyncState.Error);
            return;
        }
        GameDebug.Log(Tag, "<color=orange>Syncing</color>");
        UserSavesSyncState = SyncState.AutoSyncing;
        try
        {
            await Decide(rule);
        }
        catch (Exception error)
        {
            // The player can do nothing as long as it is undecided.
            EndSync(SyncState.Error);
            GameDebug.LogError(Tag, $"<color=orange>Error</color>{error.Message}");
        }
    }

    async Task Decide(ICloudSyncAdapter rule)
    {
        if (!rule.ExecCondition() && !m_isAutoSyncTimeOut)
            throw new InvalidOperationException("The save of the cloud can't be judged.");
        if (!rule.CompareSaveRule())
        {
            m_furtherSave = "";
            EndSync(SyncState.NotNeedSync);
            GameDebug.Log(Tag, "<color=orange>not need sync! use local saves!</color>");
        }
        else if (rule.AutoSyncCondition())
            await UseCloudSave(rule, "use server Saves");
        else if (await rule.HandleUserChocie() == SyncCase.UseServer)
            await UseCloudSave(rule, "user choice server Saves");
        else
        {
            EndSync(SyncState.SyncSuccess);
            GameDebug.Log(Tag, "<color=orange>user choice local Saves</color>");
        }
    }

    async Task UseCloudSave(ICloudSyncAdapter rule, string message)
    {
        await rule.UseSave();
        m_furtherSave = "";
        GameDebug.Log(Tag, $"<color=orange>{message}</color>");
        EndSync(SyncState.SyncSuccess);
        UploadSaves().Forget(nameof(UploadSaves));
    }

    /// <summary>Ends the choice between two saves, so that nothing is decided twice.</summary>
    void EndSync(SyncState state) => (UserSavesSyncState, m_syncRule) = (state, null);
}
