/*
 * Checks when the opening story of a village runs: at the first visit, behind windows that are
 * due, anew after a game was killed in it, and not for somebody whose save already holds a
 * welcome. The story has two stages, the photographs with their begin button and then a talk that
 * can be skipped. Until waits for the button of a stage, and Enter waits for a village to be
 * ready. The last test covers a talk that shares the screen with rewards.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.Tutorial;

namespace Pebblewick.Tests.Map;

/// <summary>How a village begins: three photographs and a welcome, once, on the real content.</summary>
public class OpeningStoryTests
{
    const string Start = "UIDialog/TextButtonBegin", Skip = "UIDialog/m_buttonSkip", Welcome = "Key_BuildingDialogGroup_";

    /// <summary>
    /// Waits until the button can really be hit, not merely until it exists.
    /// </summary>
    static void Until(TestGame game, string button) => game.RunUntil(() => Aim.At(button).Count > 0);

    static void Enter(TestGame game, int map)
    {
        // The village one leaves is ready as well, so the map's id must be compared too. The time
        // after that gives a story the chance to appear before its absence is checked.
        game.RunUntil(() => GameWays.IsVillageReady() && GameMapLogic.Instance?.MapId == map);
        game.Seconds(1.5f);
    }

    [Fact]
    public void Who_comes_to_a_village_sees_how_it_began_once_and_after_the_windows_that_are_due() => Fresh.Game(static game =>
    {
        DB.SetIntArray("FtueFinishedList", [.. Enumerable.Range(1, 30)]);   // no other lesson comes between
        Pupil.EnterMap(game);
        game.RunUntil(static () => Windows.IsActive<UIDialog>());
        game.Seconds(1);
        game.Tap("UIDialog/ButtonBegin");   // too early: the pictures are still on their way
        game.Seconds(.5f);
        // The first photograph must still be there, so the early tap has not skipped the pictures.
        Assert.Equal("begin_square_1", game.Find("UIDialog/Image1").Get<Image>()!.Sprite!.Name);
        Until(game, Start);
        game.Tap(Start);
        Until(game, Skip);
        game.Tap(Skip);
        game.RunUntil(static () => GameApp.Instance!.CanControl());

        // In the next village a window is due.
        bool isOpen = false;
        LocalUser.Current.MergeLevel = 13;
        // The condition turns false as soon as the window has come, so it opens once and then
        // leaves the way free for the story.
        MapPopManager.Add("Test").SetCondition(() => !isOpen).SetPlace(MapPopManager.PopPlace.AnyWhere).SetPop(() => isOpen = true);
        GameApp.Instance!.ReloadState(new MapState(2, MapState.LoadingType.SwitchMap));
        game.RunUntil(() => isOpen);
        // At the moment the window comes, the story of the second village must not have begun.
        Assert.False(Windows.IsActive<UIDialog>());
        Until(game, Start);
        Assert.Equal("begin_harbour_3", game.Find("UIDialog/Image3").Get<Image>()!.Sprite!.Name);
        game.Tap(Start);
        Until(game, Skip);
        game.Tap(Skip);
        game.RunUntil(static () => GameApp.Instance!.CanControl());

        // The first village has told its story, so coming back to it must show no dialogue.
        GameApp.Instance.ReloadState(new MapState(1, MapState.LoadingType.SwitchMap));
        Enter(game, map: 1);
        Assert.False(Windows.IsActive<UIDialog>());
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>Nothing is saved while the story runs, so a game that was killed in it shows it again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_killed_in_the_story_begins_it_anew(bool whilePeopleTalk)
    {
        // Outlives both games and carries the save from the first to the second. The first stops
        // at the photographs or in the talk, the second must begin with the photographs again and
        // plays to the end.
        Dictionary<string, byte[]> disk = [];
        for (int start = 0; start < 2; start++)
            Fresh.Game((disk, whilePeopleTalk, isLast: start == 1), static (game, it) =>
            {
                game.Platform.Data.CopyFrom(it.disk);
                Pupil.EnterMap(game);
                Until(game, Start);
                if (it.whilePeopleTalk || it.isLast)
                {
                    game.Tap(Start);
                    Until(game, Skip);
                }
                if (it.isLast)
                {
                    game.Tap(Skip);
                    // The first lesson starts once the story is over, which shows that the story
                    // has let go of the game.
                    game.RunUntil(static () => Pupil.Tutorials.getCurrentFtue()?.id == Pupil.FirstHour);
                }
                Assert.Empty(game.ErrorLines);
                // Copied without closing the game first, so the disk holds just what had been
                // written by then, as after a kill.
                game.Platform.Data.CopyTo(it.disk);
            });
    }

    [Fact]
    public void Who_was_welcomed_before_the_game_had_these_pictures_is_not_interrupted() => Fresh.Game(static game =>
    {
        // An entry in the dialogue archive of village 1 is the sign that its welcome was given. It
        // must be saved before the map is entered.
        ArchiveLoader.Save(Welcome + 1, new SerializableDictionary<int, int> { [1] = 0 });
        Pupil.EnterMap(game);
        game.RunUntil(static () => Pupil.Tutorials.getCurrentFtue()?.id == Pupil.FirstHour);
        Assert.False(Windows.IsActive<UIDialog>());
    });

    /// <summary>The talk takes the place of the first reward, and the second one comes over it.</summary>
    [Fact]
    public void A_talk_that_a_reward_covers_does_not_come_back_without_words() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        for (int i = 0; i < 2; i++)
        {
            GameRewardManager.Instance!.Append(MergeReward.RewardType.Diamond, 5, "Test");
            GameRewardManager.Instance.Show(UIWindowManager.WindowMode.Pop);
        }
        game.Seconds(1);
        // Opened while the two rewards are still waiting to be answered. Afterwards no window may
        // be left, and no performance either.
        Windows.Get<UIDialog>().ShowLines([new() { role = "nell", content = "nell_name" }], PerformanceManager.PerformanceType.UIDialog);
        game.AnswerAll();
        Assert.Null(Windows.CurrentPop);
        Assert.False(PerformanceManager.HasPerformance());
        Assert.Empty(game.ErrorLines);
    });
}
