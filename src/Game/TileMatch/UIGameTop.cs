/*
 * Draws the frame around a running stage and turns its buttons into calls on the game logic, the
 * stage manager and the window stack. OnPreShow sets the whole window from the present state, and
 * the public methods then pass on later changes to the pet, the boosters and the extra tray place.
 * RefreshAdsGrid reads from the logic whether that place is open or only offered, and the tray's
 * position follows from the two objects it switches. The logic must therefore have changed before
 * UnlockAdsGrid or OpenAdsGrid is called. Opening the settings, the shop or a way out of the stage
 * needs a stage in play.
 */
namespace Pebblewick;

/// <summary>Frames a stage of the tile game: its number, the tray, what was set aside, and what helps.</summary>
public sealed partial class UIGameTop : UIWindow
{
    /// <summary>Where the tray stands with nothing beside it.</summary>
    const float MiddleOfTray = 53;

    /// <summary>Seconds in which it makes room for one more place.</summary>
    const float MoveSeconds = .2f;

    [Child("LevelText")] readonly Label m_textLevel = null!;
    [Child("SettingBoard")] readonly SceneObject m_settingBoard = null!;
    [Child("MaskBtn")] readonly SceneObject m_maskBtn = null!;
    [Child("MusicBtn/Icon")] readonly Image m_musicImg = null!;
    [Child("SoundBtn/Icon")] readonly Image m_soundImg = null!;
    [Child("VibrationBtn/Icon")] readonly Image m_vibrationImg = null!;
    [Child("m_imagePet")] readonly Image m_imagePet = null!;
    [Child("Paw{1..2}")] readonly Image[] m_paws = null!;
    [Child("Booster{0..2}")] readonly BoosterObj[] m_booster = null!;
    [Child("ButtonAdsGrid")] readonly SceneObject m_buttonAdsGrid = null!;
    [Child("BlockSpace_7")] readonly SceneObject m_adsGridRoot = null!;
    [Child("EffectAdsGrid")] readonly SceneObject m_effectAdsGrid = null!;
    /// <summary>
    /// Bound to the same child as collectBoard, so its clips play on the tray that MakeRoom moves.
    /// </summary>
    [Child("CollectBoard")] readonly ClipPlayer m_trayClips = null!;

    // For developers.
    [Child("StageColor")] readonly SceneObject m_stageColor = null!;
    [Child("StageColor/Text")] readonly Label m_stageColorText = null!;
    [Child("TestBtn")] readonly SceneObject m_testBtn = null!;

    /// <summary>The drop-down is on its way.</summary>
    bool m_lockSetting;

    [field: Child("CollectBoard")] public CollectBoard collectBoard { get; } = null!;
    [field: Child("ItemBlockBoard")] public PassBlockBoard passBlockBoard { get; } = null!;

    /// <summary>
    /// Null when there is no game. The refreshes then show nothing to undo and no extra place, and
    /// the clicks that ask IsPlaying do nothing.
    /// </summary>
    static TavroLogic? Logic => TavroLogic.Instance;
    static bool IsPlaying => Logic is { IsPlaying: true };

    public override BackKeyTurn BackKey => BackKeyTurn.BelowPops;
    public override string GetTemplateRenderNodePath() => "UI/Normal";

    protected override void OnCreate()
    {
        // Index 0 must stay the undo booster, since RefreshUndoBtn addresses it by that index.
        m_booster[0].Init(GameItem.ItemInGame_UnDo);
        m_booster[1].Init(GameItem.ItemInGame_Match3);
        m_booster[2].Init(GameItem.ItemInGame_Resort);
    }

