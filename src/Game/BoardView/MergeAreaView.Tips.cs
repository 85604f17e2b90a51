/*
 * Turns requests for tips, sounds and block motions into calls on the windows, the audio and the
 * block views. A block tip passes a time check in ShowBlockTips, then goes to ShowNote, which a
 * derived view can override to place it elsewhere. The motion methods index the board arrays
 * directly, so they need a cell on the board, and an empty one is skipped.
 */
using System.Globalization;

namespace Pebblewick;

/// <summary>Tips, and motions that others ask for.</summary>
partial class MergeAreaView
{
    const float TipPause = .5f;

    /// <summary>
    /// So far in the past that the first tip always passes the pause check.
    /// </summary>
    double m_lastTextTime = double.MinValue;
    Position m_lastTextPos = Position.UnAvailablePos;

    /// <summary>Whether a note on one cell keeps those on others back for a moment, too.</summary>
    protected virtual bool ShowsOneNote => false;

    public override void ShowTips(string key) => Windows.Tip(key);

    /// <summary>
    /// For a player at level 5: 0 gives the box text, 3 the text for a reached level, 8 the locked
    /// text with 8 filled in.
    /// </summary>
    public override void ExplainLock(int openLevel) => Windows.Get<UIGameTips>().ShowTextTips(
        openLevel <= 0 ? LocalizationManager.GetLocalizationStr("UIMergeItemBar_Box")
        : openLevel <= LocalUser.Current.MergeLevel ? LocalizationManager.GetLocalizationStr("UI_CellReached_Tip")
        : string.Format(CultureInfo.InvariantCulture, LocalizationManager.GetLocalizationStr("UI_ZoneLocked_Tip"), openLevel), 2);

    public override void ShowBlockTips(string icon, Position cell, string? blockAnimation, string? sound)
    {
        // A dropped tip doesn't renew the time, so steady tapping can't hold tips back for good.
        // After a tip at 10.0, one on the same cell at 10.3 is dropped and one at 10.5 is shown.
        if (Time.Real - m_lastTextTime < TipPause && (ShowsOneNote || cell == m_lastTextPos))
            return;
        (m_lastTextTime, m_lastTextPos) = (Time.Real, cell);
        if (!string.IsNullOrEmpty(blockAnimation))
            GetBlock(cell)?.PlayAnimation(blockAnimation);
        if (!string.IsNullOrEmpty(sound))
            GameAudioManager.PlaySound(sound);
        if (m_grids[cell.x, cell.y] is { } ground)
            ShowNote(icon, cell, ground.GetTrans());
    }

    protected virtual void ShowNote(string icon, Position cell, Transform ground) => BlockTip.Show(icon, ground.Position, m_blockPanel);

    public override void PlayContainerHelp(int x, int y, bool loop) => m_blocks[x, y]?.PlayHelpContainer(loop);
    public override void StopBlockAgile(int x, int y) => m_blocks[x, y]?.StopAgile();
    public override void PlayBlockClickAnim(int x, int y) => m_blocks[x, y]?.PlayClickAnimation();
    public override void PlayBlockAnimation(int x, int y, string clip) => m_blocks[x, y]?.PlayAnimation(clip);

    public override void PlayBlockEffect(int x, int y, string effect, bool above, bool asAnimation, Action? onComplete)
    {
        if (m_blocks[x, y] is not { } block)
            return;
        // The order set is the block's own, not the effect's: the block goes low for an effect
        // above it.
        block.SetSortingOrder(above ? BlockView.BlockOrder.Low : BlockView.BlockOrder.High);
        block.PlayEffect(effect, isParticle: !asAnimation, () =>
        {
            // Put back before the callback, so an order that the callback sets is kept.
            block.SetSortingOrder(BlockView.BlockOrder.Normal);
            onComplete?.Invoke();
        });
    }

    public override void HideBlockEffect(int x, int y)
    {
        if (m_blocks[x, y] is not { } block)
            return;
        block.StopEffect();
        // A block on the move keeps its order until its motion is done with it.
        if (!block.isMoving)
            block.SetSortingOrder(BlockView.BlockOrder.Normal);
    }
}
