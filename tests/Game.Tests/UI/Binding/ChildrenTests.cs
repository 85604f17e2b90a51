/*
 * Checks how a window's fields and methods are bound to the nodes of its layout. Open packs a
 * small XML window into a bundle and returns a manager; Get<Stall> then makes the window and fills
 * what Shop, Stall and Row mark with Child and Click. Taps on the buttons append to the shared
 * text Heard, so its content shows which methods ran, in what order and with what index.
 */
using System.Text;
using Pebblewick.Engine;
using Pebblewick.TestHost;
using static Pebblewick.UIWindowManager;

namespace Pebblewick.Tests.UI;

public class ChildrenTests
{
    static UIWindowManager Open(string content)
    {
        AssetBundle.Open("stall", new("stall", BundleArchive.Write([("stall.xml", Encoding.UTF8.GetBytes($"""
            <Node name="Stall" rect="center 0 0 400 400"><UIWindowAnimation />{content}</Node>
            """))])));
        return WindowScene.Open();
    }

    [Fact]
    public void A_window_gets_the_children_that_it_names_and_hears_its_buttons() => Fresh.Game(static game =>
    {
        UIWindowManager manager = Open("""
            <Node name="m_buttonClose" rect="center 0 0 30 30"><Image /><Button /></Node>
            <Node name="Tab1" rect="center 0 50 30 30"><Image /><Button /></Node>
            <Node name="Tab2" rect="center 0 100 30 30"><Image /><Button /></Node>
            <Node name="Goods1" rect="center 0 150 30 30"><Image /><Button /><Node name="Price"><Label text="10" /></Node></Node>
            <Node name="Goods2" rect="center 0 200 30 30"><Image /><Button /><Node name="Price"><Label text="20" /></Node><Node name="Sale" /></Node>
            """);
        Stall stall = manager.Get<Stall>();
        Assert.Equal(("m_buttonClose", "20"), (stall.Close.Object.Name, stall.LastPrice.Text));
        // Goods1 has no Sale node, so its Sale stays null and leaves just the trailing space of
        // "10 ".
        Assert.Equal(["10 ", "20 Sale"], stall.Rows.Select(static row => $"{row.Price.Text} {row.Sale?.Name}"));
        manager.ShowWithoutAnim(stall);
        foreach (string button in new[] { "Tab2", "Goods1", "Goods2", "m_buttonClose" })
        {
            game.Seconds(1);
            game.Tap(button);
        }
        Assert.Equal("tab 1, bought 10, bought 20, closed", stall.Heard);
    });

    [Theory]
    [InlineData("m_buttonClose", "Stall has no Button \"m_buttonClose\".")]
    [InlineData("Tab2", "Stall has no Button \"Tab2\".")]
    [InlineData("Goods1", "Stall has no Row \"Goods1\".")]
    [InlineData("Price", "Stall: Goods1 has no Label \"Price\".")]
    public void What_is_missing_is_told_with_window_name_and_kind(string missing, string message) => Fresh.Game((missing, message), static (game, row) =>
    {
        string[] buttons = ["m_buttonClose", "Tab1", "Tab2", "Goods1", "Goods2"];
        string content = string.Concat(buttons.Select(static name => $"""<Node name="{name}"><Button /><Node name="Price"><Label /></Node></Node>"""));
        // The quotes limit the match to whole names. "Price" is renamed under all five nodes, and
        // Goods1 is the first row to miss it.
        UIWindowManager manager = Open(content.Replace($"\"{row.missing}\"", "\"Other\""));
        Assert.Equal(row.message, Assert.Throws<InvalidOperationException>(manager.Get<Stall>).Message.Replace("(Clone)", ""));
    });

    abstract class Shop : UIWindow
    {
        public string Heard = "";

        /// <summary>
        /// Private and declared in the base class, yet it is bound when a Stall is made.
        /// </summary>
        [Child("m_buttonClose")] readonly Button m_close = null!;

        public Button Close => m_close;

        [Click("m_buttonClose")]
        protected abstract void OnClose();
    }

    sealed class Stall : Shop
    {
        /// <summary>
        /// The range stands for Goods1 and Goods2, which fill the array in that order.
        /// </summary>
        [Child("Goods{1..2}")] public Row[] Rows = null!;
        [Child("Goods2/Price")] public Label LastPrice = null!;

        protected override void OnClose() => Heard += "closed";

        /// <summary>
        /// The index counts from zero within the range, so a tap on Tab2 gives 1.
        /// </summary>
        [Click("Tab{1..2}")]
        void OnTab(int index) => Heard += $"tab {index}, ";
    }

    sealed class Row : UIPart<Stall>
    {
        [Child("Price")] public Label Price = null!;
        /// <summary>
        /// Without a name in Child the field's own name is looked for. This node may be missing,
        /// while a missing Price throws.
        /// </summary>
        [Child] public SceneObject? Sale = null;

        /// <summary>
        /// The dot means the row's own node, so its Button is the one that is heard.
        /// </summary>
        [Click(".")]
        void OnBuy() => Window.Heard += $"bought {Price.Text}, ";
    }
}
