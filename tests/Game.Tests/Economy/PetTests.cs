/*
 * Checks when a pet still has something to offer, and how pets are read anew from another save.
 * Both tests publish the module switch and a PetConfig before they make the PetManager; experience
 * then leads from one level reward to the next, and claiming is a separate step.
 */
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
        // Each level takes 10 experience, so the next reward is that of the second step.
        Assert.Equal(5, pets.GetPetLevelReward()![0].count);
        pets.AddPetExp(10);
        // No level is left to reach, yet the pet stays active because both rewards are unclaimed.
        Assert.Equal((null, true), (pets.GetPetLevelReward(), pets.HasActivePet()));
        pets.ClaimLevelReward(1);
        pets.ClaimLevelReward(2);
        Assert.False(pets.HasActivePet());
    });

    [Fact]
    public void Another_save_brings_its_own_pets_and_whoever_listens_hears_of_their_dots() => Fresh.Game(static game =>
    {
        TestBoard.Start();
        TestBoard.Publish(new ModuleSwitch { Pet = new() { cloudKey = "Pet", state = true } });
        TestBoard.Publish(new PetConfig { openLevel = 1, items = [new() { id = 1, name = "dog", levels = [Step(3)] }, new() { id = 2, name = "cat", levels = [Step(5)] }] });
        var pets = new PetManager();
        List<int> dots = [];
        pets.AddRedDotListener(dots.Add, "2");
        // Written after the manager was made, so the new pets can come in just by the reload
        // below.
        ArchiveLoader.Save("PetArchive", new PetArchive { currentPetId = 2, items = [new() { id = 1, level = 1, claimedLevels = [1] }, new() { id = 2, isNew = true }] });
        pets.ReloadOnSyncToClient();
        // Pet 2 is marked as new in the save, which gives its listener a dot of 1; entering the
        // game with it selected clears that.
        Assert.Equal((2, 2, 1), (pets.GetPetSelected(), pets.GetMaxPetCount(), dots[^1]));
        pets.SetEnterGame();
        Assert.Equal(0, dots[^1]);
    });

    static PetLevelConfig Step(int diamonds) => new() { exp = 10, rewards = [new() { type = MergeReward.RewardType.Diamond, count = diamonds }] };
}
