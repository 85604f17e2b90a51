namespace Pebblewick;

/// <summary>What boards and maps share, and the ways in which a developer begins anew.</summary>
public static class GameMapUtils
{
    public const int FIRST_FINGER_INDEX = 0, SECOND_FINGER_INDEX = 1, TWO_FINGER_COUNT = 2;

    /// <summary>The scale at which sprites stand on a map.</summary>
    public static readonly Vector3 ITEM_SCALE = UIEffectModule.ITEM_SCALE;

    /// <summary>The time until the last second of the player's day.</summary>
    public static TimeSpan GetTodayLeftTime() => GameApp.DayLeft - TimeSpan.FromSeconds(1);

    /// <summary>Asks, and then deletes the player's account and all that the game keeps on this machine.</summary>
    public static void ClearUserData()
    {
        Windows.ClosePop();
        AskToClear(withAccount: true);
    }

    /// <summary>Asks, and then deletes all that the game keeps on this machine, but not the account.</summary>
    public static void ClearLocalData() => AskToClear(withAccount: false);

    static void AskToClear(bool withAccount)
    {
        Windows.Get<UIMessageBox>()
            .SetTitle("Delete Alert")
            .SetTips("Do you want to delete all data?")
            .SetRightButton(() => Clear(withAccount).Forget(nameof(GameMapUtils)))
            .SetLeftButton(null)
            .ShowMessage();
    }

    static async Task Clear(bool withAccount)
    {
        bool isAccountGone = !withAccount || await DeleteAccount();
        DB.DeleteAll();
        DB.LockWrite();   // until the game ends, what still runs must not write itself back
        WendlowSyncAdapter.ForgetKeptSave();
        Preferences.DeleteAll();
        Preferences.Flush();
        ClearCache();
        Windows.Get<UIGameTips>().ShowTextTips(isAccountGone ? "Delete Data Success!" : "The data is deleted, but not the account!", 2);
        Timer.AddDelayFunc(.5f, Host.Current.Quit);
    }

    static async Task<bool> DeleteAccount()
    {
        try
        {
            GameCloud cloud = GameCloud.Instance!;
            using CloudRequestState? reply = await cloud.DeleteUser();
            if (reply is { Result: WebOutcome.Success })
                CloudSetting.Instance!.ClearToken();
            return !cloud.HasLoginHistory();
        }
        catch (Exception error)
        {
            GameDebug.LogError(nameof(GameMapUtils), $"The account can't be deleted: {error}");
            return false;
        }
    }

    static void ClearCache()
    {
        try
        {
            GameBundleManager.Cache.ClearAll();
            GameDebug.Log("GameEditorSetting", "Clear Cache!");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameDebug.LogError("GameEditorSetting", error.Message);
        }
    }
}
