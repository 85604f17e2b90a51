/*
 * Checks the life of a single window: its states, the order of its hooks, the callbacks that wait
 * for it, and its buttons. The tests drive a manager from Notes.Open and compare the words that
 * Notes.Take returns, which gives the exact order of events. A test can hold a show back by giving
 * the window an unfinished Ready task. It matters when Take is called, since each call empties the
 * list for the next comparison.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.UIWindowManager;

namespace Pebblewick.Tests.UI;

public class UIWindowTests
{
    [Fact]
    public void A_hidden_window_leaves_the_screen_and_can_come_back() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        NoteA a = manager.Get<NoteA>();
        Assert.Equal((UIWindowState.None, false, "PopUp", Layers.UI),
            (a.State, a.transform.Object.ActiveSelf, a.transform.Parent!.Object.Name, a.transform.Object.Layer));
        manager.Show<NoteA>();
        manager.Hide<NoteA>();
        // Hide leaves the object active; the next Update of the manager switches it off.
        Assert.True(a.transform.Object.ActiveSelf);
        manager.Update();
        Assert.False(a.transform.Object.ActiveSelf);
        a.SetStateCallBack(UIWindowState.Show, () => Notes.Heard.Add("callback"));
        manager.Show<NoteA>();
        manager.HideWithoutAnim<NoteA>();
        manager.ShowWithoutAnim<NoteA>();
        // The callback runs once, in the second show and ahead of shownA; the third show no longer
        // has it.
        Assert.Equal("showA shownA hiddenA showA callback shownA hiddenA showA shownA", Notes.Take());
        // The count is 2 although shownA was heard three times, the last time through
        // ShowWithoutAnim.
        Assert.Equal((2, true), (a.ShowCount, a.transform.Object.ActiveSelf));
    });

    [Fact]
    public void A_window_is_hidden_in_the_way_in_which_it_was_shown() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        manager.Show<NoteA>();
        // Makes a normally shown window the current pop by hand, so that ClosePop meets a window
        // of the wrong mode.
        manager.CurrentPop = manager.Get<NoteA>();
        Assert.EndsWith("NoteA 的显示和隐藏不匹配 ShowMode:Normal HideMode:Pop 应调用GameApp.Instance.CurentState.UI.Hide",
            Assert.Throws<InvalidOperationException>(manager.ClosePop).Message);
        manager.CurrentPop = null;
        manager.Pop<NoteB>();
        Assert.EndsWith("ShowMode:Pop HideMode:Normal 应调用GameApp.Instance.CurentState.UI.ClosePop",
            Assert.Throws<InvalidOperationException>(manager.Hide<NoteB>).Message);
        // Both refusals come before anything is hidden, so both windows are still open.
        Assert.True(manager.IsActive<NoteA>() && manager.IsActive<NoteB>());
    });

    [Fact]
    public void Only_the_last_of_several_shows_ends() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        NoteA a = manager.Get<NoteA>();
        TaskCompletionSource first = new(), second = new();
        a.Ready = first.Task;
        manager.Show<NoteA>();
        // Hides the window while its first show still waits for the task.
        manager.Hide<NoteA>();
        manager.Update();
        Assert.Equal((UIWindowState.Hide, false), (a.State, a.transform.Object.ActiveSelf));
        a.Ready = second.Task;
        manager.Show<NoteA>();
        // The end of the abandoned first show must not open the window, which now waits for the
        // second task.
        first.SetResult();
        game.Frame(2);
        Assert.Equal(UIWindowState.Showing, a.State);
        second.SetResult();
        game.Frame(2);
        Assert.Equal((UIWindowState.Show, 1), (a.State, a.ShowCount));
        // The hide that cut the first show short still gave shownA before hiddenA, so the hooks
        // stay in pairs; ShowCount counts only the second show.
        Assert.Equal("showA shownA hiddenA showA shownA", Notes.Take());
    });

    [Fact]
    public void A_window_whose_hooks_fail_still_opens_and_closes() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        game.Seconds(1);
        NoteA a = manager.Get<NoteA>();
        a.Ready = Task.FromException(new InvalidOperationException("no ink"));
        a.PreShow = a.HideOver = () => throw new InvalidOperationException("no paper");
        manager.OnWindowStateChange = _ => throw new InvalidOperationException("no desk");
        manager.Pop<NoteA>();
        game.Tap("ButtonA");
        manager.ClosePop();
        Assert.Equal((UIWindowState.Hide, null), (a.State, manager.CurrentPop));
        Assert.Equal("showA shownA clickA hiddenA", Notes.Take());
        // PreShow, the failed Ready and HideOver give one error each. The other four come from the
        // state listener, which fits one each for Showing, Show, Hiding and Hide.
        Assert.Equal(7, game.ErrorLines.Count);
    });

    [Fact]
    public void What_waits_for_the_end_of_a_window_may_open_it_again() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        NoteA a = manager.Pop<NoteA>();
        // Opens the window again from within ClosePop, at the moment when its hide ends.
        a.SetStateCallBack(UIWindowState.Hide, () => manager.Pop<NoteA>());
        manager.ClosePop();
        Assert.Equal("showA shownA hiddenA showA shownA", Notes.Take());
        // The callback was used up by the first close; if it ran again, the window would be open
        // once more.
        manager.ClosePop();
        Assert.Equal((UIWindowState.Hide, "hiddenA"), (a.State, Notes.Take()));
    });

    [Fact]
    public void Whoever_waits_for_a_window_goes_on_once_however_it_goes() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        NoteA a = manager.Get<NoteA>();
        int ends = 0;
        a.Gone = () => ends++;
        AssertEnds(manager.ClosePop);
        // Here a Pop of another window takes the place of A, which ends it just as a close does.
        AssertEnds(() => manager.Pop<NoteB>());
        AssertEnds(() =>
        {
            manager.PopSub<NoteB>();
            manager.ClosePop();
            Assert.Equal((a, 0), (manager.CurrentPop, ends));   // it has come back
            manager.ClosePop();
        });
        // A is covered by B when the stack is cleared, and must still be told that it is over.
        AssertEnds(() =>
        {
            manager.PopSub<NoteB>();
            manager.ClearWindowStack();
        });
        AssertEnds(() => manager.Release([nameof(NoteA)]));
        manager.ClosePop();

        a.Gone = () =>
        {
            // Only the first end opens the window again; without this condition each close would
            // reopen it. The close inside AssertEnds brings the count to 1 and the later one to 2.
            if (ends++ == 0)
                manager.Pop<NoteA>();   // while it leaves
        };
        AssertEnds(manager.ClosePop);
        Assert.Equal(a, manager.CurrentPop);
        manager.ClosePop();
        Assert.Equal(2, ends);

        void AssertEnds(Action act)
        {
            manager.Pop<NoteA>();
            // Set to zero after the Pop, so that only ends caused by the act are counted.
            ends = 0;
            act();
            Assert.Equal(1, ends);
        }
    });

    [Fact]
    public void Buttons_react_while_their_window_is_open_and_one_at_a_time() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        game.Seconds(1);
        NoteA a = manager.Get<NoteA>();
        var opens = new TaskCompletionSource();
        a.Ready = opens.Task;
        manager.OnWindowButtonBeforeClick = (_, _) => Notes.Heard.Add("sound");
        manager.Show<NoteA>();
        Notes.Take();
        game.Tap("ButtonA");
        // Even the sound before the click is missing, so the tap is dropped before any handler.
        Assert.Equal("", Notes.Take());      // not yet open
        opens.SetResult();
        game.Frame();
        Notes.Take();

        game.Tap("ButtonA");
        game.Tap("ButtonA");
        // The second tap follows at once and is ignored; .3 s later the button reacts again.
        Assert.Equal("sound clickA", Notes.Take());
        game.Seconds(.3f);
        manager.OnClickValidate = _ => false;
        game.Tap("ButtonA");
        manager.OnClickValidate = _ => true;
        a.Clicked = () => throw new InvalidOperationException("no seal");
        game.Tap("ButtonA");                 // a refused click is no click
        // The refused tap gives its sound but no click, and does not start the pause between
        // clicks, so the tap right after it goes through.
        Assert.Equal("sound sound clickA", Notes.Take());
        // PopPath is empty because the window was opened with Show and is no pop.
        Assert.Contains("Click Event Error: EventObj:ButtonA ShowCount:1 PopPath: ErrorMsg:no seal", Assert.Single(game.ErrorLines));

        game.Seconds(.3f);
        // This lock is static and not tied to one manager; it silences the sound as well as the
        // click.
        SetLockAllEvent(true);
        game.Tap("ButtonA");
        Assert.Equal("", Notes.Take());
    });
}