    protected override void OnPreShow()
    {
        // OnLeave removes this same method again, so the two calls must name the same handler.
        MessageCenter.AddListener(MessageName.ON_USER_ITEM_CHANGE, RefreshBooster);
        foreach (Image paw in m_paws)
            paw.SetSprite(PetManager.Instance?.GetPetPaw() ?? "");
        m_textLevel.Text = string.Format(LocalizationManager.GetLocalizationStr("UIStage_Title"), TileMatchManager.GetStageId());
        m_imagePet.SetSprite(PetManager.Instance?.GetPetHead() ?? "");
        ShowPet(true);
        m_maskBtn.SetActive(false);
        m_settingBoard.SetActive(false);
        // A lock left over from an earlier showing would make SetSettingBoard return at once, and
        // the drop-down would stay shut.
        m_lockSetting = false;
        RefreshUndoBtn(Logic?.CurrentClickBlock != null);
        RefreshBooster();
        RefreshAdsGrid();
        // Has to come after RefreshAdsGrid, because TrayPlace looks at which of its objects are
        // active. Here the tray is put in place at once, without the tween of MakeRoom.
        collectBoard.Object.Rect.AnchoredPosition = TrayPlace;
        RefreshPart();
    }

    protected override void OnLeave() => MessageCenter.RemoveListener(MessageName.ON_USER_ITEM_CHANGE, RefreshBooster);

    /// <summary>Tells developers how many kinds of tiles each part has.</summary>
    void RefreshPart()
    {
        m_stageColor.SetActive(GameApp.DevelopMode);
        m_testBtn.SetActive(GameApp.DevelopMode);
        // Two parts with 5 and 8 kinds read "part1:5 part2:8".
        if (GameApp.DevelopMode && Logic is { } logic)
            m_stageColorText.Text = string.Join(' ', logic.RunningData.Parts.Select(static (part, i) => $"part{i + 1}:{part.ColorCount}"));
    }

    /// <summary>The pet looks over its wall, or has left it.</summary>
    public void ShowPet(bool on)
    {
        m_imagePet.SetActive(on);
        foreach (Image paw in m_paws)
            paw.SetActive(on);
    }

    /// <summary>Whether there is something to take back.</summary>
    public void RefreshUndoBtn(bool isUsable) => m_booster[0].SetUsable(isUsable);

    public void RefreshBooster()
    {
        foreach (BoosterObj booster in m_booster)
            booster.Refresh();
    }

    // One more place in the tray, for an ad.

    Vector2 TrayPlace => new(m_adsGridRoot.ActiveSelf || m_buttonAdsGrid.ActiveSelf ? 0 : MiddleOfTray, collectBoard.Object.Rect.AnchoredPosition.Y);

    void RefreshAdsGrid()
    {
        // An open place rules out the offer, even if EnableAdsCell still holds. Without logic both
        // are false, and TrayPlace gives 53 instead of 0.
        bool isOpen = Logic is { HasExtraPlace: true }, isOffered = !isOpen && Logic is { EnableAdsCell: true };
        m_adsGridRoot.SetActive(isOpen);
        m_buttonAdsGrid.SetActive(isOffered);
        m_effectAdsGrid.SetActive(false);
        // The offer is tracked only as long as the point's bits are not set. Ads is not touched at
        // all unless the place is offered.
        if (isOffered && !GameApp.Ads!.HasLogicalPointBits(TavroLogic.ExtraPlaceAd))
            GameApp.Ads!.TrackLogicPoint(TavroLogic.ExtraPlaceAd);
    }

    /// <summary>Offers the place.</summary>
    public void UnlockAdsGrid()
    {
        // Goes first so that the button is already active when its animation starts.
        MakeRoom();
        AgileManager.Mode2("AdsGrid_Show", m_buttonAdsGrid).Play();
    }

    void MakeRoom()
    {
        // The refresh comes first, since TrayPlace is computed from the flags it sets. From no
        // place to an offered one the tray slides from 53 to 0; from offered to open the target
        // stays 0, so it keeps still.
        RefreshAdsGrid();
        Tween.Anchored(collectBoard.Object.Rect, TrayPlace, MoveSeconds).Play();
    }

    public void OpenAdsGrid()
    {
        MakeRoom();
        // Must follow MakeRoom, whose refresh switches this effect off.
        m_effectAdsGrid.SetActive(true);
        m_trayClips.Play("Ani_CollectBoard_Add");
        AgileManager.Mode2("AdsGrid_Show", m_adsGridRoot).Play();
    }

