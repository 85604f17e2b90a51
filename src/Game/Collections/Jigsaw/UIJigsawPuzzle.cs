/*
 * Runs the table: it shows the current jigsaw, draws pieces into the tray, spends hints and hands
 * out the gift at the end. ReloadPuzzle takes the manager's current jigsaw into m_config, and
 * RefreshTable then draws the picture and the tray and calls Refresh for what surrounds them. A
 * move by hand or by hint changes the manager's record first; OnLaid then plays the movement and
 * calls ShowGift once CanPlay has turned false. Reward, story and GoOn follow as callbacks, until
 * ReloadPuzzle puts down what comes next.
 */
using static Pebblewick.JigsawPuzzleManager;
using static Pebblewick.JigsawPuzzleSettingData;

namespace Pebblewick;

/// <summary>The table with a jigsaw: the picture, the tray, what brings new pieces, and the albums of those that were begun or put together.</summary>
public sealed partial class UIJigsawPuzzle : UIWindow
{
    const int Draws = 10;
    const float DrawPause = .1f, LoadingSeconds = .5f;

    [Child("m_panelPuzzle")] SceneObject m_panelPuzzle = null!;
    [Child("m_panelBlocks")] SceneObject m_panelBlocks = null!;
    [Child("Buttons")] SceneObject m_buttons = null!;
    [Child("m_textPuzzleName")] Label m_textPuzzleName = null!;
    [Child("m_panelHelp")] SceneObject m_panelHelp = null!;
    [Child("m_textHelp")] Label m_textHelp = null!;
    [Child("m_imageProgress")] Slider m_imageProgress = null!;
    [Child("m_textProgress")] Label m_textProgress = null!;
    [Child("m_buttonReward")] SceneObject m_buttonReward = null!;
    [Child("m_imageRewardOpen")] SceneObject m_imageRewardOpen = null!;
    [Child("m_panelBoxTip")] SceneObject m_panelBoxTip = null!;
    [Child("Item_{1..5}")] UIRewardItemModule[] m_rewardItems = null!;
    [Child("AllDone")] SceneObject m_allDone = null!;
    [Child("m_textAllDone")] Label m_textAllDone = null!;

    /// <summary>What lies on the table. The manager is ahead of it while the player looks at a complete picture.</summary>
    PuzzleConfig? m_config;

    static JigsawPuzzleManager Manager => Instance!;

    public override BackKeyTurn BackKey => BackKeyTurn.BelowPops;
    public override bool KeepsOthersOut => true;
    public override string GetTemplateRenderNodePath() => "UI/Normal";

    /// <summary>Opens the table from the map, or from the board, which closes first.</summary>
    public static void Open()
    {
        if (MergeLogic.Instance is { IsPlaying: true } board)
            board.HideMergeArea(showHud: false, static () => Windows.Show<UIJigsawPuzzle>());
        else
            Windows.Show<UIJigsawPuzzle>();
    }

    protected override void OnCreate() => m_picture.IsTable = true;

    protected override void OnPreShow()
    {
        // The event is static and would hold on to this window, so OnLeave has to take the handler
        // off again.
        TouchEventManager.OnTouchBegin += HideTip;
        HudManager.Instance?.Hide(null);
        GameMapLogic.Instance?.mapView?.HideMapView();
        Windows.Get<UIResPanel>().RefreshPuzzleBlock();
        m_panelBoxTip.SetActive(false);
        ReloadPuzzle();
    }

    protected override void OnLeave() => TouchEventManager.OnTouchBegin -= HideTip;

    protected override void OnPreHide()
    {
        // The record still has a held piece at its origin, so closing the window only needs to
        // show it there again.
        LetGo();
        GameMapLogic.Instance?.mapView?.ShowMapView();
        HudManager.Instance?.Show(null);
        Windows.Get<UIResPanel>().RefreshPuzzleBlock();
    }

    protected override void OnHideOver()
    {
        m_picture.Clear();
        // Without a jigsaw CanPlay is false, and a slot whose Appear comes late stays empty.
        m_config = null;   // some pieces may still be on their way into the tray
        Manager.DropPictures();
    }

    protected override void OnDestroy() => Manager.DropPictures();

    protected override void OnUpdate() => FollowFinger();

    [Click("m_buttonClose")]
    protected override void OnBackKey()
    {
        // The first press sends a painting back into the album; only with none in front does the
        // window close.
        if (!HideStoryView())
            Windows.Hide<UIJigsawPuzzle>();
    }

    [Click("m_buttonHelp")]
    static void OnClickHelp() => Windows.Pop<UIPuzzleHelp>();

    /// <summary>Takes the jigsaw that the player is at.</summary>
    public void ReloadPuzzle()
    {
        // The piece must go back while the old jigsaw is still on the table. SwitchPage lets go as
        // well, but only after m_config has changed.
        LetGo();
        m_config = Manager.Current;
        // CanPlay reads m_config, so this can't come before the new jigsaw is set.
        m_allDone.SetActive(!CanPlay);
        bool hasPets = Manager.GetPetActiveConfigs().Exists(static pet => Manager.GetPuzzleState(pet.id) == PuzzleState.Playing);
        m_textAllDone.Text = LocalizationManager.GetLocalizationStr(hasPets ? "UIJigsawPuzzle_PetsWait" : "UIJigsawPuzzle_AllDone");
        SwitchPage(PageType.Puzzle);
        if (m_config == null)
            return;
        Manager.DropPictures(m_config);
        Manager.LoadPicture(m_config);
        m_picture.Clear();
        RefreshTable();
    }

