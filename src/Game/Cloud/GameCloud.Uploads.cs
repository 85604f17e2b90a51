namespace Pebblewick;

/// <summary>What the cloud keeps for the player. An upload that comes while another runs is left out: the next one brings all.</summary>
partial class GameCloud
{
    const string BuildField = "AppVer";

    /// <summary>Attempts to save while other installs of the account do the same.</summary>
    const int MostAttempts = 3;

    static bool m_editingingUser, m_editingSaves;

    /// <summary>A newer build has written the account, and its save may hold what this one can't read.</summary>
    bool IsOutdated => m_hasNewerSave || GameApp.BuildVersionNum < m_user.Get<int>(BuildField);

    /// <summary>Uploads the whole save, then the fields of the account.</summary>
    public async Task<bool> UploadSaves()
    {
        await MakeUpForStart();
        if (!IsLoggedIn || DB.IsHalf || m_editingingUser || m_editingSaves || m_userSaved is not { } record)
            return false;
        if (IsOutdated)
        {
            GameDebug.LogError(Tag, $"client version lower then server! client:{GameApp.BuildVersionNum} server:{m_user[BuildField]}");
            return false;
        }
        m_editingSaves = true;
        bool isUploaded;
        try
        {
            using CloudRequestState reply = await SaveBesideOthers(record);
            isUploaded = reply.Result == WebOutcome.Success;
            if (isUploaded)
                GameDebug.Log(Tag, "<color=orange>Saves upload to cloud!</color>");
            else
                FailUpload(reply);
        }
        finally
        {
            m_editingSaves = false;
        }
        await UploadUser();
        return isUploaded;
    }

    /// <summary>
    /// Saves the record, though another install of the account may have done so meanwhile. If it has gone further, that save stays, and the
    /// player hears of it.
    /// </summary>
    async Task<CloudRequestState> SaveBesideOthers(CloudObject record)
    {
        string own = await DB.LoadStringData();
        for (int attempt = 1; ; attempt++)
        {
            record[SavedData] = own;
            if (m_furtherSave.Length > 0 || record.Has(FurtherData))
                record[FurtherData] = m_furtherSave;
            CloudRequestState reply = await record.SafeSave(record.Id.Length > 0);
            if (reply.ResponseCode != Conflict || attempt == MostAttempts)
                return reply;
            CloudRequestState now = await record.Refresh();
            if (now.Result == WebOutcome.Success && HasNewerSave(record))
            {
                now.Dispose();
                LeaveNewerSave();
                return reply;
            }
            reply.Dispose();
            if (now.Result != WebOutcome.Success)
                return now;
            now.Dispose();
            string cloud = SaveProgress.Further(FurthestOf(record), m_furtherSave);
            if (SaveProgress.Further(own, cloud) == own)
                m_furtherSave = "";
            else if (m_furtherSave.Length > 0)
                m_furtherSave = cloud;   // the player knows it already
            else
                Judge(cloud);
        }
    }

    /// <summary>Uploads the fields of the account; false when that wasn't tried.</summary>
    public async Task<bool> UploadUser()
    {
        if (!IsLoggedIn)
            return false;
        if (IsOutdated)
        {
            GameDebug.LogError(Tag, $"server version:{m_user[BuildField]} is higher then client:{GameApp.BuildVersionNum}");
            return false;
        }
        if (m_editingingUser)
            return false;
        m_editingingUser = true;
        try
        {
            m_user[BuildField] = GameApp.BuildVersionNum;
            m_user["InstallVer"] = GameApp.InstallVersionNum;
            m_user["ContryCode"] = IpDetector.GetCountryCode();
            m_user["sandBoxUser"] = GameApp.DevelopMode ? 1 : 0;
            using CloudRequestState reply = await m_user.Save();
            if (reply.Result == WebOutcome.Success)
                GameDebug.Log(Tag, "<color=orange>user save to cloud!</color>");
            else
                FailUpload(reply);
            m_editingingUser = false;
            OnUserSaveData?.Invoke(m_user, reply);
            return true;
        }
        finally
        {
            m_editingingUser = false;
        }
    }

    void FailUpload(CloudRequestState upload)
    {
        LogError(upload);
        if (upload.ResponseCode is not (Unauthorized or Forbidden))
            return;
        // The login has expired: the next upload logs in again, and finds the record anew.
        (m_userSaved, m_syncRule) = (null, m_laterRule);
        ChangeAccountRuntimeState(AccountRuntimeLoginState.LoginFailed);
    }

    /// <summary>Writes into the account who the player is elsewhere; false when that failed.</summary>
    internal async Task<bool> UploadSocialId(string platform, string id)
    {
        while (m_editingingUser)
            await Wait.Frame();
        if (!IsLoggedIn)
            return false;
        m_editingingUser = true;
        try
        {
            m_user["Social" + platform] = id;
            using CloudRequestState reply = await m_user.Save();
            return reply.Result == WebOutcome.Success;
        }
        finally
        {
            m_editingingUser = false;
        }
    }

    /// <summary>Deletes the account; null when nobody is logged in. What lies on this machine stays.</summary>
    public async Task<CloudRequestState?> DeleteUser()
    {
        if (!IsLoggedIn || m_editingingUser)
            return null;
        m_editingingUser = true;
        try
        {
            CloudRequestState reply = await m_user.Delete();
            m_editingingUser = false;
            OnUserSaveData?.Invoke(null, reply);
            return reply;
        }
        finally
        {
            m_editingingUser = false;
        }
    }
}