    [Click("ButtonAdsGrid")]
    static void OnClickAdsGrid()
    {
        // The callback looks the logic up again when it runs, not at the click. If the game has
        // gone by then, nothing is opened.
        if (IsPlaying)
            AdsAdapter.Watch(TavroLogic.ExtraPlaceAd, static () => Logic?.OpenAdsGrid());
    }

    // The drop-down.

    [Click("SettingBtn")]
    void OnClickSetting()
    {
        if (IsPlaying)
            SetSettingBoard(!m_settingBoard.ActiveSelf);
    }

    [Click("MaskBtn")]
    void OnClickMask() => SetSettingBoard(false);

    void SetSettingBoard(bool open)
    {
        // Ignores a request while an animation runs, and one for the state the board already has.
        // A second tap during the movement is thus dropped, not queued.
        if (m_lockSetting || open == m_settingBoard.ActiveSelf)
            return;
        m_lockSetting = true;
        // The mask follows at once, but the board is switched off only when its animation has
        // ended, or the closing could not be seen.
        m_maskBtn.SetActive(open);
        // The icons are read anew at each opening and closing, so a switch changed elsewhere shows
        // correctly here.
        RefreshSwitches();
        AgileManager.Mode2(open ? "ShowSetting" : "HideSetting", m_settingBoard).OnAllComplete(() =>
        {
            m_lockSetting = false;
            m_settingBoard.SetActive(open);
        }).Play();
    }

    void RefreshSwitches()
    {
        m_musicImg.SetSprite(GameAudioManager.IsMusicOpen ? "g_btn_music_on" : "g_btn_music_off");
        m_soundImg.SetSprite(GameAudioManager.IsSoundOpen ? "g_btn_sound_on" : "g_btn_sound_off");
        m_vibrationImg.SetSprite(Vibration.IsOpen ? "g_btn_vibration_on" : "g_btn_vibration_off");
    }

    [Click("MusicBtn")]
    void OnClickMusic()
    {
        // The assignment yields the new value, which is both stored and handed on: with music on,
        // false is stored and PlaySwitch gets false. The icons are refreshed afterwards, or they
        // would show the old state.
        GameAudioManager.PlaySwitch(GameAudioManager.IsMusicOpen = !GameAudioManager.IsMusicOpen);
        RefreshSwitches();
    }

    [Click("SoundBtn")]
    void OnClickSound()
    {
        GameAudioManager.PlaySwitch(GameAudioManager.IsSoundOpen = !GameAudioManager.IsSoundOpen);
        RefreshSwitches();
    }

    [Click("VibrationBtn")]
    void OnClickVibration()
    {
        GameAudioManager.PlaySwitch(Vibration.IsOpen = !Vibration.IsOpen);
        RefreshSwitches();
    }

    // The ways out.

    /// <summary>Leaves the stage as it is.</summary>
    [Click("m_buttonClose")]
    static void OnClickClose()
    {
        if (IsPlaying)
            TileMatchManager.Instance!.OnStagePause();
    }

    [Click("ButtonMoney")]
    static void OnClickMoney()
    {
        if (IsPlaying)
            Windows.Pop<UIShop>();
    }

    [Click("TestBtn")]
    static void OnClickTest() => Logic?.View.NextBg();

    [Click("StageColor")]
    static void OnClickStageColor()
    {
        // Sends the game flow straight to its end state, for developers. IsPlaying has already
        // ruled out a null Logic.
        if (GameApp.DevelopMode && IsPlaying)
            Logic!.SetGameFlow(TavroLogic.TGameFlow.EGameState_End);
    }

    [Click("m_buttonHelp")]
    static void OnClickHelp() => Windows.Pop<UITileMatchHelp>();

    [Click("m_buttonGift")]
    static void OnClickGift() => ShopPopManager.PopWindow(popSub: false, skipShop: false);

    /// <summary>
    /// The button and the back key both end here. This only asks; the stage is given up in UIGiveUp
    /// once the player confirms.
    /// </summary>
    [Click("GiveUpBtn")]
    protected override void OnBackKey()
    {
        if (IsPlaying)
            Windows.Pop<UIGiveUp>();
    }
}
