/*
 * Runs the page of maps: ShowRoomView fills the list, each RoomItem draws a row, and its view
 * button leads to ChangeMap. Beside that it keeps a wait for a map, held in loadingItem and
 * loadingTime. ShowLoading begins it and locks input; OnLoadFinish ends it, and is also called by
 * OnUpdate when patience runs out and by OnPreHide. The two effects belong to the window, and the
 * rows move them to their own place through ShowAt.
 */
using System.Text;

namespace Pebblewick;

/// <summary>The maps with their progress, and the way to another one.</summary>
partial class UIItemBook
{
    /// <summary>Seconds for which the book waits for a map.</summary>
    const float LoadPatience = 5;

    /// <summary>
    /// The order from high to low matters, for IntToRomanNum takes the first value that fits. With
    /// 5 ahead of 9, 9 would become VIV.
    /// </summary>
    static readonly (int Value, string Symbol)[] s_romanNumerals =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>The map for which it waits, and since when; 0 for none.</summary>
    int loadingItem;

    float loadingTime;

    static List<int> Maps => GameMapSettingData.Instance.activeMaps;

    /// <summary>Whether the list ends with the promise of more, for a player who has restored all maps.</summary>
    static bool HasComingSoon => GameMapLogic.Instance!.IsFinishAllMap();

    /// <summary>Begins with the map that the player saw last.</summary>
    void ShowRoomView()
    {
        // Only a row that needs an effect turns it on again, so both go off before the list is
        // filled.
        effect_Progress.Object.SetActive(false);
        effect_Select.Object.SetActive(false);
        // A map that isn't in the list has the index -1, which Max turns into the top row.
        m_roomScroll.View.Fill(Maps.Count + (HasComingSoon ? 1 : 0), Math.Max(0, Maps.IndexOf(LocalUser.Current.LastViewMapId)));
    }

    static void ShowAt(Transform effect, Transform place)
    {
        // The parent comes first, because the local position counts from it.
        effect.SetParent(place, keepWorld: false);
        effect.LocalPosition = Vector3.Zero;
        effect.Object.SetActive(true);
    }

    /// <summary>Waits with the player until <see cref="OnLoadFinish"/>, but not for ever.</summary>
    public void ShowLoading(int map)
    {
        (loadingItem, loadingTime) = (map, Time.Now);
        LockEvent();
        m_roomScroll.View.Refresh();
    }

    public void OnLoadFinish()
    {
        // Without a wait there is no lock to undo. This lets OnPreHide call it after the wait has
        // already ended.
        if (loadingItem == 0)
            return;
        // Cleared before the list is refreshed, since the rows compare their map with it to show
        // the loading sign.
        loadingItem = 0;
        UnLockEvent();
        m_roomScroll.View.Refresh();
    }

    protected override void OnUpdate()
    {
        // A wait begun at 100 still goes on at 105, and ends with the first update after that.
        if (loadingItem == 0 || Time.Now - loadingTime <= LoadPatience)
            return;
        OnLoadFinish();
        Windows.Tip("UI_ViewRoomFail");
    }

    /// <summary>
    /// A wait must not outlast the window, or its lock would remain.
    /// </summary>
    protected override void OnPreHide() => OnLoadFinish();

    /// <summary>"" below 1.</summary>
    public static string IntToRomanNum(int number)
    {
        var roman = new StringBuilder();
        // 14 takes X and leaves 4, which is too small for IX and V and takes IV: XIV.
        foreach ((int value, string symbol) in s_romanNumerals)
        {
            for (; number >= value; number -= value)
                roman.Append(symbol);
        }
        return roman.ToString();
    }

    void ChangeMap(int map)
    {
        // The state is reloaded only for a map whose bundle is on the device. Otherwise a message
        // box offers to check the preloads, and the failure is logged at once, without waiting for
        // the button.
        if (GameBundleManager.ExistInLocal(MapState.BundleOf(map)))
        {
            Windows.ClosePop();
            GameApp.Instance!.ReloadState(new MapState(map, MapState.LoadingType.SwitchMap));
            return;
        }
        Windows.Get<UIMessageBox>().SetTitle("").SetTips(LocalizationManager.GetLocalizationStr("UI_DownloadErrorTip")).SetCenterButton(static () =>
        {
            Windows.ClosePop();
            PreLoadBundleManager.CheckPreLoadBundles();
        }).ShowMessage();
        AnalyticsManager.LogEvent<AnalyticsGA>($"SwitchMapFail:{map}");
    }

