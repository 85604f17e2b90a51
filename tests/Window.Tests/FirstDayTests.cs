/*
 * Plays two starts of the game on one save folder and compares what they leave. The first script
 * goes through the tutorial and merges two items. SkipAhead then rewrites the save, and the second
 * script spends the last energy, refills it, sells the merged item and takes it back, bags it and
 * reaches level 5. The board read after the first start is held against the one after the second,
 * to show that the other items kept their places.
 */
namespace Pebblewick.Window.Tests;

/// <summary>From the first start to the fifth level.</summary>
public sealed class FirstDayTests : Journey
{
    /// <summary>
    /// The pair that Board gives for dairy_1 once it is merged: item id 501, lock level 0.
    /// </summary>
    static readonly (int, int) s_milk = (501, 0);

    [WindowFact]
    public void A_player_gets_on_and_finds_everything_again()
    {
        Play($"""
            tap SkipBtn
            tap UILogin/BtnLogin
            until UIDialog/TextButtonBegin
            wait 1
            shot 0-story.png
            tap UIDialog/TextButtonBegin
            until UIDialog/m_textNameLeft Nell
            wait 1
            shot 0-welcome.png
            tap UIDialog/m_buttonSkip
            until no UIDialog

            until UIFtue/FingerClick
            wait 1
            shot 0-village.png
            tap m_buttonMerge
            until UIMergeBottom
            until FingerDrag
            wait 1
            shot 1-told.png
            drag fruit_0 fruit_0
            until UIMergeBottom/TextItemName Strawberry
            until UIFtue/FingerClick
            shot 1-merged.png
            tap ButtonCollect
            until no fruit_1
            until UIResPanel/TextStarCount 5
            shot 2-served.png
            until UIFtue/FingerDoubleClick
            tap basket_3
            tap basket_3
            until UIResPanel/TextHeartCount {Energy - 1}

            until UIFtue/FingerClick
            tap BuildItem
            until MapUI_Mask
            until UIFtue/FingerClick
            shot 2-offered.png
            tap MapUI_BuildingInfo/m_buttonUpgrade
            until UIResPanel/TextStarCount 2
            until UIDialog
            wait 1
            shot 2-built.png
            tap UIDialog/m_buttonSkip
            until UIFtue/FingerClick
            tap m_buttonMerge
            until UIMergeBottom
            until no UIFtue
            wait 1

            drag dairy_0 dairy_0
            until dairy_1
            shot 3-alone.png
            """);
        Assert.InRange(Stored("HeartCount"), Energy - 1, Energy);   // on a slow machine it is back by now
        // Five stars were earned and the building took 3, which leaves 2.
        Assert.Equal((2, 4), (Stored("UserStar"), Stored("MergeExp")));
        List<(int, int)> board = Board();
        Assert.Contains(s_milk, board);

        // The board had to be read before this, since the second start plays on with the same
        // save.
        int refill = SkipAhead();
        // Energy runs 1, 0, 100, then 100 plus the refill: with a refill of 20 the script would
        // wait for 120. The third tap on basket_3 finds none left and so brings up UIGetMoreHeart.
        Play($"""
            tap UILogin/BtnLogin
            until UIHud
            wait 1
            tap m_buttonMerge
            until dairy_1
            until UIResPanel/TextHeartCount 1
            shot 4-again.png

            tap basket_3
            tap basket_3
            until UIResPanel/TextHeartCount 0
            tap basket_3
            until UIGetMoreHeart/TextTitle
            wait 1
            shot 5-tired.png
            tap UIGetMoreHeart/FreeBtn
            until UIResPanel/TextHeartCount 100
            until no UIGetMoreHeart

            tap dairy_1
            tap UIMergeBottom/ButtonInfo
            until UIMergeItemInfo/Title
            wait 1
            shot 6-looked-up.png
            tap UIMergeItemInfo/ButtonClose
            until no UIMergeItemInfo

            tap UIMergeBottom/ButtonSell
            until no dairy_1
            shot 7-sold.png
            tap UIMergeBottom/ButtonUndo
            until dairy_1

            drag dairy_1 m_buttonBag
            until no dairy_1
            tap m_buttonBag
            wait 1
            shot 8-bag.png
            tap UIItemBag/m_imageIcon
            until dairy_1
            tap UIItemBag/m_buttonClose
            until no UIItemBag

            tap UIMergeTop/ButtonCollect
            until UILevelUp/LevelText 5
            wait 1
            shot 9-level.png
            tap UILevelUp/Board
            until no UILevelUp
            until UIMergeTop/GiftItems
            until UIResPanel/TextLevel 5
            until UIResPanel/TextHeartCount {100 + refill}
            shot 10-rewarded.png
            """);
        Assert.Equal(5, Stored("MergeLevel"));
        List<(int, int)> after = Board();
        Assert.DoesNotContain(s_milk, after);
        // Goes by cell index. Cells that were empty, (0, 0), are left out because basket_3 may
        // have filled them, and so is the milk, which is gone by now. An item that moved or
        // changed its lock fails here.
        Assert.All(board.Index().Where(static cell => cell.Item != default && cell.Item != s_milk), cell => Assert.Equal(cell.Item, after[cell.Index]));
    }
}
