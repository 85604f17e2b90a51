namespace Pebblewick;

/// <summary>The save that the cloud has, as the start and the player meet it.</summary>
partial class MergeApp
{
    /// <summary>Seconds for which the start waits for the save of the cloud.</summary>
    const float SyncPatience = 3;

    /// <summary>Before anything reads the save, it must be known which one is played.</summary>
    async Task ChooseSave()
    {
        GameCloud cloud = GameCloud.Instance!;
        cloud.SafeStateCondition(() => CanControl() && CurentState is MapState);
        await WendlowSyncAdapter.UseKeptSave();
        await Wait.Until(() => cloud.WaitSyncResult(SyncPatience));
    }

    /// <summary>The player has gone further elsewhere, and would wonder where that is.</summary>
    static void TellKeptSave()
    {
        if (!WendlowSyncAdapter.HasNews || Instance is not { CurentState.IsComplete: true } app || !app.CanControl() || MessageBox is not { Activite: false } message)
            return;
        WendlowSyncAdapter.HasNews = false;
        OfferToClose(message.SetTitle("").SetTips(LocalizationManager.GetLocalizationStr("UI_FurtherSave")));
    }
}
