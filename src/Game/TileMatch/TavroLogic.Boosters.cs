namespace Pebblewick;

/// <summary>What helps the player: setting tiles aside, completing three, mixing the colours, one more place.</summary>
partial class TavroLogic
{
    /// <summary>So many tiles leave the tray at once.</summary>
    public const int RemovedTiles = 3;

    /// <summary>With so many tiles in the tray, one more place is offered after so many seconds.</summary>
    const int TilesForOffer = TileTray.Places - 1;
    const float OfferDelay = 1;

    /// <summary>While it takes its tiles, the tray can't be too full.</summary>
    bool m_processingMatch3Item;

    /// <summary>The player has paid to go on with a full tray, and doesn't see it again yet.</summary>
    bool m_isPaid;

    /// <summary>Uses a booster, and says whether it took effect. Only then it is used up.</summary>
    public bool OnUseBoosters(GameItem item)
    {
        if (item != GameItem.ItemInGame_Remove3 && !IsPlaying)
            return false;
        switch (item)
        {
            case GameItem.ItemInGame_Remove3:
                return SetAside();
            case GameItem.ItemInGame_Match3:
                return CompleteThree();
            case GameItem.ItemInGame_Resort:
                return Mix();
            case GameItem.ItemInGame_UnDo:
                return Undo();
            default:
                return false;
        }
    }

    /// <summary>Takes the price of going on with a full tray.</summary>
    public bool Pay(int price) => m_isPaid = m_isPaid || LocalUser.Current.UseDiamond(price, "TileAddStep");

    /// <summary>Gives the player what he has paid for.</summary>
    public void GoOn()
    {
        if (!m_isPaid)
            return;
        m_isPaid = false;
        OnUseBoosters(GameItem.ItemInGame_Remove3);
        SetGameFlow(TGameFlow.EGameState_Playing);
    }

    /// <summary>Offers one more place when the tray is nearly full and stays so for a moment.</summary>
    void CheckAdsGridState()
    {
        if (HasExtraPlace || EnableAdsCell || m_checkAdsGridState || m_tray.Colors.Count != TilesForOffer)
            return;
        m_checkAdsGridState = true;
        Timer.AddDelayFunc(OfferDelay, () =>
        {
            m_checkAdsGridState = false;
            if (Instance != this || !IsPlaying || HasExtraPlace || m_tray.Colors.Count != TilesForOffer)
                return;
            EnableAdsCell = GameApp.Ads?.IsActive(ExtraPlaceAd) == true;
            if (EnableAdsCell)
                View.Top.UnlockAdsGrid();
        });
    }

    /// <summary>One more place in the tray, until the end of the stage.</summary>
    public void OpenAdsGrid()
    {
        m_tray.HasExtraPlace = true;
        if (GameFlow == TGameFlow.EGameState_GameFaile)
            SetGameFlow(TGameFlow.EGameState_Playing);
        View.Top.OpenAdsGrid();
    }

    bool SetAside()
    {
        if (m_tray.Colors.Count == 0)
            return false;
        int stack = 0;
        foreach (int color in View.Tray.RemoveThreeColor(RemovedTiles))
        {
            m_tray.Colors.Remove(color);
            RunningData.AddPassBlock(stack++, color);
        }
        ForgetLastTap();
        return true;
    }

    bool Mix()
    {
        if (Part.GetBlockCount() < 2)
            return false;
        RunningStage before = Part.Copy();
        Part.ResortGameArea();
        View.PlayResortEffect(before, Part);
        ForgetLastTap();
        return true;
    }

    bool CompleteThree()
    {
        m_processingMatch3Item = true;
        bool hasTaken = TakeThree();
        m_processingMatch3Item = false;
        if (hasTaken)
            ForgetLastTap();
        CheckStageFinish();
        return hasTaken;
    }

    /// <summary>Takes what is missing of a colour that has begun in the tray; into an empty one first a tile that lies open.</summary>
    bool TakeThree()
    {
        List<int> tray = m_tray.Colors;
        if (tray.Count == 0 && !TakeOpenOne())
            return false;
        int color = tray.FindLast(one => tray.Count(other => other == one) > 1);
        if (color == 0)
            color = tray[0];
        for (int missing = TileTray.Alike - tray.Count(other => other == color); missing > 0; missing--)
            TakeOne(color);
        return true;
    }

    bool TakeOpenOne()
    {
        List<TilePosition> open = [.. Part.Places().Where(Part.IsClickAbleBlock).OrderByDescending(static place => place.z), .. Part.blindBlockGroups.Select(static group => group.viewPos)];
        if (open.Count > 0)
            EatBlock(open[0]);
        else if (Enumerable.Range(0, TavroRunningData.PassStacks).Select(RunningData.GetPassBlockColor).FirstOrDefault(static color => color > 0) is > 0 and var color)
            TakeOne(color);
        else
            return false;
        return true;
    }

    /// <summary>Takes a tile of a colour. It looks from the ground up, so that it digs out what one would reach last.</summary>
    void TakeOne(int color)
    {
        foreach (TilePosition place in Part.Places())
        {
            if (Part.GetBlockColor(place) != color || Part.HasBlindBlock(place))
                continue;
            EatBlock(place);
            return;
        }
        foreach (BlindBlockGroup group in Part.blindBlockGroups)
        {
            int index = group.blocks.LastIndexOf(color);
            if (index < 0)
                continue;
            EatBlock(group.viewPos, index);
            return;
        }
        (int stack, int at) = RunningData.EatPassBlockOf(color);
        if (stack < 0)
            return;
        View.Aside.RemovePassBlock(stack, color, RunningData, at);
        AddCollectColor(color);
    }
}
