namespace Pebblewick;

/// <summary>
/// The board on the screen: its objects here, what happens on it in a file for each concern. It draws from the saved board and keeps no copy.
/// </summary>
public sealed partial class MergeViewNormal : MergeView
{
    /// <summary>More than the board has cells, for what flies.</summary>
    const int ReadyBlocks = BoardGrid.BlockCountX * BoardGrid.BlockCountY + 10;

    const float BagReach = 200;

    readonly BlockView?[,] m_blocks = new BlockView?[BoardGrid.BlockCountX, BoardGrid.BlockCountY];
    readonly GridView?[,] m_grids = new GridView?[BoardGrid.BlockCountX, BoardGrid.BlockCountY];
    readonly Queue<BlockView> m_blockPool = [];
    readonly List<SpriteRenderer> m_seen = [];

    Transform m_areaLocator = null!, m_gameArea = null!, m_blockPanel = null!, m_gridPanel = null!;
    SceneObject m_selectFrame = null!, m_underMask = null!, m_mergeMask = null!, m_mergeTip = null!;
    UIMergeSkin m_gameAreaBG = null!;
    Tween? m_bgTween;

    protected override void OnInit()
    {
        SceneObject root = GlobalVars.mergeRoot!;
        m_areaLocator = root.Find("MergeAreaLocator")!.Transform;
        m_underMask = root.Find("MergeUnderMask")!;
        SceneObject area = Take("MergeArea", root.Transform);
        m_gameArea = area.Transform;
        m_blockPanel = area.Find("BlockPanel")!.Transform;
        m_gridPanel = area.Find("GridPanel")!.Transform;
        m_mergeMask = area.Find("MergeMask")!;
        m_selectFrame = Take("SelectFrame", m_blockPanel);
        m_mergeTip = Take("Effect_combinepermission", m_blockPanel);
        m_mergeTip.Transform.LocalScale = BoardGrid.BLOCK_SCALE;
        m_gameAreaBG = new(Take("MergeAreaBG", root.Transform));
        m_selectFrame.SetActive(false);
        m_mergeTip.SetActive(false);
        m_mergeMask.SetActive(false);
        PlaceArea();
        for (int i = 0; i < ReadyBlocks; i++)
            m_blockPool.Enqueue(NewBlock());
        ScreenAdaption.Instance.AddListener(OnScreenChange);
    }

    static SceneObject Take(string template, Transform parent) =>
        State.StateObjectPool.Current.CreateTemplate(template, parent, SceneObjectPool.CacheLevel.NoRelease, logError: true)
            ?? throw new InvalidOperationException($"There is no template \"{template}\".");

