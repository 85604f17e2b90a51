/*
 * Brings the block views into line with the saved board after a change, with the motion, sound and
 * effects that belong to it. RefreshItem is the base: it clears, creates or updates the view of
 * one cell from the saved item. Moves and exchanges work on m_blocks, whose indexes must match the
 * cells of the saved board. Since the board is saved first, a view that is missing or late can be
 * rebuilt from it.
 */
namespace Pebblewick;

/// <summary>What the board changes, as it is seen. The saved board has already changed.</summary>
partial class MergeAreaView
{
    /// <summary>
    /// The highest number among the merge sounds: an item of level 9 plays "sound_merge7", unless 9
    /// is the top of its group, which has its own sound.
    /// </summary>
    const int SoundsOfMerging = 7;

    public override void RefreshArea()
    {
        foreach (Position cell in BoardGrid.Cells)
            RefreshItem(cell.x, cell.y);
    }

    public override void RefreshItem(int x, int y)
    {
        if (ItemAt(new(x, y)) is not { } item)
        {
            ClearCell(new(x, y));
            return;
        }
        // A view already on the cell is used again; SetItem then completes the unlock animation of
        // a different item it showed before.
        BlockView? block = m_blocks[x, y] ?? CreateBlock(x, y);
        block?.SetItem(item);
        block?.Refresh();
    }

    public override void RefreshBg()
    {
        foreach (BlockView? block in m_blocks)
            block?.RefreshBg();
    }

    public override void UpdateBlockCd(int x, int y, TimeSpan left, TimeSpan autoLeft) => m_blocks[x, y]?.Update(left, autoLeft);

    public override void MoveSelectBlock(Position cell, Vector2 screen)
    {
        // The finger's point goes from screen to world to the block panel, because blocks are
        // placed in the panel's local space.
        if (GetBlock(cell) is { } block && GlobalVars.cameraGame is { } camera)
            block.MoveByTouch(m_blockPanel.ToLocal(camera.ScreenToWorld(new(screen, 0))));
    }

    public override void MoveSelectBlock(Position from, Position to)
    {
        if (GetBlock(to) is { } target)
            GetBlock(from)?.MoveByTouch(target.GetPosition());
    }

    public override void ResetSelectBlock(Position cell, bool refresh)
    {
        // With refresh false, only a block that was being moved is sent back.
        if (GetBlock(cell) is not { } moved || !refresh && !moved.isMoving)
            return;   // a tap has a motion of its own
        moved.MoveTo(cell, () =>
        {
            // Looks the cell up again on arrival, because another view may lie there by then.
            if (GetBlock(cell) is not { } block)
                return;
            block.Refresh();
            block.SetSortingOrder(BlockView.BlockOrder.Normal);
        });
    }

    /// <summary>
    /// Swaps the views in the array first, so that Slide finds each one under its new cell and
    /// moves it there. If one cell was empty, its null is swapped along, and Slide refreshes that
    /// cell from the saved board.
    /// </summary>
    public override void ExchangeBlock(Position cell1, Position cell2)
    {
        (m_blocks[cell1.x, cell1.y], m_blocks[cell2.x, cell2.y]) = (m_blocks[cell2.x, cell2.y], m_blocks[cell1.x, cell1.y]);
        Slide(cell1);
        Slide(cell2);
        GameAudioManager.PlaySound("sound_itemmove");
    }

    void Slide(Position to)
    {
        if (GetBlock(to) is not { } block)
        {
            RefreshItem(to);   // what was about to land there lies here now
            return;
        }
        block.Refresh();
        // Lifted above the resting blocks for the slide and put back to Normal on landing;
        // SetSortingOrder leaves a block lifted by the tutorial where it is.
        block.SetSortingOrder(BlockView.BlockOrder.High);
        block.MoveTo(to, () => block.SetSortingOrder(BlockView.BlockOrder.Normal));
    }

    public override void CollectItem(MergeData.CollectItem config, Position cell) => ClearCell(cell);

    public override void MergeItem(Position cell, MergeItem item)
    {
        RefreshItem(cell);
        GetBlock(cell)?.PlayMergeSuccess("Effect_MergeBlock_Show");
        bool isHighest = item.mergeLevel == MergeDataManager.Instance!.GetGroupMaxLevel(item.groupId);
        GameAudioManager.PlaySound(isHighest ? "sound_mergemax" : $"sound_merge{Math.Min(item.mergeLevel, SoundsOfMerging)}");
        Vibration.Play(Haptic.Selection);
    }

    public override void PlayUnlockGrid(Position cell)
    {
        // The saved level tells what has just been opened: 1 bursts a carton, 0 a web. An empty
        // cell counts as -1 and gets no effect, only the refresh.
        int lockLevel = ItemAt(cell)?.lockLevel ?? -1;
        if (lockLevel is 0 or 1)
            PlayEffect(lockLevel == 1 ? "Effect_CartonExplode" : "Effect_SpiderWeb_1", cell, Vector3.One, delay: 0);
        RefreshItem(cell);
    }

    public override void PlayUnlockLevel(int x, int y) =>
        m_blocks[x, y]?.PlayUnlockGrid(() => PlayEffect("Effect_CartonExplode", new(x, y), Vector3.One, delay: 0));

    public override void PlayEffect(string effect, Position cell, Vector3 scale, float delay)
    {
        if (m_grids[cell.x, cell.y] is not { } ground)
            return;
        ParticleEffect made = EffectManager.Instance!.CreateEffect<ParticleEffect>(effect);
        // Without an effect object nothing is placed or played.
        if (made.EffectObj != null)
            made.SetTarget(ground.GetTrans(), asChild: true).SetLocalPosition(default).SetScale(scale).SetDelay(delay).Play();
    }

    public override void PlayMergeTipEffect(Finger finger)
    {
        // Subtracting the position of the game area makes the world point relative to the board,
        // as CellAt is used here.
        Position cell = BoardGrid.CellAt(GlobalVars.cameraGame!.ScreenToWorld(new(finger.ScreenPosition, 0)) - m_gameArea.Position);
        // Restarts the tip only when it is hidden or on another cell; otherwise each call for a
        // resting finger would begin the particles anew.
        if (!m_mergeTip.ActiveSelf || m_mergeTip.Transform.LocalPosition != BoardGrid.GetPos(cell))
            PlayMergeTipEffect(cell);
    }

    public override void PlayMergeTipEffect(Position cell)
    {
        m_mergeTip.Transform.LocalPosition = BoardGrid.GetPos(cell);
        m_mergeTip.SetActive(true);
        m_mergeTip.Get<ParticleSystem>()?.Play();
    }

    public override void StopMergeTipEffect() => m_mergeTip.SetActive(false);
}
