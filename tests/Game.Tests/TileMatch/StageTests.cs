/*
 * Checks the rules of tile stages without playing them in their windows: when one tile covers
 * another, and whether the game's stages can be won. Board builds a small stage from given places
 * and colours for the first question. For the second, the real stages are loaded once their bundle
 * has come, given random colours, counted and handed to a TilePlayer.
 */
using Pebblewick.TestHost;

namespace Pebblewick.Tests.TileMatch;

public class StageTests
{
    const int Stages = 40;

    /// <summary>Where half tiles lie over each other.</summary>
    static RunningStage Board(params (int X, int Y, int Z, int Color)[] tiles)
    {
        var part = new StagePart { HoldingStage = true };
        // Layers are found by index, so those without tiles are needed too: tiles at z 0 and 3
        // take four layers.
        for (int z = 0; z <= tiles.Max(static tile => tile.Z); z++)
            part.BlockSettings.Add(new());
        foreach ((int x, int y, int z, int color) in tiles)
            part.BlockSettings[z][x, y] = color;
        return new(part, 1);
    }

    /// <summary>
    /// A tile on a higher layer covers another when it is less than 2 away in both x and y. Seen
    /// from (4, 4), the one at (5, 5) is 1 away and covers it, while (6, 4) is 2 away and leaves it
    /// free.
    /// </summary>
    [Fact]
    public void A_tile_is_covered_by_what_lies_half_on_it()
    {
        (int X, int Y, int Z, bool Covers)[] cases = [(5, 5, 1, true), (3, 4, 3, true), (4, 4, 2, true), (6, 4, 1, false), (4, 2, 1, false)];
        Assert.All(cases, static other =>
            Assert.Equal(!other.Covers, Board((4, 4, 0, 1), (other.X, other.Y, other.Z, 2)).IsClickAbleBlock(new(4, 4, 0))));
    }

    [Fact]
    public void Every_stage_can_be_won_and_has_its_pictures_in_threes() => Fresh.Game(static game =>
    {
        game.Login(hasOffers: true);
        LocalUser.Current.MergeLevel = 20;   // near enough for its bundle
        game.Tap("UILogin/BtnLogin");
        game.RunUntil(static () => GameBundleManager.HasLoaded("ui/ui_tilematch"), 30);
        int loop = TileMatchConfig.Instance.startLoopLevel;
        Assert.Equal(Stages + 1, loop);
        foreach (int number in Enumerable.Range(1, Stages).Concat(GenNumbers()))
        {
            StageData stage = StageData.LoadStage(number)!;
            foreach (StagePart part in stage.stageParts)
            {
                var board = new RunningStage(part, part.ColorCount);
                board.GenerateRandomColor();
                Assert.All(board.Places().Select(board.GetBlockColor).Concat(board.blindBlockGroups.SelectMany(static group => group.blocks)).CountBy(static color => color),
                    static color => Assert.Equal(0, color.Value % TileTray.Alike));
            }
            // Seeds are tried until the first win. A failure means that none of these 40 games was
            // won.
            Assert.True(Enumerable.Range(1, 40).Any(seed => new TilePlayer(new Random(seed), 1).Play(stage).IsWon), $"Nobody wins stage {number}.");
        }
    });

    /// <summary>A whole loop of those that come again.</summary>
    static IEnumerable<int> GenNumbers() => Enumerable.Range(TileMatchConfig.Instance.startLoopLevel, LoopStageManager.Instance!.LoopInterval * 3);
}
