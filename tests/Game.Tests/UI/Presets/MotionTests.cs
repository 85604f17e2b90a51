/*
 * Plays the presets that the game ships, read from its own data bundle, to guard what the game
 * expects of them. One test lets them all play at once and wants them finished in time, one
 * repeats bumps on a button that must come out unchanged, and one compares step lengths with the
 * least time needed. Open has to run first, since the preset database is filled from the bundle.
 */
using System.Numerics;
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

/// <summary>The presets of the game itself.</summary>
public class MotionTests
{
    static void Open(TestGame game)
    {
        AssetBundle.Open("datas/gamedatas", new("datas/gamedatas", game.Platform.Package.Read("bundles/datas/gamedatas")));
        Task loading = AgileDB.Load();
        game.RunUntil(() => loading.IsCompleted);
    }

    [Fact]
    public void All_end_in_time() => Fresh.Game(static game =>
    {
        Open(game);
        // Each preset strikes its own name off when it ends, so a failure lists the ones that did
        // not.
        List<string> playing = [.. EngineJson.Read<JsonTemplate<Agile>>(Engine.Assets.Find<TextAsset>("Agile")!.Bytes)!.values.Select(static preset => preset.Name)];
        // A copy is walked through, because callbacks may remove names from the list while the
        // loop runs.
        foreach (string preset in playing.ToArray())
        {
            UIAgileObject player = new SceneObject(preset, rect: true).Add<Image>().Object.Add<UIAgileObject>();
            player.MoveFromTo(new(10, 0, 0), new(300, 400, 0)).OnAllComplete(() => playing.Remove(preset)).Play(preset);
        }
        game.Seconds(2.5f);
        Assert.Empty(playing);
        Assert.Empty(game.ErrorLines);
    });

    /// <summary>What is played again and again on the same thing may not change it.</summary>
    [Fact]
    public void Bumps_leave_things_as_they_were() => Fresh.Game(static game =>
    {
        Open(game);
        Image button = new SceneObject("Button", rect: true).Add<Image>();
        foreach (string preset in new[]
        {
            "BoxLocked", "BpCollect", "CloudIdle", "Container_gather", "FtueFingerOnceClick", "HelpContainer", "InfiniteEnergy_Click", "ItemFly_Icon", "MergeAnim",
            "MergeArea_Item_Show", "MergeArea_Show", "Scissors_Click", "SubTaskCar_Enter", "UI_ItemToButton", "UIMergeTask_Complete",
        })
        {
            // The scale is set anew for each preset, so that one which spoils it does not make the
            // following ones fail too.
            button.Transform.LocalScale = new(100, 100, 1);
            button.Object.GetOrAdd<UIAgileObject>().Play(preset);
            game.Seconds(1.5f);
            // The preset's name stands on both sides so that a failure tells which one it was.
            Assert.Equal((preset, new Vector3(100, 100, 1), Vector3.Zero, Vector3.Zero, Color.White),
                (preset, button.Transform.LocalScale, button.Transform.LocalAngles, button.Transform.LocalPosition, button.Color));
        }
    });

    /// <summary>The game does something on their way, or when the first step is over.</summary>
    [Fact]
    public void Some_take_their_time() => Fresh.Game(static game =>
    {
        Open(game);
        foreach ((string preset, float first, float all) in new[]
        {
            ("ContainerBlockFlyNew", .55f, .7f), ("FinishTaskBoard_Open", .3f, .95f), ("Container_gather", .35f, .35f), ("TreasureBoxFly", .1f, .4f),
        })
        {
            float[] steps = [.. AgileDB.Instance!.GetAgile(preset)!.datas.Select(static step => step.GetMaxTime(skiploop: true))];
            // Endless motion is left out of the times. These are lower bounds for the first step
            // and for the sum: TreasureBoxFly needs .1 s first and .4 s in all.
            Assert.True(steps[0] >= first && steps.Sum() >= all, $"{preset} takes {string.Join(" + ", steps)} s.");
        }
    });
}
