namespace Pebblewick;

/// <summary>How pets look, grow, and reward the player. Without an id it is about the current one.</summary>
partial class PetManager
{
    const string MaxText = "MAX";

    /// <summary>What windows show of a pet.</summary>
    /// <param name="Level">As players see it.</param>
    /// <param name="Progress">From 0 to 1.</param>
    public readonly record struct LastPetInfo(PetState State, int Level, float Progress, string ProgressText);

    /// <summary>The current pet before it grew by the last stage.</summary>
    public LastPetInfo LastPet { get; private set; }

    PetItemArchive? Current => m_archive.GetPetArchive(m_archive.currentPetId);

    public LastPetInfo Snapshot() => new(GetPetState(), GetPetLevel(), GetPetProgress(), GetPetProgressText());

    public PetState GetPetState() => GetPetState(m_archive.currentPetId);

    public PetState GetPetState(int petId) => m_archive.GetPetArchive(petId) switch
    {
        null => PetState.Locked,
        { isNew: true } => PetState.NewUnlocked,
        var pet when IsGrownUp(pet) => PetState.MaxLevel,
        _ => PetState.Normal,
    };

    /// <summary>The sprite of its face.</summary>
    public string GetPetHead() => GetPetHead(m_archive.currentPetId);

    public string GetPetHead(int petId) => m_config.GetPetConfig(petId) is { } pet ? pet.name + "_head" : "";

    /// <summary>The sprite of its paw, with which it leans on a wall.</summary>
    public string GetPetPaw() => GetPetPicture("paw");

    /// <summary>One of the pictures of its home: "home", what lies "beside" it, the "way" below and its "wayside", and the "on", "off" and "prints" of its levels.</summary>
    public string GetPetPicture(string what) => m_config.GetPetConfig(m_archive.currentPetId) is { } pet ? $"{pet.name}_{what}" : "";

    /// <summary>The sprite of the whole pet.</summary>
    public string GetPetIcon() => GetPetIcon(m_archive.currentPetId);

    public string GetPetIcon(int petId) => m_config.GetPetConfig(petId) is { } pet ? pet.name + "_icon" : "";

    /// <summary>The key of its name.</summary>
    public string GetPetName(int petId) => m_config.GetPetConfig(petId) is { } pet ? "Pet_" + pet.name : "";

    public int GetPetLevel() => GetPetLevel(m_archive.currentPetId);
    public int GetPetLevel(int petId) => (m_archive.GetPetArchive(petId)?.level ?? 0) + 1;

    /// <summary>How many levels the current one can reach.</summary>
    public int GetPetLevelCount() => m_config.GetPetConfig(m_archive.currentPetId)?.levels.Length ?? 0;

    public float GetPetProgress() => GetPetProgress(m_archive.currentPetId);
    public float GetPetProgress(int petId) => m_archive.GetPetArchive(petId) is not { } pet ? 0 : IsGrownUp(pet) ? 1 : (float)pet.exp / NextStep(pet).exp;

    public string GetPetProgressText() => GetPetProgressText(m_archive.currentPetId);
    public string GetPetProgressText(int petId) => m_archive.GetPetArchive(petId) is not { } pet ? "" : IsGrownUp(pet) ? MaxText : $"{pet.exp}/{NextStep(pet).exp}";

    /// <summary>A level in short: "Lv.3".</summary>
    public static string GetLevelText(int level) => string.Format(LocalizationManager.GetLocalizationStr("UIPet_Level"), level);

    /// <summary>What its next level brings; null when there is none.</summary>
    public MergeReward[]? GetPetLevelReward() => GetPetLevelReward(m_archive.currentPetId);

    public MergeReward[]? GetPetLevelReward(int petId) => m_archive.GetPetArchive(petId) is { } pet && !IsGrownUp(pet) ? NextStep(pet).rewards : null;

    PetLevelConfig NextStep(PetItemArchive pet) => m_config.GetPetConfig(pet.id)!.levels[pet.level];

    public void AddPetExp(int exp)
    {
        if (Current is not { } pet || IsGrownUp(pet))
            return;
        pet.exp += exp;
        while (!IsGrownUp(pet) && pet.exp >= NextStep(pet).exp)
        {
            pet.exp -= NextStep(pet).exp;
            pet.level++;
            m_redDotRemind.AddPoint(PetDot, $"{pet.id}", $"{pet.level}");
        }
        SortPetList();
        if (IsGrownUp(pet))
            TryUnlockPet();
        else
            pet.stageId++;
    }

    /// <summary>Null for a level that it hasn't.</summary>
    public MergeReward[]? GetLevelRewards(int level) =>
        m_config.GetPetConfig(m_archive.currentPetId) is { } pet && level >= 1 && level <= pet.levels.Length ? pet.levels[level - 1].rewards : null;

    public bool ClaimedLevelReward(int level) => ClaimedLevelReward(m_archive.currentPetId, level);
    public bool ClaimedLevelReward(int petId, int level) => m_archive.GetPetArchive(petId)?.claimedLevels.Contains(level) == true;

    /// <summary>Gives the reward of a level that the current pet has reached, once.</summary>
    public void ClaimLevelReward(int level)
    {
        if (Current is not { } pet || pet.level < level || GetLevelRewards(level) is not { } rewards || pet.claimedLevels.Contains(level))
            return;
        pet.claimedLevels.Add(level);
        m_redDotRemind.RemovePoint(PetDot, $"{pet.id}", $"{level}");
        foreach (MergeReward reward in rewards)
            reward.Accept("PetLevelUp");
        GameApp.Instance?.SaveSoon();
        GameRewardManager.Instance!.Show(UIWindowManager.WindowMode.Normal);
    }
}
