namespace Pebblewick;

/// <summary>
/// The rule of this game: the further save wins, but only before anything of the game has read the other one. One that comes later is kept
/// on this machine, and judged again at the next start.
/// </summary>
public sealed class WendlowSyncAdapter : GameCloud.ICloudSyncAdapter
{
    const string KeptFile = "save.cloud";

    byte[]? m_dataContent;

    /// <summary>A further save waits for the next start, and the player doesn't know it.</summary>
    public static bool HasNews { get; set; }

    public bool ExecCondition() => m_dataContent != null;
    public bool AutoSyncCondition() => GameApp.Instance!.Flow == GameApp.AppFlow.None;
    public void ReceiveCloudSave(string dbContent) => m_dataContent = Convert.FromBase64String(dbContent);
    public bool CompareSaveRule() => SaveProgress.Of(m_dataContent!).CompareTo(SaveProgress.Local) > 0;

    public Task UseSave()
    {
        DB.AppendRaw(m_dataContent!);
        GameApp.Instance!.TakeUpSave();
        GameApp.Instance.SaveGame(false);
        return Task.CompletedTask;
    }

    public Task<GameCloud.SyncCase> HandleUserChocie()
    {
        SafeFile.Write(Host.Current.Platform.Data, KeptFile, m_dataContent);
        HasNews = true;
        return Task.FromResult(GameCloud.SyncCase.None);
    }

    /// <summary>Judges the save that came too late in the last run. For the start, before the first state.</summary>
    public static async Task UseKeptSave()
    {
        try
        {
            if (SafeFile.Read(Host.Current.Platform.Data, KeptFile, Checked) is not { } kept || SaveProgress.IsNewer(kept))
                return;
            var rule = new WendlowSyncAdapter { m_dataContent = kept };
            if (rule.CompareSaveRule())
            {
                await rule.UseSave();
                if (!DB.Save())
                    return;   // a full disk: it stays for the next start
            }
            ForgetKeptSave();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameDebug.LogError(nameof(WendlowSyncAdapter), error.Message);   // it stays for the next start
        }
    }

    public static void ForgetKeptSave()
    {
        SafeFile.Delete(Host.Current.Platform.Data, KeptFile);
        HasNews = false;
    }

    static byte[] Checked(byte[] save)
    {
        SaveProgress.Of(save);
        return save;
    }
}
