namespace Pebblewick;

/// <summary>Each pet has stages of its own, and keeps the one that was begun.</summary>
partial class PetManager
{
    /// <summary>The stage that the current pet has reached.</summary>
    public int GetPetStageId() => Current?.stageId ?? 1;

    /// <summary>The stage of the tile game that a pet has as its own. The pets begin at different places of the stages that come again and again.</summary>
    static int GetTileStageId(int petId, int petStage) => petStage + (LoopStageManager.Instance?.LoopInterval ?? 0) * (petId - 1);

    /// <summary>The stage that was begun, else a fresh one; null when there is none.</summary>
    public StageArchive? GetCurrentPetStage()
    {
        if (Current is not { } pet)
            return StageData.LoadStage(1) is { } first ? new() { stageId = 1, stageData = first } : null;
        if (pet.stage is { IsBegun: true } begun)
            return begun;
        return pet.stage = StageData.LoadStage(GetTileStageId(pet.id, pet.stageId)) is { } stage ? new() { stageId = pet.stageId, stageData = stage } : null;
    }

    /// <summary>Keeps a stage as it was left; null for one that is over.</summary>
    public void SaveCurrentPetStage(StageArchive? stage)
    {
        if (Current is not { } pet)
            return;
        if (stage != null)
            stage.stageId = pet.stageId;
        pet.stage = stage;
    }

    /// <summary>The current pet's stage was won.</summary>
    /// <param name="failedTimes">How often one was lost before.</param>
    public void OnStageFinished(int failedTimes)
    {
        LastPet = Snapshot();
        AddPetExp(TileMatchConfig.Instance.petExp);
        if (Current is { } pet)
        {
            ShuShuSDK.TrackPetStageFinish(new()
            {
                ["pet_id"] = $"{pet.id}",
                ["pet_level"] = $"{pet.level}",
                ["pet_exp"] = $"{pet.exp}",
                ["pet_stage"] = $"{pet.stageId}",
                ["pet_real_stage"] = $"{pet.stage?.stageData?.RealStageNum ?? 0}",
                ["current_coin"] = $"{LocalUser.Current.TileCoin}",
                ["failedTimes"] = $"{failedTimes}",
            });
        }
        SaveCurrentPetStage(null);
    }

    /// <summary>The player begins a stage, so the pet is no longer new.</summary>
    public void SetEnterGame()
    {
        if (Current is not { isNew: true } pet)
            return;
        pet.isNew = false;
        m_redDotRemind.RemovePoint(PetDot, $"{pet.id}", NewDot);
    }
}
