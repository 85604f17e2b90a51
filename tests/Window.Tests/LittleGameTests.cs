/*
 * Puts items into the save that are a move or two away from a success, and plays three little
 * games from there. Begin gives the save at level 14. Visit then writes the game's archive and an
 * area with the given items, starts the program anew, opens the little game and runs the script.
 * The visits share one save folder, so a later one starts from what the earlier one left.
 */
using MergeItem = Pebblewick.UserMergeData.MergeItem;

namespace Pebblewick.Window.Tests;

/// <summary>Little games, each shortly before something great happens there.</summary>
public sealed class LittleGameTests : Journey
{
    [WindowFact]
    public void Great_things_are_celebrated()
    {
        Begin(level: 14);
        // The number in snow_8 is the mergeLevel of the items laid out, as with bait_5 and pass_2
        // below.
        Visit("SnowFestival", new LittleGameArchive_MergeChain(), """
            drag snow_8 snow_8
            until UINewItem
            wait 1
            shot 13-snow.png
            answer all
            """, new() { groupId = 201, mergeLevel = 8 }, new() { groupId = 201, mergeLevel = 8 });
        Visit("Fishing", new LittleGameArchive_CollectItem(), """
            tap bait_5
            tap bait_5
            until UICollectItemGenerate/m_textWeight
            wait 1
            shot 14-catch.png
            tap UICollectItemGenerate/m_buttonCollect
            until UINewItem
            answer all
            until UICollectItemMenu/m_textLevel 2
            """, new MergeItem { groupId = 212, mergeLevel = 5, products = [21309, 21308] });
        Visit("Football", new LittleGameArchive_Ball { goalStep = 3 }, """
            tap pass_2
            tap pass_2
            until UIBallMenu/TextGoals 1
            shot 15-goal.png
            until UINewItem
            answer all
            until UIBallMenu/m_textLevel 2
            """, new MergeItem { groupId = 220, mergeLevel = 2, products = [22100] });
    }

    /// <summary>Plays a little game shortly before something great happens there.</summary>
    void Visit(string game, LittleGameArchive archive, string script, params MergeItem[] items)
    {
        LittleAreaArchive area = new();
        // Two items come to lie at (2, 4) and (4, 4), in the order given.
        foreach ((int column, MergeItem item) in items.Index())
            area[new(2 + column * 2, 4)] = item;
        Change(() =>
        {
            (archive.endTicks, archive.popupToday) = (DateTime.UtcNow.AddDays(1).Ticks, true);
            // The name also ends the two keys below; the three must agree.
            DB.SetString("ActiveLittleGame", game);
            ArchiveLoader.Save("LittleGameArchive_" + game, archive);
            ArchiveLoader.Save("LittleGameArea_" + game, area);
        });
        Play($"""
            tap UILogin/BtnLogin
            until UIHud
            answer all
            tap m_buttonLittleGame
            until UIMergeItemBarLittleGame
            {script}
            """);
    }
}
