/*
 * Tests each concrete UIWindow type that reflection finds in the game's assembly. Each is made
 * through the manager's generic Get, shown, hidden, shown again and destroyed, while Reach runs
 * frames until the wanted state comes. In the end no listener may be left that belongs to a
 * destroyed window.
 */
using System.Collections;
using System.Reflection;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.UIWindowManager;

namespace Pebblewick.Tests.UI;

public class AllWindowsTests
{
    /// <summary>What the window of rewards says when it has none.</summary>
    const string NothingToShow = "需要先调用SetItems方法";

    /// <summary>A window joins this by being there. It fails with the first line that it logs as an error.</summary>
    [Fact]
    public void Every_window_can_be_made_shown_and_hidden() => Fresh.Game(static game =>
    {
        UIWindowManager manager = WindowScene.Start(game);
        WindowScene.OpenBundles(game);
        MethodInfo get = typeof(UIWindowManager).GetMethod(nameof(UIWindowManager.Get), [])!;
        Type[] windows = [.. typeof(UIWindow).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(UIWindow)) && !type.IsAbstract)];
        Assert.NotEmpty(windows);
        foreach (Type type in windows)
        {
            var window = (UIWindow)get.MakeGenericMethod(type).Invoke(manager, null)!;
            Reach(window, () => manager.Show(window), UIWindowState.Show);
            Reach(window, () => manager.Hide(window), UIWindowState.Hide);
            Reach(window, () => manager.Show(window), UIWindowState.Show);
            window.DestoryWindow();
        }
        // Listeners reads the private static fields of MessageCenter, and its casts need each of
        // them to be a dictionary whose values are collections of delegates. A delegate counts
        // here only if its Target is the window itself.
        Assert.Empty(Listeners().Select(static listener => listener.Target).OfType<UIWindow>().Where(static window => window.State == UIWindowState.Destory).Select(static window => window.Name));

        void Reach(UIWindow window, Action act, UIWindowState state)
        {
            act();
            // A state may come some frames after the call. After 300 frames without it the test
            // fails and names the window, as it does for a logged error.
            for (int i = 0; i < 300 && window.State != state; i++)
                game.Frame();
            string error = game.ErrorLines.FirstOrDefault(static line => !line.Contains(NothingToShow), "");
            Assert.True(window.State == state && error == "", $"{window.Name} should {state} and is {window.State}. {error}");
        }
    });

    /// <summary>All who wait for a message or a touch.</summary>
    static IEnumerable<Delegate> Listeners() => typeof(MessageCenter).GetFields(BindingFlags.NonPublic | BindingFlags.Static)
        .SelectMany(static field => ((IDictionary)field.GetValue(null)!).Values.Cast<IEnumerable<Delegate>>()).SelectMany(static listeners => listeners)
        .Concat(Host.Current.Fingers.Down?.GetInvocationList() ?? []);
}
