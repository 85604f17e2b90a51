namespace Pebblewick;

/// <summary>The maps with their progress, and the way to another one.</summary>
partial class UIItemBook
{
    static List<int> Maps => GameMapSettingData.Instance.activeMaps;

    /// <summary>Who has restored all maps is told that there will be more.</summary>
    static bool HasComingSoon => GameMapLogic.Instance!.IsFinishAllMap();

    /// <summary>Begins with the map that the player saw last.</summary>
    void ShowRoomView()
    {
        effect_Progress.Object.SetActive(false);
        effect_Select.Object.SetActive(false);
        m_roomScroll.View.Fill(Maps.Count + (HasComingSoon ? 1 : 0), Math.Max(0, Maps.IndexOf(LocalUser.Current.LastViewMapId)));
    }

    static void ShowAt(Transform effect, Transform place)
    {
        effect.SetParent(place, keepWorld: false);
        effect.LocalPosition = Vector3.Zero;
        effect.Object.SetActive(true);
    }

    void ChangeMap(int map)
    {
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
        int m_mapIndex;

        static GameMapLogic Map => GameMapLogic.Instance!;

        public void Refresh(int index)
        {
            m_mapIndex = index;
            bool isMap = index < Maps.Count;
            int map = isMap ? Maps[index] : 0;
            bool isOpen = isMap && Map.IsMapOpen(map), isHere = isOpen && map == LocalUser.Current.LastViewMapId;
            bool isInProgress = isOpen && map == GameMapLogic.GetLastOpenMapId() && !Map.IsFinishAllMap();
            roomId.Text = $"No.{index + 1}";
            roomName.Text = LocalizationManager.GetLocalizationStr(isMap ? $"MapName_{map}" : "UIMyHome_CommingSoon");
            roomImg.Object.SetActive(isMap);
            roomImg.SetSprite(isMap ? $"bookicon_map{map}" : "");
            roomImg.Material = isOpen ? null : Grey;
            lockTrans.SetActive(!isOpen);
            completeTrans.SetActive(isOpen && !isInProgress);
            progressTrans.SetActive(isInProgress);
            selectedBtn.SetActive(isHere);
            btn.SetActive(isOpen && !isHere);
            m_viewDot.SetActive(isOpen && !isHere && (Map.missionTask.HasMapMission(map) || Map.missionCollect.HasMapMission(map)));
            if (isInProgress)
                ShowProgress(Map.GetMapBuildingPercent(map));
            if (isHere)
                ShowAt(Window.effect_Select, selectedBtn.Transform);
        }

        void ShowProgress(float share)
        {
            progress.Value = share;
            progressText.Text = $"{(int)(share * 100)}%";
            ShowAt(Window.effect_Progress, progressTrans.Transform);
        }

        [Click("ViewBtn")]
        void OnClickView() => Window.ChangeMap(Maps[m_mapIndex]);

        [Click("LockImg")]
        void OnClickLock()
        {
            if (m_mapIndex >= Maps.Count)
                Windows.PopSub<UIComingSoon>();
        }

        [Click("Selected")]
        void OnClickSelected() => Windows.ClosePop();
    }
}
