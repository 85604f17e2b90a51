/*
 * Puts the board on the screen and takes it off again, together with its bars, the land and a mask
 * beneath. OnInit finds the scene objects, OnInitGame makes the cells and starts listening for
 * touches, and OnClearView undoes that. ShowView and HideView both end in SetGameAreaActive, which
 * runs the fade of the land, the board's own animation and the mask side by side. The remaining
 * methods serve items that fly to the board or into the bag.
 */
namespace Pebblewick;

/// <summary>The board of the map on the screen, with its two bars and the land behind it.</summary>
public sealed partial class MergeViewNormal : MergeAreaView
{
    /// <summary>
    /// Half the side of the square around the bag button, in the world units of the UI camera.
    /// </summary>
    const float BagReach = 200;

    SceneObject m_underMask = null!;
    UIMergeSkin m_gameAreaBG = null!;

    protected override MergeItem? ItemAt(Position cell) => MergeLogic.Instance?.GetMergeItem(cell);

    protected override void OnInit()
    {
        CreateArea("MergeArea");
        SceneObject root = GlobalVars.mergeRoot!;
        m_underMask = root.Find("MergeUnderMask")!;
        m_underMask.SetActive(false);   // a map that was left from its board leaves it
        m_gameAreaBG = new(Take("MergeAreaBG", root.Transform));
    }

    protected override void OnInitGame()
    {
        base.OnInitGame();
        // A cell is made for each position, but only those with an odd sum of x and y are seen:
        // (1, 0) shows, (0, 0) and (1, 1) don't.
        foreach (Position cell in BoardGrid.Cells)
            CreateCell(cell).SetActive((cell.x + cell.y) % 2 != 0);   // the frame has the light cells
        m_gameArea.Object.SetActive(false);
        TouchEventManager.OnTouchBegin += OnTouchBegin;
    }

    protected override void OnClearView()
    {
        // Must mirror the subscription in OnInitGame. The event outlives this view, so a handler
        // left behind would keep it alive and go on receiving touches.
        TouchEventManager.OnTouchBegin -= OnTouchBegin;
        HideHelp();
        ClearCells();
        Windows.Find<UIResPanel>()?.ShowAutoButtons(false);
    }

    public override void RefreshSelectFrame(Position cell, bool hideFrame)
    {
        UIMergeBottom.Current?.SetSelectPos(cell, hideFrame);
        base.RefreshSelectFrame(cell, hideFrame);
    }

    public override void ShowView(Action? onComplete)
    {
        foreach (BlockView? block in m_blocks)
            block?.Refresh();
        // The skin may have changed while the board was hidden, so its sprites are set before the
        // land starts to fade in.
        RefreshSkin();
        HudManager.Instance?.Hide(null);
        Windows.Show<UIMergeBottom>();
        Windows.Show<UIMergeTop>();
        UIMergeBottom.Current?.transform.SetAsLast();   // its balloon passes before the buttons at the foot of the other one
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

    /// <summary>
    /// Turns true only once the fade has ended and the pictures are ready, so the map must still be
    /// drawn until then.
    /// </summary>
    public override bool CoversMap => m_gameAreaBG.IsWhole;

    void SetGameAreaActive(bool on, Action? onComplete)
    {
        if (on)
            m_gameAreaBG.Show();
        else
            m_gameAreaBG.Hide();
        PlayArea(on, onComplete);
        // The mask gets its final state when the animation is over; on the way out it therefore
        // stays until its own closing animation has ended.
        AgileManager.Mode2(on ? "Dialog_MaskShow" : "Dialog_MaskHide", m_underMask).AutoOriginal().OnAllComplete(() => m_underMask.SetActive(on)).Play();
        // Runs after showing and hiding alike. The instance is looked up when the time is over, so
        // a board that is gone by then is passed over.
        Timer.AddDelayFunc(.3f, static () => MergeLogic.Instance?.TryUnlockGrid());
    }

    public override void RefreshSkin()
    {
        int skinId = SkinManager.Instance!.GetCurSkinId();
        SkinManager.OpenPictures(skinId);
        m_gameAreaBG.SetSkin(skinId);
    }

    protected override void FlyIn(string icon, Vector3 to, Action onComplete)
    {
        // Without the top bar there is nothing to fly from, so the callback runs at once and
        // whoever waits for the arrival isn't left hanging.
        if (UIMergeTop.Current is { } top)
            top.OnAddRewardToMergeArea(icon, to, onComplete);
        else
            onComplete();
    }

    /// <summary>A square around the button of the bag.</summary>
    public override bool IsInBagBtnArea(Vector2 screen)
    {
        if (UIMergeBottom.Current?.GetBagPosition() is not { } bag || GlobalVars.cameraUI is not { } camera)
            return false;
        // Each axis is compared on its own, which makes the area a square: an offset of (150,
        // -199) is inside, (200, 0) is not.
        Vector3 way = camera.ScreenToWorld(new(screen, 0)) - bag;
        return Math.Abs(way.X) < BagReach && Math.Abs(way.Y) < BagReach;
    }

    public override void PlayIntoBag(string icon, Vector2 screen)
    {
        if (UIMergeBottom.Current?.GetBagTransform() is { } bag && GlobalVars.cameraUI is { } camera)
            AgileManager.Mode1("ItemIntoBag").Image(icon).MoveFromTo(camera.ScreenToWorld(new(screen, 0)), bag.Position)
                .OpenEndTrigger().SetTriggers("ItemFly_Icon", bag.Object, isMain: false).Play();
    }
}
