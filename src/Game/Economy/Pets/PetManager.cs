namespace Pebblewick;

/// <summary>
/// The player's pets. Stages of the tile game let the current one grow; each of its levels brings a reward, and when all are grown up the
/// next one comes.
/// </summary>
public sealed partial class PetManager
{
    public enum PetState : byte { Locked, NewUnlocked, Normal, MaxLevel }

    const string Key = "PetArchive";

    /// <summary>With so many a stage can be played to its end.</summary>
    const int EnoughCoins = 51;

    /// <summary>The announcement waits behind other windows.</summary>
    const int PopOrder = -100;

    readonly PetConfig m_config = PetConfig.Instance;
    readonly List<PetItemConfig> m_petList = [];
    PetArchive m_archive = new();

    public PetManager()
    {
        if (Instance != null)
            throw new InvalidOperationException("PetManager already exists");
        Instance = this;
        ReloadOnSyncToClient();
    }

    public static PetManager? Instance { get; private set; }

    /// <summary>The save was replaced by that of the cloud.</summary>
    public void ReloadOnSyncToClient()
    {
        m_archive = ArchiveLoader.Load<PetArchive>(Key);
        SortPetList();
        RefreshRedDot();
        DetectActive();
    }

    /// <summary>Whether the player has met them.</summary>
    public bool m_isActive { get; private set; }

    public int GetPetSelected() => m_archive.currentPetId;
    public void SetPetSelected(int petId) => m_archive.currentPetId = petId;

    /// <summary>How many pets there are, and how many the player has.</summary>
    public int GetPetCount() => m_config.items.Length;

    public int GetMaxPetCount() => m_archive.items.Count;

    /// <summary>All of them, grown up ones first and locked ones last.</summary>
    public IReadOnlyList<PetItemConfig> GetPetConfigs() => m_petList;

    /// <summary>Whether one of the pets can still grow, so that orders pay coins for its stages.</summary>
    public static bool NeedTileCoin() => Instance is { m_isActive: true } pets && pets.m_archive.items.Exists(pet => !pets.IsGrownUp(pet));

    /// <summary>Whether one of the pets has something to do or to give: it is new, can grow, or has a reward left.</summary>
    public bool HasActivePet() => m_archive.items.Exists(pet => pet.isNew || !IsGrownUp(pet) || pet.claimedLevels.Count < (m_config.GetPetConfig(pet.id)?.levels.Length ?? 0));

    /// <summary>Whether the player can pay a stage that lets them grow.</summary>
    public static bool HasManyCoins() => Instance is { m_isActive: true } && LocalUser.Current.TileCoin >= EnoughCoins;

    public void SaveUserData()
    {
        if (m_isActive)
            ArchiveLoader.Save(Key, m_archive);
    }

    /// <summary>Looks whether pets can come, for each new level of the player.</summary>
    public void DetectActive()
    {
        m_isActive |= ModuleSwitch.Instance.Pet.IsActive() && LocalUser.Current.MergeLevel >= m_config.openLevel;
        if (m_isActive)
            TryUnlockPet();
    }

    /// <summary>The next pet comes when all others are grown up.</summary>
    void TryUnlockPet()
    {
        if (m_archive.items.Count >= m_config.items.Length || m_archive.items.Exists(pet => !IsGrownUp(pet)))
            return;
        if (Array.Find(m_config.items, pet => pet.unlockLevel <= LocalUser.Current.MergeLevel && m_archive.GetPetArchive(pet.id) == null) is { } next)
        {
            m_archive.items.Add(new() { id = next.id, isNew = true });
            RefreshRedDot();
        }
        SortPetList();
        TryPopNewPet();
    }

    /// <summary>Announces the first one that waits for it.</summary>
    public void TryPopNewPet()
    {
        if (m_archive.items.Find(static pet => pet.waitPopUnlock) is not { } pet)
            return;
        MapPopManager.Add(nameof(UINewPet)).SetOrder(PopOrder).SetPlace(MapPopManager.PopPlace.AnyWhere)
            .SetCondition(static () => GameScreens.Current != GameScreen.TileStage)
            .SetPop<UINewPet>(window => window.SetPetId(pet.id));
    }

    public void SetNewPetClaimed(int petId)
    {
        if (m_archive.GetPetArchive(petId) is { } pet)
            pet.waitPopUnlock = false;
    }

    bool IsGrownUp(PetItemArchive pet) => pet.level >= (m_config.GetPetConfig(pet.id)?.levels.Length ?? 0);

    void SortPetList()
    {
        List<PetItemConfig> sorted =
        [
            .. m_config.items.OrderByDescending(pet => GetPetState(pet.id))
                .ThenByDescending(pet => GetPetState(pet.id) == PetState.Normal ? m_archive.GetPetArchive(pet.id)!.level : 0)
                .ThenByDescending(pet => GetPetState(pet.id) == PetState.Normal ? m_archive.GetPetArchive(pet.id)!.exp : 0)
                .ThenBy(static pet => pet.unlockLevel),
        ];
        m_petList.Clear();
        m_petList.AddRange(sorted);
    }
}
