/*
 * Checks the bar of counters and the icons that fly to and from it. The player's data changes
 * first and the labels follow when icons land, so the tests compare label texts before, during and
 * after a flight. Some tests set up the bar alone through Open; the others enter the village, the
 * board or a little game, since the place decides where a reward flies and where the star button
 * leads.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.UI;

namespace Pebblewick.Tests;

public class UIResPanelTests
{
    [Fact]
    public void A_counter_rolls_up_once_when_the_first_icon_of_a_reward_lands() => Fresh.Game(static game =>
    {
        UIResPanel bar = Open(game);
        Label diamonds = bar.Find<Label>("TextDiamondCount")!;
        int told = 0, landed = 0;
        // Counts the messages, so that an icon telling the bar a second time would show up.
        MessageCenter.AddListener(MessageName.ON_DIAMOND_ADD, () => told++);
        // Up to 30 diamonds fly as one icon each; 31 to 50 as 25 icons, 51 to 120 as 30, and more
        // as 50. The pairs stand at the edges of these ranges.
        foreach ((int count, int icons) in ((int, int)[])[(1, 1), (30, 30), (31, 25), (50, 25), (51, 30), (120, 30), (121, 50), (1000, 50)])
        {
            (told, landed) = (0, 0);
            string before = diamonds.Text;
            LocalUser.Current.AddDiamond(20, "Test");   // the icons needn't stand for as many
            bar.PlayCollectEffect(bar.transform, MergeReward.RewardType.Diamond, count, () => landed++);
            game.Frame();
            // The 20 diamonds are booked, but the label must not show them before an icon lands.
            Assert.Equal((before, icons), (diamonds.Text, game.FlyingIcons()));
            game.RunUntil(() => told > 0);
            // Time for the label to roll to its new value, which it does from the first landing
            // on, without waiting for the other icons.
            game.Seconds(.6f);
            Assert.Equal($"{LocalUser.Current.Diamond}", diamonds.Text);
            game.RunUntil(() => game.FlyingIcons() == 0);
            // The later icons change nothing more: one message and one callback for the whole
            // reward.
            Assert.Equal(($"{LocalUser.Current.Diamond}", 1, 1), (diamonds.Text, told, landed));
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Stars_come_and_go_one_by_one_and_their_counter_with_them() => Fresh.Game(static game =>
    {
        UIResPanel bar = Open(game);
        Label stars = bar.Find<Label>("TextStarCount")!;
        List<string> told = [];
        // Without a refresh the label keeps its old text, and the flight is what brings it up to
        // date.
        LocalUser.Current.AddStar(30, "Test", refresh: false);
        int before = int.Parse(stars.Text);
        bar.PlayCollectStar(bar.transform, 3, () => told.Add("came"));
        game.Seconds(.3f);
        Assert.Equal($"{before}", stars.Text);
        game.Seconds(3);
        // Three icons stand for 30 stars, so the label ends at the player's real count and not at
        // 3 more.
        Assert.Equal($"{before + 30}", stars.Text);

        LocalUser.Current.UseStar(5, "Test");
        // Two callbacks for the way out: one when the last star has left, one when they have
        // arrived.
        bar.PlayUseStar(default, 5, () => told.Add("all left"), () => told.Add("arrived"));
        game.Seconds(3);
        Assert.Equal($"{before + 25}", stars.Text);

        // A skin has no place on the bar, as the default position and null below show; its
        // callback has to come all the same.
        foreach (MergeReward.RewardType type in (ReadOnlySpan<MergeReward.RewardType>)[MergeReward.RewardType.Diamond, MergeReward.RewardType.Skin])
            bar.PlayCollectEffectByScreen(new(300, 300), type, 40, () => told.Add($"{type}"));
        bar.PlayCollectEffect(bar.transform, MergeReward.RewardType.Exp, 2, () => told.Add("Exp"), simpleMode: true);
        game.Seconds(3);
        // The order is that of the ends, not of the calls: the diamonds were started first of the
        // last three and finish last.
        Assert.Equal(["came", "all left", "arrived", "Skin", "Exp", "Diamond"], told);
        Assert.Equal(0, game.FlyingIcons());
        Assert.Equal((default, null), (bar.GetRewardPos(MergeReward.RewardType.Skin), bar.GetRewardObj(MergeReward.RewardType.Skin)));
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Icons_that_go_with_their_map_leave_the_bar_in_order() => Fresh.Game(static game =>
    {
        UIResPanel bar = Open(game);
        bar.PlayCollectEffect(bar.transform, MergeReward.RewardType.Star, 9);
        for (int i = 0; i < 30; i++)
            game.Frame();
        // The pool goes while the stars are under way. The frames after it show that nothing
        // touches the lost icons and that none stays under ResFlyParent.
        GameApp.Instance!.CurentState!.Pool.Dispose();
        for (int i = 0; i < 300; i++)
            game.Frame();
        Assert.Equal(0, bar.Find("ResFlyParent", bar.transform)!.Count);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void The_bar_of_experience_runs_through_every_gained_level() => Fresh.Game(static game =>
    {
        UIResPanel bar = Open(game);
        Label level = bar.Find<Label>("TextLevel")!;
        LocalUser.Current.MergeLevel = 4;
        // The level was set directly, so this message is what makes the bar start to move.
        MessageCenter.SendMessage(MessageName.ON_EXP_CHANGE);
        List<string> shown = [level.Text];
        for (int i = 0; i < 300; i++)
        {
            game.Frame();
            // Keeps a text just when it changes, which leaves the sequence of levels the player
            // sees; a jump from 1 to 4 would show here.
            if (shown[^1] != level.Text)
                shown.Add(level.Text);
        }
        Assert.Equal(["1", "2", "3", "4"], shown);
        // The run ends on an empty bar, as no experience was added beyond the level.
        Assert.Equal(0, bar.Find<Image>("LevelProgress")!.FillAmount);
    });

    /// <summary>
    /// Brings up the bar without a map or board. The windows and their bundles have to be there
    /// before the panel is shown, and the 60 frames let it settle before a test reads its labels.
    /// </summary>
    static UIResPanel Open(TestGame game)
    {
        UIWindowManager windows = WindowScene.Start(game);
        WindowScene.OpenBundles(game);
        var bar = windows.Get<UIResPanel>();
        bar.ShowPanel(GlobalVars.uiPopUpRenderNode!.Transform);
        for (int i = 0; i < 60; i++)
            game.Frame();
        return bar;
    }

    [Fact]
    public void On_the_map_items_fly_to_the_button_of_the_board_and_the_stars_lead_there() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        int arrived = 0;
        // Started from the village, where the board isn't open, so the item needs another goal
        // than a cell.
        UIWindowManager.Instance!.Get<UIResPanel>().FlyHome(new() { type = MergeReward.RewardType.MergeItem, count = 1, mergeId = 400 }, game.Find("UIResPanel/ButtonShop").Transform, () => arrived++);
        game.Frame();
        // The callback belongs to the landing and mustn't come with the start.
        Assert.Equal(0, arrived);
        game.RunUntil(() => arrived == 1, 4);

        game.Tap("UIResPanel/ButtonStar");
        game.Seconds(1);
        game.Tap("UINoStar/PlayBtn");
        game.RunUntil(static () => MergeLogic.Instance!.IsPlaying);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Stars_lead_nobody_away_from_a_little_game_but_to_the_board_once_he_has_left_it() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("Forest");
        game.LookOn();
        AskForStars(game);
        // The same taps that lead to the board elsewhere leave the little game running.
        Assert.Equal((true, false), (LittleMergeLogic.Instance!.IsPlaying, MergeLogic.Instance!.IsPlaying));
        game.LeaveLittleGame();
        // Questions that come up after leaving are answered first, so that they don't lie over the
        // star button.
        game.AnswerAll();
        AskForStars(game);
        Assert.True(MergeLogic.Instance.IsPlaying);

        static void AskForStars(TestGame game)
        {
            game.Tap("UIResPanel/ButtonStar");
            game.Seconds(1);
            game.Tap("UINoStar/PlayBtn");
            game.Seconds(1);
        }
    });

    [Fact]
    public void Energy_that_comes_while_a_little_game_is_played_is_shown_until_it_has_landed() => Fresh.Game(static game =>
    {
        game.EnterLittleGame("SnowFestival");
        // Read anew at each call, because the sprite itself changes during the flight.
        string Icon() => game.Find("UIResPanel/ImageHeartIcon").Get<Image>()!.Sprite!.Name;
        string hearts = Icon();
        UIWindowManager.Instance!.Get<UIResPanel>().PlayCollectEffect(game.Find("UIResPanel/ButtonShop").Transform, MergeReward.RewardType.Heart, 5);
        game.Frame();
        // The little game shows something else in this place; energy takes it over until it has
        // landed, and then the former sprite returns.
        Assert.NotEqual(hearts, Icon());
        game.RunUntil(() => Icon() == hearts);
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void Every_kind_of_reward_arrives_also_when_there_is_nothing_of_it() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        UIResPanel bar = UIWindowManager.Instance!.Get<UIResPanel>();
        // Goes through the whole enum, so a kind added later is tested without a change here.
        foreach (MergeReward.RewardType type in Enum.GetValues<MergeReward.RewardType>())
        {
            foreach (int count in (int[])[0, 1, 12])
            {
                int arrived = 0;
                // The ids for items, cards and skins are all filled in, so one reward object
                // serves whichever kind is tried.
                bar.FlyHome(new() { type = type, count = count, mergeId = 400, cardPackageId = 1, skinId = 1 }, bar.transform, () => arrived++);
                game.Seconds(4);
                // Exactly once: a missing call would leave the caller waiting, a second one would
                // run its follow-up twice.
                Assert.True(arrived == 1, $"{count} x {type} arrived {arrived} times.");
            }
        }
        Assert.Empty(game.ErrorLines);
    });
}
