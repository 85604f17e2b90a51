namespace Pebblewick;

/// <summary>Where the board of the map leads the player when it has little to do for him. It makes one such suggestion at a time.</summary>
public enum BoardHint { None, Building, Jigsaw, LittleGame, Pet }

public static class BoardHints
{
    /// <summary>So much energy is little. With more of it the board itself is enough to do.</summary>
    const int LittleEnergy = 20;

    public static BoardHint Current =>
        GameMapLogic.Instance?.GetCanUpgradeBuildingCount() > 0 ? BoardHint.Building
        : HeartManager.heartCount >= LittleEnergy ? BoardHint.None
        : JigsawPuzzleManager.IsOpenAble() && JigsawPuzzleManager.Instance!.HasManyPieces() ? BoardHint.Jigsaw
        : LittleGameManager.HasManyHearts() ? BoardHint.LittleGame
        : PetManager.HasManyCoins() ? BoardHint.Pet
        : BoardHint.None;
}
