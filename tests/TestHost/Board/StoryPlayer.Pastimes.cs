namespace Pebblewick.TestHost;

/// <summary>What it does when the board has nothing left for it: tiles, jigsaws, little games.</summary>
partial class StoryPlayer
{
    /// <summary>Seconds for each.</summary>
    const float TilePace = 1.2f, PiecePace = 5;

    /// <summary>Coins with which a stage is worth beginning.</summary>
    const int EnoughCoins = 51;

    /// <summary>How well it plays with tiles; see <see cref="TilePlayer"/>.</summary>
    const float Care = .85f;

    /// <summary>Of the boxes that double cards buy.</summary>
    const int Dearest = 2;

    void PassTime(float end)
    {
        while (CardSeasonManager.Instance!.TryBuyBox(Dearest)) { }
        LayPieces(end);
        PlayLittleGame(end);
        PlayTiles(end);
    }

    /// <summary>As long as the hearts last.</summary>
    void PlayLittleGame(float end)
    {
        if (LittleGameManager.Instance?.GameCtrl is not { IsOver: false } game || !HasHearts(game.Heart))
            return;
        Board.HideMergeArea(showHud: false, null);
        game.EnterGame();
        Pass(m_kind.Pace);   // by then producers have what came back meanwhile
        First("little game");
        while (Played < end && HasHearts(game.Heart) && LittleGamePlayer.Act())
        {
            Day.LittleMoves++;
            Spend(m_kind.Pace);
        }
        LittleGameCtrl.ExitGame();
        Board.ShowMergeArea();
    }

    /// <summary>Takes more when none is left, if they cost nothing or little.</summary>
    static bool HasHearts(LittleGameHeart hearts)
    {
        if (hearts.HeartCount == 0 && CanSpare(hearts.GetBuyPrice()) && User.UseDiamond(hearts.GetBuyPrice(), "LittleGameHeart"))
        {
            hearts.AddHeart(hearts.GetBuyGetCount(), "", refresh: false);
            hearts.OnBuyHeart();
        }
        return hearts.HeartCount > 0;
    }

    void LayPieces(float end)
    {
        if (!JigsawPuzzleManager.IsActive)
            return;
        JigsawPuzzleManager jigsaws = JigsawPuzzleManager.Instance!;
        if (!jigsaws.NeedShowTip() && jigsaws.GetPetActiveConfigs().Find(pet => jigsaws.GetPuzzleState(pet.id) == JigsawPuzzleManager.PuzzleState.Playing) is { } begun)
            jigsaws.SetCurrentPuzzleId(begun.id);
        while (Played < end && jigsaws.CreateBlock() is >= 0 and var slot)
        {
            JigsawPuzzleManager.Origin piece = new(slot, -1);
            jigsaws.MoveToGrid(piece, jigsaws.BlockAt(piece), out _);
            GameRewardManager.Instance!.Finished();
            First("piece of a jigsaw");
            Day.Pieces++;
            Spend(PiecePace);
        }
    }

    /// <summary>Each stage that the coins are enough for.</summary>
    void PlayTiles(float end)
    {
        if (PetManager.Instance is not { m_isActive: true } pets)
            return;
        while (Played < end && User.TileCoin >= EnoughCoins && ChoosePet(pets) && pets.GetCurrentPetStage() is { stageData: { } stage })
        {
            TilePlayer.Result result = new TilePlayer(m_dice, Care).Play(stage);
            int coins = result.Taken * TileMatchConfig.Instance.clickCost;
            if (!User.UseTileCoin(result.IsWon ? coins : (int)(coins * (1 - TileMatchConfig.Instance.failedReturn)), ""))
                return;   // he goes on when he has more
            pets.SetEnterGame();
            First("stage with tiles");
            Day.Stages++;
            if (result.IsWon)
            {
                Day.WonStages++;
                TileMatchManager.Instance!.OnStageFinished();
            }
            else
                TileMatchManager.Instance!.OnStageFailed();
            for (int level = 1; level < pets.GetPetLevel(); level++)
                pets.ClaimLevelReward(level);
            GameRewardManager.Instance!.Finished();
            Spend(result.Taken * TilePace);
        }
    }

    static bool ChoosePet(PetManager pets)
    {
        if (pets.GetPetConfigs().FirstOrDefault(pet => pets.GetPetState(pet.id) is PetManager.PetState.Normal or PetManager.PetState.NewUnlocked) is not { } next)
            return false;
        pets.SetPetSelected(next.id);
        return true;
    }
}
