/*
 * Checks the sums behind the presets without starting a game: whether a step is worth playing, how
 * long it lasts, which points a bent or round path goes through, and the angle towards a place.
 * Steps come from Presets.Move and are changed in place.
 */
using System.Numerics;

namespace Pebblewick.Tests.UI;

public class PresetDataTests
{
    [Theory]
    [InlineData(MoveType.MoveToRelativePos, 0, 1, false)]
    [InlineData(MoveType.MoveToRelativePos, 5, 0, false)]
    [InlineData(MoveType.MoveToRelativePos, 5, 1, true)]
    [InlineData(MoveType.MoveToTarget, 0, 1, true)]
    public void A_step_is_played_when_something_is_seen_of_it(MoveType type, float way, float seconds, bool valid)
    {
        AgileData step = Presets.Move("a", move => (move.posType, move.to, move.duration) = (type, new(way, 0, 0), seconds));
        // A relative move of no length or no duration shows nothing. A move to a target is valid
        // with "to" at zero, since its goal comes from the caller.
        Assert.Equal(valid, step.Valid());
        step.alphaData = new() { duration = 1, to = 1 };
        Assert.True(step.Valid());
        step.usePos = false;
        // With usePos off no motion is in use, so the data that is still there does not count.
        Assert.False(step.Valid());
    }

    [Fact]
    public void Motion_without_end_counts_until_it_begins()
    {
        AgileData step = Presets.Move("a", static move => (move.type, move.duration, move.dely) = (Style.Loop, 3, .5f));
        (step.useAlpha, step.alphaData) = (true, new() { duration = 2 });
        // The endless move gives its delay of .5 alone, so the fade of 2 s is longest. Counted in
        // full it is .5 + 3 = 3.5.
        Assert.Equal((2f, 3.5f), (step.GetMaxTime(skiploop: true), step.GetMaxTime(skiploop: false)));
        Assert.Equal((3f, .5f), (step.GetMaxPlayTime(), step.GetMaxDelyTime()));
    }

    [Fact]
    public void Paths_lead_round_a_bend_and_round_a_circle()
    {
        Vector3[] bend = BezierUtils.GetBeizerList(default, new(0, 10, 0), new(10, 0, 0), 10);
        // Ten points at t = .1 to 1, without the start: the first has x = .1 * .1 * 10 = .1 and y
        // = 2 * .1 * .9 * 10 = 1.8.
        Assert.Equal((new(.1f, 1.8f, 0), new(2.5f, 5, 0), new(10, 0, 0)), (Round(bend[0]), Round(bend[4]), bend[^1]));
        Assert.Equal(new(2.5f, 5, 0), BezierUtils.GetBeizerCenter(default, new(0, 10, 0), new(10, 0, 0)));

        foreach ((float way, float side) in new[] { (1f, 1f), (-1f, -1f) })
        {
            Vector3[] circle = BezierUtils.GetCirclePoint(default, 90, way, 1, 1, out Vector3 middle);
            Assert.Equal((37, Vector3.Zero, Vector3.Zero), (circle.Length, Round(circle[0]), Round(circle[^1])));
            // Point 18 of 0 to 36 is half way round, opposite the start, at twice the radius. The
            // sign of the way chooses the side.
            Assert.Equal((new(0, side, 0), new(0, 2 * side, 0)), (Round(middle), Round(circle[18])));
        }
        static Vector3 Round(Vector3 point) => new(MathF.Round(point.X, 4) + 0f, MathF.Round(point.Y, 4) + 0f, 0);
    }

    /// <summary>
    /// Angles grow anticlockwise from straight up. Between up and right the result is negative, -45
    /// and not 315.
    /// </summary>
    [Theory]
    [InlineData(0, 5, 0)]
    [InlineData(-5, 0, 90)]
    [InlineData(0, -5, 180)]
    [InlineData(5, 0, 270)]
    [InlineData(5, 5, -45)]
    public void A_pointer_turns_towards_a_place(float x, float y, float angle) => Assert.Equal(angle, AgileManager.angle_360(default, new(x, y, 0)), .01f);
}