    protected override void OnInitGame()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            var ground = new GridView(m_gridPanel, BoardGrid.GetPos(cell), BoardGrid.BLOCK_SCALE);
            ground.SetActive((cell.x + cell.y) % 2 != 0);   // the frame has the light cells
            m_grids[cell.x, cell.y] = ground;
            CreateBlock(cell.x, cell.y);
        }
        m_gameArea.Object.SetActive(false);
        TouchEventManager.OnTouchBegin += OnTouchBegin;
    }

    protected override void OnClearView()
    {
        TouchEventManager.OnTouchBegin -= OnTouchBegin;
        HideHelp();
        ScreenAdaption.Instance.RemoveListener(OnScreenChange);
        foreach (Position cell in BoardGrid.Cells)
        {
            MakeBlockFree(cell.x, cell.y);
            m_grids[cell.x, cell.y]?.Destroy();
            m_grids[cell.x, cell.y] = null;
        }
        m_blockPool.Clear();
        EndLandings();
    }

    /// <summary>The locator may take its new place after this.</summary>
    void OnScreenChange() => Timer.AddDelayFunc(.01f, PlaceArea);

    void PlaceArea()
    {
        if (m_gameArea.Alive())
            m_gameArea.LocalPosition = m_gameArea.Parent!.ToLocal(m_areaLocator.Position);
    }

    BlockView NewBlock()
    {
        var block = new BlockView(m_blockPanel);
        block.Disable();
        return block;
    }

    /// <summary>Shows the item of a cell that has no view yet. It is drawn by whoever asked.</summary>
    BlockView? CreateBlock(int x, int y)
    {
        if (MergeLogic.Instance?.GetMergeItem(x, y) is not { } item)
            return m_blocks[x, y] = null;
        BlockView block = m_blockPool.TryDequeue(out BlockView? free) ? free : NewBlock();
        block.Enable(m_blockPanel);
        block.SetItem(item);
        block.SetPosition(BoardGrid.GetPos(new(x, y)));
        block.isMoving = false;
        return m_blocks[x, y] = block;
    }

    void MakeBlockFree(int x, int y)
    {
        if (m_blocks[x, y] is not { } block)
            return;
        m_blocks[x, y] = null;
        block.Disable();
        m_blockPool.Enqueue(block);
    }

    BlockView? GetBlock(Position cell) => cell.IsAvailable() ? m_blocks[cell.x, cell.y] : null;

    public override BlockView? GetMergeTransform(Position cell) => GetBlock(cell);
    public override Vector3 GetGridPos(int x, int y) => m_grids[x, y]?.GetPos() ?? default;
    public override Vector3 GetAreaMaskOffset() => m_areaLocator.LocalPosition;
    public override Vector3 GetAreaLocalPosition() => m_gameArea.LocalPosition;

    public override void RefreshSelectFrame(Position cell, bool hideFrame)
    {
        UIMergeBottom.Current?.SetSelectPos(cell, hideFrame);
        bool isSeen = cell.IsAvailable() && !hideFrame;
        m_selectFrame.SetActive(isSeen);
        if (!isSeen)
            return;
        m_selectFrame.Transform.LocalPosition = BoardGrid.GetPos(cell);
        ClipPlayer clips = m_selectFrame.Get<ClipPlayer>()!;
        clips.Stop();
        clips.Play("Ani_ClickIcon2");
    }

    public override void ShowView(Action? onComplete)
    {
        foreach (BlockView? block in m_blocks)
            block?.Refresh();
        RefreshSkin();
        HudManager.Instance?.Hide(null);
        Windows.Show<UIMergeTop>();
        Windows.Show<UIMergeBottom>();
        SetGameAreaActive(true, onComplete);
    }

    public override void HideView(bool showHud, Action? onComplete)
    {
        HideHelp();
        Windows.Hide<UIMergeTop>();
        Windows.Hide<UIMergeBottom>();
        if (showHud)
            HudManager.Instance?.Show(null);
        SetGameAreaActive(false, onComplete);
        HotAirBalloonManager.Instance?.HideBalloon();
        m_mergeMask.SetActive(false);
    }

    void SetGameAreaActive(bool on, Action? onComplete)
    {
        m_bgTween?.Kill();
        if (on)
        {
            // The village goes at once, and nothing else lies behind.
            m_gameAreaBG.SetActive(true);
            m_gameAreaBG.CanvasGroup.Alpha = 1;
        }
        else
            m_bgTween = Tween.Fade(m_gameAreaBG.CanvasGroup, 0, .2f).OnComplete(() => m_gameAreaBG.SetActive(false)).Play();
        PlaceArea();
        AgileManager.Mode2(on ? "MergeArea_Show" : "MergeArea_Hide", m_gameArea.Object).AutoOriginal().OnAllComplete(() => onComplete?.Invoke()).Play();
        PlayPictures(on);
        AgileManager.Mode2(on ? "Dialog_MaskShow" : "Dialog_MaskHide", m_underMask).AutoOriginal().OnAllComplete(() => m_underMask.SetActive(on)).Play();
        Timer.AddDelayFunc(.3f, static () => MergeLogic.Instance?.TryUnlockGrid());
    }

    /// <summary>Lets each picture come or go by itself.</summary>
    void PlayPictures(bool on)
    {
        m_seen.Clear();
        m_gameArea.Object.All(m_seen, inactive: false);
        m_seen.RemoveAll(static picture => picture.Color.A == 0);
        int left = m_seen.Count;
        if (on && left > 0)
            GameAudioManager.PlaySound("sound_swtichboard");
        foreach (SpriteRenderer picture in m_seen.ToArray())
        {
            AgileManager.Mode2(on ? "MergeArea_Item_Show" : "MergeArea_Item_Hide", picture.Object).EnableRepeat().OnAllComplete(() =>
            {
                picture.SetAlpha(1);
                if (--left > 0)
                    return;
                if (on)
                    RefreshArea();
                else
                    m_gameArea.Object.SetActive(false);
            }).Play();
        }
    }

    public override void RefreshSkin() => m_gameAreaBG.SetSkin(SkinManager.Instance!.GetCurSkinId());

    /// <summary>A square around the button of the bag.</summary>
    public override bool IsInBagBtnArea(Vector2 screen)
    {
        if (UIMergeBottom.Current?.GetBagPosition() is not { } bag || GlobalVars.cameraUI is not { } camera)
            return false;
        Vector3 way = camera.ScreenToWorld(new(screen, 0)) - bag;
        return Math.Abs(way.X) < BagReach && Math.Abs(way.Y) < BagReach;
    }

    public override void FitMergeMask(float low, float high)
    {
        SpriteRenderer shade = m_mergeMask.Get<SpriteRenderer>()!;
        shade.Size = shade.Size with { Y = (high - low) / SpriteRenderer.PixelsPerUnit };
        m_mergeMask.Transform.Position = m_mergeMask.Transform.Position with { Y = (low + high) / 2 };
    }

    public override void SetMergeMaskActive(bool active)
    {
        if (active == m_mergeMask.ActiveSelf)
            return;
        AgileManager.BaseMode fade = AgileManager.Mode2(active ? "Dialog_MaskShow" : "Dialog_MaskHide", m_mergeMask).AutoOriginal().EnableRepeat();
        if (!active)
            fade.OnAllComplete(() => m_mergeMask.SetActive(false));
        fade.Play();
    }
}
