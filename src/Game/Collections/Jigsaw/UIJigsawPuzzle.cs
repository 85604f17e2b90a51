using static Pebblewick.JigsawPuzzleManager;
using static Pebblewick.JigsawPuzzleSettingData;

namespace Pebblewick;

/// <summary>The table with a jigsaw: the picture, the tray, what brings new pieces, and the albums of those that were put together.</summary>
public sealed partial class UIJigsawPuzzle : UIWindow
{
    const int Draws = 10;
    const float DrawPause = .1f, PraisePause = 1.6f;

    [Child("m_panelPuzzle")] SceneObject m_panelPuzzle = null!;
    [Child("m_panelAtlas")] SceneObject m_panelAtlas = null!;
    [Child("m_panelBlocks")] SceneObject m_panelBlocks = null!;
    [Child("Buttons")] SceneObject m_buttons = null!;
    [Child("Tab{0..2}")] PageTab[] m_tabs = null!;
    [Child("m_textPuzzleName")] Label m_textPuzzleName = null!;
    [Child("m_panelHelp")] SceneObject m_panelHelp = null!;
    [Child("m_textHelp")] Label m_textHelp = null!;
    [Child("Progress")] Slider m_imageProgress = null!;
    [Child("m_textProgress")] Label m_textProgress = null!;
    [Child("m_buttonReward")] SceneObject m_buttonReward = null!;
    [Child("m_panelBoxTip")] SceneObject m_panelBoxTip = null!;
    [Child("Item_{1..5}")] UIRewardItemModule[] m_rewardItems = null!;
    [Child("Praise")] SceneObject m_praise = null!;

    PageType m_pageType;

    /// <summary>What lies on the table. The manager is ahead of it while the player looks at a complete picture.</summary>
    PuzzleConfig? m_config;

    enum PageType { Puzzle, Atlas, PetAtlas }

    static JigsawPuzzleManager Manager => JigsawPuzzleManager.Instance!;

    /// <summary>Whether the player looks at a picture that he has just put together.</summary>
    bool IsPraising => m_praise.ActiveSelf;

    public override string GetTemplateRenderNodePath() => "UI/Normal";

    public static void Open()
    {
        if (MergeLogic.Instance is { IsPlaying: true } board)
            board.HideMergeArea(showHud: false, static () => Windows.Show<UIJigsawPuzzle>());
        else
            Windows.Show<UIJigsawPuzzle>();
    }

    protected override void OnPreShow()
    {
        IsPlaying = true;
        m_panelBoxTip.SetActive(false);
        m_praise.SetActive(false);
        m_storyMask.SetActive(false);
        TouchEventManager.OnTouchBegin += HideTip;
        HudManager.Instance?.Hide(null);
        GameMapLogic.Instance?.mapView?.HideMapView();
        Windows.Get<UIResPanel>().RefreshPuzzleBlock();
        ReloadPuzzle();
    }

    protected override void OnPreHide()
    {
        LetGo();
        IsPlaying = false;
        TouchEventManager.OnTouchBegin -= HideTip;
        GameMapLogic.Instance?.mapView?.ShowMapView();
        HudManager.Instance?.Show(null);
        Windows.Get<UIResPanel>().RefreshPuzzleBlock();
    }

    protected override void OnHideOver() => DropPictures();

    [Click("m_buttonClose")]
    protected override void OnBackKey() => Windows.Hide<UIJigsawPuzzle>();

    [Click("m_buttonHelp")]
    static void OnClickHelp() => Windows.Pop<UIPuzzleHelp>();

    /// <summary>Takes the jigsaw that the player is at.</summary>
    public void ReloadPuzzle()
    {
        m_config = Manager.Current;
        SwitchPage(PageType.Puzzle);
        LayPicture();
        Refresh();
    }

    void SwitchPage(PageType page)
    {
        LetGo();
        m_pageType = page;
        for (int i = 0; i < m_tabs.Length; i++)
            m_tabs[i].Refresh(i, i == (int)page);
        m_panelPuzzle.SetActive(page == PageType.Puzzle);
        m_panelAtlas.SetActive(page != PageType.Puzzle);
        if (page != PageType.Puzzle)
            ShowAtlas();
    }

