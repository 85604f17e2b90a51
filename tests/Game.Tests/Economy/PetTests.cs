using Pebblewick.TestHost;

namespace Pebblewick.Tests;

public class PetTests
{
    [Fact]
    public void A_pet_has_something_to_do_until_it_is_grown_up_and_all_is_taken() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        TestBoard.Publish(new ModuleSwitch { Pet = new() { cloudKey = "Pet", state = true } });
        TestBoard.Publish(new PetConfig { openLevel = 1, items = [new() { id = 1, name = "dog", levels = [Step(3), Step(5)] }] });
        var pets = new PetManager();
        pets.SetPetSelected(1);
        pets.SetEnterGame();
        Assert.Equal((3, null, true), (pets.GetPetLevelReward()![0].count, pets.GetPetLevelReward(2), pets.HasActivePet()));
        pets.AddPetExp(10);
        Assert.Equal(5, pets.GetPetLevelReward()![0].count);
        pets.AddPetExp(10);
        Assert.Equal((null, true), (pets.GetPetLevelReward(), pets.HasActivePet()));
        pets.ClaimLevelReward(1);
        pets.ClaimLevelReward(2);
        Assert.False(pets.HasActivePet());
    });

    static PetLevelConfig Step(int diamonds) => new() { exp = 10, rewards = [new() { type = MergeReward.RewardType.Diamond, count = diamonds }] };
}
