using System.Globalization;

namespace Pebblewick;

/// <summary>Tips, and motions that others ask for.</summary>
partial class MergeAreaView
{
    const float TipPause = .5f;

    /// <summary>No flight of an item takes longer.</summary>
    const float LongestFlight = 2;

    /// <summary>Until when a cell shows no other note.</summary>
    readonly Dictionary<Position, double> m_noted = [];

    public override void ShowTips(string key) => Windows.Tip(key);

    public override void ExplainLock(int openLevel) => Windows.Get<UIGameTips>().ShowTextTips(openLevel > 0
        ? string.Format(CultureInfo.InvariantCulture, LocalizationManager.GetLocalizationStr("UI_ZoneLocked_Tip"), openLevel)
        : LocalizationManager.GetLocalizationStr("UIMergeItemBar_Box"), 2);

    public override void ShowBlockTips(string icon, Position cell, string? blockAnimation, string? sound)
    {
        if (Time.Real < m_noted.GetValueOrDefault(cell))
            return;
        if (!string.IsNullOrEmpty(sound))
            GameAudioManager.PlaySound(sound);
        if (ItemAt(cell) != null && !HasLanded(cell))
        {
            double end = m_noted[cell] = Time.Real + LongestFlight;
            Timer.AddDelayFunc(() => HasLanded(cell) || Time.Real >= end, () =>
            {
                if (HasLanded(cell))
                    ShowNote(icon, cell);
            });
            return;
        }
        if (!string.IsNullOrEmpty(blockAnimation))
            GetBlock(cell)?.PlayAnimation(blockAnimation);
        ShowNote(icon, cell);
    }

    bool HasLanded(Position cell) => GetBlock(cell) is { IsFlying: false };

    void ShowNote(string icon, Position cell)
    {
        m_noted[cell] = Time.Real + TipPause;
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
        block.SetSortingOrder(above ? BlockView.BlockOrder.Low : BlockView.BlockOrder.High);
        block.PlayEffect(effect, isParticle: !asAnimation, () =>
        {
            block.SetSortingOrder(BlockView.BlockOrder.Normal);
            onComplete?.Invoke();
        });
    }

    public override void HideBlockEffect(int x, int y)
    {
        if (m_blocks[x, y] is not { } block)
            return;
        block.StopEffect();
        if (!block.isMoving)
            block.SetSortingOrder(BlockView.BlockOrder.Normal);
    }
}
