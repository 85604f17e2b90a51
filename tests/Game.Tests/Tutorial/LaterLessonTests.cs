using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.Tests.Tutorial.Pupil;

namespace Pebblewick.Tests.Tutorial;

/// <summary>The tutorials that come one by one, when they matter.</summary>
public class LaterLessonTests
{
    /// <summary>What each lesson waits for, and that following it brings the player through, whatever happens meanwhile.</summary>
    [Theory]
    [InlineData(6, Trouble.Resized)]
    [InlineData(7, Trouble.EscapePressed)]
    [InlineData(7, Trouble.LeftForADay)]
    [InlineData(8, Trouble.Minimised)]
    [InlineData(8, Trouble.EscapePressed)]
    [InlineData(9, Trouble.Resized)]
    [InlineData(9, Trouble.Minimised)]
    [InlineData(10, Trouble.LeftForADay)]
    [InlineData(Shed, Trouble.Resized)]
    [InlineData(Shed, Trouble.EscapePressed)]
    [InlineData(OrderItem, Trouble.Resized)]
    [InlineData(OrderItem, Trouble.LeftForADay)]
    [InlineData(Refill, Trouble.Resized)]
    [InlineData(Pinata, Trouble.Minimised)]
    [InlineData(OrderItem, Trouble.EscapePressed)]
    [InlineData(OrderItem, Trouble.Minimised)]
    [InlineData(Refill, Trouble.EscapePressed)]
    [InlineData(Pinata, Trouble.EscapePressed)]
    [InlineData(Pinata, Trouble.LeftForADay)]
    [InlineData(Cards, Trouble.Minimised)]
    [InlineData(Pass, Trouble.EscapePressed)]
    [InlineData(Pass, Trouble.Resized)]
    public void Later_lessons_come_when_they_matter(int lesson, Trouble trouble) => Fresh.Game((lesson, (int)trouble), static (game, it) =>
    {
        (int lesson, int trouble) = it;
        Prepare(game, lesson);
        game.RunUntil(() => Tutorials.IsFinishedFTUE(lesson));
        Follow(game, (Trouble)trouble, static () => !Tutorials.IsRunning);
        ExpectFree(game);
        Assert.Equal(lesson == 8, HeartManager.heartCount >= 100 && HeartManager.BuyTimes > 0);
        Type? left = lesson switch { 10 => typeof(UIContainerBagInfo), Shed => typeof(UIItemBag), Refill => typeof(UIGetMoreHeart), Pinata => typeof(UIPinataInfo), Pass => typeof(UIBattlePass), Cards => typeof(UICardPackage), _ => null };
        if ((Trouble)trouble != Trouble.EscapePressed)   // which may close it at the last step
            Assert.Equal(left, Windows.CurrentPop?.GetType());
    });

    /// <summary>It would come by itself in the village, about something that he has used by then.</summary>
    [Fact]
    public void Whoever_opens_the_pass_on_the_board_is_told_there_what_it_is() => Fresh.Game(static game =>
    {
        DB.SetIntArray("FtueFinishedList", [.. Enumerable.Range(1, 40).Where(static id => id != Pass)]);
        game.Login(learns: true);
        BattlePassSettingData.Instance.OpenLevelB = LocalUser.Current.MergeLevel + 1;   // the windows are loaded already
        game.EnterVillage();
        game.OpenBoard();
        BattlePassSettingData.Instance.OpenLevelB--;
        game.RunUntil(BattlePassManager.IsActive);
        Assert.False(Tutorials.IsRunning);
        Windows.Pop<UIBattlePass>();
        game.RunUntil(static () => Tutorials.IsRunning);
        Follow(game, static () => !Tutorials.IsRunning, static () => { });
        Assert.True(Tutorials.IsFinishedFTUE(Pass));
        ExpectFree(game);
    });

    /// <summary>It lies over the item that belongs into the bag, and no other touch would close it.</summary>
    [Fact]
    public void The_tip_of_what_was_selected_is_not_in_the_way_of_a_lesson() => Fresh.Game(static game =>
    {
        const int diamond = 38, highest = 4;
        Prepare(game, 7);
        MergeLogic board = MergeLogic.Instance!;
        Position first = board.GetAvalibleBlockPos(), selected = new(first.x, first.y + 1);
        board.SetMergeItem(selected, diamond, highest);
        board.mergeView.RefreshItem(selected);
        board.SetSelectPos(selected, hideFrame: false);
        game.RunUntil(static () => FtueManager.GetCurrentBehaviour() is DragItemToBag);
        for (int i = 0; i < 4; i++)
        {
            game.Seconds(1);
            game.DoAsTold();
        }
        game.Seconds(1);
        Assert.Null(board.GetMergeItem(first));
        ExpectFree(game);
    });

    /// <summary>The next lesson may wait for a tap on it.</summary>
    [Fact]
    public void The_reward_box_is_where_it_was_after_a_lesson_has_lifted_it() => Fresh.Game(static game =>
    {
        Prepare(game, 10);
        MergeLogic.Instance!.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 403 }, refresh: true, "Test");
        game.RunUntil(static () => SceneObject.FindActive("GiftItems") != null);
        Transform box = game.Find("GiftItems").Transform;
        Vector3 place = box.Position;
        game.RunUntil(static () => Tutorials.IsRunning);
        while (Tutorials.IsRunning)
        {
            game.DoAsTold();
            game.Seconds(.5f);
        }
        game.Seconds(1);
        Assert.Equal(place, box.Position);
    });

    /// <summary>His save is older than the lessons, all of which would come now: about the village, the board, the reward box, the bag and the producers.</summary>
    [Fact]
    public void A_player_of_the_twelfth_level_is_not_taught_what_he_knows() => Fresh.Game(static game =>
    {
        DB.SetInt("MergeLevel", 12);
        game.Login(learns: true);
        game.EnterVillage();
        while (MergeLogic.Instance is not { IsPlaying: true })
        {
            game.Back();   // new zones and offers come first
            game.Seconds(2);
            Assert.Null(Tutorials.getCurrentFtue());
            if (GameApp.Instance!.CanControl())
                game.Tap("m_buttonMerge");
            game.Seconds(1);
        }
        MergeLogic.Instance!.AddRewardItem(new() { type = MergeReward.RewardType.MergeItem, mergeId = 400 }, refresh: true, "Test");
        for (int i = 0; i < 20; i++)
        {
            game.Seconds(1);
            Assert.Null(Tutorials.getCurrentFtue());
        }
        Assert.False(Tutorials.IsFinishedFTUE(Shed));
    });
}
