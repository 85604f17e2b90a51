/*
 * Checks boosters that are owned in stacks with or without an end, the saving of them, endless
 * use, and the star tax. UserBoosterManager is constructed for its side effect of setting
 * Instance, which the Boosters property then reads. The last two tests need no boosters: one adds
 * up a countdown, the other looks at a module switch.
 */
using Pebblewick.TestHost;
using static Pebblewick.UserBoosterManager;

namespace Pebblewick.Tests;

public class UserBoosterTests
{
    const BoosterType Kind = BoosterType.InfiniteEnergy;

    static UserBoosterManager Boosters => Instance!;

    [Fact]
    public void What_ends_first_is_used_first_and_nothing_is_split() => Fresh.Game(static game =>
    {
        _ = new UserBoosterManager();
        Boosters.AddBooster(Kind, 2, 0, "Test");
        Boosters.AddBooster(Kind, 2, 0, "Test");
        // The third argument is the minutes until the stack ends; 0 gives one without an end.
        Boosters.AddBooster(Kind, 2, 60, "Test");
        Boosters.AddBooster(Kind, 1, 30, "");
        Boosters.AddTemporaryItem(Kind, 1);
        // 7 is 2 + 2 + 2 + 1; the temporary one is not in it.
        Assert.Equal((7, 4, 0), (Boosters.GetBoosterCount(Kind), Boosters.GetTotalBoosterCount(), Boosters.GetNormalBoosterCount()));

        Assert.Equal(BoosterState.Temporary, Boosters.GetBooster(Kind)!.state);
        // The temporary stack is next in turn and holds 1, so asking for 2 fails although others
        // are there.
        Assert.False(Boosters.UseBooster(Kind, 2, "PreGame"));
        Assert.True(Boosters.UseBooster(Kind, 1, "PreGame"));
        // After the temporary one the stack with 30 minutes comes before that with 60, and those
        // without an end come last.
        Assert.Equal(30, Boosters.GetBooster(Kind)!.LeftTime().TotalMinutes, 1f);
        Assert.True(Boosters.UseBooster(Kind, 1, "Test"));
        Assert.True(Boosters.UseBooster(Kind, 2, "Test"));
        // The 4 without an end remain. Of the two calls with "PreGame" the refused one isn't
        // counted.
        Assert.Equal((BoosterState.Normal, 4, 1), (Boosters.GetBooster(Kind)!.state, Boosters.GetBoosterCount(Kind), DB.GetInt("TotalUsedPreGameItemCount")));
        Assert.False(Boosters.UseBooster(BoosterType.None, 0, "Test"));
    });

    [Fact]
    public void They_are_saved_with_their_end_also_for_the_cloud() => Fresh.Game(static game =>
    {
        _ = new UserBoosterManager();
        Boosters.AddBooster(Kind, 3, 0, "Test");
        Boosters.AddBooster(Kind, 1, 1, "Test");
        Boosters.Save();
        string saved = DB.GetString("UserBoosterData"), cloud = ConvertToCloudData(saved);
        Assert.True(cloud.Length < saved.Length);
        // The shorter cloud form must lose nothing: turned back it equals the saved text exactly.
        // Unreadable text gives an empty string in both directions.
        Assert.Equal(saved, ConverToClientData(cloud));
        Assert.Equal(("", ""), (ConvertToCloudData("{"), ConverToClientData("no text")));

        // Emptied first, so that the boosters found below come from the saved text.
        Boosters.ClearUserItem();
        Boosters.ReloadItemData(saved);
        int ended = 0;
        Boosters.onBoosterTimeOut += items => ended += items.Count;
        game.Seconds(1);
        Boosters.Update();
        Assert.Equal((0, 4), (ended, Boosters.GetBoosterCount(Kind)));
        // Two minutes skip past the end of the one booster that was given 1 minute.
        Pebblewick.Engine.Time.Skipped += TimeSpan.FromMinutes(2);
        game.RunUntil(
            () =>
            {
                // The timer is driven by hand here; the end is noticed within the 62 seconds
                // allowed, not necessarily in the next frame.
                Timer.Update();
                Boosters.Update();
                return ended > 0;
            },
            seconds: 62);
        // One has ended and was reported, the 3 without an end are left.
        Assert.Equal((1, 3), (ended, Boosters.GetBoosterCount(Kind)));
    });

    [Fact]
    public void Endless_use_adds_up() => Fresh.Game(static game =>
    {
        CountDownManager countdowns = CountDownManager.Instance ?? new();
        countdowns.Load();
        Assert.False(InfiniteItemManager.HasInfiniteItem(Kind));
        countdowns.StartCountDown(InfiniteItemManager.GetKey(Kind), 125, CountDownManager.CountDownType.Local);
        InfiniteItemManager.StartInfiniteItem(Kind, 10, "Test");
        // The 125 seconds still running are kept and 10 minutes added: 125 + 600 = 725.
        Assert.Equal(725, countdowns.GetCountDownTimeSpan(InfiniteItemManager.GetKey(Kind), CountDownManager.CountDownType.Local).TotalSeconds);
    });

    [Fact]
    public void Nobody_pays_more_stars_while_that_is_switched_off() => Fresh.Game(static game =>
    {
        TestBoard.Publish(new ModuleSwitch());
        StarTaxManager.CurrentTaxPercent = .5f;
        // Without the switch the factor is 1, whatever was set; the .5 is kept and counts once the
        // switch is on.
        Assert.Equal(1, StarTaxManager.GetTaxPercent());
        TestBoard.Publish(new ModuleSwitch { TaxCoin = new() { cloudKey = "Tax", state = true } });
        Assert.Equal(.5f, StarTaxManager.GetTaxPercent());
    });
}
