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

    /// <summary>Tells that there is a further save from elsewhere. Who has played it would wonder where it is.</summary>
    static void TellKeptSave()
    {
        if (!WendlowSyncAdapter.HasNews || Instance is not { CurentState.IsComplete: true } app || !app.CanControl() || MessageBox is not { Activite: false } message)
            return;
        WendlowSyncAdapter.HasNews = false;
        OfferToClose(message.SetTitle("").SetTips(LocalizationManager.GetLocalizationStr("UI_FurtherSave")));
    }
}
