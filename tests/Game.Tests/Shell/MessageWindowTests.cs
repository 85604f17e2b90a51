/*
 * Checks the windows that speak to the player: message box, notice, toast, confirmation, and the
 * mask that keeps fingers off what lies behind. Some tests use a bare window scene, others the
 * whole game, where several windows and the board act together. A message is put together with
 * chained setters and put up by ShowMessage. Opening and closing take time, so a wait with
 * game.Seconds stands between a tap and the check of its result, except where the half-closed
 * state is the point.
 */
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
        UIWindowManager manager = WindowScene.Start(game);
        UIMessageBox box = manager.Get<UIMessageBox>();
        List<string> answers = [];
        box.SetTitle("").SetTips("Quit?").SetCenterButton(null).SetLeftButton(null).SetRightButton(() =>
        {
            // The state is noted inside the callback to prove that it runs when the box is fully
            // hidden, not at the tap.
            answers.Add("quit " + box.State);
            // The answer reuses the same box for the next question. What the first message set
            // must not linger, so its right button is gone afterwards.
            box.SetTips("Sure?").SetCenterButton(() => answers.Add("sure")).SetCloseButton(true).ShowMessage();
        }).ShowMessage();
        game.Seconds(1);
        // The empty title and the buttons without words of their own get the defaults Notice,
        // Cancel and OK.
        Assert.Equal(("Notice", "Quit?", "Cancel", "OK"),
            (game.TextOf("TextTitle"), game.TextOf("TextTips"), game.TextOf("ButtonLeft"), game.TextOf("ButtonRight")));
        // Find throws for what is not showing, which is how these tests check that a button is
        // absent.
        Assert.Throws<ArgumentException>(() => game.Find("ButtonCenter"));
        Assert.Throws<ArgumentException>(() => game.Find("ButtonClose"));

        game.Tap("ButtonRight");
        game.Seconds(1);
        Assert.Equal(("quit Hide", "Sure?"), (answers.Single(), game.TextOf("TextTips")));
        Assert.Throws<ArgumentException>(() => game.Find("ButtonRight"));
        game.Tap("ButtonClose");
        game.Seconds(1);
        // The cross closes the box without an answer, so the list still holds only the first one.
        Assert.Equal((1, UIWindowState.Hide), (answers.Count, box.State));
    });

    [Fact]
    public void An_answer_is_none_to_the_next_message_which_comes_while_the_box_still_leaves() => Fresh.Game(static game =>
    {
        UIMessageBox box = WindowScene.Start(game).Get<UIMessageBox>();
        List<string> answers = [];
        box.SetLeftButton(null).SetRightButton(() => answers.Add("first")).ShowMessage();
        game.Seconds(1);
        game.Tap("ButtonRight");
        // There is no wait after the tap on purpose: the next message has to arrive while the box
        // is still leaving.
        Assert.Equal(UIWindowState.Hiding, box.State);
        box.SetLeftButton(null).SetRightButton(() => answers.Add("second")).SetCloseButton(true).ShowMessage();
        game.Seconds(1);
        // The first answer is still delivered, once, and is not taken as an answer to the second
        // message.
        Assert.Equal(["first"], answers);
        game.Tap("ButtonClose");
        game.Seconds(1);
        Assert.Equal((UIWindowState.Hide, 1), (box.State, answers.Count));
    });

    [Fact]
    public void The_back_key_closes_what_lies_on_top() => Fresh.Game(static game =>
    {
        game.Login();
        game.EnterVillage();
        GameRewardManager.Instance!.Append(MergeReward.RewardType.Diamond, 5, "Test").Show(WindowMode.Normal);
        game.Seconds(1);
        game.Tap("UIResPanel/ButtonDiamond");
        game.Seconds(1);
        UIMessageBox box = Windows.Get<UIMessageBox>();
        box.SetCenterButton(null).ShowMessage();
        game.Seconds(1);
        // The array is built before the first key press, so CurrentPop is the window open beneath
        // the box at that moment. The check at the start of each round shows that one press closes
        // one window only.
        foreach (UIWindow next in (UIWindow[])[box, Windows.CurrentPop!])
        {
            Assert.True(next.Activite);
            game.Back();
            game.Seconds(1);
            Assert.False(next.Activite, next.Name);
        }
        Assert.True(Windows.IsActive<UINewItem>());   // which wants a tap
    });

    [Fact]
    public void A_message_can_ask_to_be_read_first() => Fresh.Game(static game =>
    {
        UIWindowManager manager = WindowScene.Start(game);
        UIMessageBox box = manager.Get<UIMessageBox>();
        box.SetLeftButton(null).SetRightButton(null, "Delete").SetWaitDuration(4).ShowMessage();
        game.Seconds(1);
        // Of the 4 seconds one has passed, so the button counts 3 and ignores taps.
        Assert.Equal("(3)Delete", game.TextOf("ButtonRight"));
        game.Tap("ButtonRight");
        // Brings the total just over 4 seconds. The box still stands, so the early tap was dropped
        // and not kept for later.
        game.Seconds(3.1f);
        Assert.Equal((UIWindowState.Show, "Delete"), (box.State, game.TextOf("ButtonRight")));
        game.Tap("ButtonRight");
        game.Seconds(1);
        Assert.Equal(UIWindowState.Hide, box.State);
    });

    [Fact]
    public void A_notice_has_to_be_read_and_its_button_works_once() => Fresh.Game(static game =>
    {
        UIWindowManager manager = WindowScene.Start(game);
        UIGameNotice notice = manager.Get<UIGameNotice>();
        int sure = 0;
        notice.SetData("A storm is coming", () => sure++);
        manager.Pop(notice);
        game.Seconds(1.5f);
        Assert.Equal(("A storm is coming", "3s"), (game.TextOf("TextTips"), game.TextOf("ButtonSure")));
        // Comes while the button still counts down; three seconds later the notice is still there
        // and the callback has not run.
        game.Tap("ButtonSure");
        game.Seconds(3);
        Assert.Equal((UIWindowState.Show, 0), (notice.State, sure));
        game.Seconds(1);
        Assert.Equal("OK", game.TextOf("ButtonSure"));
        game.Tap("ButtonSure");
        game.Seconds(1);
        Assert.Equal((UIWindowState.Hide, 1), (notice.State, sure));
    });

    [Fact]
    public void A_message_without_buttons_stays_until_the_game_ends_it() => Fresh.Game(static game =>
    {
        UIMessageBox box = WindowScene.Start(game).Get<UIMessageBox>();
        // SetNoButton comes last and overrides the centre button and the cross asked for just
        // before.
        box.SetCenterButton(null).SetCloseButton(true).SetNoButton().ShowMessage();
        game.Seconds(1);
        Assert.All(["ButtonLeft", "ButtonRight", "ButtonCenter", "ButtonClose"], button => Assert.Throws<ArgumentException>(() => game.Find(button)));
        // The back key is no way out either; only code can take this box away.
        box.TriggerBackKey();
        game.Seconds(1);
        Assert.Equal(UIWindowState.Show, box.State);
    });

    /// <summary>Otherwise the player goes on behind the question, and what it is about may be gone when he answers.</summary>
    [Fact]
    public void A_question_keeps_fingers_from_the_board_also_when_another_window_comes_and_goes() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        LocalUser.Current.MergeLevel = 2;
        MergeLogic board = MergeLogic.Instance!;
        MergeTask.CollectItem need = MergeTaskManager.Instance!.currentTasks[0].collects[0];
        (int group, int level) = (MergeDataManager.GetMergeGroupId(need.mergeId), MergeDataManager.GetMergeLevel(need.mergeId));
        Position from = board.GetEmptyAreaPos();
        board.SetMergeItem(from, group, level);
        // Asked for only after the first item lies on the board, so that the same empty cell is
        // not given twice.
        Position to = board.GetEmptyAreaPos();
        board.SetMergeItem(to, group, level);
        board.SetGridLockLevel(to, 1);
        // The item is one that an order wants, so with checkTask the board holds the move back and
        // asks in a message box.
        Assert.True(board.NoExchange(board.GetMergeItem(from)!, board.GetMergeItem(to)!, from, to, checkTask: true));
        game.Seconds(1);
        Windows.Pop<UISetting>();
        game.Seconds(1);
        Windows.ClosePop();
        game.Seconds(1);
        // The settings window has come and gone over the question; its closing must not take away
        // the mask the box still needs.
        Assert.NotEmpty(Aim.At("UIMask"));

        // Removes the dragged item behind the question. The answer then finds nothing to merge:
        // the target keeps its id and no error is logged.
        board.SetMergeItem(from, null);
        game.Tap("UIMessageBox/ButtonRight");
        game.Seconds(1);
        Assert.Equal(need.mergeId, board.GetMergeItem(to)!.Id);
        Assert.Empty(game.ErrorLines);
        Assert.Empty(Aim.At("UIMask"));
    });

    [Fact]
    public void A_toast_leaves_by_itself_and_a_new_one_stays_its_full_time() => Fresh.Game(static game =>
    {
        UIWindowManager manager = WindowScene.Start(game);
        UIGameTips toast = manager.Get<UIGameTips>();
        toast.SetMapPopTips("Welcome home");
        // SetMapPopTips only keeps the words; the toast appears with PopOnMap.
        Assert.False(manager.IsActive<UIGameTips>());
        toast.PopOnMap();
        Assert.Equal("Welcome home", game.TextOf("TextTips"));
        toast.ShowTextTips("Hi", 2);
        game.Seconds(.8f);
        float width = game.Find("ImageBG").Rect.Width;
        // Comes .8 seconds into the first toast, which alone would end 1.2 seconds later. The time
        // starts anew, so it still shows after 1.9 seconds and is gone after 2.5.
        toast.ShowTextTips("The board is full", 2);
        Assert.True(game.Find("ImageBG").Rect.Width > width);
        game.Seconds(1.9f);
        Assert.Equal(UIWindowState.Show, toast.State);
        game.Seconds(.6f);
        Assert.Equal(UIWindowState.Hide, toast.State);
    });

    [Fact]
    public void The_toast_of_the_booster_gives_way_to_the_next_words() => Fresh.Game(static game =>
    {
        UIGameTips toast = WindowScene.Start(game).Get<UIGameTips>();
        foreach ((bool on, string text, string board) in new[] { (true, "Energy Boost is on", "OnBg"), (false, "Energy Boost is off", "OffBg") })
        {
            toast.ShowBoosterTips(on);
            Assert.Equal(text, game.TextOf("BoosterTips"));
            Assert.NotNull(game.Find(board));
            // The booster toast has its own background, so the plain one has to be hidden, and the
            // other way round when ordinary words follow.
            Assert.Throws<ArgumentException>(() => game.Find("ImageBG"));
        }
        toast.ShowTextTips("Hi", 2);
        Assert.Equal("Hi", game.TextOf("TextTips"));
        Assert.Throws<ArgumentException>(() => game.Find("BoosterBG"));
    });

    /// <summary>In the whole game, where windows tick twice a frame.</summary>
    [Theory]
    [InlineData("The board is full", 2)]
    [InlineData("Nobody has an order for this yet, so it can stay where it is for a while", 3.5f)]
    [InlineData("现在还没有人需要它，所以可以先把它放在这里，等以后有订单的时候再用", 3)]
    public void A_toast_can_be_read_to_its_end(string text, float seconds) => Fresh.Game((text, seconds), static (game, it) =>
    {
        game.Login();
        UIGameTips toast = Windows.Get<UIGameTips>();
        // With no duration given, the time depends on the text: the rows expect 2 seconds for a
        // short line, 3.5 for a long English one and 3 for the Chinese one.
        toast.ShowTextTips(it.text);
        // Checks closely from both sides: still there .1 seconds before the expected end, gone .9
        // seconds after it.
        game.Seconds(it.seconds - .1f);
        Assert.Equal(UIWindowState.Show, toast.State);
        game.Seconds(1);
        Assert.Equal(UIWindowState.Hide, toast.State);
    });

    [Fact]
    public void The_mask_lies_below_the_window_that_needs_it_and_leaves_with_the_last() => Fresh.Game(static game =>
    {
        UIWindowManager manager = WindowScene.Start(game);
        UIMessageBox box = manager.Get<UIMessageBox>();
        UISecondConfirmation confirmation = manager.Get<UISecondConfirmation>();
        confirmation.PopConfirm("big-gift", () => { });
        game.Seconds(1);
        Transform mask = game.Find("UIMask").Transform;
        // Siblings with a higher index are drawn later, so one less than the window puts the mask
        // right behind it and over what was there before.
        Assert.Equal(confirmation.transform.Index - 1, mask.Index);
        box.ShowMessage();
        game.Seconds(1);
        Assert.Equal(box.transform.Index - 1, mask.Index);
        box.Hide();
        game.Seconds(1);
        // When the upper window goes, the mask moves back below the one that remains instead of
        // being switched off.
        Assert.Equal((true, confirmation.transform.Index - 1), (mask.Object.ActiveSelf, mask.Index));
        game.Tap("CancelBtn");
        game.Seconds(1);
        Assert.Equal((false, null), (mask.Object.ActiveSelf, manager.CurrentPop));

        box.ShowMessage();
        game.Seconds(1);
        Assert.True(mask.Object.ActiveSelf);
        // The box is destroyed while it shows, without Hide, and the mask has to be released all
        // the same.
        manager.Destory<UIMessageBox>();
        game.Seconds(1);
        Assert.False(mask.Object.ActiveSelf);
        Assert.Empty(game.ErrorLines);
    });
}
