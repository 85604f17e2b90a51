/*
 * Checks how board skins are chosen, kept and won. One test uses the window as a player would and
 * compares the skin list, the visible buttons and the sprite of the land; the other sets the level
 * and has SkinManager reload. Reloading makes the manager work out its skins again from user data,
 * so it must follow each change of level.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The looks of the board, in the real game and with a finger.</summary>
public class UIChangeSkinTests
{
    static SkinManager Skins => SkinManager.Instance!;

    /// <summary>
    /// The skin in use has no select button, so the count is one less than the number of owned
    /// skins.
    /// </summary>
    static int Buttons() => Windows.Get<UIChangeSkin>().GetChildComponents<Button>().Count(static button => button.Object is { Name: "m_buttonSelect", ActiveInHierarchy: true });

    static string? Land() => SceneObject.FindActive("ImageTop")?.Get<Image>()?.Sprite?.Name;

    [Fact]
    public void The_land_changes_at_once_and_stays() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Assert.Equal([0, 1], Skins.GetMergeSkins());
        Assert.Equal("scenery-top", Land());
        game.Tap("ButtonSkin");
        game.Seconds(1);
        Assert.Equal(1, Buttons());
        game.Tap("m_buttonSelect");
        // Read with no time passing after the tap: the land changes before the window has closed.
        Assert.Equal("skin_1_top", Land());
        game.Seconds(1);
        Assert.False(Windows.IsActive<UIChangeSkin>());
        Skins.SaveUserData();
        // Reads back what was just saved, so a choice kept only in memory would be lost here.
        Skins.ReloadOnSyncToClient();
        Assert.Equal(1, Skins.GetCurSkinId());

        // One that is won while the window is closed stands behind the others.
        GameRewardManager.Instance!.Append(new MergeReward { type = MergeReward.RewardType.Skin, skinId = 3 }, "Test").Finished();
        game.Tap("ButtonSkin");
        game.Seconds(1);
        Assert.Equal([0, 1, 3], Skins.GetMergeSkins());
        Assert.Equal(2, Buttons());
        float before = game.ScreenPoint("m_imageSelect").Y;
        System.Numerics.Vector2 list = game.ScreenPoint("SkinListView");
        game.Drag(list, list - new System.Numerics.Vector2(0, 200));
        game.Seconds(1);
        // The selected entry must move along with the dragged list; 50 leaves room for less than
        // the full 200.
        Assert.True(game.ScreenPoint("m_imageSelect").Y < before - 50);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Who_is_past_the_level_of_a_look_has_it() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // One above the first level whose configured reward holds a skin. If that were level 5,
        // this gives 6: at 5 the player still has two skins, at 6 three.
        int level = 1 + Enumerable.Range(1, 40).First(static level => MergeLevelManager.Instance!.GetLevelReward(level, onlyConfig: true)
            .Exists(static reward => reward.type == MergeReward.RewardType.Skin));
        LocalUser.Current.MergeLevel = level - 1;
        Skins.ReloadOnSyncToClient();
        Assert.Equal(2, Skins.GetMergeSkins().Count);
        LocalUser.Current.MergeLevel = level;
        Skins.ReloadOnSyncToClient();
        Assert.Equal(3, Skins.GetMergeSkins().Count);
    });
}
