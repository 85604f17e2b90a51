/*
 * Shows the board of a little game with the land, frame and cell pictures of its theme. OnInit and
 * OnInitGame build it hidden; ShowView and HideView then bring it in and out together with the
 * game's menu. Items are read from LittleMergeLogic.Instance, which is set before the view is
 * initialised and cleared after the view is. RefreshProduce throws a product in an arc when the
 * controller gives a starting point.
 */
namespace Pebblewick;

/// <summary>The board of a little game on the screen, in the look of its theme.</summary>
public sealed class LittleMergeView : MergeAreaView
{
    /// <summary>How far something goes up and aside before it comes down on the board.</summary>
    const int HighestThrow = 100;

    /// <summary>Seconds from the tap to the throw.</summary>
    const float ThrowDelay = .1f;

    MergeViewNormal.UIMergeSkin m_land = null!;

    /// <summary>
    /// Not to be used in a constructor: CreateView runs before the new board sets Instance. ItemAt
    /// bears a missing board, this doesn't.
    /// </summary>
    static LittleMergeLogic Board => LittleMergeLogic.Instance!;

    protected override bool ShowsOneNote => true;

    protected override MergeItem? ItemAt(Position cell) => LittleMergeLogic.Instance?.GetMergeItem(cell);

    protected override void OnInit()
    {
        CreateArea("MergeArea");
        m_land = new(Take("LittleAreaBG", GlobalVars.mergeRoot!.Transform));
        m_land.SetSprites(Board.Theme.GetLand());
    }

    protected override void OnInitGame()
    {
        base.OnInitGame();
        SceneObject frame = m_gameArea.Object.Find("Frame")!;
        frame.Get<Image>()!.SetSprite(Board.Theme.GetBoard());
        // A single hole is enough to hide the ready-made frame, and the edges are then built cell
        // by cell.
        frame.SetActive(BoardGrid.Cells.All(Board.HasGridDatas));
        if (!frame.ActiveSelf)
            CreateEdges();
        foreach (Position cell in BoardGrid.Cells)
        {
            // Holes stay bare. Cells alternate like a chessboard: (2, 4) has an even sum and
            // passes true, (2, 3) passes false.
            if (Board.HasGridDatas(cell))
                CreateCell(cell).SetSprite(Board.Theme.GetGridBgIcon((cell.x + cell.y) % 2 == 0));
        }
        m_gameArea.Object.SetActive(false);
    }

    /// <summary>Lets a frame follow the shape of the board. Its layers have one colour each, so that the shares of all cells become one.</summary>
    void CreateEdges()
    {
        foreach (Position cell in BoardGrid.Cells)
        {
            if (!Board.HasGridDatas(cell))
                continue;
            SceneObject edge = Take("LittleEdge", m_gridPanel);
            (edge.Transform.LocalPosition, edge.Transform.LocalScale) = (BoardGrid.GetPos(cell), BoardGrid.BLOCK_SCALE);
            // Edges count from 1 and children from 0, so child 0 gets edge 1.
            for (int i = 0; i < edge.Transform.Count; i++)
                edge.Transform[i].Object.Get<SpriteRenderer>()!.SetSprite(Board.Theme.GetEdge(i + 1));
        }
    }

    /// <summary>The board goes. Nothing of it may stay: its pictures go with the theme.</summary>
    protected override void OnClearView()
    {
        ClearCells();
        SceneObjectPool.Current.FreeToDispose(m_gameArea.Object);
        SceneObjectPool.Current.FreeToDispose(m_land.Object);
    }

    public override void ShowView(Action? onComplete)
    {
        foreach (BlockView? block in m_blocks)
            block?.Refresh();
        HudManager.Instance?.Hide(null);
        Board.GameCtrl.ShowLittleGameMenu();
        m_land.Show();
        PlayArea(on: true, onComplete);
    }

    public override bool CoversMap => m_land.IsWhole;

    public override void HideView(bool showHud, Action? onComplete)
    {
        // Needs Board, so Instance may be cleared only after hiding, as UnloadGame does.
        Board.GameCtrl.HideLittleGameMenu();
        if (showHud)
            HudManager.Instance?.Show(null);
        m_land.Hide();
        PlayArea(on: false, onComplete);
        m_mergeMask.SetActive(false);
    }

    public override void RefreshSelectFrame(Position cell, bool hideFrame)
    {
        Windows.Find<UIMergeItemBarLittleGame>()?.SetSelectPos(cell, hideFrame);
        base.RefreshSelectFrame(cell, hideFrame);
    }

    /// <summary>
    /// Tells only the item bar, if it is open; the frame on the board isn't touched.
    /// </summary>
    public override void RefreshSelected(Position cell) => Windows.Find<UIMergeItemBarLittleGame>()?.SetSelectPos(cell, hideFrame: false);

    public override void PlayCollectResEffect(Position cell, MergeReward.RewardType type, int count, Action? onComplete, Action? onStart) =>
        Windows.Get<UIResPanel>().PlayCollectEffect(m_grids[cell.x, cell.y]!.GetTrans(), type, count, onComplete, cell.y);

    public override void RefreshProduce(Position from, Position to, Action? onFinish, Action? onFirstFinish)
    {
        // Without an item in the producer's cell or a start from Throw, the base class shows the
        // product.
        if (GetBlock(from) is not { mergeItem: { } item } producer || Board.GameCtrl.Throw(item.Id) is not { } start)
        {
            base.RefreshProduce(from, to, onFinish, onFirstFinish);
            return;
        }
        producer.Refresh();
        producer.PlayAnimation("Ani_ContainerClick");
        Vibration.Play(Haptic.Light);
        GameAudioManager.PlaySound("sound_create");
        MakeBlockFree(to.x, to.y);
        Vector3 end = GetGridPos(to.x, to.y);
        float aside = Dice.Range(0, HighestThrow);
        // The middle point lies on the target's side: from x 10 to x 200 with 40 aside, it is at x
        // 50. It is raised by up to 100.
        Vector3 middle = start + new Vector3(end.X > start.X ? aside : -aside, Dice.Range(0, HighestThrow), 0);
        // The action from Await is held until the flight ends and runs before onFinish. The
        // product must already lie in the target cell, since its icon is read from there.
        Action land = Await(to);
        AgileManager.Mode1("CollectItem_Fly").Image(MergeDataManager.Instance!.GetItemIcon(ItemAt(to)!.Id)).MoveFromTo(start, middle).ThenMoveTo(end).Delay(ThrowDelay)
            .OnAllComplete(() =>
            {
                land();
                onFinish?.Invoke();
            }).Play();
    }

    protected override void FlyIn(string icon, Vector3 to, Action onComplete) => Board.GameCtrl.OnAddRewardToMergeArea(icon, to, onComplete);
}
