namespace Pebblewick;

/// <summary>The pets, whose stages of the tile game the player plays.</summary>
public sealed class PetConfig : DataSetting<PetConfig>
{
    public int openLevel;

    /// <summary>The pets, in the order in which they come.</summary>
    public PetItemConfig[] items = [];

    public PetItemConfig? GetPetConfig(int petId) => Array.Find(items, pet => pet.id == petId);

    public override void Validate()
    {
        Require(items.Length > 0 && items[0].unlockLevel <= openLevel, "There must be a pet from the beginning.");
        for (int i = 0; i < items.Length; i++)
        {
            Require(items[i].id == i + 1, "The ids of the pets must be 1, 2, 3 and so on, since their stages are counted by them.");
            Require(items[i].levels.Length > 0 && Array.TrueForAll(items[i].levels, static level => level.exp > 0), $"{items[i].name} must grow.");
            foreach (PetLevelConfig level in items[i].levels)
                MergeReward.Check(level.rewards, items[i].name);
        }
    }
}

public sealed class PetItemConfig
{
    public int id;

    /// <summary>What the names of its pictures begin with.</summary>
    public string name = "";

    /// <summary>The level of the player from which it can come.</summary>
    public int unlockLevel;

    public PetLevelConfig[] levels = [];
}

/// <summary>A step of a pet: what it needs and gives.</summary>
public sealed class PetLevelConfig
{
    public int exp;
    public MergeReward[] rewards = [];
}
