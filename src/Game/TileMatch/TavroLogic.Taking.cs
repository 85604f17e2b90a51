namespace Pebblewick;

/// <summary>Taking tiles into the tray, and taking back the last one.</summary>
partial class TavroLogic
{
    public enum BlockSource { Layer, Blind, AddStep }

    /// <summary>The last tile that the player took himself.</summary>
    /// <param name="Stack">Of what was set aside.</param>
    /// <param name="From">Where it lay, in the world in which it lay.</param>
    public sealed record Block(BlockSource Source, TilePosition Place, int Stack, int Color, Vector3 From);

    /// <summary>What can be taken back.</summary>
    public Block? CurrentClickBlock { get; private set; }

    /// <summary>Takes a tile from the board, if the player can pay for it.</summary>
    public bool Take(TilePosition place)
    {
        if (!IsPlaying || !Part.IsClickAbleBlock(place) || !TileCostCoin())
            return false;
        bool isBlind = Part.HasBlindBlock(place);
        Remember(new(isBlind ? BlockSource.Blind : BlockSource.Layer, place, 0, Part.GetBlockColor(place), View.PlaceOf(place)));
        EatBlock(place);
        return true;
    }

    /// <summary>Takes a tile from a stack of what was set aside.</summary>
    public bool TakeAside(int stack)
    {
        int color = RunningData.GetPassBlockColor(stack);
        if (!IsPlaying || color <= 0 || !TileCostCoin())
            return false;
        Remember(new(BlockSource.AddStep, TilePosition.UnAvailablePos, stack, color, View.Aside.GetPosition(stack)));
        RunningData.EatPassBlock(stack);
        View.Aside.RemovePassBlock(stack, color, RunningData);
        AddCollectColor(color);
        return true;
    }

    bool TileCostCoin()
    {
        int cost = TileMatchConfig.Instance.clickCost;
        if (!LocalUser.Current.UseTileCoin(cost, "ClickTile"))
        {
            Windows.Pop<UINoTileCoin>();
            return false;
        }
        CostCoins += cost;
        Windows.Get<UIResPanel>().PlayUseTileCoin(cost);
        return true;
    }

    void EatBlock(TilePosition place, int index = 0)
    {
        BlindBlockGroup? stack = Part.GetBlindBlockGroup(place);
        int color = stack?.blocks[index] ?? Part.GetBlockColor(place);
        if (stack != null)
        {
            Part.OnClickBlindBlock(place, index);
            View.OnClickBlindBlock(place, color);
        }
        else
        {
            Part.OnClickBlock(place);
            View.OnClickBlock(place, color);
        }
        AddCollectColor(color);
    }

    void AddCollectColor(int color)
    {
        if (m_tray.Add(color))
            ForgetLastTap();
        if (!m_processingMatch3Item)
            CheckStageFinish();
        CheckAdsGridState();
    }

    void Remember(Block tap)
    {
        CurrentClickBlock = tap;
        View.Top.RefreshUndoBtn(true);
    }

    void ForgetLastTap()
    {
        CurrentClickBlock = null;
        View.Top.RefreshUndoBtn(false);
    }

    /// <summary>Flies the last tile back to where it lay.</summary>
    bool Undo()
    {
        if (CurrentClickBlock is not { } tap)
            return false;
        ForgetLastTap();
        m_tray.Colors.RemoveAt(m_tray.Colors.Count - 1);
        switch (tap.Source)
        {
            case BlockSource.AddStep:
                RunningData.AddPassBlock(tap.Stack, tap.Color);
                break;
            case BlockSource.Blind:
                Part.UndoBlindBlock(tap.Place, tap.Color);
                break;
            default:
                Part.UndoLayerBlock(tap.Place, tap.Color);
                break;
        }
        SetGameFlow(TGameFlow.EGameState_UnDoAnim);
        View.FlyBack(tap, () =>
        {
            if (Instance == this && GameFlow == TGameFlow.EGameState_UnDoAnim)
                SetGameFlow(TGameFlow.EGameState_Playing);
        });
        return true;
    }
}
