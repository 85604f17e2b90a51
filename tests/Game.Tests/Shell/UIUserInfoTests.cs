/*
 * Drives the window with the user's own data in a running game: a name is pasted in, a level's
 * rewards are opened and a picture is chosen. Open comes first in each test: it sets the name
 * Molly, pops the window and lets a second pass, so Molly is what remains when an input is
 * refused. Results are read from the window and also from the state behind it, held by LocalUser,
 * DB and SkinManager.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.UI;

namespace Pebblewick.Tests.Shell;

public class UIUserInfoTests
{
    [Theory]
    [InlineData("Al", "Molly", "A name needs at least 3 characters.")]
    [InlineData("Ali", "Ali", "")]
    [InlineData("12345678901234567890", "12345678901234567890", "")]
    [InlineData("123456789012345678901", "Molly", "A name can have 20 characters at most.")]
    [InlineData("   ", "Molly", "")]
    [InlineData("pasted", "Molly", "A name can have 20 characters at most.")]
    public void A_name_is_kept_when_its_length_is_good(string typed, string kept, string tip) => Fresh.Game((typed, kept, tip), static (game, test) =>
    {
        Open(game);
        var name = game.Find("InputName").Get<InputField>()!;
        name.Begin();
        // Selects the old name first, so that the paste takes the place of Molly and isn't added
        // to it.
        game.Platform.Input.Add(new(InputKind.KeyDown, Key: Key.SelectAll));
        game.Platform.Input.Add(new(InputKind.KeyDown, Key: Key.Paste, Text: test.typed == "pasted" ? new string('m', 10_000) : test.typed));
        game.Frame();
        name.End();
        Assert.Equal((test.kept, test.kept), (LocalUser.Current.NickName, DB.GetString("DisplayName")));
        // A blank input is refused without a tip, and the field keeps it: three spaces stay in
        // sight while the saved name is Molly. After other refusals the field shows Molly again.
        Assert.Equal(string.IsNullOrWhiteSpace(test.typed) ? test.typed : test.kept, name.Text);
        Assert.Equal(test.tip, UIWindowManager.Instance!.IsActive<UIGameTips>() ? game.TextOf("TextTips") : "");
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_touch_puts_away_what_the_next_level_brings() => Fresh.Game(static game =>
    {
        UIWindowManager windows = Open(game);
        var diamonds = new MergeReward { type = MergeReward.RewardType.Diamond, count = 5 };
        // The level reached with 10 exp has two rewards, so Reward2 is shown and Reward3 is not.
        _ = new MergeLevelManager { mergeLevel = new() { levelConfigs = [new() { exp = 10, rewards = [diamonds, diamonds] }, new() { exp = 20 }] } };
        game.Tap("ButtonReward");
        game.Seconds(windows, .5f);
        Assert.Equal((true, false, false), (IsShown("Reward2"), IsShown("Reward3"), IsShown("Reward_ContainerStore")));
        game.Press(game.ScreenPoint("TextGold"));
        Assert.False(IsShown("PanelReward"));

        static bool IsShown(string name) => SceneObject.FindActive(name) != null;
    });

    [Fact]
    public void A_new_picture_counts_when_it_is_saved() => Fresh.Game(static game =>
    {
        UIWindowManager windows = Open(game);
        // The same picture is chosen twice. Closing drops the choice, so the farmer stays, and
        // saving turns it into the cook, in SkinManager and in the window.
        Choose("ButtonClose");
        Assert.Equal("person-farmer", SkinManager.Instance!.GetHeadIcon());
        Choose("ButtonSave");
        Assert.Equal("person-cook", SkinManager.Instance.GetHeadIcon());
        Assert.Equal("person-cook", game.Find("UIUserInfo/ImageHead").Get<Image>()!.Sprite!.Name);

        void Choose(string end)
        {
            game.Tap("ButtonEditHead");
            game.Seconds(windows, 1);
            List<LoopList> lists = [];
            game.Find("UIChangeHead").All(lists);
            // Takes the second entry of the list and calls its click directly, so it doesn't
            // matter where the entry lies on the screen.
            lists[0].Content![1].Object.Find("ButtonSelect")!.Get<Button>()!.Clicked!();
            game.Seconds(windows, .5f);
            game.Tap($"UIChangeHead/{end}");
            game.Seconds(windows, 1);
        }
    });

    static UIWindowManager Open(TestGame game)
    {
        UIWindowManager windows = WindowScene.OpenWithContent(game);
        LocalUser.Current.SetNickName("Molly");
        windows.Pop<UIUserInfo>();
        game.Seconds(windows, 1);
        return windows;
    }
}