    /// <summary>A map.</summary>
    sealed class RoomItem : UIPart<UIItemBook>, IListCell
    {
        [Child("RoomImg")] Image roomImg = null!;
        [Child("RoomName")] Label roomName = null!;
        [Child("RoomId")] Label roomId = null!;
        [Child("Progress")] Slider progress = null!;
        [Child("ProgressText")] Label progressText = null!;
        [Child("ViewBtn")] SceneObject btn = null!;
        [Child("ViewDot")] SceneObject m_viewDot = null!;
        [Child("ProgressBg")] SceneObject progressTrans = null!;
        [Child("CompleteTrans")] SceneObject completeTrans = null!;
        [Child("LockImg")] SceneObject lockTrans = null!;
        [Child("Selected")] SceneObject selectedBtn = null!;
        [Child("Loading")] SceneObject loading = null!;
        int m_mapIndex;

        static GameMapLogic Map => GameMapLogic.Instance!;

        public void Refresh(int index)
        {
            m_mapIndex = index;
            bool isMap = index < Maps.Count;
            // The row after the last map is the promise of more. Its map is 0, and isMap keeps it
            // out of every question about maps.
            int map = isMap ? Maps[index] : 0;
            bool isOpen = isMap && Map.IsMapOpen(map), isHere = isOpen && map == LocalUser.Current.LastViewMapId;
            // Only the last open map can be in progress. Open ones before it show as complete, and
            // so does the last when all are finished.
            bool isInProgress = isOpen && map == GameMapLogic.GetLastOpenMapId() && !Map.IsFinishAllMap();
            roomId.Text = string.Format(LocalizationManager.GetLocalizationStr("UIItemBook_Number"), index + 1);
            roomName.Text = LocalizationManager.GetLocalizationStr(isMap ? $"MapName_{map}" : "UIMyHome_CommingSoon");
            roomImg.Object.SetActive(isMap);
            roomImg.SetSprite(isMap ? $"bookicon_map{map}" : "");
            roomImg.Material = isOpen ? null : Grey;
            lockTrans.SetActive(!isOpen);
            completeTrans.SetActive(isOpen && !isInProgress);
            progressTrans.SetActive(isInProgress);
            selectedBtn.SetActive(isHere);
            btn.SetActive(isOpen && !isHere);
            // loadingItem is 0 when nothing loads, just like the map of the last row, so without
            // isMap that row would show the sign.
            loading.SetActive(isMap && map == Window.loadingItem);
            m_viewDot.SetActive(isOpen && !isHere && (Map.missionTask.HasMapMission(map) || Map.missionCollect.HasMapMission(map)));
            if (isInProgress)
                ShowProgress(Map.GetMapBuildingPercent(map));
            if (isHere)
                ShowAt(Window.effect_Select, selectedBtn.Transform);
        }

        void ShowProgress(float share)
        {
            progress.Value = share;
            // The cast cuts off and doesn't round: a share of 0.999 reads 99%.
            progressText.Text = $"{(int)(share * 100)}%";
            ShowAt(Window.effect_Progress, progressTrans.Transform);
        }

        /// <summary>
        /// The button is seen only on open maps, so the index lies within Maps.
        /// </summary>
        [Click("ViewBtn")]
        void OnClickView() => Window.ChangeMap(Maps[m_mapIndex]);

        [Click("LockImg")]
        void OnClickLock()
        {
            // Locked maps have this picture too, but only the row after them answers a tap.
            if (m_mapIndex >= Maps.Count)
                Windows.PopSub<UIComingSoon>();
        }

        [Click("Selected")]
        void OnClickSelected() => Windows.ClosePop();
    }
}
