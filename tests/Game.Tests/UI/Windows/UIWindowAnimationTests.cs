/*
 * Checks how long the show and hide motions of a window keep it in Showing and Hiding. Open loads
 * three presets (second, half and the looping ever) and a window with one visible and one hidden
 * part. The first test then rewrites the window's schema for each case and times the show; the
 * second interrupts the motions halfway.
 */
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.UIWindowManager;

namespace Pebblewick.Tests.UI;

public class UIWindowAnimationTests
{
    static Letter Open(TestGame game, UIWindowSchema schema)
    {
        schema.objectId = "letter";
        // The names tell the lengths that the cases count on: second runs 1 s, half .5 s, and ever
        // loops without an end.
        Presets.Load(game, [schema],
            Presets.Of("second", Presets.Move("a")), Presets.Of("half", Presets.Move("b", static move => move.duration = .5f)),
            Presets.Of("ever", Presets.Move("c", static move => move.type = Style.Loop)));
        AssetBundle.Open("letter", new("letter", BundleArchive.Write([("Letter.xml", Encoding.UTF8.GetBytes("""
            <Node name="Letter" rect="center 0 0 400 400">
              <UIWindowAnimation id="letter" />
              <Node name="Seal"><UIAgileObject id="seal" /></Node>
              <Node name="Stamp" active="false"><UIAgileObject id="stamp" /></Node>
            </Node>
            """))])));
        return WindowScene.Open().Get<Letter>();
    }

    [Fact]
    public void A_window_is_open_when_all_its_motion_has_ended() => Fresh.Game(static game =>
    {
        (string Case, string Main, (string Part, string Agile)[] Subs, float Seconds)[] cases =
        [
            ("nothing", "", [], 0),
            ("only its own", "half", [], .5f),
            ("its parts take longer", "half", [("seal", "second")], 1),
            ("only its parts", "", [("seal", "half")], .5f),
            ("for ever", "ever", [("seal", "half")], .5f),
            ("a part for ever", "half", [("seal", "ever")], .5f),
            ("parts that are hidden, blank, unknown", "half", [("stamp", "second"), ("seal", ""), ("flap", "second")], .5f),
            ("presets that are missing", "hop", [("seal", "hop")], 0),
        ];
        var schema = new UIWindowSchema();
        Letter letter = Open(game, schema);
        // The cases must change the schema that the database hands out, so the local one given to
        // Open is replaced here.
        schema = AgileDB.Instance!.GetWindowSchema("letter")!;
        foreach ((string name, string main, (string Part, string Agile)[] subs, float seconds) in cases)
        {
            schema.Show = main;
            schema.ShowSubs = [.. subs.Select(static sub => new UIWindowSchema.SubSchema { objectId = sub.Part, agile = sub.Agile })];
            // The longest motion that ends decides: half with a part on second takes 1 s, while
            // ever with a part on half takes .5 s, as loops are not waited for.
            float start = Time.Now;
            letter.Show();
            game.RunUntil(() => letter.State == UIWindowState.Show, seconds: 2);
            // The lower bound catches a window that opens too early; the upper one leaves some
            // frames of slack.
            Assert.True(Time.Now - start - seconds is >= 0 and < .07f, $"{name}: {Time.Now - start} s");
            letter.Hide();
            Assert.Equal(UIWindowState.Hide, letter.State);
        }
        // One error for all the cases together: only the unknown part flap is reported, while the
        // hidden stamp, the blank name and the missing preset hop stay silent.
        Assert.EndsWith("lose agile second objectId:flap", Assert.Single(game.ErrorLines));
    });

    [Fact]
    public void A_window_can_turn_back_at_any_moment() => Fresh.Game(static game =>
    {
        Letter letter = Open(game, new() { Show = "second", Hide = "second", Idle = "ever" });
        int answers = 0;
        for (int i = 0; i < 3; i++)
        {
            letter.Show();
            game.Seconds(.6f);
            letter.SetStateCallBack(UIWindowState.Hide, () => answers++);
            letter.Hide();
            game.Seconds(.6f);
            // After .6 s of a 1 s hide the window is still Hiding. The count equals i because the
            // callback of an interrupted hide has been answered by the next round, and that of the
            // present one has not.
            Assert.Equal((UIWindowState.Hiding, i), (letter.State, answers));
        }
        letter.Show();
        // The show takes its full second again: .9 s is too short, and 1.1 s is enough.
        game.Seconds(.9f);
        Assert.Equal(UIWindowState.Showing, letter.State);
        game.Seconds(.2f);
        Assert.Equal(UIWindowState.Show, letter.State);
        letter.Hide();
        letter.transform.Parent!.Object.SetActive(false);   // out of sight, all motion is over
        // Only the show that reached its end counts; the three that were interrupted do not.
        Assert.Equal((UIWindowState.Hide, 1), (letter.State, letter.ShowCount));
    });

    sealed class Letter : UIWindow;
}
