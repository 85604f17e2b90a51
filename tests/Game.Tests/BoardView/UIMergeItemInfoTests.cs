/*
 * Drives the item window in a running game by taps, the back key and game time, and reads pictures
 * and labels back from its objects. An item's id is group * 100 + level, so 2705 is level 5 of
 * group 27, and the picture of that level is in row Item6, since the rows count from 1. A test
 * enters a board inside Fresh.Game, prepares what the window depends on where that matters (Give,
 * Know or a flash sale), calls Open, and then compares what Shown and Text return.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The window about an item, with the real chains. What comes out of what is the test's own, since it is tuned.</summary>
public class UIMergeItemInfoTests
{
    static MergeLogic Board => MergeLogic.Instance!;
    static UIMergeItemInfo Window => UIWindowManager.Instance!.Get<UIMergeItemInfo>();

    /// <summary>
    /// Lets a second of game time pass, so that callers can read and tap the window right after
    /// this returns.
    /// </summary>
    static void Open(TestGame game, int group, int level)
    {
        UIMergeItemInfo.Open(group, level);
        game.Seconds(1);
    }

    /// <summary>The only producers and gifts there are.</summary>
    static void Give(params (int MergeId, int Seconds, string Products)[] items)
    {
        // Changes the catalogue of the running game, so this has to come after the game has
        // started and before the window is opened.
        MergeData catalogue = MergeDataManager.Instance!.mergeData;
        catalogue.containerConfig.Clear();
        catalogue.giftConfig.Clear();
        foreach ((int mergeId, int seconds, string products) in items)
        {
            // Products are split at blanks and each one at its star: "2700*10 2701*5" gives id
            // 2700 with value 10 and id 2701 with value 5. The values are weights, not
            // percentages.
            List<MergeData.ProductItem> given = [.. products.Split(' ').Select(static product => product.Split('*'))
                .Select(static product => new MergeData.ProductItem { mergeId = int.Parse(product[0]), value = int.Parse(product[1]) })];
            // The sign chooses the kind: below zero makes a gift, while zero or more makes a
            // producer with that many seconds as its cd. Zero is thus still a producer, one that
            // doesn't fill again.
            if (seconds < 0)
                catalogue.giftConfig[mergeId] = new() { products = given };
            else
                catalogue.containerConfig[mergeId] = new() { cd = seconds, products = given };
        }
    }

    /// <summary>
    /// The states count from level 0 upwards, so Know(27, 2, 2, 1) gives levels 0 and 1 state 2 and
    /// level 2 state 1. Higher levels stay as they were.
    /// </summary>
    static void Know(int group, params int[] states)
    {
        for (int level = 0; level < states.Length; level++)
            Board.SetUserMergedInfo(group, level, states[level]);
    }

    /// <summary>The pictures in a list; those that the player hasn't had are in brackets.</summary>
    static string Shown(string rows) => string.Join(' ', Enumerable.Range(1, 16)
        .Select(number => Window.Find(rows + number, Window.transform)?.Object)
        .Where(static row => row is { ActiveInHierarchy: true })
        .Select(static row => row!.Find("ImageIcon")!.Get<Image>()!)
        .Select(static icon => icon.Color == Color.White ? icon.Sprite!.Name : $"({icon.Sprite!.Name})"));

    /// <summary>
    /// A label that is hidden, itself or through a parent, counts as empty text, so an expected ""
    /// also means that the line isn't shown. A name that isn't there at all throws.
    /// </summary>
    static string Text(string name) => Window.Find(name, Window.transform)!.Object is { ActiveInHierarchy: true } text ? text.Get<Label>()!.Text : "";

    [Fact]
    public void The_back_key_leads_from_a_question_to_the_item_before_to_the_board_and_to_the_village() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Open(game, 4, 1);
        // Goes from item 401 to item 301 within the open window, which gives the back key an item
        // to return to.
        Window.PopItemInfo(3, 1);
        string answer = "";
        Windows.Get<UIMessageBox>().SetTips("Sure?").SetLeftButton(() => answer = "no").SetRightButton(() => answer = "yes").ShowMessage();
        game.Seconds(1);
        Press();
        // With two buttons the back key acts as the left one: the answer is "no", the box is gone,
        // and the window still shows group 3.
        Assert.Equal(("no", false, LocalizationManager.GetLocalizationStr(MergeDataManager.Instance!.GetItemNickName(3))),
            (answer, Windows.IsActive<UIMessageBox>(), Text("Title")));
        // With only a left button the back key closes the box without pressing it, so the answer
        // stays "no" and doesn't become "go".
        Windows.Get<UIMessageBox>().SetLeftButton(() => answer = "go").SetRightButton(null).ShowMessage();
        game.Seconds(1);
        Press();
        Assert.Equal(("no", false), (answer, Windows.IsActive<UIMessageBox>()));
        Press();
        // The next press undoes the PopItemInfo above and shows group 4 again. The one after it
        // closes the window but leaves the board open, and only the last leaves the board.
        Assert.Equal(LocalizationManager.GetLocalizationStr(MergeDataManager.Instance!.GetItemNickName(4)), Text("Title"));
        Press();
        Assert.Equal((null, true), (Windows.CurrentPop, Board.IsPlaying));
        Press();
        Assert.False(Board.IsPlaying);

        void Press()
        {
            game.Back();
            game.Seconds(1);
        }
    });

    [Fact]
    public void What_an_order_needs_leads_to_its_producer_and_back() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // Takes the item from the first order as the game made it, so the expected title and row
        // are worked out from its id and not written down.
        int need = UIMergeTop.Current!.taskItems[0].taskItem.collects[0].mergeId;
        game.Tap("UIMergeTop/CollectItem1/ImageBg");
        game.Seconds(1);
        string first = Text("Title");
        Assert.Equal(LocalizationManager.GetLocalizationStr(MergeDataManager.Instance!.GetItemNickName(need / 100)), first);
        // The frame marks the item that was asked for, so it has to be at the place of row level +
        // 1.
        Assert.Equal(Window.Find($"Item{need % 100 + 1}", Window.transform)!.LocalPosition, Window.Find("ImageFrame", Window.transform)!.LocalPosition);

        game.Tap("UIMergeItemInfo/From1/ButtonInfo");
        game.Seconds(1);
        Assert.NotEqual(first, Text("Title"));
        game.Tap("UIMergeItemInfo/ButtonBack");
        game.Seconds(1);
        Assert.Equal(first, Text("Title"));
        // Back at the first item there is nothing before it, so the button must be switched off.
        Assert.False(Window.Find("ButtonBack", Window.transform)!.Object.ActiveSelf);

        Window.PopItemInfo(need / 100, need % 100);
        // The cells are asked for before the tap, so that the check below knows which views ought
        // to move.
        List<Position> sources = Board.GetTipPosition(need);
        game.Tap("UIMergeItemInfo/BtnTips");
        game.Seconds(.2f);
        Assert.NotEmpty(sources);
        // Looks only .2 seconds after the tap, while the sources are still being scaled. The full
        // second that follows is for the window to be gone, with no pointing finger left on the
        // board.
        Assert.All(sources, static cell => Assert.NotEqual(1, Board.GetMergeBlockView(cell)!.transform.Object.Find("Ani")!.Transform.LocalScale.X));
        game.Seconds(1);
        Assert.Equal((false, null), (Window.Activite, SceneObject.FindActive("FingerDoubleClick(Clone)")));
        Open(game, need / 100, need % 100);
        Assert.True(Window.Find("ButtonBack", Window.transform)!.Object.ActiveSelf);   // the way back is still known
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void A_little_board_shows_no_way_on_the_board_of_the_village() => Fresh.Game(static game =>
    {
        const int energy = 2400, basket = 3;

        game.EnterLittleGame("Forest");
        game.LookOn();
        // Puts a basket of the highest level on the board, and the next line proves that it is a
        // source of the energy. The missing button therefore can't come from a lack of sources.
        Board.SetMergeItem(Board.GetEmptyAreaPos(), basket, MergeDataManager.Instance!.GetGroupMaxLevel(basket));
        Assert.NotEmpty(Board.GetTipPosition(energy));
        Open(game, energy / 100, energy % 100);
        Assert.Empty(Aim.At("UIMergeItemInfo/BtnTips"));
    });

    [Fact]
    public void A_chain_shows_what_was_found_and_hides_the_rest() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // Builds a way of two steps: gift 2201 gives 1301, which merges up to producer 1302, and
        // that gives 2700, from which the whole of group 27 can be merged.
        Give((1302, 0, "2700*1"), (2201, -1, "1301*1"));
        Know(27, 2, 2, 1);
        Open(game, 27, 1);
        // State 2 shows the picture in full, state 1 shows it in brackets, and levels without a
        // state show the lock.
        Assert.Equal("cloth_0 cloth_1 (cloth_2) c_lock_1 c_lock_1 c_lock_1 c_lock_1 c_lock_1", Shown("Item"));
        Open(game, 27, 5);
        // The item that the window was opened for shows its picture even when its level isn't
        // known, so cloth_5 stands among locks. In the chain below it is in brackets all the same.
        Assert.Equal("cloth_0 cloth_1 (cloth_2) c_lock_1 c_lock_1 cloth_5 c_lock_1 c_lock_1", Shown("Item"));
        Assert.Equal("(sewing_2)", Shown("From"));
        Assert.Equal("(cloth_5) (sewing_2) (gift_1)", Shown("ChainItem"));
        Assert.Equal("", Shown("Contain"));

        // Adds a second source, which gives 2705 directly. State 1 is enough to take gift_0 out of
        // brackets among the sources, though it wasn't for cloth_2 in its own chain.
        MergeDataManager.Instance!.mergeData.giftConfig[2200] = new() { products = [new() { mergeId = 2705, value = 1 }] };
        Know(22, 1);
        Open(game, 27, 5);
        Assert.Equal(("(sewing_2) gift_0", ""), (Shown("From"), Shown("ChainItem")));   // with several sources there is no one way
    });

    [Fact]
    public void Producers_and_gifts_tell_what_comes_how_often() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // The weights are shares of their sum. For 303 that is 22 + 14 + 2 = 38, so 22/38 is 58%,
        // 14/38 is 37% and 2/38 is 5%. For 1302 the sum is 16 and 10/16 = 62.5 is shown as 62%, so
        // the percentages needn't add up to 100. The time drops what is left of a minute: 1259
        // seconds are 20 minutes and 59 seconds, told as 20 minutes.
        Give((303, 1259, "400*22 500*14 300*2"), (304, 59, "400*1"), (1302, 0, "2700*10 2701*5 2702*1"), (2500, -1, "2400*3 2401*2"));
        (int Group, int Level, string Products, string Chances, string Full)[] cases =
        [
            (3, 3, "(fruit_0) (dairy_0) (basket_0)", "58% 37% 5%", "Full again after 20 minutes."),
            (3, 4, "(fruit_0)", "100%", "Full again after 59 seconds."),
            (13, 2, "(cloth_0) (cloth_1) (cloth_2)", "62% 31% 6%", ""),   // it is used up, so it never fills again
            (25, 0, "(energy_0) (energy_1)", "60% 40%", ""),
            (4, 3, "", "", ""),
        ];
        foreach ((int group, int level, string products, string chances, string full) in cases)
        {
            // Forgets what was found before each case, so that the expected products are in
            // brackets, whatever earlier cases opened.
            Board.userMergeData.mergedInfos.Clear();
            Open(game, group, level);
            string percents = string.Join(' ', Enumerable.Range(1, 8).Select(static number => Window.Find($"Contain{number}", Window.transform)!.Object)
                .Where(static row => row.ActiveInHierarchy).Select(static row => row.Find("TextPercent")!.Get<Label>()!.Text));
            Assert.Equal((products, chances, full), (Shown("Contain"), percents, Text("TextInfo2")));
        }
    });

    [Fact]
    public void It_leads_to_what_is_on_sale_of_its_chain_and_to_what_explains_materials() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // Sales depend on the player's level, so the level is set before DetectActive looks for
        // them.
        LocalUser.Current.MergeLevel = FlashSalesSettingData.Instance.openLevel;
        FlashSalesManager.Instance!.DetectActive();
        FlashSalesManager.FlashItem offer = FlashSalesManager.Instance.GetFlashItem(0)!;
        int group = offer.itemId / 100;
        string price = $"UIMergeItemInfo/Item{offer.itemId % 100 + 1}/FlashSaleBtn";
        // Opens the chain at its highest level and not at the item on sale, which shows that the
        // price belongs to the row of the offer and not to the item asked for.
        Open(game, group, MergeDataManager.Instance!.GetGroupMaxLevel(group));
        Assert.NotEmpty(Aim.At(price));
        game.Tap("UIMergeItemInfo/BtnFlashSale");
        game.Seconds(1);
        Assert.True(Windows.IsActive<UIShop>());
        // Sells out each offer while the shop is in front; GetFlashItem gives null past the last
        // one, which ends the loop. The window then has to come back without the price, although
        // nobody opened it anew.
        for (int i = 0; FlashSalesManager.Instance.GetFlashItem(i) is { } sold; i++)
            sold.count = 0;
        game.Back();
        game.Seconds(1);
        Assert.Equal(Window, Windows.CurrentPop);
        Assert.Empty(Aim.At(price));

        Open(game, MaterialItemConfig.Instance.materials[0], 0);
        game.Tap("UIMergeItemInfo/ButtonMaterials");
        game.Seconds(1);
        Assert.True(Windows.IsActive<UIMaterialHelp>());
        Assert.Empty(game.ErrorLines);
    });

    [Fact]
    public void What_is_for_sale_can_be_bought_at_once() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        MergeDataManager.ParseMergeId(UIMergeTop.Current!.taskItems[0].taskItem.collects[0].mergeId, out int group, out int level);
        LocalUser.Current.MergeLevel = FlashSalesSettingData.Instance.openLevel;
        FlashSalesManager.Instance!.DetectActive();
        // Looks through the ids of the chain from level 0 up to the level that the order needs.
        // For item 2702 these are 2700, 2701 and 2702. First throws if none of them is on sale.
        FlashSalesManager.FlashItem offer = Enumerable.Range(group * 100, level + 1).Select(FlashSalesManager.Instance.GetFlashItemById).OfType<FlashSalesManager.FlashItem>().First();
        string button = $"UIMergeItemInfo/Item{offer.itemId % 100 + 1}/FlashSaleBtn";
        int diamonds = LocalUser.Current.Diamond;
        // Two pieces leave one after the purchase, so the button is still there for the second
        // tap.
        offer.count = 2;
        Open(game, group, level);
        game.Tap(button);
        game.Seconds(2);
        Assert.Equal((diamonds - offer.price, 1), (LocalUser.Current.Diamond, offer.count));
        // What was bought goes to the rewards that wait beside the board, not into a cell.
        Assert.Equal([offer.itemId], Board.GetRewardItems().Select(static reward => reward.mergeId));

        // Spends all diamonds, so the second tap must change nothing: still one reward and one
        // piece left, a tip, and the window in front instead of the shop.
        LocalUser.Current.UseDiamond(LocalUser.Current.Diamond, "");
        game.Tap(button);
        game.Seconds(1);
        Assert.Equal((0, 1, "Not enough diamonds", Window), (LocalUser.Current.Diamond, Board.GetRewardItemCount(), game.TextOf("UIGameTips"), Windows.CurrentPop));
        Assert.Empty(game.ErrorLines);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_buys_on_a_little_board_is_told_that_it_waits_in_the_village(bool inShop) => Fresh.Game(inShop, static (game, inShop) =>
    {
        const int energy = 2402;

        game.EnterLittleGame("Forest");
        game.LookOn();
        // Only ever raises the level, so a player who is further already stays there.
        LocalUser.Current.MergeLevel = Math.Max(LocalUser.Current.MergeLevel, FlashSalesSettingData.Instance.openLevel);
        FlashSalesManager.Instance!.DetectActive();
        (FlashSalesManager.Instance.GetFlashItem(0)!.itemId, LocalUser.Current.Diamond) = (energy, 1000);
        // Both ways buy the same first offer, now an energy item for which 1000 diamonds are at
        // hand, and must end in the same tip and the same reward.
        if (inShop)
        {
            UIShop.Open(popSub: false);
            game.Seconds(1);
            game.Tap("UIShop/FlashSales/Item1/BuyBtn");
        }
        else
        {
            Open(game, energy / 100, energy % 100);
            game.Tap($"UIMergeItemInfo/Item{energy % 100 + 1}/FlashSaleBtn");
        }
        game.Seconds(1);
        Assert.Equal("You’ll find it in the village, beside the orders.", game.TextOf("UIGameTips"));
        Assert.Contains(energy, Board.GetRewardItems().Select(static reward => reward.mergeId));
        Assert.Empty(game.ErrorLines);
    });
}
