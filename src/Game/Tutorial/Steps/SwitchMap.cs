/*
 * Reloads the game into the map when its bundle is on the device; otherwise queues an error box,
 * has the queue checked and logs the failure.
 */
namespace Pebblewick;

/// <summary>Leads the player to another map.</summary>
public sealed class SwitchMap : FtueStep
{
    public int mapId;

    public override void Execute(Action goOn)
    {
        bool isThere = GameBundleManager.ExistInLocal(MapState.BundleOf(mapId));
        // Goes on before either branch, so the tutorial waits for neither the reload nor the error
        // box.
        goOn();
        if (isThere)
        {
            GameApp.Instance!.ReloadState(new MapState(mapId, MapState.LoadingType.SwitchMap));
            return;
        }
        MapPopManager.Add("PopSwitchMapError").SetCondition(static () => true).SetPriority(MapPopManager.PopPriority.High).SetPop(static () =>
            Windows.Get<UIMessageBox>().SetTitle("").SetTips(LocalizationManager.GetLocalizationStr("UI_DownloadErrorTip")).SetCenterButton(null).ShowMessage());
        MapPopManager.CheckPopWindow();
        AnalyticsManager.LogEvent<AnalyticsGA>($"SwitchMapFail:{mapId}");
    }

    public override string DumpLogic() => $"切换地图 {mapId}";
}
