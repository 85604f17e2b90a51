/*
 * Drives the running game through the jigsaw and the card packages and checks the save that each
 * part leaves. Begin lays down a save at level 14, and between the two scripts Change puts a card
 * package into it. Play returns only once the game has ended, so Stored reads what the game last
 * wrote.
 */
namespace Pebblewick.Window.Tests;

/// <summary>Jigsaws and cards.</summary>
public sealed class CollectionTests : Journey
{
    [WindowFact]
    public void A_piece_is_put_where_it_belongs_and_cards_come_into_the_album()
    {
        Begin(level: 14);
        Play("""
            tap UILogin/BtnLogin
            until UIHud
            answer all
            tap m_buttonPuzzle
            until UIJigsawPuzzle
            tap UIJigsawPuzzle/m_buttonCreate
            drag UIJigsawPuzzle/BlockGrid_0 540 1300
            wait 1
            shot 11-jigsaw.png
            tap UIJigsawPuzzle/m_buttonTip       # unless it lies where it belongs by chance
            until UIJigsawPuzzle/m_textProgress 6%
            wait 1
            tap UIJigsawPuzzle/m_buttonClose
            until no UIJigsawPuzzle
            """);
        JigsawPuzzleArchive jigsaws = GameSerialization.FromEngineJson<JigsawPuzzleArchive>(Stored(nameof(JigsawPuzzleArchive), ""))!;
        Assert.Equal((1, 19), (jigsaws.puzzleArchives[0].finishedGrids.Count, jigsaws.blockCount));

        CardSeasonArchive cards = GameSerialization.FromEngineJson<CardSeasonArchive>(Stored(nameof(CardSeasonArchive), ""))!;
        // One package waits at the next start, which is why the second script meets UICardPackage
        // without tapping its way there.
        cards.cardPackages = [4];
        Change(() => ArchiveLoader.Save(nameof(CardSeasonArchive), cards));
        Play("""
            tap UILogin/BtnLogin
            until UICardPackage/m_textOpen
            wait 1
            tap UICardPackage/m_buttonMask
            until UICardPackage/m_textContinue
            shot 12-cards.png
            tap UICardPackage/m_buttonMask
            until no UICardPackage
            """);
        cards = GameSerialization.FromEngineJson<CardSeasonArchive>(Stored(nameof(CardSeasonArchive), ""))!;
        Assert.Empty(cards.cardPackages);
        // Counts copies, not kinds: a card drawn twice adds 2, so the sum is 5 whichever cards
        // come.
        Assert.Equal(5, cards.cardGroups.Sum(static group => group.cards.Sum(static card => card.count)));
    }
}
