/*
 * Checks that the secret of a device decides who gets into a cloud account, also after a reinstall
 * or a move to another machine. Each Fresh.Game plays one installation, and the games of a test
 * share the backend, so their order matters. Start gives the device its secret and logs in, and
 * the level then tells whose save was opened.
 */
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
            // The guesser uploads as well before the owner returns, so the level 8 found
            // afterwards also shows that his upload did not replace the owner's save.
            game.RunUntil(GameCloud.Instance!.UploadSaves());
            Assert.Equal(1, LocalUser.Current.MergeLevel);
        });
        Fresh.Game(Server.Address, static (game, address) =>
        {
            Start(game, address, "the player's own");
            Assert.Equal(8, LocalUser.Current.MergeLevel);
        });
    }

    [Fact]
    public void Whoever_takes_his_data_to_another_machine_has_a_copy_in_the_cloud_again()
    {
        // This dictionary carries the data from one machine to the next. It is filled only after
        // Host.Quit, so it holds what the finished game leaves behind.
        Dictionary<string, byte[]> data = [];
        Fresh.Game((Server.Address, data), static (game, it) =>
        {
            Install.LeaveSave(8, 0);
            Start(game, it.Address, "the old machine");
            game.RunUntil(GameCloud.Instance!.UploadSaves());
            game.Host.Quit();
            game.Platform.Data.CopyTo(it.data);
        });
        // The first start on the new machine makes the new copy and says so. The second gets the
        // data of the first and must not show the message again.
        for (int start = 1; start <= 2; start++)
            Fresh.Game((Server.Address, data, start), static (game, it) =>
            {
                game.Platform.Data.CopyFrom(it.data);   // without the secrets, which only the old machine can read
                Start(game, it.Address, "the new machine");
                game.Seconds(1);
                Assert.Equal(it.start == 1, Windows.IsActive<UIMessageBox>());
                if (it.start == 1)
                {
                    Assert.Contains("has made a new copy", game.TextOf("UIMessageBox/TextTips"));
                    game.Tap("UIMessageBox/ButtonCenter");
                    game.Seconds(1);
                }
                game.EnterVillage();
                Assert.Equal(8, LocalUser.Current.MergeLevel);
                // A successful upload shows that the new machine can write to its account and does
                // not merely play on from local data.
                Task<bool> uploaded = GameCloud.Instance!.UploadSaves();
                game.RunUntil(uploaded);
                Assert.True(uploaded.Result);
                game.Host.Quit();
                game.Platform.Data.CopyTo(it.data);
            });
    }

    [Fact]
    public void An_account_of_an_older_build_opens_with_the_password_that_all_had() => Fresh.Game(Server.Address, static (game, address) =>
    {
        Install.LeaveInCloud(address, Convert.ToBase64String(Install.MakeSave(12, 0)));
        // Nothing is left on the machine, so level 12 can come only from the account in the cloud.
        DB.DeleteAll();
        Start(game, address, "the player's own");
        Assert.Equal(12, LocalUser.Current.MergeLevel);
    });

    /// <summary>
    /// The secret has to be in place before Login, which already needs it to open the account.
    /// </summary>
    static void Start(TestGame game, string address, string secret)
    {
        game.Connect(address);
        game.Platform.Device.Secret = secret;
        game.Login();
    }
}
