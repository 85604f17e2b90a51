/*
 * Reward codes are typed into a running game and redeemed at a test server, whose rewards come
 * from a file written before each test. The tests follow a code from the request to the diamonds,
 * the save on the disk, the tip on the screen and the log. The harder cases break one link of that
 * chain: the answer gets lost, the disk is full, or a lesson keeps the game from saving. In these
 * a code must neither be lost nor pay twice. OneWay sits between game and server to drop answers
 * and count requests.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.Cloud;

namespace Pebblewick.Tests.Settings;

public sealed class RewardCodeTests : BackendTests
{
    /// <summary>
    /// Only shell is a reward the game can give. The others fail in different ways: an array in
    /// place of an object, the unknown type 99, an item id that does not exist, and a null list of
    /// products without a count. The keys are lower case while the tests type capitals, so the case
    /// of a code must not matter.
    /// </summary>
    public RewardCodeTests() =>
        File.WriteAllText(Path.Combine(Folder, "game.json"), """{ "rewardCodes": { "shell": { "type": "Diamond", "count": 50 }, "odd": ["no reward"], "kind": { "type": 99 }, "thing": { "type": "MergeItem", "mergeId": 987654 }, "bare": { "type": "Diamond", "products": null } } }""");

    [Fact]
    public void A_code_brings_its_reward_and_stays_out_of_the_log() => Fresh.Game(Server.Address, static (game, address) =>
    {
        game.Connect(address);
        game.Login();
        game.EnterVillage();
        (GameApp.DevelopMode, GameDebug.CloseLog) = (true, false);   // which log each request
        const string newer = "This gift needs a newer Pebblewick. Update the game, then try the code again.";
        (string Typed, int Diamonds, string Tip)[] cases =
            [("SHELL", 50, ""), ("COCONUT", 0, "This code doesn’t work. Please check it."), ("ODD", 0, newer), ("KIND", 0, newer), ("THING", 0, newer), ("BARE", 0, newer), ("KIND", 0, newer)];
        // COCONUT is missing from the file and gets the tip for a wrong code. KIND comes twice and
        // must give the same tip again, so a reward that can't be read does not count as used up.
        foreach (var (typed, diamonds, tip) in cases)
        {
            int before = LocalUser.Current.Diamond;
            // A tip left over from the case before would otherwise be read as the answer to this
            // one; SHELL expects no tip at all.
            Windows.Hide<UIGameTips>();
            game.Seconds(1);
            game.RunUntil(UIContactUs.OpenRewardCode(typed));
            Assert.True(diamonds == LocalUser.Current.Diamond - before, $"{typed} brought {LocalUser.Current.Diamond - before}: {string.Join('\n', game.ErrorLines)}");
            // Read from the bytes on the disk and not from DB, whose values in memory may be ahead
            // of the file.
            Assert.Equal(LocalUser.Current.Diamond, DB.ReadFromRaw(game.Platform.Data.Read("save"), "UserDiamond", 0));   // who kills the game now has it
            Assert.Equal(tip, Windows.IsActive<UIGameTips>() ? game.TextOf("TextTips") : "");
        }
        // Neither the address of the request nor a typed code may show up at any level, though the
        // request log is switched on above.
        foreach (LogLevel level in Enum.GetValues<LogLevel>())
            Assert.DoesNotContain(game.Platform.Lines(level), static line => line.Contains("rewardcode/", StringComparison.OrdinalIgnoreCase) || line.Contains("coconut", StringComparison.OrdinalIgnoreCase));
        Assert.Contains(game.ErrorLines, static line => line.Contains("The reward of a code can't be read."));
    });

    [Fact]
    public void A_code_whose_answer_got_lost_brings_its_reward_once() => Fresh.Game(Server.Address, static (game, address) =>
    {
        game.Connect(address);
        game.Login();
        game.EnterVillage();
        // Wrapped around the network that is in use after connecting, so the requests still reach
        // the real test server.
        var network = new OneWay(game.Platform.Http.Network!);
        game.Platform.Http.Network = network;
        int before = LocalUser.Current.Diamond;
        game.RunUntil(UIContactUs.OpenRewardCode("SHELL"));
        // The server has handled the code by now, but the game has not heard of it and must not
        // pay yet.
        Assert.Equal(before, LocalUser.Current.Diamond);
        Assert.StartsWith("The code didn’t get through", game.TextOf("UIGameTips/TextTips"), StringComparison.Ordinal);

        network.LosesAnswers = false;
        game.RunUntil(Task.WhenAll(UIContactUs.OpenRewardCode("SHELL"), UIContactUs.OpenRewardCode("SHELL")));   // two taps
        // Codes is 2: one request whose answer was lost, and one for the two taps together. The
        // reward of 50 comes once, although the server had seen the code before.
        Assert.Equal((50, 2), (LocalUser.Current.Diamond - before, network.Codes));
        game.RunUntil(UIContactUs.OpenRewardCode("SHELL"));
        Assert.Equal(50, LocalUser.Current.Diamond - before);
    });

    /// <summary>Whoever closes the game then loses what he has played since, and would lose the code for good.</summary>
    [Fact]
    public void A_code_is_not_used_up_while_the_disk_is_full()
    {
        // Carries the player from the first game into the second, as a disk outlives a run.
        Dictionary<string, byte[]> disk = [];
        Fresh.Game((Server.Address, disk), static (game, it) =>
        {
            game.Connect(it.Address);
            game.Login();
            game.EnterVillage();
            // Copied before the fault is set, so the second game starts from a save that knows
            // nothing of the code.
            game.Platform.Data.CopyTo(it.disk);
            game.Platform.Data.Fault = new("The disk is full.");
            // Tried twice, so that a second attempt doesn't use up the code either.
            for (int i = 0; i < 2; i++)
                game.RunUntil(UIContactUs.OpenRewardCode("SHELL"));
        });
        Fresh.Game((Server.Address, disk), static (game, it) =>
        {
            // Has to come before the login, so that the second game starts as the same player.
            game.Platform.Data.CopyFrom(it.disk);
            game.Connect(it.Address);
            game.Login();
            game.EnterVillage();
            int before = LocalUser.Current.Diamond;
            game.RunUntil(UIContactUs.OpenRewardCode("SHELL"));
            // The full 50 still come from the same server, which shows that the failed attempts
            // cost the player nothing.
            Assert.Equal(50, LocalUser.Current.Diamond - before);
        });
    }

    /// <summary>A lost answer could not be asked for again after the end of the game.</summary>
    [Fact]
    public void A_code_is_not_sent_while_the_game_cannot_save() => Fresh.Game(Server.Address, static (game, address) =>
    {
        game.Connect(address);
        game.Login();
        game.EnterVillage();
        var network = new OneWay(game.Platform.Http.Network!);
        game.Platform.Http.Network = network;
        // The game can't save while a lesson plays. This one only waits, long enough to be still
        // running when the code is typed.
        FtueManager.Instance!.Play(new() { id = 100, Behaviours = [new Sys_DelayTime { delay = 60 }] });
        game.RunUntil(UIContactUs.OpenRewardCode("SHELL"));
        // The request must be held back altogether, not merely fail. The player reads the same tip
        // as after a lost answer.
        Assert.Equal(0, network.Codes);
        Assert.StartsWith("The code didn’t get through", game.TextOf("UIGameTips/TextTips"), StringComparison.Ordinal);
    });

    /// <summary>What is asked arrives, and the answer doesn't at first.</summary>
    sealed class OneWay(IHttp network) : IHttp
    {
        public bool LosesAnswers { get; set; } = true;
        public int Codes { get; private set; }

        public async Task<HttpReply> Send(HttpCall call, CancellationToken cancel)
        {
            // The call goes through before anything is dropped, so the server has acted on the
            // code even when the game sees a failure. Dropping it earlier would test a request
            // that never arrived.
            HttpReply reply = await network.Send(call, cancel).ConfigureAwait(false);
            if (!call.Address.Contains("rewardcode", StringComparison.Ordinal))
                return reply;
            // Counted before the answer is dropped, so lost ones are included. Other addresses
            // have already returned above, untouched and uncounted.
            Codes++;
            return LosesAnswers ? new(0, [], [], "The connection broke.") : reply;
        }
    }
}
