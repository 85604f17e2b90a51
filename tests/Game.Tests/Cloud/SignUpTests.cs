using Pebblewick.TestHost;

namespace Pebblewick.Tests.Cloud;

public sealed class SignUpTests : BackendTests
{
    /// <summary>All three have the same name for their account, and nothing yet on their machine.</summary>
    [Fact]
    public void An_account_opens_for_its_player_after_a_reinstall_and_for_nobody_else()
    {
        Fresh.Game(Server.Address, static (game, address) =>
        {
            Install.LeaveSave(8, 0);
            Start(game, address, "the player's own");
            game.RunUntil(GameCloud.Instance!.UploadSaves());
        });
        Fresh.Game(Server.Address, static (game, address) =>
        {
            Start(game, address, "a guess");
            game.RunUntil(GameCloud.Instance!.UploadSaves());
            Assert.Equal((GameCloud.AccountRuntimeLoginState.LoginFailed, 1), (GameCloud.Instance.AccountRuntimeState, LocalUser.Current.MergeLevel));
        });
        Fresh.Game(Server.Address, static (game, address) =>
        {
            Start(game, address, "the player's own");
            Assert.Equal(8, LocalUser.Current.MergeLevel);
        });
    }

    [Fact]
    public void An_account_of_an_older_build_opens_with_the_password_that_all_had() => Fresh.Game(Server.Address, static (game, address) =>
    {
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(12, 0)));
        DB.DeleteAll();
        Start(game, address, "the player's own");
        Assert.Equal(12, LocalUser.Current.MergeLevel);
    });

    static void Start(TestGame game, string address, string secret)
    {
        game.Connect(address);
        game.Platform.Device.Secret = secret;
        game.Login();
    }
}
