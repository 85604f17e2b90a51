using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.Cloud;

namespace Pebblewick.Tests.Settings;

public sealed class RewardCodeTests : BackendTests
{
    public RewardCodeTests() =>
        File.WriteAllText(Path.Combine(Folder, "game.json"), """{ "rewardCodes": { "shell": { "type": "Diamond", "count": 50 }, "odd": ["no reward"] } }""");

    [Fact]
    public void A_code_brings_its_reward_and_stays_out_of_the_log() => Fresh.Game(Server.Address, static (game, address) =>
    {
        game.Connect(address);
        game.Login();
        game.EnterVillage();
        (GameApp.DevelopMode, GameDebug.CloseLog) = (true, false);   // which log each request
        (string Typed, int Diamonds, string Tip)[] cases =
            [("SHELL", 50, ""), ("COCONUT", 0, LocalizationManager.GetLocalizationStr("UIContactUs_CodeError")), ("ODD", 0, "")];
        foreach (var (typed, diamonds, tip) in cases)
        {
            int before = LocalUser.Current.Diamond;
            Windows.Hide<UIGameTips>();
            game.Seconds(1);
            game.RunUntil(UIContactUs.OpenRewardCode(typed));
            Assert.Equal((typed, diamonds), (typed, LocalUser.Current.Diamond - before));
            Assert.Equal(LocalUser.Current.Diamond, DB.ReadFromRaw(game.Platform.Data.Read("save"), "UserDiamond", 0));   // who kills the game now has it
            Assert.Equal(tip, Windows.IsActive<UIGameTips>() ? game.TextOf("TextTips") : "");
        }
        foreach (LogLevel level in Enum.GetValues<LogLevel>())
            Assert.DoesNotContain(game.Platform.Lines(level), static line => line.Contains("rewardcode/", StringComparison.OrdinalIgnoreCase) || line.Contains("coconut", StringComparison.OrdinalIgnoreCase));
        Assert.Contains(game.ErrorLines, static line => line.Contains("The reward of a code can't be read."));
    });
}
