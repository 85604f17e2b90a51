/*
 * Tests two ways of bringing a text into a label letter by letter: Typewriter, which can step the
 * label's VisibleCount or fade letters in, and LumameshWriterEffect, which rewrites the label's
 * text. A label and its writer sit on one object, and the tests step the game's time by hand, so
 * nothing moves between two asserts. The main rule is that the callback of a text comes once,
 * whether the text runs out, is cut short or needs no time.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests.UI;

public class TypewriterTests
{
    static Typewriter Make(int fadeRange)
    {
        var item = new SceneObject("Dialog", rect: true);
        item.Add<Label>();
        var writer = item.Add<Typewriter>();
        writer.FadeRange = fadeRange;
        return writer;
    }

    [Fact]
    public void Letters_appear_one_after_another_and_the_end_is_told_a_frame_after_the_last() => Fresh.Game(static game =>
    {
        Typewriter writer = Make(fadeRange: 0);
        Label label = writer.Object.Get<Label>()!;
        List<TypewriterState> told = [];
        writer.OutputText("Hello", told.Add);
        List<int> shown = [label.VisibleCount];
        // The callback list is still empty at the start of every pass, so the frame that ends
        // Outputting is also the one that sets VisibleCount to int.MaxValue and calls back.
        while (writer.State == TypewriterState.Outputting)
        {
            Assert.Empty(told);
            game.Frame();
            if (label.VisibleCount != shown[^1])
                shown.Add(label.VisibleCount);
        }
        Assert.Equal([1, 2, 3, 4, 5, int.MaxValue], shown);
        Assert.Equal([TypewriterState.Completed], told);
        Assert.Equal(17, Time.Frame);   // four steps of four frames, and one more
    });

    [Fact]
    public void Faded_letters_are_all_there_in_the_end() => Fresh.Game(static game =>
    {
        Typewriter writer = Make(fadeRange: 10);
        writer.OutputCount = 3;
        TypewriterState? told = null;
        writer.OutputText("Shall we paint the boat?", state => told = state);
        Assert.Equal(TypewriterState.Outputting, writer.State);
        game.RunUntil(() => told != null, seconds: 3);
        Assert.Equal(TypewriterState.Completed, told);
    });

    [Fact]
    public void Whatever_ends_a_text_tells_it_once() => Fresh.Game(static game =>
    {
        (string Case, Action<Typewriter> End, TypewriterState Expected)[] cases =
        [
            ("another text", static writer => writer.OutputText("Next"), TypewriterState.Interrupted),
            ("a tap", static writer => writer.CompleteOutput(), TypewriterState.Completed),
            ("another speed", static writer => writer.OutputSpeed = 30, TypewriterState.Completed),
            ("a window that closes", static writer => writer.Object.SetActive(false), TypewriterState.Interrupted),
            ("a window that is gone", static writer => writer.Object.Destroy(), TypewriterState.Interrupted),
        ];
        // Each case gets a writer of its own, as the last two leave theirs inactive or destroyed.
        // Five frames stop the text midway; the 200 after its end give a second call time to come,
        // which Assert.Single would catch.
        foreach (var (name, end, expected) in cases)
        {
            Typewriter writer = Make(fadeRange: 10);
            List<TypewriterState> told = [];
            writer.OutputText("A long story", told.Add);
            game.Frame(5);
            end(writer);
            game.Frame(200);
            Assert.Equal((name, expected), (name, Assert.Single(told)));
        }
    });

    [Fact]
    public void What_needs_no_time_is_told_at_once() => Fresh.Game(static game =>
    {
        (string Text, int FadeRange, bool Active)[] cases = [("", 10, true), ("", 0, true), ("A", 0, true), ("A long story", 10, false)];
        foreach (var (text, fadeRange, active) in cases)
        {
            Typewriter writer = Make(fadeRange);
            writer.Object.SetActive(active);
            TypewriterState? told = null;
            writer.OutputText(text, state => told = state);
            // No frame has run since OutputText, so the callback came from inside that call. An
            // empty text has no letters, and a single one without fading is up at once.
            Assert.Equal((text, TypewriterState.Completed, text), (text, told, writer.Object.Get<Label>()!.Text));
        }
    });

    [Fact]
    public void The_next_text_may_start_at_the_end_of_one() => Fresh.Game(static game =>
    {
        Typewriter writer = Make(fadeRange: 0);
        List<string> told = [];
        // One letter without fading ends inside OutputText, so "Another" starts within the first
        // callback and must survive the return of the outer call. Three frames later it is still
        // at its first letter and gets interrupted; "Last" needs three steps of four frames and
        // one more, 13 of the 60.
        writer.OutputText("A", _ => writer.OutputText("Another", state => told.Add($"second {state}")));
        game.Frame(3);
        writer.OutputText("Last", state => told.Add($"third {state}"));
        game.Frame(60);
        Assert.Equal(["second Interrupted", "third Completed"], told);
    });

    [Fact]
    public void Marks_are_no_letters_and_never_stay_open() => Fresh.Game(static game =>
    {
        (string Text, string[] Steps)[] cases =
        [
            ("a<b>bc</b>d", ["a<b>b</b>", "a<b>bc</b>", "a<b>bc</b>d"]),
            ("a<b></b>bc", ["ab", "a<b></b>bc"]),
            ("<b>a</b><i>bc</i>", ["<b>a</b><i>b</i>", "<b>a</b><i>bc</i>"]),
            ("a🦆b", ["a🦆", "a🦆b"]),
            ("ab<b", ["ab<b"]),
            ("", [""]),
        ];
        Label label = new SceneObject("Dialog", rect: true).Add<Label>();
        LumameshWriterEffect writer = label.Object.Add<LumameshWriterEffect>();
        (writer.charsPerSecond, writer.delay) = (.25f, .5f);
        foreach (var (text, steps) in cases)
        {
            int told = 0;
            label.Text = text;
            writer.onFinished = () => told++;
            writer.StartEffect();
            label.SetAlpha(.5f);
            // A half transparent label keeps the writer waiting: had the delay of .5 run out here,
            // letters would be showing. It counts from full alpha on, so after .6 s the text is
            // still empty and the first step falls into the next .25 s, charsPerSecond being used
            // as the seconds of a step.
            game.Seconds(2);
            label.SetAlpha(1);
            game.Seconds(.6f);
            Assert.Equal("", label.Text);
            // The first step brings two letters and each later one adds one, so the four letters
            // of the first case take three steps. A mark that is open where the text is cut gets
            // closed, and the last step gives the text as written.
            foreach (string step in steps)
            {
                Assert.Equal((text, 0), (text, told));
                game.Seconds(.25f);
                Assert.Equal(step, label.Text);
            }
            Assert.Equal((text, 1, false), (text, told, writer.isActive));
        }
    });
}
