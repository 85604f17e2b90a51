/*
 * Checks the card rules directly on CardSeasonConfig and CardSeasonArchive, with no game started.
 * Season builds a small configuration and Album fills an archive with cards from it. The tests
 * then pay stars from that album or open packages against it. Where chance decides, Dice is seeded
 * first, so that a failure comes again with the same seed.
 */
using Pebblewick.Engine;
using static Pebblewick.CardSeasonConfig;

namespace Pebblewick.Tests.Collections;

/// <summary>Draws and payments, without a game around them.</summary>
public class CardSeasonRulesTests
{
    /// <param name="groups">The stars of the cards of each group; cards count from 1.</param>
    static CardSeasonConfig Season(params int[][] groups)
    {
        CardSeasonConfig season = new()
        {
            cardGroups = [.. groups.Select(static (stars, group) => new CardGroup
            {
                groupId = group + 1, cards = [.. stars.Select(static (star, card) => new CardItem { cardId = card + 1, star = star })],
            })],
        };
        season.Init();
        return season;
    }

    /// <summary>
    /// Card ids are the group times 100 plus the card, so (101, 3) adds three copies of card 1 of
    /// group 1. The stars come from the season, so it must know each card named here.
    /// </summary>
    static CardSeasonArchive Album(CardSeasonConfig season, params (int Card, int Count)[] cards)
    {
        CardSeasonArchive album = new();
        foreach ((int id, int count) in cards)
        {
            (int group, int card) = Split(id);
            for (int i = 0; i < count; i++)
                album.AddCard(group, card, season.GetGroup(group)!.GetCard(card)!.star);
        }
        return album;
    }

    /// <summary>Cards of 2 and 5 stars, three and two copies of them: 9 stars.</summary>
    [Theory]
    [InlineData(3, 8, true, 0, 4)]     // the fives pay the rest exactly
    [InlineData(3, 7, true, 0, 5)]     // two of the twos do
    [InlineData(0, 4, true, 0, 5)]
    [InlineData(0, 8, true, 1, 1)]     // nothing makes 8: one star is left over
    [InlineData(5, 5, true, 0, 9)]     // no card is touched
    [InlineData(0, 9, true, 0, 0)]
    [InlineData(0, 10, false, 0, 9)]
    [InlineData(3, 0, false, 3, 12)]
    [InlineData(3, -4, false, 3, 12)]
    public void Stars_are_paid_with_as_little_over_as_can_be(int free, int price, bool paid, int freeAfter, int starsAfter)
    {
        CardSeasonConfig season = Season([2, 5]);
        // One copy of each card has to stay, so two twos and one five can be spent: 2 + 2 + 5 = 9.
        // StarCount adds overStar to that, which gives 12 with three free stars.
        CardSeasonArchive album = Album(season, (101, 3), (102, 2));
        album.overStar = free;
        // Free stars go first, then spare copies. With 3 free and a price of 8, one five pays the
        // rest and 2 + 2 = 4 stay. A price that is zero, negative or too high returns false and
        // changes nothing.
        Assert.Equal(paid, album.ConsumeStar(price));
        Assert.Equal((freeAfter, starsAfter), (album.overStar, album.StarCount));
        Assert.All(album.cardGroups[0].cards, static card => Assert.InRange(card.count, 1, 3));
        album.Init(season);   // as the next start counts them
        Assert.Equal(starsAfter, album.StarCount);
    }

    [Fact]
    public void A_promised_new_card_comes_whatever_its_stars_are()
    {
        CardSeasonConfig season = Season([1, 1, 2], [2, 3, 3]);
        CardPackage package = new()
        {
            cardCount = 5, property = PackageProperty.IncludeNewCard, starCards = [new() { star = 3, count = 1 }],
            starWeights = [new() { star = 1, weight = 60 }, new() { star = 2, weight = 30 }, new() { star = 3, weight = 10 }],
        };
        CardSeasonArchive album = Album(season, (101, 1), (102, 1), (103, 1), (201, 1), (202, 1));
        for (int seed = 0; seed < 200; seed++)
        {
            Dice.Seed(seed);
            List<int> cards = season.OpenPackage(package, album);
            // Only 203 is missing from the album, so it has to be the new card. The promised card
            // of 3 stars can then only be 202, as 203 is already drawn.
            Assert.Equal((203, 202, 5), (cards[0], cards[1], cards.Count));
        }
        album.AddCard(2, 3, 3);
        Assert.Equal(5, season.OpenPackage(package, album).Count);   // there is nothing new any more
    }

    [Fact]
    public void No_card_comes_twice_before_all_of_one_star_are_gone()
    {
        CardSeasonConfig season = Season([1, 1, 1, 1, 1, 1]);
        CardPackage package = new() { cardCount = 6, starWeights = [new() { star = 1, weight = 1 }] };
        for (int seed = 0; seed < 50; seed++)
        {
            Dice.Seed(seed);
            Assert.Equal(6, season.OpenPackage(package, new()).Distinct().Count());
        }
        package.cardCount = 9;
        // Six cards can't fill nine places without repeats, but the package must still be full.
        Assert.Equal(9, season.OpenPackage(package, new()).Count);
    }

    [Fact]
    public void Stars_come_as_often_as_their_weights_say()
    {
        CardPackage package = new() { starWeights = [new() { star = 1, weight = 60 }, new() { star = 2, weight = 30 }, new() { star = 3, weight = 10 }] };
        Dice.Seed(1);
        int[] drawn = new int[4];
        for (int i = 0; i < 10000; i++)
            drawn[GetRandomStar(package)]++;
        // The weights add up to 100, so about 6000 ones and 1000 threes are due; the bounds leave
        // room for chance.
        Assert.InRange(drawn[1], 5700, 6300);
        Assert.InRange(drawn[3], 850, 1150);
        // Stars in the list are left out of the draw, and 0 means that none remains.
        Assert.Equal(3, GetRandomStar(package, [1, 2]));
        Assert.Equal(0, GetRandomStar(package, [1, 2, 3]));
    }
}
