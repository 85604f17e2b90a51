/*
 * Switches the window between the table and two album pages, one for the village and one for pets.
 * SwitchPage sets m_currentAtlas before it fills the list, because the cells look up their jigsaws
 * there by index. A click on a cell brings a finished painting nearer, puts a begun one on the
 * table, or gives a tip for a locked one. m_selectPuzzle is set from the click until the painting
 * is back in its cell; m_isPlayingStory is set only while it moves, and blocks clicks meanwhile.
 */
using static Pebblewick.JigsawPuzzleManager;
using static Pebblewick.JigsawPuzzleSettingData;

namespace Pebblewick;

/// <summary>The pages with all paintings, and the one that the player looks at.</summary>
partial class UIJigsawPuzzle
{
    const float DimSeconds = .3f, Dimming = .65f;

    [Child("m_panelAtlas")] SceneObject m_panelAtlas = null!;
    [Child("m_puzzleListView")] UIList<UIPuzzleCell> m_puzzleListView = null!;
    [Child("m_panelNoPet")] SceneObject m_panelNoPet = null!;
    [Child("m_textAtlas")] Label m_textAtlas = null!;
    [Child("m_buttonPuzzle")] SceneObject m_buttonPuzzle = null!;
    [Child("m_buttonAtlas")] SceneObject m_buttonAtlas = null!;
    [Child("m_buttonPetAtlas")] SceneObject m_buttonPetAtlas = null!;
    [Child("m_tabPuzzle")] SceneObject m_tabPuzzle = null!;
    [Child("m_tabAtlas")] SceneObject m_tabAtlas = null!;
    [Child("m_tabPetAtlas")] SceneObject m_tabPetAtlas = null!;
    [Child("m_buttonMask")] Image m_buttonMask = null!;
    [Child("m_transCenter")] Transform m_transCenter = null!;
    [Child("m_buttonMask/m_panelCell")] StoryCell m_panelCell = null!;
    [Child("m_buttonStory")] CanvasGroup m_buttonStory = null!;

    /// <summary>What the open page of the album shows.</summary>
    IReadOnlyList<PuzzleConfig> m_currentAtlas = [];

    /// <summary>The jigsaw that was brought nearer.</summary>
    UIPuzzleCell? m_selectPuzzle;

    /// <summary>The jigsaw comes nearer or goes back.</summary>
    bool m_isPlayingStory;

    /// <summary>
    /// The values are also the indices of the tabs in SwitchPage, so the order must be the same in
    /// both.
    /// </summary>
    enum PageType : byte { Puzzle, Atlas, PetAtlas }

    [Click("m_buttonPuzzle")]
    void OnClickPuzzle() => ReloadPuzzle();

    [Click("m_buttonAtlas")]
    void OnClickAtlas() => SwitchPage(PageType.Atlas);

    [Click("m_buttonPetAtlas")]
    void OnClickPetAtlas() => SwitchPage(PageType.PetAtlas);

    void SwitchPage(PageType page)
    {
        // A piece in the hand goes back before the table may be hidden under it.
        LetGo();
        (SceneObject Button, SceneObject Mark)[] tabs = [(m_buttonPuzzle, m_tabPuzzle), (m_buttonAtlas, m_tabAtlas), (m_buttonPetAtlas, m_tabPetAtlas)];
        // The open page shows its mark in place of its button. For Atlas, which is 1, tab 1 gets
        // the mark, and tabs 0 and 2 keep their buttons.
        for (int i = 0; i < tabs.Length; i++)
        {
            tabs[i].Button.SetActive(i != (int)page);
            tabs[i].Mark.SetActive(i == (int)page);
        }
        // A painting that was brought nearer is dropped here without its way back. Its cell gets
        // its panel again in UIPuzzleCell.Refresh.
        m_buttonMask.SetActive(false);
        (m_selectPuzzle, m_isPlayingStory) = (null, false);
        m_panelPuzzle.SetActive(page == PageType.Puzzle);
        m_panelAtlas.SetActive(page != PageType.Puzzle);
        // ReloadPuzzle fills the table itself after this call, so only the albums need the rest.
        if (page == PageType.Puzzle)
            return;
        Manager.LoadAlbum();
        // The village's page lists locked jigsaws too, while the pets' page leaves them out and
        // can therefore be empty.
        m_currentAtlas = page == PageType.Atlas ? JigsawPuzzleSettingData.Instance.puzzleConfigs : Manager.GetPetActiveConfigs();
        m_textAtlas.Text = LocalizationManager.GetLocalizationStr(page == PageType.Atlas ? "UIJigsawPuzzle_Album" : "UIJigsawPuzzle_Pets");
        m_panelNoPet.SetActive(m_currentAtlas.Count == 0);
        m_puzzleListView.View.Fill(m_currentAtlas.Count);
    }

    void OnClickAtlasPuzzle(UIPuzzleCell cell)
    {
        switch (Manager.GetPuzzleState(cell.Config.id))
        {
            case PuzzleState.Finished:
                ShowStoryView(cell);
                break;
            case PuzzleState.Playing:
                // This has to come before ReloadPuzzle, which takes whatever the manager holds as
                // current.
                Manager.SetCurrentPuzzleId(cell.Config.id);
                ReloadPuzzle();
                break;
            default:
                Windows.Tip("JigsawPuzzle_LockedTips");
                break;
        }
    }

