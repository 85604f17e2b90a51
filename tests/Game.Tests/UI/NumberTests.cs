/*
 * Checks numbers and times as the player sees them: labels that roll to a value, countdowns and
 * the text helpers of StringHelper. Nothing here updates the effects by itself, so Run calls
 * NumberEffect.OnUpdate after each frame, and the countdown test calls Update in its own loop. The
 * expected values rest on 32 frames being half a second: a roll of one second is halfway after 32
 * and at its target after 64.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class NumberTests
{
    static Label Show(string text)
    {
        var label = new SceneObject("Number", rect: true).Add<Label>();
        label.Text = text;
        return label;
    }

    static void Run(TestGame game, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            game.Frame();
            NumberEffect.OnUpdate();
        }
    }

    [Fact]
    public void A_number_rolls_to_its_target_and_tells_it_a_frame_later() => Fresh.Game(static game =>
    {
        Label label = Show("120");
        int told = 0;
        NumberEffect.DONumber(label, 100, 1, () => told++);
        // The start is read from the label, and the text does not change before the first update.
        Assert.Equal("120", label.Text);
        Run(game, 32);
        Assert.Equal("110", label.Text);
        Run(game, 32);
        // The target is shown after 64 frames, but its callback comes in a later one.
        Assert.Equal(("100", 0), (label.Text, told));
        Run(game, 5);
        Assert.Equal(("100", 1), (label.Text, told));
    });

    [Fact]
    public void A_new_target_starts_from_what_is_shown_and_forgets_the_old_one() => Fresh.Game(static game =>
    {
        // A text that is no number counts as 0, so half of the way to 40 is 20.
        Label label = Show("gems");
        List<string> told = [];
        NumberEffect.DONumber(label, 40, 1, () => told.Add("first"));
        Run(game, 32);
        // The first callback is dropped with its roll. The target is odd and above 2^24, where a
        // float would round it to 24000000, so the end must be written exactly. The callback
        // starts a third roll on the same label, which has to survive the end of the second.
        NumberEffect.DONumber(label, 24_000_001, .5f, () =>
        {
            told.Add("second");
            NumberEffect.DONumber(label, 7, .25f, () => told.Add("third"));
        });
        Assert.Equal("20", label.Text);
        Run(game, 32);
        Assert.Equal("24000001", label.Text);
        // The third roll takes 16 frames; the other 4 leave time for the two callbacks.
        Run(game, 20);
        Assert.Equal("7", label.Text);
        Assert.Equal(["second", "third"], told);
    });

    [Fact]
    public void A_number_without_time_stands_at_once_and_stays() => Fresh.Game(static game =>
    {
        Label label = Show("0");
        NumberEffect.DONumber(label, 90, 1, () => Assert.Fail("It was replaced."));
        Run(game, 10);
        // With no duration the callback is not called at all. The 80 frames below outlast the
        // replaced roll of 64, which must not write again.
        NumberEffect.DONumber(label, 2.5f, 0, () => Assert.Fail("It has none."));
        Run(game, 80);
        Assert.Equal("2.5", label.Text);
    });

    [Fact]
    public void A_label_that_is_gone_still_tells_its_end() => Fresh.Game(static game =>
    {
        Label label = Show("0");
        int told = 0;
        NumberEffect.DONumber(label, 90, 1, () => told++);
        label.Object.Destroy();
        // Three frames are far fewer than the 64 of the roll: the loss of the label ends it early,
        // and the callback still comes once.
        Run(game, 3);
        Assert.Equal(1, told);
    });

    /// <summary>
    /// Below an hour minutes and seconds are shown, below a day hours and minutes, then days and
    /// hours. When the hours are 0 just the days remain, so 2 days and 59 minutes give "2 day". A
    /// negative time counts as zero.
    /// </summary>
    [Theory]
    [InlineData("00:59:59", "59:59")]
    [InlineData("00:05:09", "05:09")]
    [InlineData("01:00:00", "1h 0m")]
    [InlineData("1.00:00:00", "1 day")]
    [InlineData("2.00:59:00", "2 day")]
    [InlineData("1.02:00:00", "1d 2h")]
    [InlineData("-00:00:03", "00:00")]
    public void The_short_countdown_shows_the_two_largest_units(string time, string shown) =>
        Assert.Equal(shown, StringHelper.GetTimeCountDownHideSescondString(TimeSpan.Parse(time, System.Globalization.CultureInfo.InvariantCulture)));

    /// <summary>
    /// 11109 seconds are 3 hours, 5 minutes and 9 seconds; without hours these become 185 minutes.
    /// </summary>
    [Theory]
    [InlineData(11109, true, "03:05:09")]
    [InlineData(11109, false, "185:09")]
    [InlineData(-5, true, "00:00:00")]
    [InlineData(-5, false, "00:00")]
    public void Seconds_are_shown_with_or_without_hours(int seconds, bool hours, string shown) => Assert.Equal(shown, StringHelper.GetTimeCountDownString(seconds, hours));

    /// <summary>
    /// Both signs separate, empty pieces are skipped and the rest is filled with 0. One bad piece
    /// or a fifth number makes the whole result zeros.
    /// </summary>
    [Theory]
    [InlineData("3,1|4", new[] { 3, 1, 4, 0 })]
    [InlineData(",3,,1", new[] { 3, 1, 0, 0 })]
    [InlineData("3,one", new[] { 0, 0, 0, 0 })]
    [InlineData("1,2,3,4,5", new[] { 0, 0, 0, 0 })]
    [InlineData("", new[] { 0, 0, 0, 0 })]
    public void Numbers_are_read_from_a_text(string text, int[] numbers) => Assert.Equal(numbers, StringHelper.TransStringToIntArray(text, 4));

    /// <summary>
    /// Works from 1 to 999 and gives an empty text outside. The leading one is dropped in 10 and 12
    /// but kept in 110, and 105 needs a zero in the gap.
    /// </summary>
    [Theory]
    [InlineData(7, "七")]
    [InlineData(10, "十")]
    [InlineData(12, "十二")]
    [InlineData(40, "四十")]
    [InlineData(105, "一百零五")]
    [InlineData(110, "一百一十")]
    [InlineData(300, "三百")]
    [InlineData(999, "九百九十九")]
    [InlineData(1000, "")]
    [InlineData(0, "")]
    public void Numbers_are_said_in_Chinese(int number, string said) => Assert.Equal(said, StringHelper.GetChineseNumber(number));

    [Fact]
    public void A_countdown_runs_to_its_end_in_a_time_of_its_own() => Fresh.Game(static game =>
    {
        var countdown = new CountdownEffect();
        List<string> told = [];
        (float Start, float End, float Duration, string Half, string Whole)[] cases = [(7200, 0, 1, "1h 0m", "00:00"), (10, 70, 1, "00:40", "01:10"), (60, 5, 0, "00:05", "00:05")];
        foreach (var it in cases)
        {
            told.Clear();
            // The text is read inside the callback, so the end value must be in place before the
            // callback runs.
            countdown.Play(it.Start, it.End, it.Duration, () => told.Add(countdown.GetCountdownStr()));
            for (int frame = 1; frame <= 70; frame++)
            {
                game.Frame();
                countdown.Update();
                if (frame == 32)
                    Assert.Equal(it.Half, countdown.GetCountdownStr());
            }
            Assert.Equal((it.Whole, false), (Assert.Single(told), countdown.IsPlaying));
        }
    });
}
