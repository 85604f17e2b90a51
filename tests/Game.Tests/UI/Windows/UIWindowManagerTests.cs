/*
 * Checks the stack of pops that the manager keeps, and which windows it holds loaded. Pop takes
 * the place of the current pop, PopSub covers it, and ClosePop brings back the one below. The
 * tests use the windows of Notes and read the stack through CurrentPop and GetCurrentPopPath,
 * which names the covered pops from the nearest down. Further tests look at destroyed windows, the
 * back key, windows that fail to be made, and windows tied to a state.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.UIWindowManager;

namespace Pebblewick.Tests.UI;

public class UIWindowManagerTests
{
    [Fact]
    public void Closing_a_pop_goes_back_to_the_ones_that_it_covered() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        UIWindow a = manager.Pop<NoteA>(), b = manager.PopSub<NoteB>();
        manager.PopSub<NoteC>();
        Assert.Equal(("NoteB_NoteA", "NoteC"), (manager.GetCurrentPopPath(), manager.CurrentPop!.Name));
        Assert.Same(b, manager.CurrentPop.PopFrom);
        Assert.True(manager.CurrentPop.IsPopFrom<NoteB>());
        Assert.False(a.IsPopFrom<NoteB>());
        // The search goes down from the first window: from C it finds B, and from A, which has no
        // B below it, it ends at A itself.
        Assert.Equal((b, a), (UIWindowManager.UIWindow.GetParent(manager.CurrentPop, b), UIWindowManager.UIWindow.GetParent(a, b)));

        manager.ClosePop();
        // B comes back with the mode in which it was opened, PopSub and not Pop, and is active
        // again.
        Assert.Equal((b, WindowMode.PopSub, true), (manager.CurrentPop, b.ShowMode, b.Activite));
        manager.Pop<NoteC>();                // takes the place of B for good
        manager.ClosePop();
        Assert.Equal((a, WindowMode.Pop, false), (manager.CurrentPop, a.ShowMode, b.Activite));
        manager.ClosePop();
        Assert.Null(manager.CurrentPop);
        Assert.True(manager.IsNoUIWindows());
        // Closing with nothing open must be harmless, without an exception or an error line.
        manager.ClosePop();
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData("NoteB")]
    [InlineData("NoteC", "NoteB")]
    public void A_pop_that_waits_and_is_opened_again_closes_for_good(params string[] below) => Fresh.Game(below, static (game, below) =>
    {
        UIWindowManager manager = Notes.Open();
        manager.Pop<NoteB>();
        NoteA again = manager.PopSub<NoteA>();
        int gone = 0;
        again.Gone = () => gone++;
        manager.PopSub<NoteC>();
        // The stack is B, A, C from the bottom, and A is opened again. Pop puts it in the place of
        // C, which leaves B below; PopSub covers C, which leaves NoteC_NoteB. In both cases the
        // older place of A drops out of the path, and Gone is not called, since A is still open.
        _ = below.Length == 1 ? manager.Pop(again) : manager.PopSub(again);
        Assert.Equal((string.Join('_', below), 0), (manager.GetCurrentPopPath(), gone));

        manager.ClosePop();
        Assert.Equal((false, 1), (again.Activite, gone));
        List<string> back = [];
        // Closes the rest one by one; a second place left over for A would show up in this list.
        for (; manager.CurrentPop is { } next; manager.ClosePop())
            back.Add(next.Name);
        Assert.Equal(below, back);
        Assert.Equal(1, gone);
    });

    [Fact]
    public void A_covered_pop_that_was_shown_in_another_way_closes_as_a_pop() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        UIWindow a = manager.Pop<NoteA>();
        manager.PopSub<NoteB>();
        // Shows A directly while it still waits below B. ClosePop throws when a window was shown
        // in another mode than Pop, so the last close passes only if A has come back as a pop.
        manager.Show(a);
        manager.ClosePop();
        Assert.Equal((a, true), (manager.CurrentPop, a.Activite));
        manager.ClosePop();
        Assert.Equal((null, false), (manager.CurrentPop, a.Activite));
    });

    [Fact]
    public void A_destroyed_window_is_neither_shown_nor_come_back_to() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        UIWindow a = manager.Pop<NoteA>();
        manager.PopSub<NoteB>();
        manager.Destory<NoteA>();
        Assert.False(manager.HasLoad<NoteA>());
        // The variable still holds the destroyed window. Showing it must not put it on the stack,
        // so the next ClosePop closes B and finds nothing below.
        manager.Pop(a);
        manager.ClosePop();
        Assert.Null(manager.CurrentPop);
        // The object is looked at only after an Update; by then B alone is left in the list of
        // windows.
        manager.Update();
        Assert.Equal((true, 1), (a.transform.Destroyed, manager.GetUIWindows().Count));
        // Asking for the type again makes a new window instead of handing out the destroyed one.
        Assert.NotSame(a, manager.Pop<NoteA>());
    });

    [Fact]
    public void A_press_of_the_back_key_reaches_the_open_pop_once() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        manager.Pop<NoteA>();
        Notes.Take();
        PressBack();
        Assert.Equal("", Notes.Take());      // nobody has allowed it

        manager.OnValidateWindowBackKey = _ => true;
        PressBack();
        Assert.Equal("backA", Notes.Take());
        manager.CurrentPop!.LockEvent();
        PressBack();
        Assert.Equal("", Notes.Take());

        void PressBack()
        {
            // One press, followed by three frames with two manager updates each: a key that was
            // read again in a later update would give backA more than once.
            game.Platform.Input.Add(new(InputKind.KeyDown, Key: Key.Back));
            for (int i = 0; i < 3; i++)
            {
                game.Frame();
                manager.Update();
                manager.Update();
            }
        }
    });

    [Fact]
    public void A_window_that_cannot_be_made_leaves_nothing_behind() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        manager.Pop<NoteA>();
        // Taken after NoteA is open, so that any root object left by the two failures raises the
        // count.
        int objects = game.Host.Scene.Roots.Count;
        Assert.EndsWith("不存在!请检查资源文件!", Assert.Throws<InvalidOperationException>(() => manager.Pop<Untitled>()).Message);
        Assert.Throws<KeyNotFoundException>(() => manager.Pop<Torn>());
        Assert.Equal((1, objects), (manager.GetUIWindows().Count, game.Host.Scene.Roots.Count));
        Assert.Equal((true, "NoteA"), (manager.IsActive<NoteA>(), manager.CurrentPop!.Name));
    });

    [Fact]
    public void Windows_go_with_the_state_that_opened_them_unless_they_outlive_it() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Notes.Open();
        // Loaded before the state asks for it, so it does not belong to the state and survives its
        // Dispose.
        manager.Get<NoteA>();
        var first = new State.StateUI();
        first.Get<NoteA>();
        first.Show<NoteB>();
        first.PopSub<NoteC>();
        first.Get<Lasting>();
        first.Dispose();
        Assert.Equal([true, false, false, true], new[] { manager.HasLoad<NoteA>(), manager.HasLoad<NoteB>(), manager.HasLoad<NoteC>(), manager.HasLoad<Lasting>() });
        Assert.Null(manager.CurrentPop);
    });

    sealed class Lasting : Note
    {
        public override bool OutlivesState => true;
        protected override void OnCreate() { }
    }

    /// <summary>
    /// Has no template among those that Notes registers, so it fails while its content is loaded.
    /// </summary>
    sealed class Untitled : Note;

    /// <summary>
    /// Borrows the template of NoteB, so loading works and the failure comes later, in OnCreate.
    /// </summary>
    sealed class Torn : Note
    {
        public override string GetUIName() => nameof(NoteB);
        protected override void OnCreate() => throw new KeyNotFoundException();
    }
}
