using Pebblewick.Engine;
using Pebblewick.TestHost;
using Pebblewick.Tests.UI;
using static Pebblewick.UIWindowManager;

namespace Pebblewick.Tests.Shell;

public class MessageWindowTests
{
    [Fact]
    public void An_answer_counts_when_the_box_is_gone_and_may_bring_the_next_message() => Fresh.Game(static game =>
    {
        UIWindowManager manager = WindowScene.OpenWithContent(game);
        UIMessageBox box = manager.Get<UIMessageBox>();
        List<string> answers = [];
        box.SetTitle("").SetTips("Quit?").SetCenterButton(null).SetLeftButton(null).SetRightButton(() =>
        {
            answers.Add("quit " + box.State);
            box.SetTips("Sure?").SetCenterButton(() => answers.Add("sure")).SetCloseButton(true).ShowMessage();
        }).ShowMessage();
        game.Seconds(manager, 1);
        Assert.Equal(("Notice", "Quit?", "Cancel", "OK"),
            (game.TextOf("TextTitle"), game.TextOf("TextTips"), game.TextOf("ButtonLeft"), game.TextOf("ButtonRight")));
        Assert.Throws<ArgumentException>(() => game.Find("ButtonCenter"));
        Assert.Throws<ArgumentException>(() => game.Find("ButtonClose"));

        game.Tap("ButtonRight");
        game.Seconds(manager, 1);
        Assert.Equal(("quit Hide", "Sure?"), (answers.Single(), game.TextOf("TextTips")));
        Assert.Throws<ArgumentException>(() => game.Find("ButtonRight"));
        game.Tap("ButtonClose");
        game.Seconds(manager, 1);
        Assert.Equal((1, UIWindowState.Hide), (answers.Count, box.State));
    });

    [Fact]
    public void A_message_can_ask_to_be_read_first() => Fresh.Game(static game =>
    {
        UIWindowManager manager = WindowScene.OpenWithContent(game);
        UIMessageBox box = manager.Get<UIMessageBox>();
        box.SetLeftButton(null).SetRightButton(null, "Delete").SetWaitDuration(4).ShowMessage();
        game.Seconds(manager, 1);
        Assert.Equal("(2)Delete", game.TextOf("ButtonRight"));
        game.Tap("ButtonRight");
        game.Seconds(manager, 1.1f);
        Assert.Equal((UIWindowState.Show, "Delete"), (box.State, game.TextOf("ButtonRight")));
        game.Tap("ButtonRight");
        game.Seconds(manager, 1);
        Assert.Equal(UIWindowState.Hide, box.State);
    });

    [Fact]
    public void A_toast_leaves_by_itself_and_a_new_one_stays_its_full_time() => Fresh.Game(static game =>
    {
        UIWindowManager manager = WindowScene.OpenWithContent(game);
        UIGameTips toast = manager.Get<UIGameTips>();
        toast.ShowTextTips("Hi", 2);
        game.Seconds(manager, .8f);
        float width = game.Find("ImageBG").Rect.Width;
        toast.ShowTextTips("The board is full", 2);
        Assert.True(game.Find("ImageBG").Rect.Width > width);
        game.Seconds(manager, .8f);
        Assert.True(toast.Activite);
        game.Seconds(manager, .8f);
        Assert.Equal(UIWindowState.Hide, toast.State);
    });

    [Fact]
    public void The_mask_lies_below_the_window_that_needs_it_and_leaves_with_the_last() => Fresh.Game(static game =>
    {
        UIWindowManager manager = WindowScene.OpenWithContent(game);
        UIWindow box = manager.Get<UIMessageBox>(), confirmation = manager.Get<UISecondConfirmation>();
        manager.Pop(box);
        UIMask.Show(box);
        Transform mask = game.Find("UIMask").Transform;
        Assert.Equal(box.transform.Index - 1, mask.Index);
        manager.Pop(confirmation);
        UIMask.Hide();
        UIMask.Show(confirmation);
        game.Seconds(manager, 1);
        Assert.Equal((true, confirmation.transform.Index - 1), (mask.Object.ActiveSelf, mask.Index));
        UIMask.Show(box);
        Assert.Equal(box.transform.Index - 1, mask.Index);
        UIMask.Hide();
        game.Seconds(manager, 1);
        Assert.False(mask.Object.ActiveSelf);
    });
}