    /// <summary>Draws all but the pieces.</summary>
    void Refresh()
    {
        PuzzleConfig config = m_config!;
        m_textPuzzleName.Text = LocalizationManager.GetLocalizationStr(config.name);
        RefreshHelp();
        // OnLand refreshes the table again, so the progress catches up when the last moving piece
        // has landed.
        if (m_picture.IsMoving)
            return;   // a piece counts when it lies in its place
        float progress = Manager.GetProgress(config);
        (m_imageProgress.Value, m_textProgress.Text) = (progress, $"{(int)(progress * 100)}%");
        m_panelBlocks.SetActive(CanPlay);
        m_buttons.SetActive(CanPlay);
        m_buttonReward.SetActive(CanPlay);
        m_imageRewardOpen.SetActive(!CanPlay);
    }

    public void RefreshHelp()
    {
        m_panelHelp.SetActive(Manager.GetHelpCount() > 0);
        m_textHelp.Text = $"{Manager.GetHelpCount()}";
    }

    [Click("m_buttonReward")]
    void OnClickReward()
    {
        UIRewardItemModule.ShowRewards(m_rewardItems, m_config!.rewards);
        m_panelBoxTip.SetActive(true);
    }

    void HideTip(Finger finger) => m_panelBoxTip.SetActive(false);

    [Click("m_buttonCreate")]
    void OnClickCreate() => Draw(1);

    [Click("m_buttonCreate_1")]
    void OnClickCreateTen() => Draw(Draws);

    void Draw(int count)
    {
        if (!CanPlay)
            return;   // the last piece is on its way
        int drawn = 0;
        // The manager has the pieces in their slots at once; only their appearance is spread out.
        // If CreateBlock gives three slots and then a negative number, they appear after 0, .1 and
        // .2 seconds, and no message follows.
        for (; drawn < count && Manager.CreateBlock() is >= 0 and var slot; drawn++)
            Timer.AddDelayFunc(drawn * DrawPause, m_slots[slot].Appear);
        if (drawn > 0)
            return;
        // Not one piece came: either the player has none left, or the tray has no free slot, or
        // the second tip applies.
        if (Manager.GetBlockCount() <= 0)
            Windows.Pop<UIGetMorePuzzle>();
        else
            Windows.Tip(Manager.GetPuzzle(m_config!.id)!.FreeSlot < 0 ? "UI_BlockGrid_Full" : "UI_BlockCount_Enough");
    }

    [Click("m_buttonTip")]
    void OnClickTip()
    {
        if (!CanPlay)
            return;
        // The hint may pick the very piece in the hand, which has to be seen at its origin before
        // its pose is read.
        LetGo();
        if (Manager.GetHelpOrigin() is not { } origin)
        {
            Windows.Tip("UI_JigsawPuzzle_EmptyBlock");
            return;
        }
        int block = Manager.BlockAt(origin);
        // Both poses are read before UseHelp changes the record, since the movements start from
        // where the pieces were. A block's number is also its right place: block 7 goes to place
        // 7, and a wrong piece lying there has to make room.
        JigsawPiece.Pose seen = PoseOf(origin);
        JigsawPiece.Pose? other = m_picture.PoseOf(block);
        if (Manager.UseHelp(out Displaced? displaced))
            OnLaid(block, block, seen, displaced, other);
        else
            Windows.Pop<UIGetPuzzleHelp>();
    }

    /// <summary>The picture is complete: the player gets what it brings, hears its story, and the next one comes.</summary>
    void ShowGift(PuzzleConfig config)
    {
        GameAudioManager.PlaySound("sound_collect_finished");
        // The gift is taken before anything is shown. The jigsaw is handed on as a parameter,
        // because m_config may be null by the time the story begins.
        RewardReveal gift = Manager.TakeGift();
        gift.onComplete = () => TellStory(config, GoOn);
        GameRewardManager.Instance!.Show(gift, UIWindowManager.WindowMode.Pop);
    }

    static void TellStory(PuzzleConfig config, Action onComplete)
    {
        // A jigsaw without dialogs goes straight on, so callers can rely on onComplete in that
        // case too.
        if (config.dialogs.Count > 0)
            Windows.Get<UIDialog>().ShowLines(config.dialogs, PerformanceManager.PerformanceType.UILittleGameDialog, onComplete);
        else
            onComplete();
    }

    void GoOn()
    {
        // The player may have left during the reward or the story. OnPreShow loads the current
        // jigsaw at the next visit.
        if (!Activite)
            return;
        // If the manager has moved on, the change happens behind a loading screen once that is
        // fully shown. If it hasn't, the same picture stays and only the state around it is
        // renewed.
        if (Manager.Current == m_config)
            ReloadPuzzle();
        else
            GameLoading.Get<UILoading>().SetMinDuration(LoadingSeconds).InnerMaxProgress(1).OnShowOver(ReloadPuzzle).AutoHideCondition(static () => true).ShowLoading();
    }
}
