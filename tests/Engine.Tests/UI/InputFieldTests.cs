/*
 * Drives a text field with queued key, text and touch events and checks its text, its label, its
 * callbacks and where its caret stands. The tests build the field with one helper and type through
 * another, which turns a string into input events, one per character, and runs a frame so the
 * field takes them in. Keys only count between the beginning and the end of typing, so each test
 * first begins it by a call or a touch.
 */
using System.Numerics;
using Pebblewick.TestHost;

namespace Pebblewick.Engine.Tests.UI;

public class InputFieldTests
{
    static InputField Field(Transform screen)
    {
        var field = Nodes.Box(screen, 400, 80, "Field").Object.Add<InputField>();
        field.Label = Nodes.Rect(field.Transform, 380, 80, "Label").Object.Add<Label>();
        return field;
    }

    /// <summary>
    /// Some characters stand for keys rather than themselves, so these tests can't type a plain
    /// '-', 'P' or 'G'. The events of one string are handled in a single frame and must keep their
    /// order.
    /// </summary>
    static void Type(TestGame game, string keys)
    {
        foreach (char key in keys)
        {
            InputEvent typed = key switch
            {
                '<' => new(InputKind.KeyDown, Key: Key.Left),
                '>' => new(InputKind.KeyDown, Key: Key.Right),
                '^' => new(InputKind.KeyDown, Key: Key.Home),
                '$' => new(InputKind.KeyDown, Key: Key.End),
                '-' => new(InputKind.KeyDown, Key: Key.Backspace),
                '+' => new(InputKind.KeyDown, Key: Key.Delete),
                '*' => new(InputKind.KeyDown, Key: Key.SelectAll),
                '!' => new(InputKind.KeyDown, Key: Key.Enter),
                'P' => new(InputKind.KeyDown, Key: Key.Paste, Text: "two\nlines"),
                'G' => new(InputKind.Text, Text: "👩‍🌾"),
                _ => new(InputKind.Text, Text: key.ToString()),
            };
            game.Platform.Input.Add(typed);
        }
        game.Frame();
    }

    [Fact]
    public void Keys_edit_the_text() => Fresh.Game(static game =>
    {
        InputField field = Field(Nodes.Screen());
        (string Keys, int Limit, string Text)[] cases =
        [
            ("mill", 0, "mill"),
            ("mill--", 0, "mi"),
            ("ill^m", 0, "mill"),
            ("mil<<x", 0, "mxil"),
            ("mill<<<+", 0, "mll"),
            ("ab<<<->>>>c", 0, "abc"),
            ("aGb<-", 0, "ab"),
            ("aGb<<+", 0, "ab"),
            ("mills", 4, "mill"),
            ("abG", 4, "ab"),       // half a picture is none
            ("aP", 0, "atwo"),
            ("old*new", 0, "new"),
            ("old*-", 0, ""),
            ("old*<x", 0, "xold"),
        ];
        // One field serves all cases, so the text is emptied and typing begun anew each time. A
        // limit of 0 sets no bound, steps past either end do nothing, a pasted text gives only its
        // first line, and the picture goes as a whole: "aGb<-" leaves "ab".
        foreach (var (keys, limit, text) in cases)
        {
            field.Limit = limit;
            field.SetText("");
            field.Begin();
            Type(game, keys);
            Assert.Equal((keys, text), (keys, field.Text));
            Assert.Equal(text, field.Label!.Text);
            field.End();
        }
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_touch_begins_the_typing_and_a_touch_elsewhere_ends_it() => Fresh.Game(static game =>
    {
        InputField field = Field(Nodes.Screen());
        List<string> changed = [], ended = [];
        (field.Changed, field.Ended) = (changed.Add, ended.Add);
        field.SetText("ab");
        Type(game, "x");
        // Neither setting the text from code nor typing before the field has begun is reported.
        Assert.Empty(changed);

        game.Tap("Field");   // behind the text
        Type(game, "c");
        // The label is 380 wide, so its left edge is at 540 - 190 and this touch falls one pixel
        // inside. It moves the caret without ending the typing, as the single entry in the ended
        // list shows.
        game.Tap(new Vector2(540 - 189, 1200));   // before its first letter
        Type(game, "_");
        game.Tap(new Vector2(540, 1500));
        Type(game, "x");
        Assert.Equal(["abc", "_abc"], changed);
        Assert.Equal(["_abc"], ended);

        game.Tap("Field");
        // Enter ends the typing within the frame, so the x behind it in the same queue is dropped.
        Type(game, "d!x");
        Assert.Equal(["_abc", "_abcd"], ended);
        field.Begin();
        field.Object.SetActive(false);
        Assert.Equal(3, ended.Count);
    });

    [Fact]
    public void The_caret_of_a_long_text_stays_in_view() => Fresh.Game(static game =>
    {
        InputField field = Field(Nodes.Screen());
        field.Begin();
        Type(game, "a text that is much longer than its field is wide ");
        RectTransform caret = game.Find("Mark").Rect;
        float Place() => caret.Position.X - field.Transform.Position.X;
        // Measured from the field's centre, whose edges are at -200 and 200; the text must have
        // scrolled for its end to show.
        Assert.InRange(Place(), 150, 200);
        Type(game, "^");
        Assert.InRange(Place(), -200, -180);
    });
}