    void Refresh()
    {
        if (m_config is not { } config)
            return;
        bool isFinished = Manager.GetPuzzleState(config.id) == PuzzleState.Finished;
        float progress = Manager.GetProgress(config);
        m_textPuzzleName.Text = LocalizationManager.GetLocalizationStr(config.name);
        (m_imageProgress.Value, m_textProgress.Text) = (progress, $"{(int)(progress * 100)}%");
        m_panelBlocks.SetActive(!isFinished);
        m_buttons.SetActive(!isFinished);
        m_buttonReward.SetActive(!isFinished);
        RefreshHelp();
        Windows.Get<UIResPanel>().RefreshPuzzleBlock();
    }

    public void RefreshHelp()
    {
        m_panelHelp.SetActive(Manager.GetHelpCount() > 0);
        m_textHelp.Text = $"{Manager.GetHelpCount()}";
    }

    [Click("m_buttonReward")]
    void OnClickReward()
    {
        UIRewardItemModule.ShowRewards(m_rewardItems, m_config?.rewards ?? []);
        m_panelBoxTip.SetActive(true);
    }

    void HideTip(Finger finger) => m_panelBoxTip.SetActive(false);

    [Click("m_buttonCreate")]
    void OnClickCreate() => Draw(1);

    [Click("m_buttonCreate_1")]
    void OnClickCreateTen() => Draw(Draws);

    void Draw(int count)
    {
        if (IsPraising || m_config is not { } config)
            return;
        if (Manager.GetBlockCount() <= 0)
        {
            Windows.Pop<UIGetMorePuzzle>();
            return;
        }
        if (Manager.GetPuzzle(config.id)?.FreeSlot < 0)
        {
            Windows.Tip("UI_BlockGrid_Full");
            return;
        }
        for (int i = 0; i < count; i++)
        {
            int slot = Manager.CreateBlock();
            if (slot < 0)
            {
                if (i == 0)
                    Windows.Tip("UI_BlockCount_Enough");
                break;
            }
            m_slots[slot].Come(config, i * DrawPause);
        }
        Refresh();
    }

    [Click("m_buttonTip")]
    void OnClickTip()
    {
        if (IsPraising || m_config is not { } config)
            return;
        LetGo();
        if (Manager.GetHelpOrigin() is not { } origin)
            Windows.Tip("UI_JigsawPuzzle_EmptyBlock");
        else if (Manager.GetHelpCount() == 0)
            Windows.Pop<UIGetPuzzleHelp>();
        else
        {
            Manager.UseHelpCount();
            int block = BlockAt(Manager.GetPuzzle(config.id)!, origin);
            Lay(origin, block, PlaceOf(origin));
        }
    }

    /// <summary>The picture is complete: the player looks at it, then gets what it brings, and the next one comes.</summary>
    void Praise(PuzzleConfig config)
    {
        m_praise.SetActive(true);
        GameAudioManager.PlaySound("sound_collect_finished");
        Refresh();
        Timer.AddDelayFunc(PraisePause, () =>
        {
            RewardReveal reveal = new() { rewards = UINewItem.Arrange(config.rewards), onComplete = () => TellStory(config, Next) };
            if (reveal.rewards.Count > 0 && GameRewardManager.GetRewardWindow() is { } window)
                window.Reveal(reveal, UIWindowManager.WindowMode.Pop);
            else
                reveal.onComplete();
        });

        void Next()
        {
            m_praise.SetActive(false);
            if (Activite)
                ReloadPuzzle();
        }
    }

    static void TellStory(PuzzleConfig config, Action? onComplete)
    {
        if (config.dialogs.Count > 0)
            Windows.Get<UIDialog>().ShowLines(config.dialogs, PerformanceManager.PerformanceType.UILittleGameDialog);
        onComplete?.Invoke();
    }

    /// <summary>The way to a page; the one that is open stands out.</summary>
    sealed class PageTab : UIPart<UIJigsawPuzzle>
    {
        [Child("On")] readonly SceneObject m_on = null!;
        [Child("Off")] readonly SceneObject m_off = null!;
        int m_index;

        public void Refresh(int index, bool isOn)
        {
            m_index = index;
            m_on.SetActive(isOn);
            m_off.SetActive(!isOn);
        }

        [Click("Off")]
        void OnClick()
        {
            Window.SwitchPage((PageType)m_index);
            if (m_index == 0)
                Window.ReloadPuzzle();
        }
    }
}
