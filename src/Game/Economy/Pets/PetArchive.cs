namespace Pebblewick;

/// <summary>The player's pets as they are saved.</summary>
public sealed class PetArchive
{
    public int currentPetId = 1;

    /// <summary>The player's pets, in the order in which they came.</summary>
    public List<PetItemArchive> items = [];

    public PetItemArchive? GetPetArchive(int petId) => items.Find(pet => pet.id == petId);
}

public sealed class PetItemArchive
{
    public int id;

    /// <summary>Players see one more.</summary>
    public int level;

    /// <summary>Experience towards the next level.</summary>
    public int exp;

    /// <summary>None of the pet's stages was begun yet.</summary>
    public bool isNew;

    /// <summary>The window that announces it is still to come.</summary>
    public bool waitPopUnlock = true;

    /// <summary>The stage that it has reached.</summary>
    public int stageId = 1;

    /// <summary>The stage that was begun.</summary>
    public StageArchive? stage;

    /// <summary>Levels whose reward was taken, from 1 on.</summary>
    public List<int> claimedLevels = [];
}
