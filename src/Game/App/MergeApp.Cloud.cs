namespace Pebblewick;

/// <summary>The save that the cloud has, as the start and the player meet it.</summary>
partial class MergeApp
{
    /// <summary>Seconds for which the start waits for the save of the cloud.</summary>
    const float SyncPatience = 3;

    /// <summary>Finds out whether the save of this machine is played or that of the cloud. Nothing may read it before.</summary>
    async Task ChooseSave()
    {
        GameCloud cloud = GameCloud.Instance!;
        cloud.SafeStateCondition(() => CanControl() && CurentState is MapState);
        await WendlowSyncAdapter.UseKeptSave();
        await Wait.Until(() => cloud.WaitSyncResult(SyncPatience));
    }

    /// <summary>Tells what the player would wonder about: where his village is, or why it isn't the one that he has played elsewhere.</summary>
    static void TellOfCloud()
    {
        bool hasFurther = WendlowSyncAdapter.HasNews;
        if ((hasFurther ? "UI_FurtherSave" : GameCloud.Instance?.News) is not { } text
            || Instance is not { CurentState.IsComplete: true } app || !app.CanControl() || MessageBox is not { Activite: false } message)
        {
            return;
        }
        message.SetTitle("").SetTips(LocalizationManager.GetLocalizationStr(text));
        if (hasFurther)
        {
            WendlowSyncAdapter.HasNews = false;
            OfferToClose(message);
            return;
        }
        GameCloud.Instance!.News = null;
        message.SetCenterButton(null).ShowMessage();
    }
}