    void ShowStoryView(UIPuzzleCell cell)
    {
        // One painting at a time: further clicks are ignored while it moves and while it stands in
        // front.
        if (m_isPlayingStory || m_selectPuzzle != null)
            return;
        (m_isPlayingStory, m_selectPuzzle) = (true, cell);
        Manager.LoadPicture(cell.Config);
        // The cell looks empty while the larger copy starts from its place. HideStoryView turns
        // the panel on again.
        cell.Panel.SetActive(false);
        m_panelCell.Refresh(cell.Config);
        m_buttonMask.SetActive(true);
        m_buttonMask.SetAlpha(0);
        Tween.Fade(m_buttonMask, Dimming, DimSeconds).Play();
        m_buttonStory.SetActive(cell.Config.dialogs.Count > 0);
        m_buttonStory.Alpha = 0;
        AgileManager.Mode2("UI_PuzzleView_Show", m_panelCell.Object).MoveFromTo(cell.Panel.Transform.Position, m_transCenter.Position).OnAllComplete(() =>
        {
            // From here on the painting can be sent back or tell its story; until then both clicks
            // do nothing.
            m_isPlayingStory = false;
            Tween.Fade(m_buttonStory, 1, DimSeconds).Play();
        }).Play();
    }

    [Click("m_buttonMask")]
    void OnClickMask() => HideStoryView();

    /// <returns>Whether a painting stands before the album.</returns>
    bool HideStoryView()
    {
        if (m_selectPuzzle is not { } cell)
            return false;
        // On its way the painting still counts as standing there, so the back key is used up and
        // doesn't close the whole window.
        if (m_isPlayingStory)
            return true;
        m_isPlayingStory = true;
        Tween.Fade(m_buttonMask, 0, DimSeconds).Play();
        Tween.Fade(m_buttonStory, 0, DimSeconds).Play();
        AgileManager.Mode2("UI_PuzzleView_Hide", m_panelCell.Object).MoveFromTo(m_transCenter.Position, cell.Panel.Transform.Position).OnAllComplete(() =>
        {
            // The larger painting is a child of the mask and vanishes with it, just as the cell
            // shows its own panel again.
            m_buttonMask.SetActive(false);
            cell.Panel.SetActive(true);
            (m_selectPuzzle, m_isPlayingStory) = (null, false);
        }).Play();
        return true;
    }

    [Click("m_buttonStory")]
    void OnClickStory()
    {
        // After the story the painting goes back by itself. If it is gone by then, HideStoryView
        // finds no cell and does nothing.
        if (!m_isPlayingStory && m_selectPuzzle is { } cell)
            TellStory(cell.Config, () => HideStoryView());
    }

    /// <summary>The painting that was brought nearer: the small copy until the large one is there.</summary>
    sealed class StoryCell : UIPart<UIJigsawPuzzle>
    {
        [Child("m_imageSmall")] readonly Image m_imageSmall = null!;
        [Child("m_imageSource")] readonly Image m_imageSource = null!;
        [Child("m_textName")] readonly Label m_textName = null!;

        public void Refresh(PuzzleConfig config)
        {
            m_imageSmall.SetSprite(SmallSpriteOf(config));
            m_imageSource.SetSprite(config.source);
            m_textName.Text = LocalizationManager.GetLocalizationStr(config.name);
        }
    }

    /// <summary>A painting in the album.</summary>
    sealed class UIPuzzleCell : UIPart<UIJigsawPuzzle>, IListCell
    {
        [Child("m_panelCell")] readonly SceneObject m_panelCell = null!;
        [Child("Picture")] readonly JigsawPicture m_picture = null!;
        [Child("m_textName")] readonly Label m_textName = null!;
        [Child("m_imageLocked")] readonly SceneObject m_imageLocked = null!;
        [Child("m_textState")] readonly Label m_textState = null!;

        public PuzzleConfig Config { get; private set; } = null!;
        public SceneObject Panel => m_panelCell;

        public void Refresh(int index)
        {
            Config = Window.m_currentAtlas[index];
            Object.Name = $"PuzzleCell_{Config.id}";
            PuzzleState state = Manager.GetPuzzleState(Config.id);
            // ShowStoryView may have hidden the panel of this cell, and a page that was switched
            // meanwhile didn't bring it back.
            m_panelCell.SetActive(true);
            m_textName.Text = LocalizationManager.GetLocalizationStr(Config.name);
            m_picture.SetActive(state != PuzzleState.Locked);
            m_imageLocked.SetActive(state == PuzzleState.Locked);
            m_textState.Object.Transform.Parent.SetActive(state == PuzzleState.Playing);
            // The cast cuts off the fraction: 2 of 3 pieces show as 66%.
            m_textState.Text = $"{(int)(Manager.GetProgress(Config) * 100)}%";
            if (state == PuzzleState.Playing)
                Manager.LoadPicture(Config);
            if (state != PuzzleState.Locked)
                m_picture.Refresh(Config, SmallSpriteOf(Config));
        }

        [Click("m_imageFrame")]
        void OnClick() => Window.OnClickAtlasPuzzle(this);
    }
}
