/*
 * Opens the windows that explain or confirm the use of an item, the way a player reaches them, and
 * checks their texts and what each answer does to the board. The tests enter the board, lay items
 * with SetMergeItem and then tap or drag. Local functions hold the steps that repeat, and each
 * waits a second after a tap so that a window can open or close before the next step.
 */
using Pebblewick.Engine;
using Pebblewick.TestHost;

namespace Pebblewick.Tests;

/// <summary>The windows that tell how to use an item, as the player opens them.</summary>
public class ItemTipTests
{
    static readonly string[] s_boards = ["AddBoard", "ScissorBoard", "ResBoard", "TreasureBoard", "InfiniteEnergy", "CopyCamera"];

    static MergeLogic Board => MergeLogic.Instance!;
    static UIWindowManager Windows => UIWindowManager.Instance!;

    /// <summary>
    /// Gives name and text if exactly one board is visible. With several it joins the names without
    /// a text, so a board left over from an earlier item fails the comparison and is named in it.
    /// </summary>
    static string Shown(TestGame game)
    {
        Transform window = Windows.Get<UITutorial>().transform;
        string[] boards = [.. s_boards.Where(name => Windows.Get<UITutorial>().Find(name, window)!.Object.ActiveInHierarchy)];
        return boards is [var board] ? $"{board}: {game.TextOf($"UITutorial/{board}")}" : string.Join(' ', boards);
    }

    [Fact]
    public void The_bar_explains_the_selected_item() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        // Gives the "1m30s" in the text for infinite energy below.
        MergeAppSettingData.Instance.infiniteEnergyDuration = 90;
        Position cell = Board.GetEmptyAreaPos();
        UITutorial.Open(UITutorial.TutorialType.OpenTreasure);
        game.Seconds(1);
        Assert.StartsWith("TreasureBoard", Shown(game));
        game.Tap("UITutorial/CloseBtn");
        game.Seconds(1);
        (int Group, int Level, string Text)[] cases =
        [
            (32, 3, "AddBoard: Drag it onto a producer for 40 new items."),
            (31, 0, "ScissorBoard: Drag the scissors onto an item to cut it into two smaller ones."),
            (51, 1, "CopyCamera: Copies an item up to level 7!"),
            (50, 3, "InfiniteEnergy: 1m30s"),
            (24, 2, "ResBoard: Tap it twice quickly to collect what it holds. Merge two first, and it holds more!"),
        ];
        // All cases use the same cell and the same window, so each also checks that nothing of the
        // item before stays visible.
        foreach ((int group, int level, string text) in cases)
        {
            Explain(group, level);
            Assert.Equal(text, Shown(game));
            game.Tap("UITutorial/CloseBtn");
            game.Seconds(1);
        }
        // Group 53 has a window of its own and no board in the tutorial, so it stands outside the
        // table.
        Explain(53, 0);
        Assert.IsType<UIMagicHatInfo>(Windows.CurrentPop);
        game.Tap("UIMagicHatInfo/UnderBtn");
        game.Seconds(1);
        Assert.Null(Windows.CurrentPop);
        Assert.Empty(game.ErrorLines);

        void Explain(int group, int level)
        {
            Board.SetMergeItem(cell, group, level);
            // The button in the bar explains the selected item, so the new item has to be selected
            // before the tap.
            Board.SetSelectPos(cell, hideFrame: false);
            game.Frame();
            game.Tap("UIMergeBottom/ButtonInfoBig");
            game.Seconds(1);
        }
    });

    [Fact]
    public void A_card_raises_an_item_only_when_the_player_agrees() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        Position card = Board.GetEmptyAreaPos();
        Board.SetMergeItem(card, 55, 0);
        // Asked only after the card lies on its cell, so this gives another one.
        Position fruit = Board.GetEmptyAreaPos();
        Board.SetMergeItem(fruit, 4, 2);
        Drop("ButtonCancel");
        // After a refusal both are unchanged: 5500 is group 55 at level 0, and 402 is group 4 at
        // level 2.
        Assert.Equal((5500, 402), (Board.GetMergeItem(card)?.Id, Board.GetMergeItem(fruit)?.Id));
        Drop("ButtonSure");
        Assert.Equal((null, 403), (Board.GetMergeItem(card)?.Id, Board.GetMergeItem(fruit)?.Id));
        Assert.Null(Windows.CurrentPop);

        void Drop(string answer)
        {
            // True only means that the card can be used here and the question is asked; the board
            // changes with the answer.
            Assert.True(Board.ProcessUniversalCard(card, fruit));
            game.Seconds(1);
            game.Tap($"UIUniversalCard/{answer}");
            game.Seconds(1);
        }
    });

    [Fact]
    public void A_beginner_merges_away_what_an_order_needs_only_when_he_agrees() => Fresh.Game(static game =>
    {
        game.EnterBoard();
        LocalUser.Current.MergeLevel = 1;
        foreach (Position cell in BoardGrid.Cells)
            Board.RemoveMergeItem(cell);
        (Position free, Position webbed) = (new(1, 1), new(3, 3));
        Board.SetMergeItem(free, 4, 2);
        Board.SetMergeItem(webbed, 4, 2);
        // The web keeps this fruit in its place, so the free one has to be dragged onto it.
        Board.GetMergeItem(webbed)!.lockLevel = 1;
        Board.RefreshArea();
        // The order needs one 402. Merging the two would leave a 403 and none for the order, which
        // is why the game asks.
        MergeTaskManager.Instance!.AddCurrentTask(new() { id = 1, collects = [new() { mergeId = 402, count = 1 }] });
        Drop("ButtonLeft");
        Assert.Equal((402, 402), (Board.GetMergeItem(free)?.Id, Board.GetMergeItem(webbed)?.Id));
        Drop("ButtonRight");
        // The result lies where the fruit was dropped, and the cell it came from is empty.
        Assert.Equal((null, 403), (Board.GetMergeItem(free)?.Id, Board.GetMergeItem(webbed)?.Id));
        Assert.Empty(game.ErrorLines);

        void Drop(string answer)
        {
            game.Drag(BoardHand.Over(free.x, free.y), BoardHand.Over(webbed.x, webbed.y));
            game.Seconds(1);
            game.Tap($"UIMessageBox/{answer}");
            game.Seconds(1);
        }
    });
}
